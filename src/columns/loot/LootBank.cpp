#include "columns/loot/LootBank.h"

#include "columns/records/LootItemTemplate.h"
#include "state/player/ThePlayer.h"
#include "state/records/Counters.h"
#include "state/stats/BattlefieldFilter.h"

namespace omnira::LootBank {

void Bank(const LootItemTemplate& item, bool isShiny) {
  ThePlayer& player = *ThePlayer::Get();
  const double gold = item.GetSingleValue();
  if (!isShiny) player.IncrementSimpleDoubleStat(item.IdentityTags.at(0) + Counters::ValueExtracted, gold);
  player.AddBankedGold(isShiny ? gold * ShinyFactor : gold, false);
}

void BankBubble(const LootItemTemplate& item, bool isShiny) {
  const double gold =
      BattlefieldFilter::Get()->AdvancedFilterSingleValue(item, LootItemSource::FromBox, false, true, -1);
  ThePlayer::Get()->AddBankedGold(isShiny ? gold * ShinyFactor : gold, false);
}

}  // namespace omnira::LootBank
