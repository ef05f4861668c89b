/*
 * Opens and closes the shared dialogs with sound and effect. Both functions need a qzCanvasEffects
 * that can be found from the dialog's object.
 */
#include "shell/Dialogs.h"

#include "engine/scene/SceneObject.h"
#include "shell/Jukebox.h"
#include "shell/qzCanvasEffects.h"

namespace omnira {

void Dialogs::Appear(Component& dialog) {
  Jukebox::Get()->Play("soft_whoosh06");
  dialog.Object().Find<qzCanvasEffects>()->DoFancyAppear();
}

void Dialogs::Answer(Component& dialog, std::string_view sound, bool closes, Callback<> answer) {
  Jukebox::Get()->Play(sound);
  if (closes) dialog.Object().Find<qzCanvasEffects>()->DoFancyDisappearInactivateAndUnmanage();
  // Comes last, so that closing can't undo what the callback shows. It is a copy, so the callback
  // may replace the one that the dialog keeps.
  answer();
}

}  // namespace omnira
