#include "missions/lessons/LessonGates.h"
#include "missions/records/MessageBase.h"
#include "pets/records/BuildingTemplate.h"
#include "state/PlayerFixture.h"
#include "upgrades/records/UpgradeStatus.h"

namespace omnira {

using Gates = LessonGates;
using LessonGatesTest = PlayerFixture;

TEST_F(LessonGatesTest, OpenAtTheirCasts) {
  const struct {
    const char* Name;
    bool (*IsOpen)();
    int First, Last;  // casts; it is closed before and after them
    bool OutlivesLessons = false;
  } cases[] = {{"ShouldFakeClinkCompress", Gates::ShouldFakeClinkCompress, 0, 6},
               {"ShouldResetLifetimeCasts", Gates::ShouldResetLifetimeCasts, 0, 12},
               {"IsFirstCatchAlone", Gates::IsFirstCatchAlone, 3, 3},
               {"SonarForbidden", Gates::SonarForbidden, 0, 33},
               {"ShouldShowSonarTutorial", Gates::ShouldShowSonarTutorial, 34, 34},
               {"ShouldForceSonar", Gates::ShouldForceSonar, 34, 34},
               {"HaveJustDoneFirstIslandLevelUp", Gates::HaveJustDoneFirstIslandLevelUp, 5, 5},
               {"ShouldPulseCastButtonAfterShop", Gates::ShouldPulseCastButtonAfterShop, 4, 4},
               {"IsComboCast", Gates::IsComboCast, 7, 7},
               {"ShouldWaitOnTutorialBatchFinish", Gates::ShouldWaitOnTutorialBatchFinish, 7, 7},
               {"IsFirstGoalerClaim", Gates::IsFirstGoalerClaimTutorialInspection, 3, 3},
               {"IsCattenballInspection", Gates::IsCattenballInspection, 5, 5},
               {"PeekMaybeAdaptiveCattenball", Gates::PeekMaybeAdaptiveCattenball, 5, 5},
               {"ShouldForceEgg", Gates::ShouldForceEgg, 6, 50, true},
               {"IsOnOmnirraPrecipice", Gates::IsOnOmnirraPrecipice, 37, 50, true}};
  Begin();
  for (const int ascensions : {0, 1}) {
    Data().timesAscended = ascensions;
    for (const auto& each : cases) {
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
  const BuildingTemplate totem{.BuildingName = "Home Totem"}, bench{.BuildingName = "Bench"};
  EXPECT_TRUE(Gates::ShouldBlockForBuild(totem));
  EXPECT_FALSE(Gates::ShouldBlockForBuild(bench));
  Player().SetTutorialViewed("FirstBuildingLockout");
  EXPECT_FALSE(Gates::ShouldBlockForBuild(totem));

  EXPECT_TRUE(Gates::ShouldDoBlockingTutorialCapacity());
  Data().TicketMachineLevel = 2;
  EXPECT_FALSE(Gates::ShouldDoBlockingTutorialCapacity());
}

TEST_F(LessonGatesTest, TheProfileOpensAfterTheFourteenthCast) {
  Begin();
  Data().LifetimeCasts = 14;
  EXPECT_FALSE(Gates::ShouldAllowPrestigeButtonPress());
  Data().LifetimeCasts = 15;
  EXPECT_TRUE(Gates::ShouldAllowPrestigeButtonPress());
}

TEST_F(LessonGatesTest, TheLevelButtonOpensTheProfileOnceThatIsExplainedOrLater) {
  Begin();
  Data().LifetimeCasts = 14;
  EXPECT_FALSE(Gates::ShouldAllowPrestigeButtonPress());
  Player().SetSimpleStat("LIFETIME-ProfileButtonUnlocked", 1);
  EXPECT_TRUE(Gates::ShouldAllowPrestigeButtonPress());
  Player().SetSimpleStat("LIFETIME-ProfileButtonUnlocked", 0);
  Data().LifetimeCasts = 15;
  EXPECT_TRUE(Gates::ShouldAllowPrestigeButtonPress());

  EXPECT_FALSE(Gates::HasPassedRoomOfRequirement());
  Player().SetSimpleStat("RunsAtAL5", 1);
  EXPECT_TRUE(Gates::HasPassedRoomOfRequirement());
}

TEST_F(LessonGatesTest, AnEggIsForcedOnceWhenItIsDue) {
  Begin();
  Player().SetSimpleStat("DoBuddyForces", 1);
  EXPECT_TRUE(Gates::StatefulShouldForceDoubleEgg());
  EXPECT_FALSE(Gates::StatefulShouldForceDoubleEgg());

  Player().SetSimpleStat("LIFETIME-OmnirasPerformed", 1);
  const struct {
    int Casts, LastEgg;
    bool IsDue;
  } cases[] = {{39, 0, false}, {200, 180, false}, {200, 179, true}, {221, 186, false}, {221, 185, true}};
  for (const auto& [casts, lastEgg, isDue] : cases) {
    Data().LifetimeCasts = casts;
    Player().SetSimpleStat("LIFETIME-LastEggGeneratedAtLTC", lastEgg);
    EXPECT_EQ(Gates::ShouldDoSafetyEgg(), isDue) << casts << " casts, the last egg at " << lastEgg;
    EXPECT_FALSE(Gates::ShouldDoSafetyEgg());
  }
}

TEST_F(LessonGatesTest, TheFirstOmniraWaitsForItsMilestone) {
  DataSets data = SmallWorld();
  data.Upgrades.push_back({.UpgradeName = "Buddy"});
  Begin(std::move(data));
  Data().LifetimeCasts = 20;
  Data().ActiveQuest = std::make_shared<MessageBase>(MessageBase{.TutorialHelperID = "Milestone-2"});
  Data().ActualOmniraPointsEarnedThisPrestige = 30;
  EXPECT_TRUE(Gates::SupressActualOmnira()) << "without the card";
  Data().UpgradeStatus["Buddy"] = UpgradeStatus::Purchased;
  EXPECT_FALSE(Gates::SupressActualOmnira());
  Data().ActualOmniraPointsEarnedThisPrestige = 29.9;
  EXPECT_TRUE(Gates::SupressActualOmnira());
  Player().SetSimpleStat("LIFETIME-OmnirasPerformed", 1);
  EXPECT_FALSE(Gates::SupressActualOmnira());
}

}  // namespace omnira
