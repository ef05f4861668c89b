/*
 * Runs the pets' island as a whole: who comes and leaves, where pets stand and walk, what they
 * earn, and how the house grows. Three records have to agree throughout: the saved pet status, the
 * live actors, and the buffs that visitors give. Place() begins a visit and may push another pet
 * out, while a party brings actors without a visit. Many tests therefore change the status, let
 * time pass or reopen the game, and compare the records afterwards.
 */
#include <cmath>
#include <map>
#include <set>

#include "columns/loot/ItemBubble.h"
#include "columns/records/LootItemTemplate.h"
#include "engine/input/Input.h"
#include "engine/scene/Scenes.h"
#include "engine/world/Caption.h"
#include "engine/world/Sprite.h"
#include "missions/records/Lessons.h"
#include "pets/IslandFixture.h"
#include "pets/care/PetInspectionGui.h"
#include "pets/island/HardpointManager.h"
#include "pets/island/PetAnimationBuddy.h"
#include "pets/records/PetStatus.h"
#include "pets/treehouse/NextBuildingHhinter.h"
#include "pets/treehouse/TreehouseManager.h"
#include "session/clock/TimedEventController.h"
#include "shell/input/FingerTappable.h"
#include "shell/input/WorldSpaceButton.h"
#include "shell/input/qzInputModule.h"
#include "upgrades/records/JobTemplate.h"

namespace omnira {

class IslandTest : public IslandFixture {
 protected:
  // The pet must have an actor on the island, since the pointer is followed unchecked;
  // GetActorFor() gives null for one that is away.
  static CreatureIslandActor& Actor(const char* pet) { return *Island().GetActorFor(pet); }
  static float X(const CreatureIslandActor& actor) { return actor.Object().Position().X; }
};

TEST_F(IslandTest, WhoeverWouldLeaveNextMakesRoom) {
  Open("before-reset");
  EXPECT_EQ(Island().CapacityDisplay->Text(), "4/4");
  // Egghog has the least time and would be the next to leave, but placing it renews its own visit
  // to at least an hour. The other two then tie at 100, and the first of them goes.
  StatusOf("Cattenball").VisitTimeRemaining = StatusOf("Ancient").VisitTimeRemaining = 100;
  StatusOf("Egghog").VisitTimeRemaining = 50;
  Place("Egghog");
  EXPECT_EQ(Island().LiveActors.Size(), 4u) << "it only takes its own place";
  EXPECT_GE(StatusOf("Egghog").VisitTimeRemaining, 3600);
  EXPECT_FALSE(ThePlayer::Get()->HasViewedTutorial(Lessons::TipGoHome));

  const std::size_t letters = Data().ActiveMessages.size();
  Place("Pokey");
  EXPECT_FALSE(Island().YouGotAnyOfThem("Cattenball")) << "the first of two with as little time";
  EXPECT_EQ(StatusOf("Cattenball").VisitTimeRemaining, -1);
  EXPECT_FALSE(Data().ActiveBuffs.Has("CattenballPrimary"));
  EXPECT_TRUE(Data().ActiveBuffs.Has("PokeyPrimary"));

  // Ancient keeps the least time left, 100, but as a favourite it no longer counts against the
  // four places. Muffle thus fits in as the fifth pet, and for Wisp some other pet has to go.
  Data().FavouritePet1 = "Ancient";
  Place("Muffle");
  EXPECT_EQ(Island().LiveActors.Size(), 5u) << "a favourite takes no room";
  Place("Wisp");
  EXPECT_TRUE(Island().YouGotAnyOfThem("Ancient"));
  EXPECT_EQ(Data().ActiveMessages.size(), letters + 1) << "leaving is explained once";

  // The places must survive the save: after reopening, every actor stands on the hardpoint its
  // status names.
  Frames(2);
  Reopen();
  EXPECT_EQ(Island().LiveActors.Size(), 5u);
  for (const auto& [name, actor] : Island().LiveActors)
    EXPECT_EQ(actor->HomeHardpoint->HardpointIndex, StatusOf(name).OccupiedHardpointIndex);
}

TEST_F(IslandTest, TheFirstEggsAreScriptedAndLaterOnesPreferWhoIsAway) {
  Open();
  // As long as she is undiscovered, a Garden Egg gives Cattenball whatever the hatch count, as the
  // second part shows. That would cover up the later scripted results.
  StatusOf("Cattenball").Discovered = true;
  struct Case {
    int Hatched, Casts;
    const char *Egg, *Pet;
  };
  // The first two scripts also depend on the casts: they hold at 14 and 5, while the last two
  // cases, one cast later, fall through to the ordinary roll. The scripts for the third to sixth
  // egg hold at 99 casts.
  for (const auto& [hatched, casts, egg, pet] : {Case{0, 14, "Fantasy Egg", "Egghog"},
                                                 Case{1, 5, "Garden Egg", "Cattenball"},
                                                 Case{2, 99, "Lucent Egg", "Bluesky"},
                                                 Case{3, 99, "Garden Egg", "Ancient"},
                                                 Case{4, 99, "Fantasy Egg", "Pokey"},
                                                 Case{5, 99, "Mountain Egg", "Muffle"},
                                                 Case{50, 99, "Lucent Egg", "Wisp"},
                                                 {0, 15, "Lucent Egg", "Wisp"},
                                                 {1, 6, "Lucent Egg", "Wisp"}}) {
    Count(Counters::LifetimeEggsHatched, hatched);
    Data().LifetimeCasts = casts;
    EXPECT_EQ(IslandManager::StatefulRollPetForEgg(Database::Get()->GetLootItemByName(egg)), pet);
  }

  const LootItemTemplate& egg = Database::Get()->GetLootItemByName("Garden Egg");
  StatusOf("Cattenball").Discovered = false;  // her first egg got lost
  for (const int hatched : {1, 2, 50}) {
    Count(Counters::LifetimeEggsHatched, hatched);
    EXPECT_EQ(IslandManager::StatefulRollPetForEgg(egg), "Cattenball");
  }
  StatusOf("Cattenball").Discovered = true;
  const auto& pets = Database::Get()->GetJobByName(egg.BlueprintProvided).JobOutputParameters;
  Count(Counters::LifetimeEggsHatched, 50);
  const auto roll = [&] {
    std::map<std::string, int> times;
    for (int i = 0; i < 1000; ++i) ++times[IslandManager::StatefulRollPetForEgg(egg)];
    return times;
  };
  // With pets[0] at home and others away, the roll passes it over, and pets[2] gets a third of the
  // 1000 rolls. Once all three are at home nobody is preferred, and pets[2] gets a fifth. The
  // slack of 50 is more than three standard deviations, about 15 and 13, so chance seldom breaks
  // the test.
  Place(pets[0]);
  EXPECT_EQ(roll()[pets[0]], 0);
  EXPECT_NEAR(roll()[pets[2]], 333, 50);
  Place(pets[1]);
  Place(pets[2]);
  EXPECT_NEAR(roll()[pets[2]], 200, 50);
}

TEST_F(IslandTest, AFullHouseWalksAboutAndEveryoneCanBeTapped) {
  Open("late-game");
  int places = 0;
  for (const auto& platform : HardpointManager::Get()->LiveHardpoints) {
    // Every pet needs 1.4 units of platform; the small addition absorbs rounding.
    EXPECT_GE(platform->Width + 1e-4, 1.4 * platform->PreferredCapacity);
    places += platform->PreferredCapacity;
  }
  // Three places more than the capacity, because up to three favourites live here without counting
  // against it.
  EXPECT_GE(places, Island().GetCurrentCapacity() + 3);
  EXPECT_TRUE(Island().IsIslandAtCapacity());
  const std::size_t pets = Island().LiveActors.Size();
  Place(Data().FavouritePet1);
  EXPECT_EQ(Island().LiveActors.Size(), pets) << "a favourite needs no room";

  std::map<std::string, std::set<float>> seenAt;
  Seconds(12);
  // Tall and wide windows show different parts of the island, and a pet must be within reach of a
  // finger in each of them.
  for (const Vec2 window : {Vec2{750, 1334}, Vec2{1080, 2400}, Vec2{1600, 900}}) {
    Input::ResizeWindow(window);
    Seconds(4);
    for (const auto& [name, actor] : Island().LiveActors) {
      seenAt[name].insert(X(*actor));
      EXPECT_GE(X(*actor), actor->HomeHardpoint->GetMinX() - 1e-3);
      EXPECT_LE(X(*actor), actor->HomeHardpoint->GetMaxX() + 1e-3);
      EXPECT_TRUE(Player.Reaches(actor->Invoker->Object())) << name << " at " << window.X;
    }
  }
  // A set keeps distinct positions, so a pet that stood still through the three samples has just
  // one.
  for (const auto& [name, spots] : seenAt) EXPECT_GT(spots.size(), 1u) << name << " never moved";
}

TEST_F(IslandTest, PetsLeanOnTheHill) {
  Open("cast-ten");
  CreatureIslandActor& egghog = Actor("Egghog");
  // A dancing pet keeps its place, so it stays where the loop puts it.
  egghog.GoPartyDance();
  // Each row holds the position, the lean in degrees and the height. At 0.43 the pet stands
  // upright; to either side it leans 21 degrees and stands half a unit lower.
  for (const auto [x, degrees, y] :
       {std::array{0.43f, 0.f, -2.f}, {4.f, -21.f, -2.5f}, {-3.5f, 21.f, -2.5f}}) {
    egghog.Object().SetPosition({x, -2});
    Frames(1);
    EXPECT_NEAR(egghog.CreatureIKParent->LocalRotation(), degrees, 0.01);
    EXPECT_NEAR(egghog.CreatureIKParent->Position().Y, y, 0.01);
  }
}

TEST_F(IslandTest, APetWaitsUnderItsMarkerButNotAtItsLastLevel) {
  Open("cast-ten");
  PetStatus& status = StatusOf("Egghog");
  // Enough love for a level, which the pet does not take by itself: it waits under the marker,
  // still at level 0.
  status.CurrentLove = 1e30;
  Frames(1);
  const float x = X(Actor("Egghog"));
  Seconds(10);
  EXPECT_TRUE(Actor("Egghog").LevelUpNotifier->Active());
  EXPECT_EQ(X(Actor("Egghog")), x);
  EXPECT_EQ(status.ActiveLoveLevel, 0);

  // The love is as high as before, but at the cap there is no further level to wait for, so the
  // pet must walk again.
  status.ActiveLoveLevel = status.GetLoveLevelCap(Pet("Egghog"));
  Island().PetLeveledUp("Egghog");
  EXPECT_TRUE(FramesUntil([&] { return X(Actor("Egghog")) != x; }, 30));
  EXPECT_FALSE(Actor("Egghog").LevelUpNotifier->Active());
}

TEST_F(IslandTest, ABubbleThatIsDueWaitsForCare) {
  Open("before-reset");
  Actor("Egghog").BubbleTimer = 0;
  Seconds(12);
  EXPECT_FALSE(Scenes::FindComponent<ItemBubble>());
  // A running cooldown means that the pet has been petted lately. The overdue bubble then comes,
  // and the timer starts over.
  StatusOf("Egghog").PetPetCooldown = std::make_shared<TimedEvent>(300.f, 300.f);
  EXPECT_TRUE(FramesUntil([] { return Scenes::FindComponent<ItemBubble>() != nullptr; }));
  EXPECT_GE(Actor("Egghog").BubbleTimer, 40);
}

TEST_F(IslandTest, NothingHurriesBubblesMoreThanAFrenzy) {
  Open("before-reset");
  // A bonus of 104 would push the timer below zero; it must stop at half a second.
  BattlefieldFilter::Get()->RegisterPersistentEffect("A frenzy and a card", "BubbleTimerFlat", 99 + 5);
  Actor("Egghog").ResetBubbleTimer();
  EXPECT_GE(Actor("Egghog").BubbleTimer, 0.5f);
}

TEST_F(IslandTest, APartyGoesOnAfterARestartAndThenEverybodyGoesHome) {
  Open("before-reset");
  StatusOf("Pokey").Discovered = StatusOf("Muffle").Discovered = true;
  const int visits = ThePlayer::Get()->GetSimpleStat(Counters::LifetimePetVisits);
  TreehouseManager::ThrowParty(6);
  Reopen();
  ASSERT_TRUE(Island().InParty);
  // An unchanged position with a moving sprite means that the pets dance on the spot instead of
  // walking.
  const float x = X(Actor("Egghog"));
  Seconds(5);
  EXPECT_EQ(X(Actor("Egghog")), x);
  for (const char* pet : {"Egghog", "Pokey"}) EXPECT_FALSE(Actor(pet).DynamicMySprite->IsAtRest()) << pet;
  // A guest has an actor but no visit, hence the negative time.
  EXPECT_LT(StatusOf("Pokey").VisitTimeRemaining, 0);
  EXPECT_EQ(ThePlayer::Get()->GetSimpleStat(Counters::LifetimePetVisits), visits)
      << "neither a start nor a party begins a visit";

  // The reference turns null when its actor is destroyed. Placing a guest replaces the actor, and
  // the new one outlasts the party as a visitor.
  const Ref<CreatureIslandActor> guest = &Actor("Muffle");
  Place("Muffle");
  EXPECT_FALSE(guest) << "nobody is there twice";
  // Together with the five seconds above this passes the six of the party.
  Seconds(1.5);
  EXPECT_FALSE(Island().InParty);
  EXPECT_FALSE(Island().GetActorFor("Pokey"));
  EXPECT_TRUE(Island().GetActorFor("Muffle"));

  TreehouseManager::ThrowParty(6);
  const Ref<CreatureIslandActor> pokey = &Actor("Pokey");
  TreehouseManager::ThrowParty(6);
  EXPECT_EQ(pokey, &Actor("Pokey")) << "a second invitation only makes it last longer";
}

TEST_F(IslandTest, ATapShowsThePetUntilItLeaves) {
  Open("before-reset");
  Seconds(0.5);
  Player.Tap(Actor("Bluesky").Invoker->Object());
  Seconds(0.5);
  EXPECT_TRUE(PetInspectionGui::IsShown());
  // The inspection must close by itself when the pet it shows goes home.
  SendAllHome();
  Seconds(0.5);
  EXPECT_FALSE(PetInspectionGui::IsShown());
}

TEST_F(IslandTest, OnlyWhatIsEarnedFloatsOverAPet) {
  Open("cast-ten");
  const SceneObject& egghog = Actor("Egghog").Object();
  Actor("Egghog").IncomeProc(0);
  EXPECT_FALSE(egghog.Child("IncomeProcText"));
  Actor("Egghog").IncomeProc(0.07);
  EXPECT_TRUE(egghog.Child("IncomeProcText"));
}

TEST_F(IslandTest, PetsComeGoAndEarnWhileThePlayerIsAway) {
  Open("late-game");
  const int visits = ThePlayer::Get()->GetSimpleStat(Counters::LifetimePetVisits);
  StayAway(1.5 * 3600);
  const AwaySummary& summary = *TimedEventController::Get()->LastAwaySummary;
  EXPECT_GT(summary.TotalGoldGenerated, 0);
  EXPECT_FALSE(summary.PetsDeparted.empty());
  EXPECT_GT(ThePlayer::Get()->GetSimpleStat(Counters::LifetimePetVisits), visits);
  // Time left and presence must agree in both directions: nobody stays with an expired visit, and
  // nobody is away with time left.
  for (const auto& [name, status] : Data().PetStatuses)
    EXPECT_EQ(status->VisitTimeRemaining > 0, Island().YouGotAnyOfThem(name)) << name;

  // The bell fills the places that are still free.
  Island().DingDong();
  EXPECT_EQ(Island().GetUnoccupiedCapacity(), 0);
}

TEST_F(IslandTest, APetWhoseVisitStartsAgainKeepsGivingItsBonus) {
  Open("before-reset");
  // Longer than the one hour of a visit, so Egghog's has run out and begun anew in the meantime;
  // the bonus must have been given again.
  StayAway(3700);
  ASSERT_TRUE(Island().YouGotAnyOfThem("Egghog"));
  EXPECT_TRUE(Data().ActiveBuffs.Has("EgghogPrimary"));
}

TEST_F(IslandTest, ACrowdOnTheGroundMovesIntoTheNewHouse) {
  Open("before-reset");
  Data().HighestIslandDevelopmentPurchased = 0;
  // Crowds every pet onto place 0, as if there were no house yet. The purchase must move them
  // until two remain there.
  for (const auto& [name, status] : Data().PetStatuses) status->OccupiedHardpointIndex = 0;
  Reopen();
  Seconds(3);
  NextBuildingHhinter::Get()->ProcessPurchase();
  Seconds(6);
  EXPECT_EQ(ThePlayer::Get()->GetOccupancyForHardpointIndex(0), 2);
  for (const auto& [name, actor] : Island().LiveActors) {
    const NeoHardpoint& home = *actor->HomeHardpoint;
    EXPECT_EQ(home.HardpointIndex, StatusOf(name).OccupiedHardpointIndex);
    EXPECT_NEAR(X(*actor), home.Object().Position().X, home.Width / 2 + 1e-3);
    // On a level platform the pet's height is exactly that of the platform. The hill is left out,
    // since it slopes.
    if (!home.IsIslandSpecial) EXPECT_EQ(actor->CreatureIKParent->Position().Y, home.Object().Position().Y);
  }
}

TEST_F(IslandTest, TheHouseIsBoughtPartByPart) {
  Open("before-reset");
  // Pets on the island could earn gold during the waits and upset the exact sums below.
  SendAllHome();
  Data().HighestIslandDevelopmentPurchased = 0;
  // One short of the first price, 20,000.
  Data().BankedGold = 19'999;
  Data().TributeTiers.Set("Genesis", "Diamond");
  Reopen();
  EXPECT_TRUE(Island().GenesisTribute->Object().Active());
  NextBuildingHhinter& sign = *NextBuildingHhinter::Get();
  Player.Tap(sign.TheButton->Object());
  EXPECT_FALSE(qzInputModule::Get()->FullBlock()) << "too dear";

  struct Part {
    double Gold;
    std::size_t Platforms;
    int Capacity;
  };
  for (const auto& [gold, platforms, capacity] :
       {Part{2e4, 3, 4}, {1e12, 5, 5}, {1e16, 8, 6}, {1e24, 9, 7}}) {
    EXPECT_TRUE(Island().ParapetDisablers.at(0)->ActiveSelf());
    Data().BankedGold = gold;
    // Starts the spending from zero, so that it can be compared with this one price.
    ThePlayer::Get()->SetDoubleStat(Counters::GoldSpentThisPrestige, 0);
    Seconds(1);
    ASSERT_TRUE(Player.Reaches(sign.TheButton->Object()));
    // Two taps must still cost one price and build one step.
    for (int taps = 0; taps < 2; ++taps) Player.Tap(sign.TheButton->Object());
    Seconds(4);
    EXPECT_EQ(Data().BankedGold, 0);
    EXPECT_EQ(ThePlayer::Get()->GetDoubleStat(Counters::GoldSpentThisPrestige), gold);
    EXPECT_EQ(HardpointManager::Get()->LiveHardpoints.size(), platforms);
    EXPECT_EQ(Island().GetCurrentCapacity(), capacity);
    EXPECT_FALSE(qzInputModule::Get()->FullBlock());
  }
  // After the last part nothing is left to sell, so the sign goes, and what was active before each
  // purchase is switched off.
  EXPECT_FALSE(sign.PanelParent->Active());
  EXPECT_FALSE(Island().ParapetDisablers.at(0)->ActiveSelf());
}

}  // namespace omnira
