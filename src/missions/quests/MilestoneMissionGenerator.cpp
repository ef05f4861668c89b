/*
 * Builds one of three fixed quest letters, chosen by index. GetMilestone holds the words, the goal
 * and the reward of each, and Write turns them into a letter with the parts they all share.
 * GetNextMilestone takes the index from the player's data, which is read here but not moved on.
 * Each call makes a new letter.
 */
#include "missions/quests/MilestoneMissionGenerator.h"

#include "foundation/definitions/Database.h"
#include "missions/mailbox/MissionGenerator.h"
#include "missions/records/MessageBase.h"
#include "state/player/ThePlayer.h"
#include "state/records/Counters.h"

namespace omnira {
namespace {

using Goal = PerformanceMissionObservationTarget;

// Filled by position in GetMilestone, so the order of the fields matters: Header, Blurb and
// Directive are of one type, and a swap would still compile. Line comes without its DefinerType,
// which Write sets.
struct Milestone {
  std::string_view ID;
  const char *Header, *Blurb, *Directive;
  MessageDefiner Line;
  MessageRewardDefinition Reward;
};

std::shared_ptr<MessageBase> Write(Milestone milestone) {
  milestone.Line.DefinerType = DefinerType::PerformanceGoal;
  // No StartQuantityHint is given, so QuantityHint is the whole target rather than a start plus a
  // quantity.
  return std::make_shared<MessageBase>(MessageBase{
      .identity = MessageIdentity::ZazudevodProtip,
      .TutorialHelperID = std::string(milestone.ID),
      .MainMessageHeader = milestone.Header,
      .UpperText = MilestoneMissionGenerator::CreateNiceFormat(milestone.Blurb, milestone.Directive),
      .AuthorHint = "Portrait_Zazudevod",
      .ActionButtonText = "Accept Quest",
      .IsQuest = true,
      .RewardDefinion = std::move(milestone.Reward),
      .definers = {std::move(milestone.Line)}});
}

}  // namespace

std::shared_ptr<MessageBase> MilestoneMissionGenerator::GetMilestone(int index) {
  switch (index) {
    // The 5000 stands both in the directive and in QuantityHint, and the two have to change
    // together.
    case 0:
      return Write({FirstID,
                    "Onwards!",
                    "Spend money to fill your <style=Island>Island Level</style> and reach for the next test",
                    "Spend <Style=Gold>5000</style>",
                    {.QuantityHint = 5000,
                     .SpriteNameHint = "QuestIcon",
                     .CustomStatisticToCompare = Counters::GoldSpentThisPrestige,
                     .ObservationCategory = Goal::GoldSpent,
                     .ObservationHint = Counters::GoldSpentThisPrestige},
                    {.RewardType = MessageRewardType::Item,
                     .MessageRewardItemHint = Database::Get()->GetLootItemByName("Sky Egg")}});
    case 1:
      return Write({SecondID,
                    "Keep Going!",
                    "Launch further to find more valuable treasures",
                    "Reach the Museum Biome",
                    {.StringHint = "Museum",
                     .QuantityHint = 1,
                     .SpriteNameHint = "Treasure_Sarcophagus",
                     .CustomStatisticToCompare = "MuseumPulls",
                     .ObservationCategory = Goal::BiomeReached},
                    {.RewardType = MessageRewardType::Currency, .MessageRewardDoubleHint = 10'000}});
    // Of the three rewards only this one names its currency; the 10'000 of the second leaves that
    // field at its default.
    case 2:
      // Accepting the offer ends the run, and this quest with it. Its points are among those of a new player.
      return Write({LastID,
                    "Awesome!",
                    "Incredible, now try to spend money to get Rerav's attention!",
                    "Find Rerav and accept his offer",
                    {.QuantityHint = 1,
                     .SpriteNameHint = "QuestIcon",
                     .ObservationCategory = Goal::ReravSummoned,
                     .ObservationHint = "noop"},
                    {.MessageRewardCurrencyHint = CurrencyType::OmniraPoints,
                     .RewardType = MessageRewardType::Currency,
                     .MessageRewardDoubleHint = 50}});
    // A player who is past the last quest, at index 3, ends up here, as does a negative index.
    default:
      return nullptr;
  }
}

std::shared_ptr<MessageBase> MilestoneMissionGenerator::GetNextMilestone() {
  const int index = ThePlayer::Get()->data.CurrentMilestoneQuestIndex;
  // Index 0 gives nothing although GetMilestone(0) has a letter, so the first quest has to be
  // fetched through GetMilestone.
  return index == 0 ? nullptr : GetMilestone(index);
}

std::string MilestoneMissionGenerator::CreateNiceFormat(std::string_view blurb, std::string directive) {
  return MissionGenerator::CreateNiceFormatForBlurbAndDirective(blurb, std::move(directive));
}

}  // namespace omnira
