/*
 * Writes the letters that ask the player for deliveries or for progress towards a goal. A
 * generator first picks what is wanted and gives null when there is nothing to pick from. Delivery
 * letters then get their lines from AskFor, while both quest generators choose only the words and
 * the possible goals and leave the rest to WriteQuest. Gold rewards go through OfferGold, which
 * also fixes what declining pays. Inventory, counters and launcher distance are read here but not
 * changed.
 */
#include "missions/mailbox/TaskLetters.h"

#include <algorithm>
#include <cmath>
#include <span>

#include "columns/records/LootItemTemplate.h"
#include "columns/records/WreckTemplate.h"
#include "focus/maps/TreasureMapGenerator.h"
#include "foundation/Collections.h"
#include "foundation/Decoration.h"
#include "foundation/Numbers.h"
#include "foundation/Rolls.h"
#include "foundation/definitions/Database.h"
#include "missions/mailbox/LetterTerms.h"
#include "missions/mailbox/MissionGenerator.h"
#include "missions/records/MessageBase.h"
#include "missions/records/PerformanceGoal.h"
#include "pets/island/IslandManager.h"
#include "pets/records/PetFetchMissionTemplate.h"
#include "prestige/records/AdvancementLevelTemplate.h"
#include "state/player/ThePlayer.h"
#include "state/records/Counters.h"
#include "state/stats/BattlefieldFilter.h"
#include "state/stats/Stat.h"
#include "upgrades/records/UpgradeStatus.h"

namespace omnira::TaskLetters {
namespace {

using Letter = std::shared_ptr<MessageBase>;
using Goal = PerformanceMissionObservationTarget;

double Between(double low, double high) {
  return Random::Rules().Range(low, high);
}

// Who declines gets a share of it.
void OfferGold(MessageBase& letter, double gold) {
  letter.RewardDefinion = {.RewardType = MessageRewardType::Currency, .MessageRewardDoubleHint = gold};
  letter.Declinable = true;
  // Taken from the amount passed in, so that has to be final by now: 200 gold gives between 20 and
  // 60 for declining.
  letter.DeclineValue = gold * Between(0.1, 0.3);
}

// Adds one line with its own rolled quantity, so a letter that wants several items calls this once
// for each.
void AskFor(MessageBase& letter, const LootItemTemplate& item) {
  letter.DefinerTopText = "Required:";
  letter.definers.push_back({.DefinerType = DefinerType::Delivery,
                             .ItemHint = item,
                             .QuantityHint = LetterTerms::RollFetchRequestCount(item)});
}

// Something that the player's casts can bring home.
const LootItemTemplate* RollWantedItem(RarityClass rarity) {
  // The wreck is rolled first, then an item from it, and either roll can come to nothing. Callers
  // have to check for null before they hand the item to AskFor, which takes a reference.
  const auto* wreck = TreasureMapGenerator::RollRelevantWreck(LastingLauncherDistance(), true);
  return wreck ? LetterTerms::RollItemForWreckAndRarity(*wreck, rarity, true) : nullptr;
}

// Reads ItemHint without a check, so it suits only lines that name an item, as those from AskFor
// do.
bool IsAtHand(const MessageDefiner& delivery) {
  return ThePlayer::Get()->GetInventoryCount(*delivery.ItemHint) >= delivery.QuantityHint;
}

// The shop can run out of cards until the hook gets deeper.
bool HasCardsForQuest() {
  using enum UpgradeStatus;
  const auto isForSale = [](const auto& entry) {
    const UpgradeStatus status = entry.second;
    return status == DiscoveredAndPendingDeckAdd || status == DiscoveredAndInUpgradeDeck ||
           status == DiscoveredAndInDiscardDeck;
  };
  // There must be as many cards as the largest quantity that WriteQuest can draw. If that were 5,
  // four cards would not do, as a quest for five could outrun the shop.
  return std::ranges::count_if(ThePlayer::Get()->data.UpgradeStatus, isForSale) >=
         PerformanceGoal::Of(Goal::UpgradesPurchased).SensibleMaxRange;
}

MessageBase WritePetMission(const std::string& pet, const PetFetchMissionTemplate& mission) {
  MessageBase letter{
      .identity = MessageIdentity::PetMission,
      .MainMessageHeader = "Mission Available",
      .UpperText = pet + " would like to <color=#00AA00>" + mission.Descriptor + "</color>. Can you help?",
      .PetHint = pet,
      .ActionButtonText = "Sure!"};
  const double gold = LetterTerms::RollGoldRewardForFetchQuest(12) * Between(0.7, 1.3);
  // The filter comes before OfferGold, so whatever it does to the reward also carries over to the
  // share for declining. A roll of 100 with a factor of 1.2 enters it as 120.
  OfferGold(letter, BattlefieldFilter::Get()->SimpleFilter(FilterRequest::PetMissionReward, gold));
  for (const std::string& item : mission.FetchRequirements())
    AskFor(letter, Database::Get()->GetLootItemByName(item));
  return letter;
}

// The letter holds the blurb so far. The more the quest asks for, the more it pays.
Letter WriteQuest(MessageBase letter, std::span<const Goal> kinds) {
  const PerformanceGoal& goal = PerformanceGoal::Of(GetRandom(kinds));
  std::string hint;
  if (goal.GoalType == Goal::SpecificBoxesOpened) {
    // This kind alone needs a wreck to be about. With none to draw from the letter is given up,
    // and no other kind is tried in its place.
    const auto wrecks = Database::Get()->GetAllWrecksToHeadwreck();
    if (wrecks.empty()) return nullptr;
    hint = GetRandom(wrecks)->WreckName;
  }

  const int least = goal.SensibleMinRange, most = goal.SensibleMaxRange;
  // The bound is most + 1 so that most itself can be drawn.
  const int quantity = Random::Rules().Range(least, most + 1);
  // The count as the letter is written becomes the start, and the target is set above it, so
  // earlier progress does not help. From a start of 120 a quantity of 30 is reached at 150, while
  // the directive still speaks of 30.
  const int start = goal.GetCurrentStatForGoal(hint);
  letter.IsQuest = true;
  letter.UpperText = MissionGenerator::CreateNiceFormatForBlurbAndDirective(
      letter.UpperText, goal.GetDirectiveTextForMessage(quantity, hint));
  letter.definers = {{.DefinerType = DefinerType::PerformanceGoal,
                      .StartQuantityHint = start,
                      .QuantityHint = RoundToInt(double(start) + quantity),
                      .SpriteNameHint = goal.SpriteNameHint,
                      .ObservationCategory = goal.GoalType,
                      .ObservationHint = hint}};

  // Grows from 1 at the least quantity to 3 at the most: in a range of 10 to 30, a quantity of 20
  // weighs 2, and a roll of 6 then passes 12 to the gold roll. Where both ends are equal the
  // fraction would be zero by zero, so the middle weight is used.
  const double weight = least == most ? 2 : std::lerp(1.0, 3.0, double(quantity - least) / (most - least));
  OfferGold(letter,
            LetterTerms::RollGoldRewardForFetchQuest(RoundToInt(weight * Random::Rules().Range(4, 8))));
  return std::make_shared<MessageBase>(std::move(letter));
}

}  // namespace

Letter GeneratePetMission() {
  const ThePlayer& player = *ThePlayer::Get();
  const auto missions =
      Database::Get()->GetMissionsUpToHeadwreck(player.GetAdvancementLevel().AdvancementLevel);
  std::vector<std::string> pets = IslandManager::Get()->VisitorNames();
  if (missions.empty() || pets.empty()) return nullptr;

  // A beginner is rather asked for what is at hand.
  for (int tries = player.data.LifetimeCasts < 40 ? 9 : 1;; --tries) {
    // Each try draws the mission, the pet and the quantities anew, so the same mission may come
    // back with a smaller demand.
    const PetFetchMissionTemplate& mission = *GetRandom(missions);
    MessageBase letter = WritePetMission(GetRandom(pets), mission);
    // Below 40 lifetime casts up to nine letters are written, and the first that the inventory can
    // meet is taken; the ninth goes out whatever it asks. From 40 casts on, tries starts at 1 and
    // the first letter stands. This test is also what ends the loop.
    if (tries == 1 || std::ranges::all_of(letter.definers, IsAtHand))
      return std::make_shared<MessageBase>(std::move(letter));
  }
}

Letter GenerateVevuri() {
  // Phases 1 and 2 ask for an uncommon and a rare part, and any value but 1, 2 and 3 for a common
  // one. Writing a letter does not move the phase on.
  const int phase = ThePlayer::Get()->GetSimpleStat(Counters::CurrentVevuriPhase);
  if (phase == 3) return GenerateVevuriFinish();
  const LootItemTemplate* part = RollWantedItem(phase == 1   ? RarityClass::Uncommon
                                                : phase == 2 ? RarityClass::Rare
                                                             : RarityClass::Common);
  if (!part) return nullptr;

  // Used only to price declining, since this letter sets no reward; OfferGold would add one. A
  // worth of 1000 gives 100 to 200.
  const double worth = Database::Get()->RollItemsForHeadwreckAndGetValue(8, true) * Between(0.7, 1.3);
  MessageBase letter{.identity = MessageIdentity::VevuriConstruction,
                     .MainMessageHeader = "Parts Required!",
                     .UpperText =
                         "Hey there! I'm working on building something cool! I still need some parts, "
                         "can you help? - Vevuri",
                     .AuthorHint = "Portrait_Vevuri",
                     .ActionButtonText = "Send!",
                     .Declinable = true,
                     .DeclineValue = worth * Between(0.1, 0.2)};
  AskFor(letter, *part);
  return std::make_shared<MessageBase>(std::move(letter));
}

// Shares its identity with the requests for parts but asks for nothing. Its one line and its
// reward have to name the same egg.
Letter GenerateVevuriFinish() {
  const auto eggs = Database::Get()->GetEligibleEggsForDepth(LastingLauncherDistance());
  if (eggs.empty()) return nullptr;
  const LootItemTemplate& egg = *GetRandom(eggs);
  return std::make_shared<MessageBase>(MessageBase{
      .identity = MessageIdentity::VevuriConstruction,
      .MainMessageHeader = "All Finished!",
      .UpperText = "Thanks for all your help, I hope you like what I have built! - Vevuri",
      .AuthorHint = "Portrait_Vevuri",
      .ActionButtonText = "Claim!",
      .RewardDefinion =
          MessageRewardDefinition{.RewardType = MessageRewardType::Item, .MessageRewardItemHint = egg},
      .definers = {{.DefinerType = DefinerType::ItemRewardOnly, .ItemHint = egg, .QuantityHint = 1}}});
}

Letter GenerateVarazerod() {
  using enum RarityClass;
  // The weights add up to 100, so an uncommon item is wanted 65 times in 100. If the rolled rarity
  // yields no item, no other is tried.
  const LootItemTemplate* item =
      RollWantedItem(Helpers::QuickRatioChart<RarityClass>({{30, Common}, {65, Uncommon}, {5, Rare}}));
  if (!item) return nullptr;

  MessageBase letter{.identity = MessageIdentity::VarazerodDeliverXInstantReward,
                     .MainMessageHeader = "Help me out?",
                     .UpperText = "Heya! I'm running really low on " +
                                  Helpers::DecorateRarity(item->DisplayName, item->Rarity) +
                                  ". Could you help me out?",
                     .AuthorHint = "Portrait_Varazerod",
                     .ActionButtonText = "Here!"};
  AskFor(letter, *item);
  // Rolls a count of its own, so the gold does not follow the quantity asked for above. A count of
  // 5 passes 10 to the gold roll.
  OfferGold(letter, LetterTerms::RollGoldRewardForFetchQuest(2 * LetterTerms::RollFetchRequestCount(*item)));
  return std::make_shared<MessageBase>(std::move(letter));
}

Letter GenerateZuridar() {
  // None of these goals needs a wreck, so this letter does not depend on there being one.
  constexpr Goal Studies[] = {
      Goal::EggsHatched,          Goal::TotalPetLevels,         Goal::CombosGained,
      Goal::CommonItemsCollected, Goal::UncommonItemsCollected, Goal::RareItemsCollected};
  return WriteQuest(
      {.identity = MessageIdentity::ZuridarPerformanceGoal,
       .MainMessageHeader = "For Science!",
       .UpperText =
           "I'm starting a study and need some data - Do you think you could help?\n           -Zuridar",
       .AuthorHint = "Portrait_Zuridar",
       .ActionButtonText = "Accept\nQuest"},
      Studies);
}

Letter GenerateZazezu() {
  std::vector<Goal> trades{Goal::BoxesOpened, Goal::SpecificBoxesOpened, Goal::ItemsCollected,
                           Goal::TrovesPulled};
  // Purchases join the draw only when the shop could meet the largest demand; otherwise the choice
  // is among the four kinds above.
  if (HasCardsForQuest()) trades.push_back(Goal::UpgradesPurchased);
  return WriteQuest(
      {.identity = MessageIdentity::ZazezuPerformanceGoal,
       .MainMessageHeader = "For Economics!",
       .UpperText = "Could you complete this quest for me? It would really help me out\n-Zazezu",
       .AuthorHint = "Portrait_Zazezu",
       .ActionButtonText = "Accept Quest"},
      trades);
}

}  // namespace omnira::TaskLetters
