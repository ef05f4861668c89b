/*
 * Puts a price on an item and, in a separate call, pays whatever amount the caller passes in, so
 * the price isn't worked out again at payment.
 */
#include "columns/loot/LootBank.h"

#include "columns/records/LootItemTemplate.h"
#include "state/player/ThePlayer.h"
#include "state/records/Counters.h"
#include "state/stats/BattlefieldFilter.h"

namespace omnira::LootBank {

double Worth(const LootItemTemplate& item, bool isShiny) {
  return item.GetSingleValue() * (isShiny ? ShinyFactor : 1);
}

double WorthInBubble(const LootItemTemplate& item, bool isShiny) {
  const double gold =
      BattlefieldFilter::Get()->AdvancedFilterSingleValue(item, LootItemSource::FromBox, false, true, -1);
  return gold * (isShiny ? ShinyFactor : 1);
}

void Bank(const LootItemTemplate& item, bool isShiny, double gold) {
  ThePlayer& player = *ThePlayer::Get();
  // An item that isn't shiny needs a first identity tag, as its statistic is named after it.
  if (!isShiny) player.IncrementSimpleDoubleStat(item.IdentityTags.at(0) + Counters::ValueExtracted, gold);
  player.AddBankedGold(gold, false);
}

}  // namespace omnira::LootBank
