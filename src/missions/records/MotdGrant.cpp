/*
 * Checks that a grant was signed for a given player, and moves the letters that carry grants from
 * one player state to the next.
 */
#include "missions/records/MotdGrant.h"

#include "engine/store/Signatures.h"
#include "foundation/Configuration.h"
#include "missions/records/MessageBase.h"
#include "state/records/PlayerData.h"

namespace omnira {

std::string MotdGrant::SignedText(std::string_view playerId) const {
  std::string text;
  // The lengths keep neighbouring pieces apart: "1" and "23" give "1:12:23", while "12" and "3"
  // give "2:121:3". Order and format must match what was signed.
  for (const std::string& piece :
       {std::string(playerId), id, std::to_string(GT), std::to_string(GV), message})
    text += std::to_string(piece.size()) + ':' + piece;
  return text;
}

bool MotdGrant::IsFromOperator(std::string_view playerId) const {
  return engine::Signatures::Verify(SignedText(playerId), signingkey, Configuration::Get().GrantPublicKey);
}

// Zazudevod's own gifts are gold, which ends with the run.
bool MotdGrant::IsIn(const MessageBase& letter) {
  const auto& reward = letter.RewardDefinion;
  return letter.identity == MessageIdentity::ZazudevodUnconditionalGift &&
         (!reward || reward->RewardType == MessageRewardType::TicketLevel ||
          reward->MessageRewardCurrencyHint == CurrencyType::Ticket);
}

// The two states must be distinct, as appending to the list being walked would break the loop.
void MotdGrant::CarryOverLetters(const PlayerData& old, PlayerData& next) {
  for (const auto& letter : old.ActiveMessages)
    if (IsIn(*letter)) next.ActiveMessages.push_back(letter);
}

}  // namespace omnira
