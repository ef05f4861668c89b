/*
 * Deals quests from a seeded generator, so that the same seed and the same tables give the same
 * goals. GenerateFakeEventQuest rolls the kind of goal, and GenerateFakeEventQuestWithObjective
 * then draws what it is about and how much of it, in that order. WriteQuest makes the letter and
 * draws nothing. Only the start, and the target that rests on it, come from the player's own
 * counters.
 */
#include "missions/quests/SeasonQuests.h"

#include <algorithm>
#include <string>
#include <vector>

#include "columns/records/ComboTemplate.h"
#include "columns/records/LootItemTemplate.h"
#include "columns/records/WreckTemplate.h"
#include "foundation/Rolls.h"
#include "foundation/SeededRandom.h"
#include "foundation/definitions/Database.h"
#include "missions/mailbox/MissionGenerator.h"
#include "missions/records/MessageBase.h"
#include "missions/records/PerformanceGoal.h"

// A season is dealt from one seed: a draw more or less, or a row moved, changes all quests behind it.
namespace omnira::SeasonQuests {
namespace {

using Kind = PerformanceMissionObservationTarget;
using enum PerformanceMissionObservationTarget;

// The weights are relative and add up to 2900, so a kind with 300 comes up about once in ten
// quests and one with 50 about once in 58.
const Helpers::WeightedValues<Kind> CommonChart = {
    {200, LIFETIME_PetFeedActions},       {200, LIFETIME_BlessingSeeked},
    {200, LIFETIME_CatalogsFound},        {200, LIFETIME_RaraPulls},
    {100, LIFETIME_EggsHatched},          {100, LIFETIME_LTC},
    {100, LIFETIME_PetMissionsCompleted}, {50, LIFETIME_MapsFound},
    {100, LIFETIME_ItemsCollected},       {100, LIFETIME_BoxesOpened},
    {100, LIFETIME_BubblesPopped},        {50, LIFETIME_BossChestsFound},
    {100, LIFETIME_GeneratorsBuilt},      {100, LIFETIME_BoxTouches},
    {300, LIFETIME_OpenSpecificBoxes},    {300, LIFETIME_PullSpecificTroves},
    {300, LIFETIME_GainSpecificItems},    {300, LIFETIME_GetSpecificCombos}};

// The uncommon and the rare chart differ only in how they begin.
Helpers::WeightedValues<Kind> HarderChart(Helpers::WeightedValues<Kind> chart) {
  // Appended, so the rows passed in stay in front. These add up to 2230; with the rows below, the
  // uncommon chart comes to 2430 and the rare one to 2330.
  chart.insert(chart.end(), {{100, LIFETIME_EggsHatched},
                             {100, LIFETIME_LTC},
                             {100, LIFETIME_PetMissionsCompleted},
                             {30, LIFETIME_MapsFound},
                             {100, LIFETIME_ItemsCollected},
                             {100, LIFETIME_BoxesOpened},
                             {100, LIFETIME_BubblesPopped},
                             {100, LIFETIME_BossChestsFound},
                             {100, LIFETIME_GeneratorsBuilt},
                             {100, LIFETIME_BoxTouches},
                             {100, LIFETIME_LastLTCWeDidThreePerfectLaunchesInARow},
                             {300, LIFETIME_OpenSpecificBoxes},
                             {300, LIFETIME_PullSpecificTroves},
                             {300, LIFETIME_GainSpecificItems},
                             {300, LIFETIME_GetSpecificCombos}});
  return chart;
}
const auto UncommonChart = HarderChart({{100, LIFETIME_PetLimitBreaks}, {100, LIFETIME_DoublePrizesGets}});
const auto RareChart = HarderChart({{100, LIFETIME_TriplePrizesGets}});

// The wrecks, combos or items that a goal of this kind can be about.
std::vector<std::string> HintsFor(Kind kind) {
  const Database& database = *Database::Get();
  // The names keep the order of the database's containers, and a drawn index points into that
  // order. A new entry, or another order there, can thus change what a seed yields.
  std::vector<std::string> hints;
  if (kind == LIFETIME_GetSpecificCombos) {
    for (const auto& [id, combo] : database.BasicComboLookup)
      if (!combo->IsTriple) hints.push_back(combo->ComboName);
  } else if (kind == LIFETIME_GainSpecificItems) {
    for (const auto& [name, item] : database.LootItemTemplates)
      if (item->EligibleForFetch && item->EligibleForShine && item->EligibleForBubble) hints.push_back(name);
  } else {
    // Every kind other than combos and items lands here, so a new kind that is not about wrecks
    // needs a branch of its own.
    for (const WreckTemplate* wreck : database.GetAllWrecksToHeadwreck()) hints.push_back(wreck->WreckName);
  }
  return hints;
}

// The upper bound of Next is exclusive, hence the + 1: a range of 3 to 5 becomes Next(3, 6).
// Common, uncommon and rare each take one draw, while any other quality gives 1 and takes none.
int DrawQuantity(SeededRandom& random, const PerformanceGoal& goal, RarityClass quality) {
  if (quality == RarityClass::Rare) return random.Next(goal.RareMin, goal.RareMax + 1);
  if (quality == RarityClass::Uncommon) return random.Next(goal.UncommonMin, goal.UncommonMax + 1);
  return quality == RarityClass::Common ? random.Next(goal.CommonMin, goal.CommonMax + 1) : 1;
}

bool IsHardToFind(const std::string& itemName) {
  const LootItemTemplate* item = Database::Get()->LootItemTemplates.Get(itemName);
  // Relies on RarityClass being ordered from common upwards. A name that is not found counts as
  // easy to find.
  return item && item->Rarity >= RarityClass::Epic;
}

// Target is the count to be reached, start included, and not the quantity in the directive. The
// letter has the same identity as Zuridar's mailbox quest, so the identity does not tell the two
// apart.
std::shared_ptr<MessageBase> WriteQuest(const std::string& directive, const PerformanceGoal& goal,
                                        const std::string& hint, int start, int target) {
  return std::make_shared<MessageBase>(MessageBase{
      .identity = MessageIdentity::ZuridarPerformanceGoal,
      .MainMessageHeader = "For Science!",
      .UpperText = MissionGenerator::CreateNiceFormatForBlurbAndDirective("", directive),
      .AuthorHint = "Portrait_Zuridar",
      .ActionButtonText = "Accept\nQuest",
      .Declinable = true,
      .IsQuest = true,
      .RewardDefinion =
          MessageRewardDefinition{.RewardType = MessageRewardType::Currency, .MessageRewardDoubleHint = 1},
      .definers = {{.DefinerType = DefinerType::PerformanceGoal,
                    .StartQuantityHint = start,
                    .QuantityHint = target,
                    .SpriteNameHint = goal.SpriteNameHint,
                    .ObservationCategory = goal.GoalType,
                    .ObservationHint = hint}}});
}

}  // namespace

std::shared_ptr<MessageBase> GenerateFakeEventQuest(SeededRandom& seededRandom, RarityClass questQuality) {
  // All three kinds are rolled though only one is used, so this step takes the same rolls from the
  // seed whatever the quality. Skipping the unused ones would shift all that is drawn later.
  const Kind common = Helpers::QuickRatioChartWithSeededRandom(seededRandom, CommonChart);
  const Kind uncommon = Helpers::QuickRatioChartWithSeededRandom(seededRandom, UncommonChart);
  const Kind rare = Helpers::QuickRatioChartWithSeededRandom(seededRandom, RareChart);
  const Kind kind = questQuality == RarityClass::Rare       ? rare
                    : questQuality == RarityClass::Uncommon ? uncommon
                                                            : common;
  return GenerateFakeEventQuestWithObjective(seededRandom, questQuality, kind);
}

std::string GetGenericHintForObs(Kind obsRoll, SeededRandom& seededRandom) {
  // The test is a range, so the four kinds that need a hint have to stay next to each other in the
  // enum. The others return before any draw.
  if (obsRoll < LIFETIME_OpenSpecificBoxes || obsRoll > LIFETIME_GetSpecificCombos) return "";
  const std::vector<std::string> hints = HintsFor(obsRoll);
  // Drawn before the list is known to hold anything, so the call to the generator does not depend
  // on that. With 12 names the index runs from 0 to 11.
  const int drawn = seededRandom.Next(0, int(hints.size()));
  return hints.empty() ? "" : hints[std::size_t(drawn)];
}

std::shared_ptr<MessageBase> GenerateFakeEventQuestWithObjective(SeededRandom& seededRandom,
                                                                 RarityClass questQuality, Kind obsRoll) {
  const std::string hint = GetGenericHintForObs(obsRoll, seededRandom);
  const PerformanceGoal& goal = PerformanceGoal::Of(obsRoll);
  int quantity = DrawQuantity(seededRandom, goal, questQuality);
  // Halved after the draw, so the seed's sequence stays as it is. A quantity of 5 becomes 2, and 1
  // would become 0 but is raised back to 1.
  if (obsRoll == LIFETIME_GainSpecificItems && IsHardToFind(hint)) quantity = std::max(quantity / 2, 1);
  const int start = goal.GetCurrentStatForGoal(hint);
  // The directive names the quantity, the line the target: from a start of 40, a quantity of 5 is
  // reached at 45.
  return WriteQuest(goal.GetDirectiveTextForMessage(quantity, hint), goal, hint, start, start + quantity);
}

// Takes no generator, so it can be placed anywhere in a season without moving the other quests.
// Its start already equals its target.
std::shared_ptr<MessageBase> GenerateLoginQuest() {
  return WriteQuest("Login Bonus!", PerformanceGoal::Of(Autocomplete), "", 1, 1);
}

}  // namespace omnira::SeasonQuests
