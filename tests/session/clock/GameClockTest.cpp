/*
 * Checks how game time moves timers, visits, income, buffs, charges, projects and maps, in play
 * and in an absence. Most tests set the player data by hand, pass a step in seconds straight to an
 * update method of the clock or the island, and read the data again. The others let frames or
 * StayAway do it, with the pace saying how fast frames move time. Exact numbers can be expected
 * because the fixture stops time and clears pets, buffs and maps first.
 */
#include <cmath>
#include <cstdlib>
#include <ctime>
#include <utility>

#include "engine/scene/Time.h"
#include "engine/store/Json.h"
#include "focus/records/TreasureMap.h"
#include "foundation/NumberTexts.h"
#include "foundation/definitions/Database.h"
#include "pets/IslandFixture.h"
#include "pets/island/IslandLife.h"
#include "pets/records/FurnitureStatus.h"
#include "pets/records/PetStatus.h"
#include "session/clock/TimedEventController.h"
#include "shell/bus/EventPublisher.h"
#include "shell/input/PlayerActivity.h"
#include "shell/widgets/OverchargeController.h"
#include "state/records/AttractorData.h"
#include "state/records/Buff.h"
#include "state/records/TimedEvent.h"
#include "state/stats/BattlefieldFilter.h"
#include "state/stats/FilterSquirrel.h"
#include "state/stats/PassiveIncome.h"
#include "upgrades/records/ActiveJob.h"
#include "upgrades/records/JobTemplate.h"
#include "upgrades/records/UpgradeStatus.h"

namespace omnira {

// A game before its first Omnira reset, with nobody on the island. Time only moves where a test moves it.
class GameClockTest : public IslandFixture {
 protected:
  // The order counts: the pace goes to 0 as soon as the game is open, so frames move no timer, and
  // everybody is sent home before the statuses are cleared.
  GameClockTest() {
    Open("before-reset");
    Time::SetPace(0);
    SendAllHome();
    Data().PetStatuses.Clear();
    Data().ActiveBuffs.Clear();
    Data().MapStack.clear();
    // Sets this effect on the charge interval to 0, so that the tests can count on the plain 120
    // seconds.
    BattlefieldFilter::Get()->RegisterPersistentEffect("Strong Coffee", "PowerChargeIntervalPercent", 0);
    EventPublisher::Get()->SimpleStringEvent.Add({&listener_, [this](std::string_view e) { Note(e); }});
    EventPublisher::Get()->AllOneshots.Add({&listener_, [this](std::string_view e) { Note(e); }});
  }

  static TimedEventController& Clock() { return *TimedEventController::Get(); }
  static void ResetOmnira(int times) { Data().SimpleStatCounters.Set("LIFETIME-OmnirasPerformed", times); }
  // Puts the pet on the island and sets its time after that, so the number given here is the one
  // that counts. The reference lets a test change the status in place.
  static PetStatus& Visit(const char* pet, float seconds) {
    PetStatus& status = *ThePlayer::Get()->SafeGetPetStatus(pet);
    Place(pet);
    status.VisitTimeRemaining = seconds;
    return status;
  }

  // The names of the events of both publishers in the order they came, each followed by a space.
  // One event therefore reads "BlueprintFinished " with the space at its end.
  std::string Heard;

 private:
  void Note(std::string_view event) { Heard += std::string(event) + ' '; }
  // Marks the subscriptions made in the constructor. It is declared after Heard and so destroyed
  // before the string that the callbacks write to.
  Referable listener_;
};

// Letters, offers and the potion of poking wait for whoever plays.
TEST_F(GameClockTest, EachTimerRunsInPlayAndSomeInAnAbsence) {
  // Left gives the seconds that remain. Values that count up are negated, so before minus after is
  // the time passed in both kinds: from 10 to 15 played gives -10 - (-15) = 5.
  const struct {
    const char* Name;
    double (*Left)();
    bool RunsInAnAbsence = true;
  } timers[] = {
      {"bubble eggs", [] { return double(Data().BubbleEggCooldown); }},
      {"focus offers", [] { return double(Data().FocusOfferingCooldown); }},
      {"the idol", [] { return Data().IdolCooldown; }},
      {"first favourite", [] { return double(Data().FavouritePet1ChangeCooldown); }},
      {"second favourite", [] { return double(Data().FavouritePet2ChangeCooldown); }},
      {"third favourite", [] { return double(Data().FavouritePet3ChangeCooldown); }},
      {"charges", [] { return double(Data().PowerChargeGenerationCooldown); }},
      {"visitors", [] { return double(Data().TimeUntilNextWanderingPet); }},
      {"a roomy island", [] { return double(Data().WanderingPetSafetyTimer); }},
      {"projects", [] { return double(Data().ProjectsInProgress.at(0)->TimeRemaining); }},
      {"buffs", [] { return double(Data().ActiveBuffs.At("Timed")->ExpiryValue); }},
      {"furniture", [] { return double(Data().FurnitureStatus.At(1100)->FurnitureProcTimeRegister); }},
      {"a visit", [] { return double(StatusOf("Egghog").VisitTimeRemaining); }},
      {"gift letters", [] { return double(Data().UnconditionalGiftCooldown); }, false},
      {"ad offers", [] { return double(Data().AdOfferCooldown); }, false},
      {"Rerav", [] { return double(Data().ReravPrestigeCooldown); }, false},
      {"the potion of poking", [] { return -Data().PlaytimeSinceLastPoking; }, false},
      {"time played", [] { return -Data().TotalActiveTime; }, false},
  };
  ResetOmnira(1);
  Visit("Egghog", 5000);
  // 5000 is more than the 600 and 5 seconds that pass, so none of these runs out. One that ended
  // would start anew, and the difference would no longer be the time passed.
  for (float* cooldown :
       {&Data().BubbleEggCooldown, &Data().FocusOfferingCooldown, &Data().FavouritePet1ChangeCooldown,
        &Data().FavouritePet2ChangeCooldown, &Data().FavouritePet3ChangeCooldown,
        &Data().PowerChargeGenerationCooldown, &Data().TimeUntilNextWanderingPet,
        &Data().WanderingPetSafetyTimer, &Data().UnconditionalGiftCooldown, &Data().AdOfferCooldown,
        &Data().ReravPrestigeCooldown})
    *cooldown = 5000;
  Data().ProjectsInProgress = {std::make_shared<ActiveJob>("Tea", 5000.f)};
  BattlefieldFilter::Get()->RegisterBuff({.BuffIdentifier = "Timed",
                                          .ExpiryType = BuffExpiryType::Time,
                                          .ExpiryValue = 5000,
                                          .FilterTag = "BoxHPFlat",
                                          .FilterValue = 1});
  const FurnitureStatus piece{
      .MyState = FurnitureState::Active, .FurnitureDevelopmentLevel = 1, .FurnitureProcTimeRegister = 5000};
  Data().FurnitureStatus.Set(1100, std::make_shared<FurnitureStatus>(piece));

  // Reads all timers, lets time pass and compares. For 600 seconds of absence the bubble eggs must
  // lose 600 and the gift letters 0; for 5 seconds of play both must lose 5.
  const auto expectPassed = [&](double inPlay, double inAbsence, const auto& pass) {
    std::vector<double> before;
    for (const auto& timer : timers) before.push_back(timer.Left());
    pass();
    for (std::size_t i = 0; const auto& timer : timers)
      EXPECT_NEAR(before[i++] - timer.Left(), inPlay + (timer.RunsInAnAbsence ? inAbsence : 0), 0.1)
          << timer.Name;
  };
  Frames(1);
  expectPassed(0, 600, [&] { StayAway(600); });
  // The pace was 0 so far, so that only StayAway could move the timers. Now the frames do it.
  Time::SetPace(1);
  Frames(1);
  expectPassed(5, 0, [&] { Seconds(5); });
}

TEST_F(GameClockTest, NobodyLeavesBeforeTheFirstReset) {
  // The visit has 3 seconds left and the step takes 5, so it would end here. Without a reset it is
  // set back to 960 instead.
  PetStatus& pet = Visit("Egghog", 3);
  IslandLife::Get()->UpdatePetStatuses(5);
  EXPECT_EQ(pet.VisitTimeRemaining, 960);

  ResetOmnira(1);
  pet.VisitTimeRemaining = 3;
  // The cooldown has 100 seconds left and would outlast the step, so it is the end of the visit
  // that removes it. A remaining time of -1 marks a pet that has left, and the total grows by 3,
  // not 5: 10 + 3 = 13.
  pet.PetPetCooldown = std::make_shared<TimedEvent>(100.f, 100.f);
  pet.TotalVisitTime = 10;
  IslandLife::Get()->UpdatePetStatuses(5);
  EXPECT_EQ(pet.VisitTimeRemaining, -1);
  EXPECT_EQ(pet.TotalVisitTime, 13) << "the part of the step that it was still there";
  EXPECT_FALSE(pet.PetPetCooldown);
}

TEST_F(GameClockTest, AFavouriteStaysAndLoves) {
  ResetOmnira(1);
  Data().FavouritePet2 = "Egghog";
  // 3 seconds are less than the step of 5, so another pet would leave. For a favourite the time
  // doesn't even run down.
  PetStatus& pet = Visit("Egghog", 3);
  // At a rate of 90 the pet makes 1 love a second, so the step adds 5. The same 5 go to the pet
  // and to the battery, neither takes from the other.
  pet.CurrentCombinedLoveGenerationRate = 90;
  const double love = pet.CurrentLove, battery = Data().LoveBattery;
  IslandLife::Get()->UpdatePetStatuses(5);
  EXPECT_EQ(pet.VisitTimeRemaining, 3);
  EXPECT_EQ(pet.CurrentLove, love + 5);
  EXPECT_EQ(Data().LoveBattery, battery + 5);
}

TEST_F(GameClockTest, CooldownsOfPetsEnd) {
  std::vector<const TimedEvent*> ended;
  Referable listener;
  // Listeners get the cooldown with its time at exactly 0, although the step went 1 second past
  // the end (4 - 5 = -1).
  EventPublisher::Get()->CooldownComplete.Add({&listener, [&](const std::shared_ptr<TimedEvent>& cooldown) {
                                                 EXPECT_EQ(cooldown->TimeRemaining, 0);
                                                 ended.push_back(cooldown.get());
                                               }});
  PetStatus& pet = Visit("Egghog", 1000);
  pet.ActiveFoodName = "Food: Pizza";
  pet.ActiveToyName = "Toy: Ball";
  // The three lie around the step of 5: petting keeps 1 second, feeding is over, and playing comes
  // to exactly 0.
  pet.PetPetCooldown = std::make_shared<TimedEvent>(6.f, 60.f);
  pet.PetFeedCooldown = std::make_shared<TimedEvent>(4.f, 60.f);
  pet.PetPlayCooldown = std::make_shared<TimedEvent>(5.f, 60.f);
  // Kept from before the step, because the pet lets go of a cooldown that has ended. It is
  // compared by address and not read.
  const TimedEvent* feeding = pet.PetFeedCooldown.get();

  IslandLife::Get()->UpdatePetStatuses(5);
  EXPECT_EQ(ended, std::vector{feeding});
  EXPECT_FALSE(pet.PetFeedCooldown);
  EXPECT_EQ(pet.ActiveFoodName, "");
  EXPECT_TRUE(pet.PetPlayCooldown) << "at 0 it isn't over";
  EXPECT_EQ(pet.ActiveToyName, "Toy: Ball");

  // Petting has 6 - 5 = 1 second left, so this step would end it. With 5 casts it is put to 30
  // instead of being removed.
  Data().LifetimeCasts = 5;
  IslandLife::Get()->UpdatePetStatuses(5);
  EXPECT_EQ(pet.PetPetCooldown->TimeRemaining, 30) << "petting lasts through the first casts";
}

TEST_F(GameClockTest, EarlyIncomeStopsAtALimit) {
  // The limit rises with the casts, and a bank that is exactly at it is still paid. With 0 casts
  // 100 becomes 107, while 101 stays as it is. After 9 casts even 1e9 gets its 7.
  const struct {
    int Casts;
    double Bank;
    bool IsPaid;
  } cases[] = {{0, 100, true},  {0, 101, false},  {2, 200, true},  {2, 250, false},  {4, 600, true},
               {6, 1000, true}, {6, 1001, false}, {8, 3000, true}, {8, 3001, false}, {9, 1e9, true}};
  PetStatus& pet = Visit("Egghog", 1000);
  pet.CachedPrimaryTotalGenRate = 4;
  pet.CachedSecondaryTotalGenRate = 3;
  for (const auto& [casts, bank, isPaid] : cases) {
    Data().LifetimeCasts = casts;
    Data().BankedGold = bank;
    // 4 seconds are less than the step of 5, so one payment falls due in each case. It brings both
    // rates together, 4 + 3 = 7.
    pet.TimeUntilNextCurrencyGenerationEvent = 4;
    IslandLife::Get()->TickIntervalBasedIncome(5);
    EXPECT_EQ(Data().BankedGold, isPaid ? bank + 7 : bank) << casts << " casts, " << bank << " gold";
    // The wait for the next payment starts anew, between 6 and 14 seconds, also when the limit
    // kept this one back.
    EXPECT_GE(pet.TimeUntilNextCurrencyGenerationEvent, 6);
    EXPECT_LE(pet.TimeUntilNextCurrencyGenerationEvent, 14);
  }
}

TEST_F(GameClockTest, PetsAtHomeEarnOnlyWithTheRightCards) {
  // The pet has a status but isn't placed on the island, and that is what makes it a pet at home.
  PetStatus& pet = *ThePlayer::Get()->SafeGetPetStatus("Egghog");
  pet.CachedPrimaryTotalGenRate = 100;
  Data().BankedGold = 0;
  // Makes a payment due at once and returns the whole bank. The bank starts at 0 and the first
  // call adds nothing, so the second result is that payment alone.
  const auto earn = [&] {
    pet.TimeUntilNextCurrencyGenerationEvent = 0;
    IslandLife::Get()->TickIntervalBasedIncome(5);
    return Data().BankedGold;
  };
  EXPECT_EQ(earn(), 0);
  // The timer starts again even when nothing was earned, so a pet at home doesn't stay due.
  EXPECT_GE(pet.TimeUntilNextCurrencyGenerationEvent, 6);
  // 2500 stands for a quarter: of the 100 that the pet would earn on the island, 25 are paid at
  // home.
  Give("GenericWFHCoefficentFlat", 2500);
  EXPECT_EQ(earn(), 25);
}

TEST_F(GameClockTest, ProjectsWaitBehindOneThatIsntCollected) {
  // The reference is to the list in the player data, so left() sees what UpdateJobs does to it.
  auto& jobs = Data().ProjectsInProgress = {std::make_shared<ActiveJob>("First", 8.f),
                                            std::make_shared<ActiveJob>("Second", 100.f)};
  const auto left = [&] { return std::pair(jobs[0]->TimeRemaining, jobs[1]->TimeRemaining); };
  Clock().UpdateJobs(5);
  EXPECT_EQ(left(), std::pair(3.f, 95.f));
  EXPECT_EQ(Heard, "");
  // Both projects run at the same time. The first goes past its end, 3 - 5 = -2, and keeps that
  // number, while the second still gets the whole step.
  Clock().UpdateJobs(5);
  EXPECT_EQ(left(), std::pair(-2.f, 90.f));
  EXPECT_EQ(Heard, "BlueprintFinished ");
  // Now the first one is over and still in the list, so the second stands still at 90. The end
  // isn't told a second time either.
  Clock().UpdateJobs(5);
  EXPECT_EQ(left(), std::pair(-2.f, 90.f));
  EXPECT_EQ(Heard, "BlueprintFinished ");
}

TEST_F(GameClockTest, ABuffIsGoneWhenItsEndIsTold) {
  BattlefieldFilter& stats = *BattlefieldFilter::Get();
  const auto add = [&](const char* name, BuffExpiryType type) {
    stats.RegisterBuff({.BuffIdentifier = name,
                        .ExpiryType = type,
                        .ExpiryValue = 5,
                        .FilterTag = "GeneratorOutputMulti",
                        .FilterValue = 10});
  };
  add("Timed", BuffExpiryType::Time);
  add("Casts", BuffExpiryType::Casts);
  add("Lasting", BuffExpiryType::IndefiniteSpecial);
  // Holds the number of buffs at the moment of each event. A 2 means that the buff was already
  // gone, so a listener that reads the stats doesn't count it any more.
  std::vector<std::size_t> buffsThen;
  Referable listener;
  EventPublisher::Get()->SimpleStringEvent.Add(
      {&listener, [&](std::string_view) { buffsThen.push_back(Data().ActiveBuffs.Size()); }});
  Clock().UpdateBuffs(4);
  EXPECT_EQ(Data().ActiveBuffs.Size(), 3u);
  // 4 + 1 reaches the 5 seconds exactly, and that is enough for a buff to end. The other two have
  // the same ExpiryValue, but time doesn't touch them.
  Clock().UpdateBuffs(1);
  EXPECT_EQ(buffsThen, std::vector<std::size_t>{2});
  EXPECT_FALSE(Data().ActiveBuffs.Has("Timed"));
}

TEST_F(GameClockTest, TheIncomeFallsInTheMomentThatABonusEnds) {
  Visit("Egghog", 1e6).PrimaryGeneratorCount = 100;
  PassiveIncome::Get()->HardRecalculatePassiveRate();
  const double usual = PassiveIncome::Get()->PetGenerationRate;
  ASSERT_GT(usual, 0);
  // Each tag reaches the rate by another stat. The test never asks for a new calculation inside
  // the loop, so both RegisterBuff and the end of the buff have to bring the rate up to date.
  for (const char* tag :
       {"GeneratorOutputMulti", "PetGenerationSpeedMulti", "HomePetGenerationSpeedPercent"}) {
    BattlefieldFilter::Get()->RegisterBuff({.BuffIdentifier = "Party!",
                                            .ExpiryType = BuffExpiryType::Time,
                                            .ExpiryValue = 5,
                                            .FilterTag = tag,
                                            .FilterValue = 5});
    EXPECT_GT(PassiveIncome::Get()->PetGenerationRate, usual) << tag;
    Clock().UpdateBuffs(5);
    EXPECT_DOUBLE_EQ(PassiveIncome::Get()->PetGenerationRate, usual) << tag;
  }
}

TEST_F(GameClockTest, TheIncomeFallsWithTheWorthOfItems) {
  Visit("Egghog", 1e6).PrimaryGeneratorCount = 100;
  Clock().DoIrregulars();
  const double usual = PassiveIncome::Get()->PetGenerationRate;
  BattlefieldFilter::Get()->RegisterBuff({.BuffIdentifier = "Potion",
                                          .ExpiryType = BuffExpiryType::Time,
                                          .ExpiryValue = 5,
                                          .FilterTag = "GenericItemValuePercent",
                                          .FilterValue = 50});
  // The rise is read after DoIrregulars, but the fall has to come with UpdateBuffs alone.
  // Otherwise the old rate would stay on show after the potion has ended.
  Clock().DoIrregulars();
  EXPECT_GT(PassiveIncome::Get()->PetGenerationRate, usual);
  Clock().UpdateBuffs(5);
  EXPECT_DOUBLE_EQ(PassiveIncome::Get()->PetGenerationRate, usual);
}

TEST_F(GameClockTest, ChargesComeBackOneByOne) {
  PlayerData& data = Data();
  data.PowerCharges = 0;
  data.PowerChargeGenerationCooldown = 5;
  // 5 - 5 = 0 isn't over yet, so no charge comes. It takes a step that goes below 0.
  Clock().UpdatePowerCharges(5);
  EXPECT_EQ(data.PowerCharges, 0);
  Clock().UpdatePowerCharges(8 * 3600);
  EXPECT_EQ(data.PowerCharges, 1) << "one for a step, however long";
  // The wait starts from the full 120 seconds, and what the long step had left over isn't carried
  // on.
  EXPECT_EQ(data.PowerChargeGenerationCooldown, 120);

  data.PowerCharges = 5;
  // Drops the events of the steps above, so that the one below is heard alone.
  Heard.clear();
  Clock().UpdatePowerCharges(121);
  EXPECT_EQ(data.PowerCharges, 5);
  EXPECT_EQ(data.PowerChargeGenerationCooldown, 120);
  EXPECT_EQ(Heard, "GainedPowerCharge ") << "also when all were there";

  // 99 percent off 120 would leave 1.2 seconds, but the interval doesn't go below 3.
  Give("PowerChargeIntervalPercent", 99);
  Clock().UpdatePowerCharges(121);
  EXPECT_EQ(data.PowerChargeGenerationCooldown, 3);
}

TEST_F(GameClockTest, CastsTakeCharges) {
  OverchargeController& charges = *OverchargeController::Get();
  Data().PowerCharges = 2;
  charges.ConsumeCharge();
  EXPECT_EQ(Data().PowerCharges, 1);
  charges.ConsumeCharge();
  EXPECT_EQ(Data().PowerCharges, 5) << "before the first reset the last one brings them all back";

  ResetOmnira(1);
  Data().PowerCharges = 1;
  // After a reset the last charge is simply gone. Taking another from 0 leaves 0, so the number
  // never becomes negative here.
  charges.ConsumeCharge();
  EXPECT_EQ(Data().PowerCharges, 0);
  EXPECT_FALSE(charges.HasChargeReady());
  charges.ConsumeCharge();
  EXPECT_EQ(Data().PowerCharges, 0);

  Data().PowerCharges = 3;
  // A chance above 100 can't miss, so the test doesn't depend on luck.
  Give("OverchargerFreeChanceFlat", 101);
  charges.ConsumeCharge();
  EXPECT_EQ(Data().PowerCharges, 3);
}

TEST_F(GameClockTest, WithoutAChargeAPressShortensTheWait) {
  ResetOmnira(1);
  Data().PowerCharges = 1;
  Data().PowerChargeGenerationCooldown = 50;
  Player.Press("TheCastButton");
  EXPECT_EQ(PlayerActivity::CurrentState(), GameState::FourthReelerPrestretch);
  EXPECT_EQ(Data().PowerCharges, 1) << "it is the launch that takes it";
  Player.Release();
  // The test takes the charge itself, in place of the launch. That leaves 0, which the taps below
  // need.
  OverchargeController::Get()->ConsumeCharge();

  PlayerActivity::TransitionTo(GameState::ViewingHome);
  // Each tap takes 2 seconds off the wait: 50 - 3 * 2 = 44. Time stands still, so nothing else
  // shortens it, and no tap may start a cast.
  for (int i = 0; i < 3; ++i) Player.Tap("TheCastButton");
  EXPECT_EQ(Data().PowerChargeGenerationCooldown, 44);
  EXPECT_EQ(PlayerActivity::CurrentState(), GameState::ViewingHome);
}

TEST_F(GameClockTest, LongConstructionsNoticeShortSteps) {
  auto site = std::make_shared<FurnitureStatus>();
  site->MyState = FurnitureState::UnderConstruction;
  site->TimeRegister = 1e17;  // the next smaller number is 16 seconds less
  Data().FurnitureStatus.Set(1, site);
  // Taking 1 from 1e17 gives 1e17 again, so 100 plain subtractions could leave the building where
  // it was. The short steps have to add up until they are large enough to show, which is why the
  // result may be off by 16.
  for (int i = 0; i < 100; ++i) Clock().UpdateBuildingTimers(1);
  EXPECT_NEAR(1e17 - site->TimeRegister, 100 * BattlefieldFilter::Get()->AdvancedFilterBuildSpeed(), 16);
}

TEST_F(GameClockTest, TheGoldenMapIsDueEachMorning) {
  // The map is due since a second ago, but without the Shower nothing happens, and the due time
  // isn't moved on either.
  Data().UpgradeStatus.Remove("Shower");
  Data().NextGoldenHookTime = DateTime::Now() - 1;
  const DateTime due = Data().NextGoldenHookTime;
  Clock().CheckGoldenHook();
  EXPECT_EQ(Data().NextGoldenHookTime, due);

  Data().UpgradeStatus.Set("Shower", UpgradeStatus::Purchased);
  TreasureMap golden;
  golden.IsGoldenSpecial = true;
  // One of the two maps is already golden, so no third is added. The due time still goes on to the
  // next half past nine.
  Data().MapStack = {std::make_shared<TreasureMap>(), std::make_shared<TreasureMap>(golden)};
  Clock().CheckGoldenHook();
  EXPECT_EQ(Data().NextGoldenHookTime, DateTime::Now().NextAt(9, 30));
  EXPECT_EQ(Data().MapStack.size(), 2u) << "one golden map at a time";
}

// Also for who plays before half past nine, and on the day when the clocks go forward.
TEST_F(GameClockTest, EachMorningBringsOneGoldenMap) {
  // The rule puts the change on the last Sunday of March, the 29th in 2026, so the three days
  // below are the one before, the day itself and the one after. tzset makes the new zone count for
  // local times.
  setenv("TZ", "CET-1CEST,M3.5.0,M10.5.0/3", 1);
  tzset();
  Data().UpgradeStatus.Set("Shower", UpgradeStatus::Purchased);
  for (const int hour : {8, 10}) {
    Data().NextGoldenHookTime = DateTime::Local(2026, 3, 27, 9, 30);
    for (const int day : {28, 29, 30}) {
      std::size_t maps = 0;
      // Two looks a day, an hour apart: 8:15 and 9:15, both before the map is due, or 10:15 and
      // 11:15, both after. The first has to bring the map and the second none.
      for (const int later : {0, 1}) {
        WallClock::Fix(DateTime::Local(2026, 3, day, hour + later, 15).Instant());
        Clock().CheckGoldenHook();
        // Empties the stack as it counts. A golden map left there would keep the next one away.
        maps += std::exchange(Data().MapStack, {}).size();  // cast
      }
      EXPECT_EQ(maps, 1u) << "March " << day << " at " << hour;
    }
  }
}

TEST_F(GameClockTest, AClockThatWasYearsAheadDoesNotPutTheGoldenMapOffForYears) {
  // 1e8 seconds are more than three years. An absence of 0 seconds is enough to bring the due time
  // back to the next morning.
  Data().NextGoldenHookTime = DateTime::Now() + 1e8;
  StayAway(0);
  EXPECT_EQ(Data().NextGoldenHookTime, DateTime::Now().NextAt(9, 30));
}

TEST_F(GameClockTest, VisitorsComeWhereThereIsRoom) {
  Data().TimeUntilNextWanderingPet = 5;
  ThePlayer::Get()->SafeGetPetStatus("Egghog")->Discovered = true;
  // Bluesky isn't marked as discovered, so it doesn't count among those who can come. That leaves
  // Egghog alone.
  ThePlayer::Get()->SafeGetPetStatus("Bluesky");
  IslandLife::Get()->UpdateWanderingPets(4);
  EXPECT_EQ(ThePlayer::Get()->GetSimpleStat("PetArrivals"), 0);
  // 5 - 4 - 1 = 0, and for visitors that is enough: the arrival comes when the timer reaches 0.
  IslandLife::Get()->UpdateWanderingPets(1);
  EXPECT_EQ(ThePlayer::Get()->GetSimpleStat("PetArrivals"), 1);
  EXPECT_NEAR(Data().TimeUntilNextWanderingPet, 750, 150) << "who is alone soon gets company";

  // Everybody who is known is there.
  Visit("Egghog", 100);
  Data().TimeUntilNextWanderingPet = 0;
  IslandLife::Get()->UpdateWanderingPets(1);
  EXPECT_EQ(ThePlayer::Get()->GetSimpleStat("PetArrivals"), 1);
  EXPECT_LE(Data().TimeUntilNextWanderingPet, 900) << "a pet alone gets company soon";
}

TEST_F(GameClockTest, AnIslandWithRoomGetsAVisitorEveryTwoMinutesAndNotBefore) {
  const auto arrivals = [] { return ThePlayer::Get()->GetSimpleStat("PetArrivals"); };
  for (const char* pet : {"Egghog", "Bluesky"}) ThePlayer::Get()->SafeGetPetStatus(pet)->Discovered = true;
  // Two known pets and plenty of room, so that both rounds have somebody who can come.
  Give("PetBonusCapacityFlat", 10);
  Data().WanderingPetSafetyTimer = 120;
  for (int came = 1; came <= 2; ++came) {
    // An hour keeps the usual timer out of the way, and the arrivals must come from the safety
    // timer. That one is set once, before the loop, so it has to start again at 120 by itself
    // after the first visitor.
    Data().TimeUntilNextWanderingPet = 3600;
    IslandLife::Get()->UpdateWanderingPets(119);
    EXPECT_EQ(arrivals(), came - 1);
    IslandLife::Get()->UpdateWanderingPets(1);
    EXPECT_EQ(arrivals(), came);
  }
}

TEST_F(GameClockTest, AScheduleNeverNamesAMinuteTwice) {
  std::set<std::size_t> lengths;
  // The schedule is drawn by chance, so it is made many times, from an empty list each time. Both
  // lengths, 4 and 5, have to turn up.
  for (int i = 0; i < 500; ++i) {
    Data().AttractorPairs.clear();
    Clock().CreateAttractorSchedule({"Home Egg Hatching"}, false);
    std::set<float> times;
    for (std::size_t place = 0; const AttractorData& arrival : Data().AttractorPairs) {
      // The arrivals are in order, and the one at place 3 can't come before 180 seconds. A set
      // drops equal times, so the same size as the list means that no time is there twice.
      EXPECT_GE(arrival.time, 60 * float(place++));
      EXPECT_LE(arrival.time, 360);
      times.insert(arrival.time);
    }
    EXPECT_EQ(times.size(), Data().AttractorPairs.size());
    lengths.insert(times.size());
  }
  EXPECT_EQ(lengths, (std::set<std::size_t>{4, 5}));
}

TEST_F(GameClockTest, AProjectTakesItsItems) {
  JobTemplate job{.JobFriendlyName = "Tea", .JobTimeInSeconds = 90};
  job.Reagents = {{"Spoon", 3}, {"Stick", 1}};
  Data().Inventory = {{"Spoon", 5}, {"Stick", 1}};
  // Of 5 spoons 3 are taken and 2 stay, and the only stick is used up. The returned job is the
  // same object as the last in the list, not a copy.
  const std::shared_ptr<ActiveJob> started = Clock().StartJob(job);
  EXPECT_EQ(Data().ProjectsInProgress.back(), started);
  EXPECT_EQ(started->TimeRemaining, 90);
  EXPECT_EQ(Data().Inventory.Get("Spoon"), 2);
  EXPECT_EQ(Data().Inventory.Get("Stick"), 0);
}

TEST_F(GameClockTest, ShowsWhatThePetsOnTheIslandEarn) {
  PetStatus &visitor = Visit("Egghog", 100), &atHome = StatusOf("Bluesky");
  visitor.PrimaryGeneratorCount = atHome.PrimaryGeneratorCount = 100;
  Give("PetGenerationSpeedPercent", 50);
  PassiveIncome::Get()->HardRecalculatePassiveRate();
  // The cached rate is for one payment, and 10.5 seconds turn it into a rate by the second. The 50
  // percent more speed comes on top: 105 would give 105 / 10.5 * 1.5 = 15.
  const double rate = visitor.CachedPrimaryTotalGenRate / 10.5 * 1.5;
  ASSERT_GT(rate, 1);
  EXPECT_DOUBLE_EQ(PassiveIncome::Get()->PetGenerationRate, rate);
  EXPECT_EQ(PassiveIncome::Get()->PassiveRateText->Text(),
            "<style=GoldRate>" + Helpers::StringFormatBigNumber(rate) + "</style><size=50%>/s</size>");

  FilterSquirrel squirrel;
  // The pet at home doesn't get the speed of the island, so the 1.5 is missing. The squirrel holds
  // the same income for an hour, 3600 times as much.
  EXPECT_DOUBLE_EQ(PassiveIncome::Get()->GetIncomeRateForSinglePet("Bluesky", &squirrel),
                   atHome.CachedPrimaryTotalGenRate / 10.5);
  EXPECT_DOUBLE_EQ(squirrel.GetFinalValue(), atHome.CachedPrimaryTotalGenRate / 10.5 * 3600);
  // Asking for a single pet must not change the rate of all, which is what the player sees.
  EXPECT_DOUBLE_EQ(PassiveIncome::Get()->PetGenerationRate, rate);
  PassiveIncome::Get()->GetIncomeRateForSinglePet("Cattenball", &squirrel);
  EXPECT_EQ(squirrel.GetFinalValue(), 0) << "without generators it is nothing, and a number";
}

TEST_F(GameClockTest, SavesEveryMinuteOfPlay) {
  // Puts the next charge and the next visitor far off, so that neither falls due in the minute
  // that is measured.
  Data().PowerChargeGenerationCooldown = Data().TimeUntilNextWanderingPet = 1e6;
  Seconds(1);
  const DateTime before = Data().LastSaveTime;
  Time::SetPace(60);  // a second a frame
  // 59 frames are 59 seconds, one short of the minute. The two that follow go past it.
  Frames(59);
  EXPECT_EQ(Data().LastSaveTime, before);
  Frames(2);
  EXPECT_GT(Data().LastSaveTime, before);
}

TEST_F(GameClockTest, NothingMovesWhileTimeStandsStill) {
  Visit("Egghog", 100).PetPetCooldown = std::make_shared<TimedEvent>(50.f, 60.f);
  Data().ProjectsInProgress = {std::make_shared<ActiveJob>("Tea", 5.f)};
  Frames(2);
  // Compares the whole of the player data as text, so a change in any saved field would show, not
  // just in the two timers set above.
  const std::string before = ToJson(Data());
  Seconds(2);
  EXPECT_EQ(ToJson(Data()), before);
}

TEST_F(GameClockTest, PopupsComeBackToTheMiddle) {
  const auto after = [&](float x, float y) {
    Clock().StattacoXBoost = x;
    Clock().StattacoYBoost = y;
    Time::SetPace(60);
    Frames(2);
    return std::pair(Clock().StattacoXBoost, Clock().StattacoYBoost);
  };
  Frames(2);
  Time::SetPace(60);
  Frames(1);
  // Two frames of one second take 12 off each, 6 a second. A popup that is too far out, here at
  // 310 and 210, goes to 0 at once, and 3 stops at 0 instead of going below it.
  EXPECT_EQ(after(290, 190), std::pair(278.f, 178.f));
  EXPECT_EQ(after(310, 210), std::pair(0.f, 0.f));
  EXPECT_EQ(after(3, 3), std::pair(0.f, 0.f));
}

}  // namespace omnira
