#include "missions/mailbox/Grants.h"

#include <stdexcept>
#include <vector>

#include "engine/scene/Log.h"
#include "engine/store/Json.h"
#include "missions/mailbox/MissionGenerator.h"
#include "missions/records/MessageBase.h"
#include "missions/records/MotdGrant.h"
#include "state/player/ThePlayer.h"

namespace omnira {
// Some are mere words. Zazudevod's own gifts are gold, which ends with the run.
bool Grants::IsGrant(const MessageBase& letter) {
  const auto& reward = letter.RewardDefinion;
  return letter.identity == MessageIdentity::ZazudevodUnconditionalGift &&
         (!reward || reward->RewardType == MessageRewardType::TicketLevel ||
          reward->MessageRewardCurrencyHint == CurrencyType::Ticket);
}

int Grants::Apply(std::string_view document) {
  if (document.size() > MostBytes) throw std::length_error("too long for a list of gifts");
  JsonReader(document).OpenList();  // or "null" would pass for an empty one
  ThePlayer& player = *ThePlayer::Get();
  int applied = 0;
  for (const MotdGrant& grant : FromJson<std::vector<MotdGrant>>(document)) {
    if (player.HasProcessedMotd(grant.id)) continue;
    if (!grant.IsFromOperator(player.data.id)) {
      Log::Warning("a gift that isn't from the game's operator was left out");
      continue;
    }
    player.SetMotdProcessed(grant.id);
    MissionGenerator::Get()->GenerateMotd(grant);
    ++applied;
  }
  return applied;
}

void Grants::CarryOver(const PlayerData& old, PlayerData& next) {
  for (const auto& letter : old.ActiveMessages)
    if (IsGrant(*letter)) next.ActiveMessages.push_back(letter);
}

}  // namespace omnira
