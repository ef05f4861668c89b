#pragma once

#include <string>

namespace omnira {

enum class CheevStatus : int { InProgress = 0, CompletedNotClaimed = 1, Claimed = 2 };

// An achievement: a quantity of the player's record and the value that it must reach.
struct CheevoTemplate {
  int ID = 0;
  int Tier = 0;
  std::string DescriptionText;
  std::string StatType;  // "Int", "Double", "StringCount" or one of the special ones
  std::string StatToCheck;
  double StatValueRequired = 0;
  int TierPoints = 0;
  int RewardValue = 0;  // tickets
  bool ShowAsPercent = false;

  struct Completion {
    bool IsComplete = false;
    std::string ProgressText;
    float Fraction = 0;
  };
  // Measured now: nothing but the claim is stored.
  Completion GetCompletionData() const;
  bool GetCompletionStatus() const;

  template <class Self, class Visit>
  static void Fields(Self& self, Visit&& visit) {
    visit("ID", self.ID);
    visit("Tier", self.Tier);
    visit("DescriptionText", self.DescriptionText);
    visit("StatType", self.StatType);
    visit("StatToCheck", self.StatToCheck);
    visit("StatValueRequired", self.StatValueRequired);
    visit("TierPoints", self.TierPoints);
    visit("RewardValue", self.RewardValue);
    visit("ShowAsPercent", self.ShowAsPercent);
  }
};

}  // namespace omnira
