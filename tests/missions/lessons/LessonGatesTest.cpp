/*
 * Tests the yes-or-no questions that decide what a lesson allows, blocks or forces. Each test
 * calls Begin first, then sets the casts, stats and viewed tutorials that a gate depends on, and
 * asks the gate. Most thresholds are tried on both sides, so a limit that moves by one is noticed.
 * StatefulShouldForceDoubleEgg and ShouldDoSafetyEgg use up their yes when they give it, so a
 * second question gets another answer.
 */
#include "missions/lessons/LessonGates.h"
#include "missions/records/MessageBase.h"
#include "pets/records/BuildingTemplate.h"
#include "pets/records/PetStatus.h"
#include "state/PlayerFixture.h"
#include "upgrades/records/UpgradeStatus.h"

namespace omnira {

using LessonGatesTest = PlayerFixture;

TEST_F(LessonGatesTest, OpenAtTheirCasts) {
  const struct {
    const char* Name;
    bool (*IsOpen)();
    // The test counts only up to 50, so a Last of 50 means that the gate is open for as long as
    // the test looks, not that it closes at 51.
    int First, Last;  // casts; it is closed before and after them
    // True for the gates that ignore ascensions and open at the same casts after one.
    bool OutlivesLessons = false;
  } cases[] = {{"ShouldFakeClinkCompress", LessonGates::ShouldFakeClinkCompress, 0, 6},
               {"ShouldResetLifetimeCasts", LessonGates::ShouldResetLifetimeCasts, 0, 12},
               {"IsFirstCatchAlone", LessonGates::IsFirstCatchAlone, 3, 3},
               {"SonarForbidden", LessonGates::SonarForbidden, 0, 33},
               {"ShouldShowSonarTutorial", LessonGates::ShouldShowSonarTutorial, 34, 34},
               {"ShouldForceSonar", LessonGates::ShouldForceSonar, 34, 34},
               {"HaveJustDoneFirstIslandLevelUp", LessonGates::HaveJustDoneFirstIslandLevelUp, 5, 5},
               {"ShouldPulseCastButtonAfterShop", LessonGates::ShouldPulseCastButtonAfterShop, 4, 4},
               {"IsComboCast", LessonGates::IsComboCast, 7, 7},
               {"ShouldWaitOnTutorialBatchFinish", LessonGates::ShouldWaitOnTutorialBatchFinish, 7, 9},
               {"IsFirstGoalerClaim", LessonGates::IsFirstGoalerClaimTutorialInspection, 3, 3},
               {"IsCattenballInspection", LessonGates::IsCattenballInspection, 5, 5},
               {"PeekMaybeAdaptiveCattenball", LessonGates::PeekMaybeAdaptiveCattenball, 5, 5},
               {"IsFirstTutorialInspection", LessonGates::IsFirstTutorialInspection, 0, 50},
               {"ShouldForceEgg", LessonGates::ShouldForceEgg, 6, 50, true},
               {"IsOnOmnirraPrecipice", LessonGates::IsOnOmnirraPrecipice, 37, 50, true}};
  Begin();
  for (const int ascensions : {0, 1}) {
    Data().timesAscended = ascensions;
    for (const auto& each : cases) {
      // casts refers to the player's own counter, so counting up is what moves the player on and
      // the gate sees the new number at once. SonarForbidden, for example, is open at 33 and
      // closed at 34, the one cast at which ShouldForceSonar is open. After an ascension both stay
      // closed throughout.
      for (int& casts = Data().LifetimeCasts = 0; casts <= 50; ++casts) {
        const bool isInTime = casts >= each.First && casts <= each.Last;
        EXPECT_EQ(each.IsOpen(), isInTime && (ascensions == 0 || each.OutlivesLessons))
            << each.Name << " at cast " << casts << " after " << ascensions << " ascensions";
      }
    }
  }
}

TEST_F(LessonGatesTest, CloseWhenTheLessonWasSeen) {
  Begin();
  // The two differ in nothing but their name, so the name alone decides whether the build is
  // blocked.
  const BuildingTemplate totem{.BuildingName = "Home Totem"}, bench{.BuildingName = "Bench"};
  EXPECT_TRUE(LessonGates::ShouldBlockForBuild(totem));
  EXPECT_FALSE(LessonGates::ShouldBlockForBuild(bench));
  Player().SetTutorialViewed("FirstBuildingLockout");
  EXPECT_FALSE(LessonGates::ShouldBlockForBuild(totem));

  Player().SetTutorialViewed("CompletedFirstPetInspection");
  EXPECT_FALSE(LessonGates::IsFirstTutorialInspection());

  // In a biome that is still unknown it builds no droppers then.
  Data().LifetimeCasts = 5;
  EXPECT_TRUE(LessonGates::PeekMaybeAdaptiveCattenball());
  Player().SetTutorialViewed("DoneCattenballInspection");
  EXPECT_FALSE(LessonGates::PeekMaybeAdaptiveCattenball());

  // No viewed lesson closes this one but the level of the ticket machine, which is enough at 2.
  EXPECT_TRUE(LessonGates::ShouldDoBlockingTutorialCapacity());
  Data().TicketMachineLevel = 2;
  EXPECT_FALSE(LessonGates::ShouldDoBlockingTutorialCapacity());
}

TEST_F(LessonGatesTest, AnEggIsForcedUntilCattenballIsThere) {
  Begin();
  Data().LifetimeCasts = 12;
  // The number of hatched eggs mustn't matter; only the discovery of Cattenball ends the force.
  // The 12 casts lie well inside the range from 6 on in which the gate is open.
  for (const int hatched : {0, 1, 2}) {
    Player().SetSimpleStat("LIFETIME-EggsHatched", hatched);
    EXPECT_TRUE(LessonGates::ShouldForceEgg()) << hatched;
  }
  Player().SafeGetPetStatus("Cattenball")->Discovered = true;
  EXPECT_FALSE(LessonGates::ShouldForceEgg());
}

TEST_F(LessonGatesTest, AFightThatMustBeLostIsCalledForWhileItsLessonIsDue) {
  Begin();
  // Sets the casts before it asks, so the checks below can jump back and forth between casts.
  const auto calls = [this](int casts) {
    Data().LifetimeCasts = casts;
    return LessonGates::ShouldCallForFights();
  };
  // Casts 1 and 3 each have their own lesson. GraduationFail ends the call at cast 1 and leaves
  // that at cast 3, which lasts until SecondGraduationFail was viewed too.
  EXPECT_TRUE(calls(1) && calls(3));
  EXPECT_FALSE(calls(2) || calls(4));
  Player().SetTutorialViewed("GraduationFail");
  EXPECT_TRUE(calls(3) && !calls(1));
  Player().SetTutorialViewed("SecondGraduationFail");
  EXPECT_FALSE(calls(3));
}

TEST_F(LessonGatesTest, TheLevelButtonOpensTheProfileOnceThatIsExplainedOrLater) {
  Begin();
  // Either of two things opens the button: the stat, here at 14 casts, or the 15th cast. The stat
  // goes back to 0 in between, so that the second way is tried without the first.
  Data().LifetimeCasts = 14;
  EXPECT_FALSE(LessonGates::ShouldAllowPrestigeButtonPress());
  Player().SetSimpleStat("LIFETIME-ProfileButtonUnlocked", 1);
  EXPECT_TRUE(LessonGates::ShouldAllowPrestigeButtonPress());
  Player().SetSimpleStat("LIFETIME-ProfileButtonUnlocked", 0);
  Data().LifetimeCasts = 15;
  EXPECT_TRUE(LessonGates::ShouldAllowPrestigeButtonPress());

  EXPECT_FALSE(LessonGates::HasPassedRoomOfRequirement());
  Player().SetSimpleStat("RunsAtAL5", 1);
  EXPECT_TRUE(LessonGates::HasPassedRoomOfRequirement());
}

TEST_F(LessonGatesTest, TheFirstCatalogIsForcedOnceThereIsAHouseAndALevelFiveFightWasTried) {
  Begin();
  // The last row meets all conditions, and each row before it breaks exactly one: no island part,
  // no fight, an Omnira already performed, an ascension.
  const struct {
    int IslandParts, Fights, Omniras, Ascensions;
    bool IsForced;
  } cases[] = {
      {0, 1, 0, 0, false}, {1, 0, 0, 0, false}, {1, 1, 1, 0, false}, {1, 1, 0, 1, false}, {1, 1, 0, 0, true}};
  for (const auto& [islandParts, fights, omniras, ascensions, isForced] : cases) {
    Data().HighestIslandDevelopmentPurchased = islandParts;
    Data().timesAscended = ascensions;
    Player().SetSimpleStat("RunsAtAL5", fights);
    Player().SetSimpleStat("LIFETIME-OmnirasPerformed", omniras);
    EXPECT_EQ(LessonGates::ShouldForceCatalog(), isForced) << islandParts << fights << omniras << ascensions;
  }
  // This relies on the last row, which left the player in the state where the catalog is forced.
  // The viewed lesson alone turns that off, so a new row must not go to the end unless it is
  // forced as well.
  Player().SetTutorialViewed("CatalogForce");
  EXPECT_FALSE(LessonGates::ShouldForceCatalog());
}

TEST_F(LessonGatesTest, AnEggIsForcedOnceWhenItIsDue) {
  Begin();
  Player().SetSimpleStat("DoBuddyForces", 1);
  // The question spends the force, so a caller has to act on the first yes.
  EXPECT_TRUE(LessonGates::StatefulShouldForceDoubleEgg());
  EXPECT_FALSE(LessonGates::StatefulShouldForceDoubleEgg());

  Player().SetSimpleStat("LIFETIME-OmnirasPerformed", 1);
  // At 200 casts a gap of 20 since the last egg isn't due, but 21 is (200 - 179). At 221 casts 35
  // isn't due, but 36 is (221 - 185). At 39 casts even a gap of 39 doesn't count, as it is too
  // early.
  const struct {
    int Casts, LastEgg;
    bool IsDue;
  } cases[] = {{39, 0, false}, {200, 180, false}, {200, 179, true}, {221, 186, false}, {221, 185, true}};
  for (const auto& [casts, lastEgg, isDue] : cases) {
    Data().LifetimeCasts = casts;
    Player().SetSimpleStat("LIFETIME-LastEggGeneratedAtLTC", lastEgg);
    EXPECT_EQ(LessonGates::ShouldDoSafetyEgg(), isDue) << casts << " casts, the last egg at " << lastEgg;
    // A yes is used up once given, so the same state answers no the second time.
    EXPECT_FALSE(LessonGates::ShouldDoSafetyEgg());
  }
}

TEST_F(LessonGatesTest, TheFirstOmniraWaitsForItsMilestone) {
  DataSets data = SmallWorld();
  // The card has to be in the data before Begin takes it over, as its status is set and read
  // below.
  data.Upgrades.push_back({.UpgradeName = "Buddy"});
  Begin(std::move(data));
  Data().LifetimeCasts = 20;
  Data().ActiveQuest = std::make_shared<MessageBase>(MessageBase{.TutorialHelperID = "Milestone-2"});
  // The points suffice from the start, so the first refusal comes from the card alone. 30 is just
  // enough and 29.9 isn't; the points then stay at 29.9, so the last answer is due to the
  // performed Omnira.
  Data().ActualOmniraPointsEarnedThisPrestige = 30;
  EXPECT_TRUE(LessonGates::SupressActualOmnira()) << "without the card";
  Data().UpgradeStatus["Buddy"] = UpgradeStatus::Purchased;
  EXPECT_FALSE(LessonGates::SupressActualOmnira());
  Data().ActualOmniraPointsEarnedThisPrestige = 29.9;
  EXPECT_TRUE(LessonGates::SupressActualOmnira());
  Player().SetSimpleStat("LIFETIME-OmnirasPerformed", 1);
  EXPECT_FALSE(LessonGates::SupressActualOmnira());
}

}  // namespace omnira
