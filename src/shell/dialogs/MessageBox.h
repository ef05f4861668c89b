/*
 * Declares a box with one button, set up through chained calls that each return the same box.
 * Texts, callback and disappearance setting live on between showings, so a value that is not set
 * again is the previous caller's.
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

// Tells the player one thing:
//
//   MessageBox::Get()->Show()
//       .WithHeader("Notice")
//       .WithMessage("Your island was saved.")
//       .WithYesCallback({})
//       .Execute();
class MessageBox final : public Screen<MessageBox, Component>, public ICloseable {
 public:
  Widget<Label> HeaderMesh{this, "HeaderMesh"}, MessageMesh{this, "MessageMesh"};
  ButtonWidget AffirmButton{this, "AffirmButton", &MessageBox::AffirmClick};

  // All of that in one go.
  static void Tell(std::string header, std::string message, Callback<> closed = {});

  MessageBox& Show();
  MessageBox& WithHeader(std::string msg);
  MessageBox& WithMessage(std::string msg);
  MessageBox& WithDefaultDisappearanceBehaviour(bool behave);
  MessageBox& WithYesCallback(Callback<> callback);
  void Execute();

  void AffirmClick();
  void CloseRequest() override;

 private:
  // Kept after the click. Answer gets a copy, so the callback may set a new one here while it
  // runs.
  Callback<> yesCallback_;
  DialogManner manner_;
};

}  // namespace omnira
