/*
 * Gives dialogs their sound and effect on appearing, and their sound, closing and callback on an
 * answer.
 */
#include "shell/dialogs/DialogManner.h"

#include "engine/scene/SceneObject.h"
#include "shell/juice/Jukebox.h"
#include "shell/screens/ScreenStack.h"
#include "shell/screens/qzCanvasEffects.h"

namespace omnira {

void DialogManner::Appear(const Component& dialog) {
  Jukebox::Get()->Play("soft_whoosh06");
  dialog.Object().Get<qzCanvasEffects>().DoFancyAppear();
}

void DialogManner::Answer(const Component& dialog, std::string_view sound, Callback<> answer) const {
  Jukebox::Get()->Play(sound);
  // Closes before the callback runs; the other way round, a dialog reopened by the callback would
  // be shut again.
  if (useDefaultDisappearanceBehaviour) ScreenStack::Close(dialog);
  answer();
}

}  // namespace omnira
