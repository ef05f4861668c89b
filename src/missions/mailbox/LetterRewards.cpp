/*
 * Reads a letter once into a plain list of rewards, which can then be shown or paid out. In
 * gathers them, AreFree tells whether anything is asked in return, TakeDeliveries removes what is
 * asked, and Pay hands over the rest. The piles, card, egg and potion are pointers, those to items
 * and potions leading into the letter itself, so it has to outlive the result.
 */
#include "missions/mailbox/LetterRewards.h"

#include <algorithm>
#include <cmath>

#include "foundation/Numbers.h"
#include "foundation/definitions/Database.h"
#include "missions/records/MessageBase.h"
#include "pets/island/IslandManager.h"
#include "state/player/ThePlayer.h"
#include "state/stats/BattlefieldFilter.h"
#include "upgrades/cards/CardRules.h"

namespace omnira {
namespace {

// The fraction is dropped before adding: 3 and 2.9 make 5, not 6.
void AddWhole(int& to, double amount) {
  to = RoundToInt(to + std::trunc(amount));
}

}  // namespace

LetterRewards LetterRewards::In(const MessageBase& letter) {
  LetterRewards rewards;
  // A farewell's keepsake lies in its first line, not in the reward definition, so it is read
  // before the early return. A farewell without lines throws.
  if (letter.identity == MessageIdentity::PetFarewell) {
    const MessageDefiner& keepsake = letter.definers.at(0);
    rewards.Items.push_back({&keepsake.ItemHint.value(), keepsake.QuantityHint});
  }
  if (!letter.RewardDefinion) return rewards;

  const MessageRewardDefinition& reward = *letter.RewardDefinion;
  const double amount = reward.MessageRewardDoubleHint;
  switch (reward.RewardType) {
    case MessageRewardType::Card:
      rewards.Card = &Database::Get()->GetUpgradeByName(reward.MessageRewardStringHint);
      break;
    case MessageRewardType::CustomText:
      rewards.EnlargesIsland = reward.MessageRewardStringHint == HabPlatform;
      break;
    case MessageRewardType::Currency:  // others are promised in words alone
      if (reward.MessageRewardCurrencyHint == CurrencyType::Gold) rewards.Gold = amount;
      if (reward.MessageRewardCurrencyHint == CurrencyType::Ticket) rewards.Tickets = amount;
      break;
    case MessageRewardType::TicketLevel:
      rewards.TicketLevels = amount;
      break;
    case MessageRewardType::Potion:
      rewards.Potion = &reward.MessageRewardPotionHint.value();
      break;
    case MessageRewardType::Item: {
      const LootItemTemplate& item = reward.MessageRewardItemHint.value();
      // An egg is kept apart from the piles, and its quantity isn't read.
      if (item.HasIdentityTag("Egg"))
        rewards.Egg = &item;
      else
        rewards.Items.push_back({&item, reward.QuantityHint});
      break;
    }
    default:
      break;
  }
  return rewards;
}

// A letter without any lines is free too, unless it is a quest.
bool LetterRewards::AreFree(const MessageBase& letter) {
  return !letter.IsQuest && std::ranges::none_of(letter.definers, [](const MessageDefiner& line) {
    return line.DefinerType == DefinerType::Delivery || line.DefinerType == DefinerType::PerformanceGoal;
  });
}

// Takes the full quantity of each delivery line without comparing it to what is held, so that
// check belongs before the call.
void LetterRewards::TakeDeliveries(const MessageBase& letter) {
  for (const MessageDefiner& line : letter.definers)
    if (line.DefinerType == DefinerType::Delivery)
      ThePlayer::Get()->RemoveInventory(line.ItemHint.value(), line.QuantityHint);
}

void LetterRewards::Pay() {
  ThePlayer& player = *ThePlayer::Get();
  PlayerData& data = player.data;
  for (const auto& [item, count] : Items) player.AddInventoryItem(*item, count);
  if (Card) CardRules::Grant(*Card);
  if (Gold != 0) player.AddBankedGold(Gold, false);
  // Part of a ticket is lost: 2.9 gives 2, and 0.9 gives none.
  player.AddTickets(RoundToInt(std::trunc(Tickets)));
  if (TicketLevels != 0) {
    AddWhole(data.TicketMachineLevel, TicketLevels);
    // The larger value is kept, so a new level can fill the machine up but never empties it.
    data.TicketMachineContents =
        std::max(data.TicketMachineContents, BattlefieldFilter::Get()->AdvancedFilterStartTickets(-1));
  }
  if (EnlargesIsland) IslandManager::Get()->ReevaluateHardpoints();
}

}  // namespace omnira
