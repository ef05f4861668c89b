/*
 * Opens the enchantment screen with a freshly compiled list, keeps the points text current and
 * decides whether a close click is obeyed. While the EnchantmentWorkflow2 marker exists and some
 * row can be bought, the click only punches the buy buttons of those rows. Otherwise the marker is
 * taken and the screen hides.
 */
#include "upgrades/enchantments/TechnologyGui.h"

#include "foundation/NumberTexts.h"
#include "shell/start/Markers.h"
#include "state/player/ThePlayer.h"

namespace omnira {

void TechnologyGui::ShowYourselfYouCoward() {
  BaseUI::ShowYourselfYouCoward();
  Enchantments->CompileData();
  UpdateMultiText();
}

void TechnologyGui::UpdateMultiText() {
  IncomeMultiText->SetText("<style=Enchantment>" +
                           Helpers::StringFormatPurse(ThePlayer::Get()->data.TechnologyPoints, true));
}

void TechnologyGui::NotifyPurchase() {
  // Refreshes the rows in place without compiling the list again, so their order stays as it was.
  for (auto* row : Object().AllBelow<TechnologyDisplayPanel>()) row->JustRefresh();
  UpdateMultiText();
  tween::PunchScale(&IncomeMultiText->Object(), {0.2f, 0.2f, 0.2f}, 0.2f);
}

std::vector<TechnologyDisplayPanel*> TechnologyGui::RowsThatKeepItOpen() const {
  if (!Markers::Exists(Markers::EnchantmentWorkflow2)) return {};
  std::vector<TechnologyDisplayPanel*> rows = Object().AllBelow<TechnologyDisplayPanel>();
  std::erase_if(rows, [](const auto* row) { return !row->CanBuy(); });
  return rows;
}

void TechnologyGui::CloseClick() {
  const std::vector<TechnologyDisplayPanel*> toBuy = RowsThatKeepItOpen();
  for (auto* row : toBuy) tween::PunchScale(&row->BuyButton->Object(), {1.1f, 1.1f, 1.1f}, 0.2f);
  if (!toBuy.empty()) return;
  Markers::Take(Markers::EnchantmentWorkflow2);
  HideYourselfYouBraver();
}

}  // namespace omnira
