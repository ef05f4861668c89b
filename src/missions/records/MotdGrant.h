#pragma once

#include <string>
#include <string_view>

namespace omnira {

struct MessageBase;
struct PlayerData;

// A gift from the game's operator. Each id is applied once, and only if the signature holds.
struct MotdGrant {
  std::string id;
  std::string message;
  int GT = 0;  // 1 tickets, 2 levels of the ticket machine
  int GV = 0;
  std::string signingkey;  // the operator's signature, in Base64

  // What the operator signs for one player: all of the grant, each piece with its length before it.
  std::string SignedText(std::string_view playerId) const;
  bool IsFromOperator(std::string_view playerId) const;

  // Whether the letter brings one. Some are mere words.
  static bool IsIn(const MessageBase& letter);
  // Each is sent once, so their letters wait on in the mailbox of a new run or lifetime.
  static void CarryOverLetters(const PlayerData& old, PlayerData& next);

  template <class Self, class Visit>
  static void Fields(Self& self, Visit&& visit) {
    visit("id", self.id);
    visit("message", self.message);
    visit("GT", self.GT);
    visit("GV", self.GV);
    visit("signingkey", self.signingkey);
  }
};

}  // namespace omnira
