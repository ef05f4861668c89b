/*
 * Leads the player through the pages before an ascension: first what is gained and kept, then the
 * choice of cards. stage_ decides what the forward and back buttons do, and once it is Ascending
 * both do nothing. Clicks on cards change SelectedCarryOvers, from which the missing count, the
 * button's look and the clicked cell's mark are worked out again.
 */
#include "prestige/ascension/AscensionGui.h"

#include <algorithm>

#include "foundation/Decoration.h"
#include "foundation/Texts.h"
#include "prestige/ascension/NewLifetime.h"
#include "shell/juice/Jukebox.h"
#include "shell/juice/Shaker.h"
#include "shell/screens/ScreenStack.h"
#include "state/player/ThePlayer.h"
#include "upgrades/collection/SuperscrollCard.h"

namespace omnira {

void AscensionGui::OnCreated() {
  controller->MyDisplayType = CardDisplayType::AscensionLifetimeSelectable;
}

void AscensionGui::ShowYourselfYouCoward() {
  // A running ascension must not be thrown back to the first page, which would clear the chosen
  // cards before ResetAndLoad reads them.
  if (stage_ == Stage::Ascending) return;
  ScreenStack::Open(*this);
  SwitchToStatView();
}

void AscensionGui::HideYourselfYouBraver() {
  ScreenStack::Close(*this);
}

void AscensionGui::ForwardClick() {
  if (stage_ == Stage::Stats) return SwitchToCardView();
  if (stage_ == Stage::Cards) Start(DoTheAscension());
}

void AscensionGui::BackClick() {
  if (stage_ == Stage::Stats) return HideYourselfYouBraver();
  if (stage_ == Stage::Cards) SwitchToStatView();
}

void AscensionGui::CloseRequest() {
  // A close request counts as a press on the back button, so the card page goes back one page
  // rather than closing.
  if (CouldPress(*BackButton)) BackClick();
}

void AscensionGui::SwitchToStatView() {
  stage_ = Stage::Stats;
  // Going back drops the choice, so SwitchToCardView starts with the full allowance in its header.
  SelectedCarryOvers.clear();
  CardParent->SetActive(false);
  DescriptionParent->SetActive(true);
  HeaderText->SetText(
      "You are now eligible to <color=yellow><font=qzBorder>Ascend</color></font> and begin a whole new "
      "Lifetime");
  SyncNumberText();
  AscendText->SetText("Ascend");
  ForwardButton->Object().Get<Image>().SetPicture("MainButton");
}

void AscensionGui::SyncNumberText() {
  GainText->SetText(Helpers::OutlineStyles(NewLifetime::DescribeGains(ThePlayer::Get()->data)));
  KeepText->SetText(Helpers::OutlineStyles(NewLifetime::DescribeKept(ThePlayer::Get()->data)));
}

void AscensionGui::SwitchToCardView() {
  stage_ = Stage::Cards;
  CardParent->SetActive(true);
  DescriptionParent->SetActive(false);
  HeaderText->SetText("You may choose " + std::to_string(CardsMissing()) + " Heirlooms to bring with you");
  SetCardStatuses();
  SyncAscendButtonText();
  tween::Complete(&HeaderText->Object());
  tween::PunchScale(&HeaderText->Object(), {0.3f, 0.3f, 0.3f}, 1);
}

void AscensionGui::SetCardStatuses() {
  controller->CompileData();
  const auto isBlank = [](const SuperscrollCardInfo& row) { return row.UpgradeCardName.empty(); };
  // all_of also holds for no rows, so the text shows for an empty list as well as for one of
  // blanks.
  NoCardsText->SetActive(std::ranges::all_of(CardSuperscrollController::InitAscensionLifetimes(), isBlank));
}

int AscensionGui::CardsMissing() const {
  // With 3 allowed and 1 chosen, 2 are missing. NotifyCardClick adds a card only while this is
  // above 0.
  return NewLifetime::CarryOversAllowed(ThePlayer::Get()->data) - int(SelectedCarryOvers.size());
}

// One may leave with fewer cards, but isn't invited to.
void AscensionGui::SyncAscendButtonText() {
  const int missing = CardsMissing();
  // Only the look changes: ForwardClick doesn't ask how many cards are missing.
  ForwardButton->Object().Get<Image>().SetPicture(missing == 0 ? "MainButton" : "GreyButton");
  if (missing == 0) return AscendText->SetText("Ascend");
  AscendText->SetText("<color=#999>Ascend</color>\n<size=60%>Select " + std::to_string(missing) +
                      " more card" + PluralS(missing) + " to bring</size>");
}

bool AscensionGui::HasSelectedCard(const UpgradeTemplate& card) const {
  return std::ranges::count(SelectedCarryOvers, &card) > 0;
}

void AscensionGui::NotifyCardClick(ShopOptionPanel& sop, SuperscrollCard& cell) {
  if (stage_ != Stage::Cards) return;
  const UpgradeTemplate& card = *sop.MyTemplate;
  // A chosen card is taken out first, so a click on it works even when the allowance is used up.
  if (std::erase(SelectedCarryOvers, &card) > 0) {
    Jukebox::Get()->Play("click_organic_nav_23");
  } else if (CardsMissing() > 0) {
    Jukebox::Get()->Play("click_organic_nav_24");
    SelectedCarryOvers.push_back(&card);
  } else {
    ShakeCamera(0.1f, 0.1f, JuicePriority::VeryImportant);
  }
  cell.DisplayAsSelected(HasSelectedCard(card));
  SyncAscendButtonText();
}

}  // namespace omnira
