#pragma once

#include "engine/scene/Callback.h"
#include "engine/ui/ButtonWidget.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Label.h"
#include "foundation/Prelude.h"
#include "shell/screens/Screen.h"

namespace omnira {

struct PulledMessageTemplate;

// Shows a message in a bottle page by page. It counts as read when its last page is left.
class PulledMessageUI final : public Screen<PulledMessageUI, Component> {
 public:
  // The message has a page at least.
  void ShowFreshMessage(const PulledMessageTemplate& message, Callback<> readCallback);
  void ClickedyClack();
  void ProgressMessage();
  void CloseWindow();

 private:
  Widget<CanvasGroup> FadeGroup{this, "FadeGroup"};
  ButtonWidget ContinueButton{this, "ContinueButton", &PulledMessageUI::ClickedyClack};
  Widget<Label> MessageText{this, "MessageText"};

  const PulledMessageTemplate* currentMessage_ = nullptr;
  std::size_t pagesShown_ = 0;
  Callback<> readCallback_;
};

}  // namespace omnira
