/*
 * Plays through a series of small steps and checks that the counters behind achievements,
 * furniture and pet goals have moved. The constructor removes those counters first, so a value
 * above zero has to come from the play itself. The steps end with RiseAndReset, so the checks read
 * what is left after a reset. The second test plays nothing: it compares the definitions with each
 * other, to see that requirements stay within what exists and that the points of lower tiers open
 * the next.
 */
#include <map>
#include <memory>
#include <set>

#include "cast/Caster.h"
#include "cast/catch/CatchCalculator.h"
#include "cast/catch/CatchFixture.h"
#include "columns/combos/CombinedLootDisplay.h"
#include "columns/loot/ActiveLootItem.h"
#include "columns/loot/ItemBubble.h"
#include "columns/records/ColumnOccupant.h"
#include "columns/records/ComboTemplate.h"
#include "columns/wrecks/WreckColumnProvider.h"
#include "focus/idol/Blessing.h"
#include "focus/maps/SingularMapSelector.h"
#include "focus/records/TreasureMap.h"
#include "foundation/definitions/Database.h"
#include "missions/mailbox/MessageController.h"
#include "missions/mailbox/MessageTickerMessage.h"
#include "missions/mailbox/MissionGenerator.h"
#include "missions/mailbox/TaskLetters.h"
#include "missions/records/MessageBase.h"
#include "pets/care/PetCare.h"
#include "pets/care/PetInspectionGui.h"
#include "pets/island/IslandManager.h"
#include "pets/records/BuildingTemplate.h"
#include "pets/records/Generator.h"
#include "pets/records/PetGoalerDefinition.h"
#include "pets/records/PetTemplate.h"
#include "pets/teams/PetTeams.h"
#include "pets/treehouse/FurnitureGui.h"
#include "prestige/achievements/Cheevos.h"
#include "prestige/levels/LevelUp.h"
#include "prestige/records/AdvancementLevelTemplate.h"
#include "prestige/records/CheevoTemplate.h"
#include "prestige/records/OmniraCardTemplate.h"
#include "prestige/reset/OmniraOffer.h"
#include "state/stats/BattlefieldFilter.h"
#include "upgrades/merchant/RaraGui.h"

namespace omnira {
namespace {

// Does a little of everything that achievements, furniture and goals ask for, and never raises a counter by
// hand.
class CheevoCountersTest : public CatchFixture {
 protected:
  CheevoCountersTest() {
    Open("before-reset");
    for (const auto& [id, cheevo] : Definitions().CheevoLookup) Forget(cheevo->StatToCheck);
    for (const std::string& counter : CountersOfFurnitureAndGoals()) Forget(counter);
  }

  // The name doesn't tell which of the three tables holds a counter, so it is removed from each of
  // them.
  static void Forget(const std::string& counter) {
    Data().SimpleStatCounters.Remove(counter);
    Data().SimpleDoubleCounters.Remove(counter);
    Data().StringStatCounters.Remove(counter);
  }
  // Gathers the names from the definitions, so a new building level or pet goal is tested without
  // a change here. The set merges counters that several of them ask for.
  static std::set<std::string> CountersOfFurnitureAndGoals() {
    std::set<std::string> counters{"LIFETIME-CandyBoxesOpenedInSingleTouch"};
    for (const auto& [id, level] : Definitions().BuildingLookup)
      for (const BuildingBuildRequirement& wish : level->BuildingPrereqs) counters.insert(wish.PrereqStat);
    // Goals whose name starts with Special- are passed over, so the test doesn't look them up as
    // counters.
    for (const auto& [name, goal] : Definitions().PetGoalerLookup)
      if (!goal->StatToCheck.starts_with("Special-")) counters.insert(goal->StatToCheck);
    return counters;
  }

  static const Database& Definitions() { return *Database::Get(); }
  static const PetTemplate& Egghog() { return Definitions().GetPetByName("Egghog"); }
  static const LootItemTemplate& Item(std::string_view name) { return Definitions().GetLootItemByName(name); }
  // Makes a separate copy of the pattern for each node, so nodes of one catch don't share an
  // object. A count of zero gives an empty list.
  static std::vector<std::shared_ptr<ColumnOccupant>> Nodes(int count, const ColumnOccupant& like) {
    std::vector<std::shared_ptr<ColumnOccupant>> nodes;
    while (count-- > 0) nodes.push_back(std::make_shared<ColumnOccupant>(like));
    return nodes;
  }
  // Calls the tap handler of the item itself, so no place on the screen and no simulated touch are
  // needed.
  static void Collect(std::string_view name) {
    ActiveLootItem& item = ActiveLootItem::Create(nullptr);
    item.SyncToTemplate(Item(name), LootItemSource::FromBox);
    item.Tappable_OnTap();
  }

  static void FindAMasterChest() {
    ColumnOccupant announced{.WreckName = "Home"};
    announced.fromWaiter = true;
    announced.Hint = "Boss";
    CatchCalculator::Get()->GenerateCatch(Nodes(1, announced));
  }
  void Cast() {
    ColumnOccupant prize{.SizeModifierLevel = 2, .WreckName = "Candy"};
    // Puts the prize at four fifths of the launcher distance, cut to a whole number, which keeps
    // it short of the full distance: 100 gives 80.
    prize.HomeDepth = int(BattlefieldFilter::Get()->AdvancedFilterLauncherDistance(false, 0, false) * 0.8f);
    prize.Hint = "GoldenSpecial";
    prize.IsMilestone = true;
    auto map = std::make_shared<TreasureMap>(TreasureMap{.MapTypeName = "Candy", .ChargesRemaining = 1});
    map->MapOccupants = Nodes(1, prize);
    // The occupants must be in the map by now, since the move leaves the local pointer empty.
    // Pushing comes before SyncUp, so that the provider syncs with the new map in place.
    ThePlayer::Get()->PushHook(std::move(map));
    WreckColumnProvider::Get()->SyncUp();
    Give("TouchPowerFlat", 1e9);
    Give("ClinkAccuracyEnabledFlat", 1);
    Caster(Loop()).Cast();
  }
  void PopABubble() {
    ItemBubble::Spawn(Egghog(), {0, 2, -6});
    Player.Tap("ItemBubble");
  }
  // Shows three catches one after the other, with two, three and four nodes, so more than one size
  // of catch is played.
  void HookSeveralAtOnce() {
    for (const int nodes : {2, 3, 4})
      CatchController::Get()->ShowCatch({std::make_shared<HintedPullable>(HintedPullable{"HomeBox"})},
                                        Nodes(nodes, {.WreckName = "Home"}));
  }
  void CollectThings() {
    Collect("Coffee Bean");
    for (const char* name : {"Broom", "Spoon", "Stick", "Toothbrush", "Shampoo"})
      CombinedLootDisplay::Get()->AddLootItem(Item(name));
    CombinedLootDisplay::Get()->DoBatchFinish(true);
    StayAway(0);
    Collect("Catalog: Treehouse");
    // Closes the furniture screen after the catalog is collected and before the map selector is
    // shown.
    FurnitureGui::Get()->CloseClick();
    SingularMapSelector::Get()->ShowYourself(-1);
  }
  void CareForPets() {
    const auto status = ThePlayer::Get()->SafeGetPetStatus("Egghog");
    // The generator is given a raw pointer, so status must outlive it. Declaring status first
    // ensures that, as locals are destroyed in reverse order.
    Generator droppers{&Egghog(), status.get()};
    // Stocks three of each item before the feeding and playing below, which take the first and the
    // second entry of Items(). Egghog therefore needs at least two items here.
    for (const LootItemTemplate* item : droppers.Items()) ThePlayer::Get()->AddInventoryItem(*item, 3);
    droppers.Build();
    droppers.BreakLimit();
    PetCare::RaiseLevel(Egghog());
    PetInspectionGui::Get()->ShowYourselfYouCoward(Egghog());
    PetInspectionGui::Get()->DoFeed(*droppers.Items()[0]);
    PetInspectionGui::Get()->DoPlay(*droppers.Items()[1]);
    IslandManager::Get()->SimpleSpawnPet(Definitions().GetPetByName("Pokey"),
                                         *ThePlayer::Get()->SafeGetPetStatus("Pokey"), true, true);
    PetTeams::Claim(*PetTeams::Known().front());
  }
  void RunAnErrand() {
    const auto letter = TaskLetters::GeneratePetMission();
    // A failed assertion leaves this helper but not the test that called it, which goes on with
    // its next step.
    ASSERT_TRUE(letter);
    // Puts what the letter asks for into the inventory before the letter is answered. Wishes
    // without an item are skipped, as there is nothing to hand over.
    for (const MessageDefiner& wish : letter->definers)
      if (wish.ItemHint) ThePlayer::Get()->AddInventoryItem(*wish.ItemHint, wish.QuantityHint);
    MessageController::Get()->AddMessage(letter);
    MessageController::Get()->ShowYourselfYouCoward();
    MessageController::Get()->LoadMessageAtIndex(0);
    Seconds(1);
    MessageTickerMessage::Get()->MessageAction();
  }
  static void RiseAndReset() {
    ThePlayer::Get()->FlushPreventer = true;
    // Climbs until no next level is defined. With levels 1 to 5 and a player on 3 it runs twice,
    // for 4 and 5. The loop ends because taking a level raises CurrentAdvancementLevel; if it
    // didn't, this would run forever.
    while (Definitions().AdvancementLevels.Has(Data().CurrentAdvancementLevel + 1))
      LevelUp(Data().CurrentAdvancementLevel).TakeWithReward();
    for (const auto& [name, card] : Definitions().OmniraCardLookup) OmniraOffer::Buy(*card);
    ThePlayer::Get()->DoPrestigeResets();
  }
};

TEST_F(CheevoCountersTest, PlayingMovesEveryAchievementAndAResetTakesNothingBack) {
  PopABubble();
  Cast();
  RunAnErrand();
  CollectThings();
  CareForPets();
  RaraGui::Get()->ShowYourselfYouCoward();
  Blessing::RollRewards();
  FindAMasterChest();
  HookSeveralAtOnce();
  Cheevos::Claim(*Definitions().CheevoLookup.begin()->second);
  ThePlayer::Get()->SyncCheevStatus();
  RiseAndReset();
  // Adds the readings of both number tables, so a counter is found whichever of the two holds it.
  // This runs after the reset, and a counter that the reset wiped would fail here.
  for (const std::string& counter : CountersOfFurnitureAndGoals())
    EXPECT_GT(ThePlayer::Get()->GetSimpleStat(counter) + ThePlayer::Get()->GetDoubleStat(counter), 0)
        << counter;
  for (const auto& [id, cheevo] : Definitions().CheevoLookup)
    EXPECT_GT(cheevo->GetCompletionData().Fraction, 0) << cheevo->DescriptionText;
}

TEST_F(CheevoCountersTest, NoneAsksForMoreThanThereIsAndEveryTierOpens) {
  const Database& all = Definitions();
  // The highest value that the definitions allow for a counter. The catapult distance comes from
  // the level whose index equals the number of levels, so levels are taken to count from one.
  const std::map<std::string, double> most{
      {"SpecialCount-Upgrades", all.UpgradeTemplates.Size()},
      {"SpecialCount-Omnira", all.OmniraCardLookup.Size()},
      {"LIFETIME-CombosDiscovered", all.BasicComboLookup.Size()},
      {"LIFETIME-BestIslandLevelReached", all.AdvancementLevels.Size()},
      {"LIFETIME-CatapultDistanceReached",
       all.GetAdvancementLevelByIndex(int(all.AdvancementLevels.Size())).MaxLaunch},
      {"LIFETIME-PetTeamsDiscovered", all.PetTeamLookup.Size()},
      {"LIFETIME-BestPetsOnIsland", all.PetLookup.Size()},
      {"LIFETIME-ExcelPetCount", all.PetLookup.Size()}};
  std::map<int, int> pointsByTier;
  for (const auto& [id, cheevo] : all.CheevoLookup) {
    pointsByTier[cheevo->Tier] += cheevo->TierPoints;
    // Achievements without a counter are looked up by their type, which is how the two
    // SpecialCount entries are found. One that matches no entry has no limit to compare with and
    // passes.
    const auto limit = most.find(cheevo->StatToCheck.empty() ? cheevo->StatType : cheevo->StatToCheck);
    if (limit != most.end()) EXPECT_LE(cheevo->StatValueRequired, limit->second) << cheevo->DescriptionText;
  }
  // Walks the tiers upwards, which relies on the sorted keys of std::map. With 10 points per level
  // and 20 points in the tiers below, a player can reach level 20 / 10 + 1 = 3, enough for tier 3
  // but not for tier 4.
  for (int below = 0; const auto& [tier, points] : pointsByTier) {
    EXPECT_GE(below / Cheevos::PointsPerLevel + 1, tier);
    // Added after the check, so the points of a tier don't help to open that same tier.
    below += points;
  }
}

}  // namespace
}  // namespace omnira
