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
#include "upgrades/records/UpgradeTemplate.h"

namespace omnira {
namespace {

void AddWhole(int& to, double amount) {
  to = RoundToInt(to + std::trunc(amount));
}

void GiveCard(const UpgradeTemplate& card) {
  CardRules::Grant(card);
  ThePlayer::Get()->ForceFlush(false);
}

}  // namespace

void LetterRewards::TakeDeliveries(const MessageBase& letter) {
  for (const MessageDefiner& line : letter.definers)
    if (line.DefinerType == DefinerType::Delivery)
      ThePlayer::Get()->RemoveInventory(line.ItemHint.value(), line.QuantityHint);
}

void LetterRewards::Pay(const MessageRewardDefinition& reward) {
  ThePlayer& player = *ThePlayer::Get();
  PlayerData& data = player.data;
  const double amount = reward.MessageRewardDoubleHint;
  switch (reward.RewardType) {
    case MessageRewardType::Card:
      return GiveCard(Database::Get()->GetUpgradeByName(reward.MessageRewardStringHint));
    case MessageRewardType::CustomText:
      if (reward.MessageRewardStringHint == HabPlatform) IslandManager::Get()->ReevaluateHardpoints();
      return;
    case MessageRewardType::Currency:
      if (reward.MessageRewardCurrencyHint == CurrencyType::Gold) player.AddBankedGold(amount, false);
      if (reward.MessageRewardCurrencyHint == CurrencyType::Ticket) AddWhole(data.BankedTickets, amount);
      return;
    case MessageRewardType::TicketLevel:
      AddWhole(data.TicketMachineLevel, amount);
      data.TicketMachineContents =
          std::max(data.TicketMachineContents, BattlefieldFilter::Get()->AdvancedFilterStartTickets(-1));
      return;
    case MessageRewardType::Item:
      return player.AddInventoryItem(reward.MessageRewardItemHint.value(), reward.QuantityHint);
    default:
      return;
  }
}

}  // namespace omnira
