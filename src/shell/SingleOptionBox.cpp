/*
 * Fills and shows a dialog with one option and a way to dismiss it. Callers chain Show() and the
 * With methods, each of which returns the box itself, and finish with Execute(). A click then goes
 * to Dialogs::Answer() with the callback that was set for it.
 */
#include "shell/SingleOptionBox.h"

#include <utility>

#include "shell/Dialogs.h"
#include "shell/qzCanvasManager.h"

namespace omnira {

SingleOptionBox& SingleOptionBox::Show() {
  Object().SetActive(true);
  return *this;
}

SingleOptionBox& SingleOptionBox::WithHeader(std::string msg) {
  HeaderMesh->SetText(std::move(msg));
  return *this;
}

SingleOptionBox& SingleOptionBox::WithMessage(std::string msg) {
  MessageMesh->SetText(std::move(msg));
  return *this;
}

SingleOptionBox& SingleOptionBox::WithOptionText(std::string msg) {
  OptionMesh->SetText(std::move(msg));
  return *this;
}

// With false, neither click closes the box, and the caller has to do it.
SingleOptionBox& SingleOptionBox::WithDefaultDisappearanceBehaviour(bool behave) {
  closes_ = behave;
  return *this;
}

SingleOptionBox& SingleOptionBox::WithOptionCallback(Callback<> callback) {
  optionCallback_ = std::move(callback);
  return *this;
}

SingleOptionBox& SingleOptionBox::WithDismissCallback(Callback<> callback) {
  dismissCallback_ = std::move(callback);
  return *this;
}

void SingleOptionBox::Execute() {
  // Under the canvas manager's care before the appearance begins.
  qzCanvasManager::Get()->ManageCanvas(*this, true);
  Dialogs::Appear(*this);
}

void SingleOptionBox::OptionClick() {
  Dialogs::Answer(*this, "smooth_button_click05", closes_, optionCallback_);
}

void SingleOptionBox::DismissClick() {
  Dialogs::Answer(*this, "smooth_button_click05", closes_, dismissCallback_);
}

void SingleOptionBox::CloseRequest() {
  // A request to close counts as a dismissal, callback included. It is ignored while the button
  // couldn't be pressed.
  if (CouldPress(*DismissButton)) DismissClick();
}

}  // namespace omnira
