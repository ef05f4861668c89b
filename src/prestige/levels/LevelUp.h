#pragma once

#include "foundation/Prelude.h"

namespace omnira {

struct AdvancementLevelTemplate;
struct UpgradeTemplate;

// Depth bonuses that wait to be found, by their kind.
struct Boosters {
  int Golds = 0, Rates = 0, Mysteries = 0;

  int Total() const { return Golds + Rates + Mysteries; }
};

// The step from one island level to the next, and what it does to the player. Making one looks everything up,
// so that taking it can't fail halfway.
class LevelUp {
 public:
  // Throws where the data has no such step.
  explicit LevelUp(int fromLevel);

  const AdvancementLevelTemplate &From, &To;
  const UpgradeTemplate& RewardCard;

  // Both save. After a fight the card comes with the level; who owns it already gets the level alone.
  void TakeWithReward();
  void TakeQuickly();

  Boosters CountBoosters() const;
  // A copy of the save that is a player of its own, and older than the live one. A failure is only logged.
  static void WriteBackup();

 private:
  void GrantCardSpecial();
  void Raise();
  void ReportFirstCompletion() const;
  void ReportTimeAtLevel() const;
};

}  // namespace omnira
