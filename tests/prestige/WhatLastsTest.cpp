/*
 * Compares the player record member by member, as JSON text, before and after a reset or an
 * ascension. The constructor opens a late player and fills the members that still equal a fresh
 * player's, and ExpectAnew then holds the names that changed against the lists below. A further
 * test leaves gains waiting in members that begin anew, and checks that they reach the player all
 * the same.
 */
#include <algorithm>
#include <iterator>
#include <map>
#include <memory>
#include <set>
#include <string>
#include <utility>
#include <vector>

#include "Shortcuts.h"
#include "missions/records/MessageBase.h"
#include "pets/records/EggOnShow.h"
#include "prestige/PrestigeFixture.h"
#include "prestige/ascension/NewLifetime.h"
#include "state/records/Filler.h"
#include "state/records/GainKind.h"
#include "state/records/OwedGain.h"
#include "state/records/PlayerRecords.h"

namespace omnira {
namespace {

using Members = std::map<std::string, std::string>;

// Fields calls the lambda with the name and the value of a member. Turning each value into text
// lets members of different types share one map and be compared, so two values that ToJson writes
// alike count as equal.
Members TextsOf(const PlayerData& player) {
  Members members;
  PlayerData::Fields(player, [&](const char* name, const auto& member) { members[name] = ToJson(member); });
  return members;
}

using Names = std::set<std::string>;

// Whoever adds a member to the record decides here, or in the code, what becomes of it. All others last as
// they are. Of some of these a part lasts: the tests of resets and ascensions know which.
// clang-format off
const Names AnewInEachRun{
  "AccumulatorBuildSpeed", "AccumulatorItemValue", "AccumulatorTouchPower", "ActiveArea", "ActiveBuffs",
  "ActiveMessages", "ActiveQuest", "ActiveTimeAtCurrentAdvancementLevel",
  "ActualOmniraPointsEarnedThisPrestige", "AdOfferCooldown", "AreaChargesRemaining", "AttractorPairs",
  "BankedGold", "BankedResearch", "BlessingAccumulator", "BlessingCost", "BonusAwayTime",
  "BubbleEggCooldown", "CachedAdvancementLevelValueBonus", "CastSinceLastCatalog", "CastSinceLastEventGui",
  "CastSinceLastReportCard", "CastSinceLastResearchPaper", "CastsSinceLastFocus", "CastsSinceLastRara",
  "ClaimedStattacos", "CurrentAdvancementLevel", "CurrentCombiner", "CurrentLauncherExperience",
  "CurrentLauncherExperienceLevel", "CurrentLoveProject", "CurrentLoveProjectProgress",
  "CurrentMilestoneQuestIndex", "CurrentPrestigeLevel", "FavouritePet1ChangeCooldown",
  "FavouritePet2ChangeCooldown", "FavouritePet3ChangeCooldown", "FocusOfferingCooldown", "FurnitureStatus",
  "FurnitureUnlockStatus", "GenesisTime", "HabitatLevels", "HasRequestedReview", "LastCastDistance",
  "LastClaimedAdvancementLevel", "LauncherQuality", "LifetimeStringStatCounters", "LoveBattery",
  "LoveProjectStatus", "MachinePurchases", "MapStack", "MessageBLPS", "NextForcedRerav",
  "NextGoldenHookTime", "OmniraPointGainEventsThisPrestige", "OriginSerializatonVersion", "OwedGains",
  "PassiveTimeAtCurrentAdvancementLevel", "PetStatuses", "PlaytimeSinceLastPoking",
  "PowerChargeGenerationCooldown", "PowerCharges", "ProgressiveStatAttackPower",
  "ProgressiveStatIncomeBonus", "ProgressiveStatLauncherDistance", "ProgressiveStatTestSpeedBonus",
  "ProjectsInProgress", "ReadyAttractors", "RealALStartDate", "ReravPrestigeCooldown", "ResearchOwned",
  "SUFStati", "SerializationVersion", "ShopTimer", "SimpleDecimalCounters", "SimpleDoubleCounters",
  "SimpleStatCounters", "SlotOneUpgradeName", "SlotTwoUpgradeName", "SonarBoxes", "StringStatCounters",
  "SwitchboardStati", "TechnologyPoints", "TechnologyRanks", "TimeUntilNextWanderingPet",
  "TotalActiveTime", "TotalPassiveTime", "UnconditionalGiftCooldown", "UnfinishedCast", "UpgradeStatus",
  "WaiterDefinitions", "WanderingPetSafetyTimer", "nPendingCatch"};
// Holds what an ascension renews beyond a reset. ThroughAnAscension joins it with AnewInEachRun,
// so names from there need no second entry here. A name that stands here alone must come through a
// reset unchanged, or ThroughAReset fails.
const Names AnewInEachLifetime{
  "BankedDust", "BankedOmniraPoints", "CastsInPreviousAscensions", "CheevStati",
  "ClaimedIslandLevelUpIntermeidates", "ComboInventory", "CurrentAscensionIncomeMultiplier",
  "DadozudazRanks", "DadozudazRecoveryRanks", "EggsOnShow", "FavouritePet1", "FavouritePet2",
  "FavouritePet3", "FocusInventoryBonusSlotCount", "FocusInventorySlots",
  "HighestIslandDevelopmentPurchased", "IdolCooldown", "Inventory", "IsDebugSave",
  "LastAscensionAtIslandLevel", "LastSaveTime", "League", "LifetimeCasts", "LifetimeGoldEarned",
  "LifetimeOmniraPointGainEvents", "MessagesViewed", "OmniraPointsAtLastAscension", "OmniraUpgradeStatus",
  "PetTeamStati", "PlayerHardpoints", "ProcessedMotds", "TimeSinceLastGoldenReminderRequest",
  "TrinketInventory", "id", "timesAscended"};
// clang-format on

// A late player of whom every member tells whether it lasted.
class WhatLastsTest : public PrestigeFixture {
 protected:
  WhatLastsTest() {
    Open("late-game");
    // Both texts are taken before anything is filled, so the choice of what to fill rests on the
    // save as it was opened.
    const Members fresh = TextsOf(ThePlayer::GenerateFreshPlayer()), late = TextsOf(Data());
    Filler filler;
    PlayerData::Fields(Data(), [&](const char* name, auto& member) {
      // A member that still has its fresh value would look the same whether it was carried over or
      // made anew. Filling it makes the difference visible; values that already differ stay as the
      // save has them.
      if (late.at(name) == fresh.at(name)) filler.Fill(member);
    });
    // Copied after the filling. An earlier copy would make the filled members look as if the reset
    // had changed them.
    old_ = Data();
  }

  // Fails in both directions. If A and B changed while B and C were expected, undecided becomes A
  // and C: A changed without being listed, and C is listed but lasted.
  void ExpectAnew(const PlayerData& next, const Names& expected) const {
    Names anew, undecided;
    const Members before = TextsOf(old_), after = TextsOf(next);
    for (const auto& [name, text] : before)
      if (after.at(name) != text) anew.insert(name);
    // The algorithm needs both ranges sorted, which std::set provides.
    std::ranges::set_symmetric_difference(anew, expected, std::inserter(undecided, undecided.end()));
    EXPECT_EQ(undecided, Names())
        << "what begins anew belongs in a list of this test, what lasts is carried over "
           "by ThePlayerRuns.cpp and NewLifetime.cpp";
  }

 private:
  PlayerData old_;
};

TEST_F(WhatLastsTest, ThroughAReset) {
  Me().DoPrestigeResets();
  ExpectAnew(Data(), AnewInEachRun);
}

// What begins anew may hold something that lasts.
TEST_F(WhatLastsTest, WhateverWaitsToBeTakenThroughAReset) {
  // Replaces the filled player of the constructor; the counts below are taken from this save.
  Open("before-reset");
  const auto letter = [](MessageRewardDefinition reward) {
    return std::make_shared<MessageBase>(MessageBase{.RewardDefinion = std::move(reward)});
  };
  // Read before the gains are put in place, so the checks after the reset measure what was added
  // and don't depend on the save's own stock.
  const int spoons = Me().GetInventoryCount(Item("Spoon")), tickets = Data().BankedTickets;
  Data().nPendingCatch =
      HintedCatch{.HintedPullables = {std::make_shared<HintedPullable>(HintedPullable{
                      .PT = "HomeBox", .items = {"Spoon", "Lost Thing", "Garden Egg", "Mystery Hook"}})}};
  Data().OwedGains = {std::make_shared<OwedGain>(OwedGain{GainKind::LiveDrop, "Spoon"}),
                      std::make_shared<OwedGain>(OwedGain{GainKind::LiveDrop, "Sky Egg"})};
  Data().ActiveMessages = {
      letter({.RewardType = MessageRewardType::Item, .MessageRewardItemHint = Item("Home Egg")}),
      letter({.MessageRewardCurrencyHint = CurrencyType::Ticket,
              .RewardType = MessageRewardType::Currency,
              .MessageRewardDoubleHint = 7}),
      letter({.RewardType = MessageRewardType::Currency, .MessageRewardDoubleHint = 1e30}),
      letter({.RewardType = MessageRewardType::Card, .MessageRewardStringHint = "Cartography"}),
      letter({.RewardType = MessageRewardType::Item, .MessageRewardItemHint = Item("Spoon")})};
  // Makes the last letter ask for a Comic in return. Its Spoon is the one that the reset must not
  // hand out.
  Data().ActiveMessages.back()->definers = {
      {.DefinerType = DefinerType::Delivery, .ItemHint = Item("Comic"), .QuantityHint = 1}};
  // Index 1 is the letter with seven tickets, so the order of the list above matters. The
  // reference is used up to the reset, which empties ActiveMessages.
  MessageBase& farewell = *Data().ActiveMessages[1];
  farewell.identity = MessageIdentity::PetFarewell;
  // Adds three spoons to the seven tickets of the same letter, so one letter has to pay out both.
  farewell.definers = {
      {.DefinerType = DefinerType::ItemRewardOnly, .ItemHint = Item("Spoon"), .QuantityHint = 3}};
  // Taken away first, so that owning it after the reset has to come from the Card letter.
  Data().UpgradeStatus.Remove("Cartography");
  const double everEarned = Data().LifetimeGoldEarned;

  Me().DoPrestigeResets();
  // One spoon from the pending catch, one from the owed gains and three from the farewell make
  // five. The sixth, in the letter that asks for a Comic, is left out.
  EXPECT_EQ(Me().GetInventoryCount(Item("Spoon")), spoons + 5) << "one is to be paid for";
  EXPECT_EQ(Data().BankedTickets, tickets + 7);
  EXPECT_TRUE(Me().HasFullyClaimedUpgrade("Cartography"));
  // The letter of 1e30 names no currency, and its amount must not show up in the gold earned over
  // the lifetime.
  EXPECT_EQ(Data().LifetimeGoldEarned, everEarned);
  std::vector<std::string> eggs;
  for (const EggOnShow& egg : Data().EggsOnShow) eggs.push_back(egg.EggName);
  // The vector compares order too: first the egg of the pending catch, then that of the owed
  // gains, then that of the letter.
  EXPECT_EQ(eggs, (std::vector<std::string>{"Garden Egg", "Sky Egg", "Home Egg"}));
  EXPECT_TRUE(Data().ActiveMessages.empty());
}

TEST_F(WhatLastsTest, ThroughAnAscension) {
  for (int pointer = 0; pointer < 3; ++pointer) ExpectError("Unable to reference event quest");  // filled in
  Names expected = AnewInEachRun;
  expected.insert(AnewInEachLifetime.begin(), AnewInEachLifetime.end());
  // Looks at the record that From returns, not at Data(), and with no heirlooms chosen.
  ExpectAnew(NewLifetime::From(Data(), {}), expected);
}

}  // namespace
}  // namespace omnira
