/*
 * Puts a question together in a chain of setters and hands a click on either button to manner_
 * with the matching callback. Show begins the chain by clearing part of what an earlier question
 * left, and Execute ends it. SyncYes decides whether yes can be pressed, both when the condition
 * is set and in every step.
 */
#include "shell/dialogs/YesNoBox.h"

#include <utility>

#include "engine/scene/SceneObject.h"
#include "engine/ui/Rectangle.h"
#include "shell/screens/qzCanvasManager.h"

namespace omnira {

// Without a third argument, no gets an empty callback, which still replaces the one set before.
void YesNoBox::Ask(std::string message, Callback<> yes, Callback<> no) {
  YesNoBox& box = Get()->Show();
  box.WithBigSize(true)
      .WithMessage(std::move(message))
      .WithDefaultDisappearanceBehaviour(true)
      .WithYesCallback(std::move(yes))
      .WithNoCallback(std::move(no))
      .Execute();
  // Execute only lets the box appear, so the stacking is done here.
  qzCanvasManager::Get()->ManageCanvas(box, true);
}

YesNoBox& YesNoBox::Show() {
  Object().SetActive(true);
  // Some callers let a button pulse.
  AffirmButton->Object().SetLocalScale(1);
  NegatoryButton->Object().SetLocalScale(1);
  // SyncYes looks after the yes button alone, so no is made pressable here.
  NegatoryButton->SetInteractable(true);
  // Size, callbacks and the disappearance flag are not reset. Dropping the condition makes yes
  // pressable at once.
  return WithMessage("Message").WithYesReccomendation(false).WithYesWhile(nullptr);
}

YesNoBox& YesNoBox::WithMessage(std::string msg) {
  MessageMesh->SetText(std::move(msg));
  return *this;
}

YesNoBox& YesNoBox::WithYesReccomendation(bool rec) {
  RecommendationHintText->SetActive(rec);
  return *this;
}

YesNoBox& YesNoBox::WithBigSize(bool big) {
  Object().Get<Rectangle>().SetSize(big ? Vec2{840, 800} : Vec2{777, 659});
  return *this;
}

YesNoBox& YesNoBox::WithDefaultDisappearanceBehaviour(bool behave) {
  manner_.useDefaultDisappearanceBehaviour = behave;
  return *this;
}

YesNoBox& YesNoBox::WithYesCallback(Callback<> callback) {
  yesCallback_ = std::move(callback);
  return *this;
}

// Takes a plain function pointer, so the condition can't capture anything and must find its state
// by itself.
YesNoBox& YesNoBox::WithYesWhile(bool (*condition)()) {
  mayBeYes_ = condition;
  SyncYes();
  return *this;
}

void YesNoBox::SyncYes() {
  AffirmButton->SetInteractable(!mayBeYes_ || mayBeYes_());
}

YesNoBox& YesNoBox::WithNoCallback(Callback<> callback) {
  noCallback_ = std::move(callback);
  return *this;
}

void YesNoBox::Execute() {
  DialogManner::Appear(*this);
}

void YesNoBox::AffirmClick() {
  manner_.Answer(*this, "smooth_button_click04", yesCallback_);
}

void YesNoBox::NegatoryClick() {
  manner_.Answer(*this, "smooth_button_click05", noCallback_);
}

}  // namespace omnira
