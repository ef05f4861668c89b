/*
 * Joins the two halves of showing a screen: its effects move and fade it, the manager keeps its
 * place in the stack. Opening calls both, while closing calls the effects alone, which take it off
 * the stack themselves.
 */
#include "shell/screens/ScreenStack.h"

#include "shell/juice/Jukebox.h"
#include "shell/screens/qzCanvas.h"
#include "shell/screens/qzCanvasEffects.h"
#include "shell/screens/qzCanvasManager.h"

namespace omnira::ScreenStack {

void Open(const Component& screen, std::string_view sound) {
  screen.Object().SetActive(true);
  Jukebox::Get()->Play(sound);
  screen.Object().Get<qzCanvasEffects>().DoFancyAppear();
  qzCanvasManager::Get()->ManageCanvas(screen, true);
}

void Close(const Component& screen) {
  screen.Object().Get<qzCanvasEffects>().DoFancyDisappearInactivateAndUnmanage();
}

bool IsOnTop(const Component& screen) {
  const qzCanvasManager& screens = *qzCanvasManager::Get();
  // An empty stack has no back, so IsLive has to be asked first. Objects are compared, so any
  // component of the screen will do.
  return screens.IsLive() && &screens.CanvasStack.back()->Object() == &screen.Object();
}

}  // namespace omnira::ScreenStack
