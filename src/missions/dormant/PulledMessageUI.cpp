/*
 * Leads through one message with a single button. Opening shows the first page, a press shows the
 * next, and the press after the last page marks the message viewed and closes the window.
 */
#include "missions/dormant/PulledMessageUI.h"

#include <utility>

#include "engine/ui/Image.h"
#include "missions/records/PulledMessageTemplate.h"
#include "shell/juice/Entrances.h"
#include "state/player/ThePlayer.h"

namespace omnira {

void PulledMessageUI::ShowFreshMessage(const PulledMessageTemplate& message, Callback<> readCallback) {
  currentMessage_ = &message;
  readCallback_ = std::move(readCallback);
  pagesShown_ = 0;
  Object().SetActive(true);
  FadeIn(*FadeGroup, 0.1f);
  PopUp(FadeGroup->Object(), 0.2f);
  ProgressMessage();
}

void PulledMessageUI::ProgressMessage() {
  const auto& pages = currentMessage_->MessagePages;
  MessageText->SetText(pages.at(pagesShown_++));
  tween::PunchScale(&Object(), {0.2f, 0.2f}, 0.1f);
  // Already counted up here: of two pages, the second makes it 2 and brings the tick.
  ContinueButton->Object().Get<Image>().SetPicture(pagesShown_ == pages.size() ? "TickButton"
                                                                               : "ContinueButton");
}

void PulledMessageUI::ClickedyClack() {
  if (pagesShown_ < currentMessage_->MessagePages.size()) return ProgressMessage();
  ThePlayer::Get()->SetMessageViewed(currentMessage_->MessageID);
  CloseWindow();
}

void PulledMessageUI::CloseWindow() {
  Object().SetActive(false);
  // Emptied before it runs, so a callback that opens this window again keeps its new one.
  std::exchange(readCallback_, {})();
}

}  // namespace omnira
