/*
 * Pays out one reward of a season and names the picture that stands for it. Both jobs are a switch
 * over the same type, with the text choosing the thing that is meant. Claim changes the player's
 * data directly or goes through the battlefield filter, the focus inventory or the card rules, and
 * ends in a single Flush. No mark is kept here that a reward was paid, so the caller has to see to
 * it that it is claimed once.
 */
#include "events/season/GenericReward.h"

#include <algorithm>
#include <stdexcept>

#include "columns/records/LootItemTemplate.h"
#include "focus/idol/FocusGenerator.h"
#include "focus/idol/FocusInventory.h"
#include "foundation/Numbers.h"
#include "foundation/Texts.h"
#include "foundation/definitions/Database.h"
#include "foundation/definitions/PotionTemplate.h"
#include "state/player/ThePlayer.h"
#include "state/stats/BattlefieldFilter.h"
#include "upgrades/cards/CardRules.h"
#include "upgrades/records/UpgradeTemplate.h"

namespace omnira {
namespace {

// Half an hour, whatever quantity the reward carries.
constexpr int TrailCollectorSeconds = 1800;

}  // namespace

void GenericReward::Claim() const {
  ThePlayer& player = *ThePlayer::Get();
  BattlefieldFilter& filter = *BattlefieldFilter::Get();
  const Database& database = *Database::Get();
  switch (RewardType) {
    using enum GenericRewardType;
    case None:
      break;
    case Tickets:
      player.AddTickets(RewardQty);
      break;
    case Dust:
      player.AddDust(RewardQty);
      break;
    case Potion:
      filter.ProcessPotion(*database.PotionTemplateLookup.At(RewardString));
      break;
    case LootItem:
      // At least one: the default quantity of -1, meant for rewards without a count, becomes 1
      // here.
      player.AddInventoryItem(database.GetLootItemByName(RewardString), std::max(1, RewardQty));
      break;
    case Jingle:
      player.AddJingle(RewardQty);
      break;
    case UniqueFocus:
      FocusInventory::Give(*FocusGenerator::GenerateSpecificUniqueFocus(RewardString));
      break;
    case Skin:
      player.data.OutfitInventory.Set(RewardString, true);
      break;
    case Trinket:
      ++player.data.TrinketInventory[RewardString];
      // Comes after the count has changed, so that the filter works from the new one.
      filter.RefreshTrinkets();
      break;
    case RainbowTrailCollectorTime:
      filter.UpdateTrailCollector(TrailCollectorSeconds);
      break;
    case Card:
      CardRules::Grant(database.GetUpgradeByName(RewardString));
      break;
    default:
      // The two percentage types end up here as well, and the throw skips the Flush below.
      throw std::out_of_range("RewardType: " + PlainText(int(RewardType)));
  }
  player.Flush();
}

std::string GenericReward::GetSpriteName() const {
  const Database& database = *Database::Get();
  switch (RewardType) {
    using enum GenericRewardType;
    case Tickets:
      return "TicketIcon";
    case Dust:
      return "DustIcon";
    case Potion:
      return "Treasure_YellowPotion";
    case LootItem:
      return database.GetLootItemByName(RewardString).SpriteName;
    case Jingle:
      return "JingleIcon";
    case UniqueFocus:
      return FocusGenerator::PictureOfUnique(RewardString);
    case Skin:
      // The picture's name has no spaces: "Red Hat" gives "Skinhint_RedHat".
      return "Skinhint_" + ReplaceAll(RewardString, " ", "");
    case Trinket: {
      // The name must contain a hyphen. "Ring-3" is split into the item "Ring", which supplies the
      // picture, and the ending "-3", which is put back behind it.
      const std::size_t hyphen = RewardString.rfind('-');
      return database.GetLootItemByName(RewardString.substr(0, hyphen)).SpriteName +
             RewardString.substr(hyphen);
    }
    case RainbowTrailCollectorTime:
      return "RainbowReward";
    case Card:
      return "CardReward";
    default:
      return "";
  }
}

}  // namespace omnira
