#pragma once

#include <string>

#include "engine/scene/Callback.h"
#include "engine/ui/ButtonWidget.h"
#include "engine/ui/Label.h"
#include "foundation/Prelude.h"
#include "shell/dialogs/DialogManner.h"
#include "shell/screens/Screen.h"

namespace omnira {

// Asks the player a question. Used like a `MessageBox`, except that its caller puts it on the screen stack:
//
//   YesNoBox& box = *YesNoBox::Get();
//   box.Show().WithMessage("Return to the start?").WithBigSize(true).WithYesCallback(...).Execute();
//   qzCanvasManager::Get()->ManageCanvas(box, true);
//
// The back key doesn't answer it.
class YesNoBox final : public Screen<YesNoBox, Component> {
 public:
  Widget<Label> MessageMesh{this, "MessageMesh"};
  ButtonWidget AffirmButton{this, "AffirmButton", &YesNoBox::AffirmClick};
  ButtonWidget NegatoryButton{this, "NegatoryButton", &YesNoBox::NegatoryClick};
  Widget<SceneObject> RecommendationHintText{this, "RecommendationHintText"};

  // A big one on the stack, which goes by itself with either answer.
  static void Ask(std::string message, Callback<> yes, Callback<> no = {});

  // The message, the recommendation and when yes can be pressed begin anew.
  YesNoBox& Show();
  YesNoBox& WithMessage(std::string msg);
  // Marks yes as the better answer.
  YesNoBox& WithYesReccomendation(bool rec);
  YesNoBox& WithBigSize(bool big);
  YesNoBox& WithDefaultDisappearanceBehaviour(bool behave);
  YesNoBox& WithYesCallback(Callback<> callback);
  // Yes can only be pressed while this holds.
  YesNoBox& WithYesWhile(bool (*condition)());
  YesNoBox& WithNoCallback(Callback<> callback);
  void Execute();

  void AffirmClick();
  void NegatoryClick();

  void OnStep() override { SyncYes(); }

 private:
  void SyncYes();

  bool (*mayBeYes_)() = nullptr;  // none: always
  Callback<> yesCallback_, noCallback_;
  DialogManner manner_;
};

}  // namespace omnira
