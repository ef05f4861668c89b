#include "upgrades/enchantments/TechnologyGui.h"

#include <vector>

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
                           Helpers::StringFormatBigNumber(ThePlayer::Get()->data.TechnologyPoints, true));
}

void TechnologyGui::NotifyPurchase() {
  for (auto* row : Object().AllBelow<TechnologyDisplayPanel>()) row->JustRefresh();
  UpdateMultiText();
  tween::PunchScale(&IncomeMultiText->Object(), {0.2f, 0.2f, 0.2f}, 0.2f);
}

void TechnologyGui::CloseClick() {
  if (Markers::Exists(Markers::EnchantmentWorkflow2)) {
    std::vector<TechnologyDisplayPanel*> rows = Object().AllBelow<TechnologyDisplayPanel>();
    std::erase_if(rows, [](const auto* row) { return !row->CanBuy(); });
    for (auto* row : rows) tween::PunchScale(&row->BuyButton->Object(), {1.1f, 1.1f, 1.1f}, 0.2f);
    if (!rows.empty()) return;
    Markers::Take(Markers::EnchantmentWorkflow2);
  }
  HideYourselfYouBraver();
}

}  // namespace omnira
