#pragma once

#include <vector>

#include "foundation/Prelude.h"

namespace omnira {

struct LootItemTemplate;
struct MessageBase;
struct PotionTemplate;
struct UpgradeTemplate;

// What a letter holds for the player, whatever is shown of it and however it is taken. It speaks of the
// letter's own items, so it is read while the letter is there.
struct LetterRewards {
  // The reward that is told in words alone, and makes the island larger.
  static constexpr char HabPlatform[] = "Hab Platform";

  struct Pile {
    const LootItemTemplate* Item;
    int Count;
  };

  std::vector<Pile> Items;
  const LootItemTemplate* Egg = nullptr;   // has to be hatched
  const PotionTemplate* Potion = nullptr;  // has to be earned by an ad
  const UpgradeTemplate* Card = nullptr;
  double Gold = 0;
  double Tickets = 0, TicketLevels = 0;  // whole ones are given
  bool EnlargesIsland = false;

  static LetterRewards In(const MessageBase& letter);
  // Whoever opens it has it: nothing is to be delivered or achieved before.
  static bool AreFree(const MessageBase& letter);
  static void TakeDeliveries(const MessageBase& letter);

  // All but the egg and the potion.
  void Pay();
};

}  // namespace omnira
