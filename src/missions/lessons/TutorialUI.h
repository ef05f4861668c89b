#pragma once

#include "engine/ui/ButtonWidget.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "foundation/Prelude.h"
#include "missions/records/TutorialBase.h"
#include "shell/screens/Screen.h"

namespace omnira {

// The window that explains, page by page. It takes its time even while the game stands still.
class TutorialUI final : public Screen<TutorialUI, Component> {
 public:
  Widget<Image> HelperImage{this, "HelperImage"};
  ButtonWidget ContinueButton{this, "ContinueButton", &TutorialUI::ClickedyClack};

  // In place of a message that is still shown; that one isn't noted as viewed. Exclusive: nothing but the
  // continue button can be pressed.
  void ShowFreshMessage(const TutorialBase& message, bool autoTutorialExclusive);
  // As if it had been read. Play never calls this.
  void ForceClose();

 private:
  void ProgressMessage();
  void ClickedyClack();
  void CloseWindow();

  Widget<Image> DarkBG{this, "DarkBG"};
  Widget<CanvasGroup> FadeGroup{this, "FadeGroup"};
  Widget<Label> MessageText{this, "MessageText"};

  TutorialBase currentMessage_;
  std::size_t currentPage_ = 0;
};

}  // namespace omnira
