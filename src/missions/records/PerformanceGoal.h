#pragma once

#include <span>
#include <string>
#include <string_view>

#include "missions/records/PerformanceMissionObservationTarget.h"

namespace omnira {

struct MessageDefiner;

// A kind of thing that a quest asks for: a counter of the player has to rise by some number. It knows the
// counter, the words for it and how much may be asked; how far a quest has come stands in the quest's line.
//
//   const PerformanceGoal& goal = PerformanceGoal::Of(line.ObservationCategory);
struct PerformanceGoal {
  PerformanceMissionObservationTarget GoalType{};
  // In these four "#" stands for the wreck, item or combo that a line is about, and "@" for the quantity.
  std::string_view Counter;
  std::string_view FriendlyTextForDefiner;
  std::string_view FriendlyMessageTextSingle;
  std::string_view FriendlyMessageTextMultiple;
  // Quantities, both ends included: for the quests of the mailbox, and for those of a season by rarity.
  int SensibleMinRange = 0, SensibleMaxRange = 0;
  int CommonMin = 1, CommonMax = 3;
  int UncommonMin = 4, UncommonMax = 8;
  int RareMin = 12, RareMax = 16;
  std::string SpriteNameHint = "QuestIcon";

  // Throws for the few kinds that no quest sets.
  static const PerformanceGoal& Of(PerformanceMissionObservationTarget kind);
  static std::span<const PerformanceGoal> All();

  int GetCurrentStatForGoal(std::string_view obsHint) const;
  // Since the line's start: from 0 to what it needs.
  int GetStatProgress(const MessageDefiner& line) const;
  // "8/15 Boxes Opened".
  std::string GetFormattedPerformanceTextForDefiner(const MessageDefiner& line, bool forceZero,
                                                    bool forceSuccess, bool doSmallBlurb) const;
  // "Open 15 Boxes".
  std::string GetDirectiveTextForMessage(int quantity, std::string_view obsHint) const;
};

}  // namespace omnira
