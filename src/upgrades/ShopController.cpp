/*
 * Keeps the banked gold on its label, and writes the text again only in a step that finds another
 * amount than the one last shown.
 */
#include "upgrades/ShopController.h"

#include "foundation/NotBuilt.h"
#include "foundation/NumberTexts.h"
#include "state/ThePlayer.h"

namespace omnira {

void ShopController::OnStep() {
  if (ThePlayer::Get()->data.BankedGold != shownGold_) ShowGold();
}

// Init calls this without comparing: `shownGold_` starts at 0, so an empty bank would otherwise
// stay unwritten.
void ShopController::ShowGold() {
  shownGold_ = ThePlayer::Get()->data.BankedGold;
  BankedDisplay->SetText("<sprite name=GoldIcon>" +
                         Helpers::StringFormatBigNumberWithExtraPrecision(shownGold_));
}

void ShopController::ConsumeMe(ActiveLootItem&, bool) {
  NotBuilt("ShopController::ConsumeMe");
}

void ShopController::ClickedyClick() {
  NotBuilt("ShopController::ClickedyClick");
}

void ShopController::WithdrawFromBank(double) {
  NotBuilt("ShopController::WithdrawFromBank");
}

}  // namespace omnira
