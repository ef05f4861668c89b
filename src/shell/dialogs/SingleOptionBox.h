/*
 * Declares a box whose parts are bound to its layout by name and whose setters can be chained.
 * Each button leads to its own click method, and a request to close takes the way of the dismiss
 * button.
 */
#pragma once

#include <string>

#include "engine/scene/Callback.h"
#include "engine/ui/ButtonWidget.h"
#include "engine/ui/Label.h"
#include "foundation/Prelude.h"
#include "shell/dialogs/DialogManner.h"
#include "shell/screens/ICloseable.h"
#include "shell/screens/Screen.h"

namespace omnira {

// Offers the player one thing to do, and a way to leave it. Used like a `MessageBox`.
class SingleOptionBox final : public Screen<SingleOptionBox, Component>, public ICloseable {
 public:
  Widget<Label> HeaderMesh{this, "HeaderMesh"}, MessageMesh{this, "MessageMesh"};
  // Goes by the same name as the button below, so a new name in the layout has to be changed in
  // both places.
  Widget<Label> OptionMesh{this, "DoOptionButton"};
  ButtonWidget DoOptionButton{this, "DoOptionButton", &SingleOptionBox::OptionClick};
  ButtonWidget DismissButton{this, "DismissButton", &SingleOptionBox::DismissClick};

  SingleOptionBox& Show();
  SingleOptionBox& WithHeader(std::string msg);
  SingleOptionBox& WithMessage(std::string msg);
  SingleOptionBox& WithOptionText(std::string msg);
  SingleOptionBox& WithDefaultDisappearanceBehaviour(bool behave);
  SingleOptionBox& WithOptionCallback(Callback<> callback);
  SingleOptionBox& WithDismissCallback(Callback<> callback);
  // Call it last: it brings the box up with what the setters have filled in.
  void Execute();

  void OptionClick();
  void DismissClick();
  void CloseRequest() override;

 private:
  Callback<> optionCallback_, dismissCallback_;
  DialogManner manner_;
};

}  // namespace omnira
