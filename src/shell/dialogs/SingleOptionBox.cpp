/*
 * Fills the box through a chain of setters, puts it on the screen and passes the player's answer
 * on. Every setter returns the box, so Execute can close the chain once texts and callbacks are in
 * place. Both answers go through manner_, each with its own callback.
 */
#include "shell/dialogs/SingleOptionBox.h"

#include <utility>

#include "shell/screens/qzCanvasManager.h"

namespace omnira {

// Only wakes the object: this resets no text, callback or disappearance flag, so set whatever the
// new use relies on.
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

SingleOptionBox& SingleOptionBox::WithDefaultDisappearanceBehaviour(bool behave) {
  manner_.useDefaultDisappearanceBehaviour = behave;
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

// Stacks the box by itself, where YesNoBox leaves that to its caller.
void SingleOptionBox::Execute() {
  qzCanvasManager::Get()->ManageCanvas(*this, true);
  DialogManner::Appear(*this);
}

void SingleOptionBox::OptionClick() {
  manner_.Answer(*this, "smooth_button_click05", optionCallback_);
}

void SingleOptionBox::DismissClick() {
  manner_.Answer(*this, "smooth_button_click05", dismissCallback_);
}

// Closing counts as a dismissal, callback included, but only while the dismiss button itself could
// be pressed.
void SingleOptionBox::CloseRequest() {
  if (CouldPress(*DismissButton)) DismissClick();
}

}  // namespace omnira
