/*
 * Collects the buttons of a screen that can be pressed, and taps at most one of them per call. A
 * lesson's only button goes first; without one, the turn decides between the close button and the
 * rest of the list.
 */
#include "ScreenChecks.h"

#include <algorithm>

#include "engine/ui/Button.h"
#include "engine/ui/CanvasGroup.h"
#include "shell/input/qzInputModule.h"

namespace omnira {

std::vector<Ref<Button>> PressableButtons(const SceneObject& widget) {
  std::vector<Ref<Button>> buttons;
  for (Button* button : widget.AllBelow<Button>())
    if (button->Interactable() && CanvasGroup::LetPress(button->Object())) buttons.push_back(button);
  return buttons;
}

void TryToLeave(StandIn& player, const SceneObject* screen, int turn) {
  if (const Ref<SceneObject> only = qzInputModule::Get()->OnlyButton()) return player.Tap(*only);
  if (screen) TryWayOut(player, *screen, turn);
}

void TryWayOut(StandIn& player, const SceneObject& screen, int turn) {
  const std::vector<Ref<Button>> buttons = PressableButtons(screen);
  if (buttons.empty()) return;

  const auto close =
      std::ranges::find(buttons, "CloseButton", [](auto& each) { return each->Object().Name; });
  const bool triesClose = close != buttons.end() && turn % 2 == 0;
  // Dividing by two keeps the odd turns from skipping buttons: with a close button among three,
  // turns 1, 3, 5 and 7 choose the buttons 0, 1, 2 and 0, while the even ones try to close.
  const Ref<Button> chosen = triesClose ? *close : buttons[std::size_t(turn / 2) % buttons.size()];
  if (player.Reaches(chosen->Object())) player.Tap(chosen->Object());
}

}  // namespace omnira
