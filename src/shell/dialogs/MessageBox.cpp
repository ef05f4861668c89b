/*
 * Fills the one shared message box and shows it. Show turns the object on, the With methods
 * overwrite what the last caller left, and Execute hands the box to the canvas manager and plays
 * its entrance. A click goes through DialogManner.
 */
#include "shell/dialogs/MessageBox.h"

#include <utility>

#include "shell/screens/qzCanvasManager.h"

namespace omnira {

// Sets the disappearance too, since an earlier caller may have left it false.
void MessageBox::Tell(std::string header, std::string message, Callback<> closed) {
  Get()
      ->Show()
      .WithHeader(std::move(header))
      .WithMessage(std::move(message))
      .WithDefaultDisappearanceBehaviour(true)
      .WithYesCallback(std::move(closed))
      .Execute();
}

MessageBox& MessageBox::Show() {
  Object().SetActive(true);
  return *this;
}

MessageBox& MessageBox::WithHeader(std::string msg) {
  HeaderMesh->SetText(std::move(msg));
  return *this;
}

MessageBox& MessageBox::WithMessage(std::string msg) {
  MessageMesh->SetText(std::move(msg));
  return *this;
}

MessageBox& MessageBox::WithDefaultDisappearanceBehaviour(bool behave) {
  manner_.useDefaultDisappearanceBehaviour = behave;
  return *this;
}

MessageBox& MessageBox::WithYesCallback(Callback<> callback) {
  yesCallback_ = std::move(callback);
  return *this;
}

void MessageBox::Execute() {
  qzCanvasManager::Get()->ManageCanvas(*this, true);
  DialogManner::Appear(*this);
}

void MessageBox::AffirmClick() {
  manner_.Answer(*this, "smooth_button_click05", yesCallback_);
}

void MessageBox::CloseRequest() {
  // A close request counts as a click, so the callback runs then too; while the button cannot be
  // pressed, nothing happens.
  if (CouldPress(*AffirmButton)) AffirmClick();
}

}  // namespace omnira
