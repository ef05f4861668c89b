/*
 * Plays level-ups on the real home screen. The HUD's button offers the next level once the bar is
 * full, and a tap starts either the fight or, if the level's card is already owned, a quick show
 * over a level that is taken at once. The fixture leaves the bar 500 points short and pins what a
 * jump is worth, so spending 500 gold opens the offer and the course of a fight can be reckoned.
 * Tests then read the player data, the button's text and the saves; some also restart the game
 * from moments kept along the way, to show that a level is taken whole or not at all.
 */
#include <algorithm>
#include <limits>
#include <set>

#include "ScreenChecks.h"
#include "Shortcuts.h"
#include "cast/Caster.h"
#include "cast/launch/ComeHome.h"
#include "columns/records/LootItemTemplate.h"
#include "engine/store/KeyFiles.h"
#include "foundation/NumberTexts.h"
#include "missions/lessons/ThirdTutorialScheduler.h"
#include "missions/lessons/TutorialUI.h"
#include "missions/records/Lessons.h"
#include "pets/island/IslandManager.h"
#include "pets/records/Generator.h"
#include "pets/records/PetStatus.h"
#include "prestige/PrestigeFixture.h"
#include "prestige/fight/FightbarIntermediate.h"
#include "prestige/fight/FightbarPabJumper.h"
#include "prestige/levels/BoosterAddAnimation.h"
#include "prestige/levels/LevelUp.h"
#include "prestige/levels/PrestigeButton.h"
#include "prestige/levels/QuickPrestigeAnimator.h"
#include "prestige/levels/RealtimePrestigeUpAnimator.h"
#include "prestige/records/AdvancementLevelTemplate.h"
#include "prestige/records/FightbarIntermediateTemplate.h"
#include "shell/juice/Pulse.h"
#include "state/records/Buff.h"
#include "state/records/BuffIdentifiers.h"
#include "upgrades/launcher/LauncherRules.h"
#include "upgrades/records/UpgradeStatus.h"
#include "upgrades/records/UpgradeTemplate.h"
#include "upgrades/shop/SimpleShop.h"

namespace omnira {
namespace {

// Holds what each pet's jump is worth, whatever its droppers say.
struct FixedIncome final : Component {
  // For each jump. Tests raise it to 1000, where one jump outdoes the whole ring, or lower it to
  // 0.5, where the ring barely fills.
  double Gold = 10;

  // Written anew on each step, so that a rate worked out by the game in between doesn't last. A
  // pet's income is the sum of both rates, hence the zero.
  void OnStep() override {
    for (const auto& [name, pet] : ThePlayer::Get()->data.PetStatuses) {
      pet->CachedPrimaryTotalGenRate = Gold;
      pet->CachedSecondaryTotalGenRate = 0;
    }
  }
};

// At level 3 with three pets. The fight for level 4 asks for 100 gold, and has presents at 25, 55 and 85.
class LevelUpTest : public PrestigeFixture {
 protected:
  LevelUpTest() {
    Open("cast-ten");
    Data().CurrentAdvancementLevel = 3;
    Data().CachedAdvancementLevelValueBonus = 40;
    Data().PowerCharges = 2;
    PetStatus& third = *Me().SafeGetPetStatus("Bluesky");
    third.Discovered = true;
    third.VisitTimeRemaining = 3600;
    // Stored before Reopen, so that the HUD starts with these points. The bar then stands at 0.95,
    // which makes a full one 10000 points long.
    Me().SetDoubleStat(Counters::IslandPointsGainedThisPrestige, Level(4).MassagedEarningRequired - 500);
    Reopen();
    // Added after Reopen, so that it lives in the scene the tests play in.
    Income = &SceneObject::Create("Income").Add<FixedIncome>();
  }

  static const AdvancementLevelTemplate& Level(int level) {
    return Database::Get()->GetAdvancementLevelByIndex(level);
  }
  static PrestigeButton& Hud() { return *PrestigeButton::Get(); }
  static bool IsOffered() { return Hud().BigIslandLevelupButton->Object().Active(); }
  // The button may be in view and still refuse taps, as it does while a needed pet is missing, so
  // being offered isn't enough to start a fight.
  static bool CallsForFight() { return IsOffered() && Hud().BigIslandLevelupButton->Interactable(); }
  static FightbarController& Arena() { return *RealtimePrestigeUpAnimator::Get()->FightController; }
  static Fight& Current() { return Arena().CurrentFight; }
  static bool IsFighting() { return Current().Now == Fight::Stage::Fighting; }
  static std::size_t PresentsOpened() { return Data().ClaimedIslandLevelUpIntermeidates.Size(); }

  // Spending gold is what earns island points here, and 500 fill the bar. It may be called again
  // after a lost fight, when the bar is full already. A failed ASSERT leaves only this helper, and
  // the calling test goes on.
  void EnterFight() {
    Me().RemoveBankedGold(500, true);
    Player.Tap("BigIslandLevelupButton");
    ASSERT_TRUE(FramesUntil(IsFighting));
  }
  // One of each item that the pet's dropper asks for, which makes it possible to build one.
  static void GiveItemsFor(const char* pet) {
    for (const LootItemTemplate* item : Generator{&Database::Get()->GetPetByName(pet), nullptr}.Items())
      Data().Inventory.Set(item->DisplayName, 1);
  }
  // Clicks through whatever lesson is open and joins its pages with slashes, so both pages must
  // come, in this order and with nothing else. Without a lesson the words stay empty and the
  // answer is false. The lesson is closed afterwards, which leaves the screen free for the next
  // fight.
  bool IsToldOfDroppers() {
    std::string words;
    for (; TutorialUI::IsShown(); Seconds(0.5)) {
      words += TextOf("MessageText", *TutorialUI::Get()) + '/';
      Player.Tap("ContinueButton");
    }
    return words == "Your Pets could do with more <i>Droppers</i>/Tap a Pet to build some/";
  }
  // Returns only when the fight is over. Once the jumps have run out it just lets time pass,
  // because gold still on its way may decide the fight.
  void TapEvery(double seconds) {
    while (IsFighting()) {
      if (Current().GenerationEventsRemaining > 0) Player.Tap("TapButton");
      Seconds(seconds);
    }
  }

  Ref<FixedIncome> Income;
};

TEST_F(LevelUpTest, TheBarOffersTheLevelOnlyWhenItIsFull) {
  Seconds(2.5);
  EXPECT_NEAR(Hud().CurrentDisplayedProgress, 0.95, 1e-5);
  // At 0.95 even a lesson can't bring up the button, and it must not lock the input to a button
  // that isn't there.
  Hud().LockInputToLevelUp();
  EXPECT_FALSE(IsOffered());
  EXPECT_TRUE(IsFree());

  Me().RemoveBankedGold(500, true);
  Hud().LockInputToLevelUp();
  EXPECT_TRUE(IsOffered()) << "a lesson doesn't wait for the bar";
  EXPECT_EQ(TextOf("BigIslandLevelupButton", Hud()), "Level Up!");
  EXPECT_EQ(qzInputModule::Get()->TutorialExclusiveButton, &Hud().BigIslandLevelupButton->Object());
  // No result is checked: a hint of nothing, of a loss or of infinity just has to be survived.
  for (const double odd : {0.0, -5.0, std::numeric_limits<double>::infinity()})
    Hud().HintIslandPointGain(odd);
}

TEST_F(LevelUpTest, SlowTapsLoseAndQuickOnesWin) {
  const int tickets = Data().BankedTickets;
  EnterFight();
  EXPECT_EQ(Current().GenerationEventsRemaining, 12);
  // Escape must not end the fight: the presents counted below are opened by taps that come after
  // it.
  Player.Strike(Key::Escape);
  TapEvery(1);
  ASSERT_TRUE(FramesUntil(IsFree));
  // Twelve jumps of 10 gold bring 120, more than the 100 asked for, but at one a second the drain
  // takes so much that the ring peaks between 55 and 85. That opens two of the three presents.
  EXPECT_EQ(PresentsOpened(), 2u);
  EXPECT_EQ(Me().GetSimpleStat(Counters::FightAttemptsThisLevel), 1);
  EXPECT_EQ(TextOf("BigIslandLevelupButton", Hud()), "Level Up Challenge Ready!");
  EXPECT_EQ(FindBlemishes(Hud().Object()), std::vector<std::string>());

  EnterFight();
  // Presents opened in a lost fight stay claimed, so only the one at 85 is left.
  EXPECT_EQ(Arena().LiveIntermediates.size(), 1u);
  TapEvery(0.2);
  EXPECT_EQ(Data().BankedTickets, tickets + 2);
  Player.Tap("CollectRewardButton");
  Player.Press("ActualCollectRewardButton");
  EXPECT_EQ(FindBlemishes(RealtimePrestigeUpAnimator::Get()->Object()), std::vector<std::string>());
  // Holding the button down changes nothing yet; the level is taken on release.
  EXPECT_EQ(Data().CurrentAdvancementLevel, 3);
  Player.Release();
  // A second collection right after the first must have no effect. The checks below would
  // otherwise find level 5 or a bonus added twice.
  RealtimePrestigeUpAnimator::Get()->ActualCollectReward();

  EXPECT_EQ(Data().CurrentAdvancementLevel, 4);
  EXPECT_EQ(Data().CachedAdvancementLevelValueBonus, 40 + Level(4).AdditiveValueBonus);
  EXPECT_TRUE(Me().HasFullyClaimedUpgrade(Level(4).RewardString));
  EXPECT_EQ(Data().PowerCharges, 5);
  EXPECT_EQ(Me().GetSimpleStat(Counters::FightAttemptsThisLevel), 0);
  EXPECT_EQ(Hud().PrestigeLevelText->Text(), "Lv. 4");

  Seconds(1.3);
  EXPECT_TRUE(IsFree());
  EXPECT_FALSE(IsOffered());
  const Ref<BoosterAddAnimation> boosters = Scenes::FindComponent<BoosterAddAnimation>();
  EXPECT_EQ(TextOf("BoosterAddedText", *boosters), "<color=yellow>1</color> Booster added to World");
  // The backup is a save of its own with another id and a time 55 minutes back, so a start still
  // finds the running game, as the Survivor check shows.
  const PlayerData backup = SaveGameManager::ReadSave(
      KeyFiles::Load("save/" + Data().id + "-Focus-4-islandLevelBackup.sav").value());
  EXPECT_NE(backup.id, Data().id);
  EXPECT_NEAR(DateTime::Now() - backup.LastSaveTime, 55 * Helpers::OneMinute, 2);
  EXPECT_EQ(Survivor().id, Data().id);
  // The reference turns empty once the animation has removed itself.
  EXPECT_TRUE(FramesUntil([&] { return !boosters; }));
}

TEST_F(LevelUpTest, WhoeverQuitsHasTheOldLevelOrTheWholeNewOne) {
  const std::string id = Data().id;
  const int tickets = Data().BankedTickets;
  Income->Gold = 1000;
  Me().RemoveBankedGold(500, true);
  // Saves the full bar before anything is kept, so that every restart at the old level finds the
  // fight on offer.
  Me().ForceFlush(true);
  Player.Tap("BigIslandLevelupButton");
  // Keeps what a player who quits at moments along the way would leave behind;
  // StartAfterEachEnding later starts the game from each of them.
  PlayAndKeepEndings(1, IsFighting);
  Player.Tap("TapButton");
  for (const char* name : {"CollectRewardButton", "ActualCollectRewardButton"}) {
    PlayAndKeepEndings(0.4, [name] { return SceneObject::FindByName(name)->Active(); });
    Player.Tap(name);
  }
  EXPECT_EQ(PresentsOpened(), 3u) << "one great jump passes them all";
  const int ticketsInPresents = Data().BankedTickets - tickets;
  PlayAndKeepEndings(0.2, IsFree);

  std::set<int> levels;
  StartAfterEachEnding([&] {
    // The level decides what all the rest must be: card, bonus and charges have to change together
    // with it, with no ending in between.
    const bool isNew = Data().CurrentAdvancementLevel == 4;
    levels.insert(Data().CurrentAdvancementLevel);
    EXPECT_EQ(Data().id, id) << "never the backup";
    EXPECT_EQ(Me().HasFullyClaimedUpgrade(Level(4).RewardString), isNew);
    EXPECT_EQ(Data().CachedAdvancementLevelValueBonus, isNew ? 40 + Level(4).AdditiveValueBonus : 40);
    EXPECT_EQ(Data().PowerCharges, isNew ? 5 : 2);
    // Presents are paid during the fight, before the level. As one jump opens all three, an ending
    // has either none of their tickets or all of them.
    EXPECT_EQ(Data().BankedTickets - tickets, PresentsOpened() == 0 ? 0 : ticketsInPresents);
    Hud().CheckShowtime(true);
    EXPECT_EQ(IsOffered(), !isNew);
    EXPECT_TRUE(IsFree());
  });
  // Both levels must turn up, or the endings would have missed the moment of the change and proved
  // nothing about it.
  EXPECT_EQ(levels, (std::set{3, 4}));
}

TEST_F(LevelUpTest, TheFightWaitsUnderAnotherScreen) {
  // Opens the shop over the fight and waits until it has covered the screen.
  const auto cover = [this] {
    SimpleShop::Get()->ShowYourselfYouCoward();
    Seconds(1.1);
  };
  EnterFight();
  Player.Tap("TapButton");
  Seconds(1);
  cover();
  const double value = Current().CurrentValue;
  EXPECT_GT(value, 0);
  Seconds(3);
  // Neither the drain nor gold moves the ring while it is covered; half a second after the shop is
  // gone the drain is at work again.
  EXPECT_EQ(Current().CurrentValue, value);
  Caster(Loop()).GetThroughShop();
  Seconds(0.5);
  EXPECT_LT(Current().CurrentValue, value);

  // Backing out is covered as well: the ending waits for the shop to close and then finishes
  // within two seconds. The level stays on offer.
  Player.Tap("BackOutButton");
  cover();
  Seconds(2);
  Caster(Loop()).GetThroughShop();
  EXPECT_TRUE(FramesUntil(IsFree, 2));
  EXPECT_TRUE(IsOffered());
}

TEST_F(LevelUpTest, BonusesAndPetsDecideWhatAFightIsLike) {
  PetStatus& pet = *Me().SafeGetPetStatus("Bluesky");
  // No step runs before the checks, so FixedIncome doesn't overwrite these two rates.
  pet.CachedPrimaryTotalGenRate = 3;
  pet.CachedSecondaryTotalGenRate = 4;
  EXPECT_EQ(Fight::IncomeOf("Bluesky"), 7);
  for (const char* tag :
       {"GraduationDoubleChanceFlat", "GraduationTripleChanceFlat", "JumpsPerPetFlat", "StartJumpsFlat"})
    Give(tag, 5);
  Give("GraduationDropperAmountPercent", 100);
  Give("GraduationAutotapIntervalFlat", 0.49f);
  // A hundred percent more droppers doubles the 7.
  EXPECT_EQ(Fight::IncomeOf("Bluesky"), 14);
  const Fight fight = Fight::For(Level(4));
  EXPECT_EQ(fight.DoubleChance, 5);
  EXPECT_EQ(fight.TripleChance, 5);
  // The usual four jumps and five more. No pet has joined this fight yet, so what remains below
  // are the five start jumps alone.
  EXPECT_EQ(fight.JumpsPerPet, 9);
  EXPECT_EQ(fight.GenerationEventsRemaining, 5);
  EXPECT_NEAR(fight.AutotapSeconds, 2, 1e-5);
  // For takes the level to be reached, so the first fight is the one for level 2.
  EXPECT_TRUE(Fight::For(Level(2)).IsFirst);
  EXPECT_FALSE(Fight::For(Level(3)).IsFirst);
}

TEST_F(LevelUpTest, AFightThatTheLessonsNeedLostNeverFillsTheRingAndEndsWithItsLesson) {
  Income->Gold = 1000;
  // Without this pet, and with the lesson about the second failure still to come, the fight can't
  // be won.
  Me().SafeGetPetStatus("Cattenball")->Discovered = false;
  Data().TutorialsViewed.Remove(Lessons::SecondGraduationFail);
  Data().LifetimeCasts = 3;
  // The button must be out of use as well as carry the text, so that no tap leads into a fight
  // that is lost beforehand.
  const auto saysWhatIsMissing = [] {
    return !CallsForFight() && TextOf("BigIslandLevelupButton", Hud()) == "Find a second Pet to level up";
  };
  Me().RemoveBankedGold(500, true);
  ASSERT_TRUE(FramesUntil(IsOffered, 3));
  EXPECT_TRUE(saysWhatIsMissing());
  Data().TutorialsViewed.Remove(Lessons::LetsTryAgain);
  // This lesson makes an exception: it opens the button for one fight although the pet is still
  // missing.
  ThirdTutorialScheduler::Get()->ShowLetsTryAgain();
  ASSERT_TRUE(FramesUntil(TutorialUI::IsShown, 3));
  EXPECT_EQ(TextOf("BigIslandLevelupButton", Hud()), "Level Up!");
  Seconds(0.5);
  Player.Tap("ContinueButton");
  EnterFight();
  // Each jump brings 1000 to a ring of 100, yet the highest value seen must stay below the goal in
  // every round. The value is read after each wait, and the next round checks it.
  for (double most = 0; IsFighting(); most = std::max(most, Current().CurrentValue)) {
    EXPECT_LT(most, Current().WinRequirement);
    if (Current().GenerationEventsRemaining > 0) Player.Tap("TapButton");
    Seconds(0.2);
  }
  ASSERT_TRUE(FramesUntil(TutorialUI::IsShown, 3));
  EXPECT_TRUE(saysWhatIsMissing());
  Seconds(0.5);
  Player.Tap("ContinueButton");
  ASSERT_TRUE(FramesUntil(IsFree, 3));
  EXPECT_EQ(Me().GetSimpleStat(Counters::FightAttemptsThisLevel), 1);

  EXPECT_TRUE(saysWhatIsMissing());
  EXPECT_EQ(Hud().CurrentDisplayedProgress, 1) << "the player sees that only the pet is missing";
  // Calls the handler directly, past the button that takes no taps. Even so no fight may start.
  Hud().BigLevelUpClick();
  EXPECT_TRUE(IsFree());
  Reopen();
  Seconds(2.5);
  EXPECT_TRUE(IsOffered());
  EXPECT_FALSE(CallsForFight()) << "nor at the next start";

  Me().SafeGetPetStatus("Cattenball")->Discovered = true;
  // Finding the pet is enough; neither a cast nor a restart is needed to bring the button back.
  Seconds(0.1);
  EXPECT_TRUE(CallsForFight()) << "as soon as the pet is there";
}

// After a lost fight it is quiet, until a cast comes home to pets that would win easily.
TEST_F(LevelUpTest, TheButtonCallsStrongerPetsToTheFightAgain) {
  // Answers whether the button pulses after a cast with so many droppers on each pet. FixedIncome
  // pins only the cached rates, so the count set here still makes a difference.
  const auto callsAfterCastWith = [this](int droppers) {
    for (const auto& [name, pet] : Data().PetStatuses) pet->PrimaryGeneratorCount = droppers;
    ComeHome(true);
    Seconds(0.5);
    return Pulse::IsOn(Hud().BigIslandLevelupButton->Object());
  };
  EnterFight();
  // Backing out counts as a lost fight, which is what silences the button.
  Player.Tap("BackOutButton");
  ASSERT_TRUE(FramesUntil(IsFree, 5));
  EXPECT_FALSE(callsAfterCastWith(1));
  EXPECT_EQ(TextOf("BigIslandLevelupButton", Hud()), "Level Up Challenge Ready!");
  EXPECT_TRUE(callsAfterCastWith(2000));
  EXPECT_EQ(TextOf("BigIslandLevelupButton", Hud()), "Level Up!");

  Me().SafeGetPetStatus("Cattenball")->Discovered = false;
  Seconds(0.1);
  EXPECT_FALSE(callsAfterCastWith(2000)) << "without her it can't be won";
}

TEST_F(LevelUpTest, TheButtonCallsAfterTheNextCastIfALessonHasKeptItQuiet) {
  SceneObject& other = *SceneObject::FindByName("TheCastButton");
  // Stands in for a lesson that holds the input to another button while the bar fills up.
  qzInputModule::Get()->SetTutorialExclusive(other, true, true);
  Me().RemoveBankedGold(500, true);
  ASSERT_TRUE(FramesUntil(IsOffered, 3));
  qzInputModule::Get()->ReleaseTutorialExclusive();
  Seconds(1);
  // Being released doesn't make up for the missed call, however long one waits at home; the next
  // cast does, and at once.
  EXPECT_FALSE(Pulse::IsOn(Hud().BigIslandLevelupButton->Object()));
  ComeHome(true);
  EXPECT_TRUE(Pulse::IsOn(Hud().BigIslandLevelupButton->Object()));
}

// Nothing else helps who never opens the later pets.
TEST_F(LevelUpTest, WhoLosesAgainAndAgainHearsOfDroppersOnceInTenFights) {
  Me().RemoveBankedGold(500, true);
  Me().SetSimpleStat(Counters::LifetimeLastMilestoneWreck, 1);  // Cattenball's home is unknown
  Me().SafeGetPetStatus("Cattenball")->PrimaryGeneratorCount = 0;
  // Enters a fight and gives it up. The long wait lets it close and gives a lesson the time to
  // appear.
  const auto lose = [this] {
    Player.Tap("BigIslandLevelupButton");
    ASSERT_TRUE(FramesUntil(IsFighting));
    Player.Tap("BackOutButton");
    Seconds(5);
  };
  // The second run begins after one Omnira, with the attempts counted from the start and the
  // inventory emptied, and must go exactly like the first.
  for (const int run : {0, 1}) {
    Me().SetSimpleStat(Counters::LifetimeOmnirasPerformed, run);
    Data().Inventory.Clear();
    for (const int fight : {1, 2, 3, 4, 5, 12, 13, 14}) {
      // Set as if the fights between had been fought: before the jump from 5 to 12 none of them is
      // played.
      Me().SetSimpleStat(Counters::FightAttemptsThisLevel, fight - 1);
      // None could be built before the fourth.
      if (fight == 3) GiveItemsFor("Cattenball");
      if (fight == 4) GiveItemsFor("Bluesky");
      lose();
      // The fourth fight brings the lesson, 5 and 12 stay quiet, 13 brings it again and 14
      // doesn't.
      EXPECT_EQ(IsToldOfDroppers(), fight == 4 || fight == 13) << fight;
    }
  }
}

TEST_F(LevelUpTest, WhoWaitsForTheButtonToCallAgainHearsOfDroppersEveryTenCasts) {
  Me().RemoveBankedGold(500, true);
  // One lost fight is behind the player, so the button is waiting to call again.
  Me().SetSimpleStat(Counters::FightAttemptsThisLevel, 1);
  GiveItemsFor("Bluesky");
  ASSERT_TRUE(FramesUntil(IsOffered, 3));
  for (const int cast : {19, 20, 21, 30}) {
    Data().LifetimeCasts = cast;
    ComeHome(true);
    Seconds(0.5);
    // Of these casts, 20 and 30 bring the lesson; 19 and 21, right beside one, don't.
    EXPECT_EQ(IsToldOfDroppers(), cast % 10 == 0) << cast;
  }
}

TEST_F(LevelUpTest, TheFightFromLevelOneWaitsForTheFirstJump) {
  Data().CurrentAdvancementLevel = 1;
  Income->Gold = 0.5;
  // Starts the fight directly, since the island points of the fixture belong to another level.
  RealtimePrestigeUpAnimator::Get()->ItsMorphinTime(1);
  ASSERT_TRUE(FramesUntil(IsFighting));
  const Fight& ring = Current();
  Seconds(30);
  EXPECT_EQ(ring.CurrentValue, 0);
  Player.Tap("TapButton");
  Seconds(2);
  // The jump brings 0.5, and after two seconds less than 0.1 may be gone. Had the drain grown
  // during the thirty seconds of reading, it would have taken everything.
  EXPECT_GT(ring.CurrentValue, 0.4) << "the reading cost nothing";
  Seconds(40);
  EXPECT_EQ(ring.CurrentValue, 0) << "it stops there";
}

TEST_F(LevelUpTest, JumpsWithoutPetsRunOut) {
  IslandManager::Get()->LiveActors.Clear();
  // No pet is there to bring jumps, so the two below come from this bonus, without its fraction.
  Data().ProgressiveStatTestSpeedBonus = 2.5;
  EnterFight();
  EXPECT_EQ(Current().GenerationEventsRemaining, 2);
  // There is nobody to jump for these taps, but they must still be spent, or the fight would never
  // end.
  TapEvery(0.2);
  EXPECT_TRUE(FramesUntil(IsFree, 3));
}

TEST_F(LevelUpTest, AnOwnedCardMakesItQuick) {
  // Purchased but not yet claimed is the state that replaces the fight by the quick show.
  Data().UpgradeStatus.Set(Level(4).RewardString, UpgradeStatus::Purchased);
  // Higher than the level about to be taken, so the check below would notice if level 4 overwrote
  // it.
  Me().SetSimpleStat(Counters::LifetimeBestIslandLevelReached, 9);
  Me().RemoveBankedGold(500, true);
  Player.Tap("BigIslandLevelupButton");
  EXPECT_TRUE(IsFree());
  // What a restart would find right after the tap. The level is saved before the show has begun,
  // with no charges added, unlike after a fight.
  const PlayerData found = Survivor();
  EXPECT_EQ(found.CurrentAdvancementLevel, 4);
  EXPECT_EQ(found.PowerCharges, 2);
  EXPECT_EQ(Me().GetBestIslandLevelReached(), 9);
  // This counter names the level left behind, not the one reached.
  EXPECT_EQ(Me().GetSimpleStat(Counters::LifetimeBestIslandLevelCompleted), 3);

  const Ref<QuickPrestigeAnimator> show = Scenes::FindComponent<QuickPrestigeAnimator>();
  Seconds(0.3);
  // The show counts up from the old bonus of 40 to the new one of 61, though the data holds 61
  // from the start.
  EXPECT_EQ(TextOf("Autoclick", *show), "+40%");
  Seconds(2.3);
  EXPECT_EQ(TextOf("Autoclick", *show), "+61%");
  EXPECT_EQ(TextOf("LaunchSpeed", *show), std::to_string(LauncherRules::Speed()));
  PlayAndKeepEndings(1, [&] { return !show; });
  // Quitting at no point of the show may cost the bonus.
  StartAfterEachEnding([] { EXPECT_EQ(Data().CachedAdvancementLevelValueBonus, 61); });
}

TEST_F(LevelUpTest, AQuickOneNeedNotWaitForTheShowOfTheLast) {
  for (const int level : {4, 5})
    Data().UpgradeStatus.Set(Level(level).RewardString, UpgradeStatus::Purchased);
  const int bonus = Data().CachedAdvancementLevelValueBonus;
  // Gold is added first and then spent, which gives island points enough for both levels at once.
  Me().AddBankedGold(Level(5).MassagedEarningRequired, false);
  Me().RemoveBankedGold(Level(5).MassagedEarningRequired, true);
  Player.Tap("BigIslandLevelupButton");
  const Ref<QuickPrestigeAnimator> first = Scenes::FindComponent<QuickPrestigeAnimator>();
  // Taps again while the first show is still running, so two of them overlap.
  Player.Tap("BigIslandLevelupButton");
  Seconds(0.35);
  ASSERT_TRUE(first);
  // The earlier show gives up its shade and leaves the darkening to the later one.
  EXPECT_EQ(first->Object().Child("Darkener")->Find<Image>()->Alpha(), 0) << "two shades hide the button";
  Player.WaitUntil([] { return !Scenes::FindComponent<QuickPrestigeAnimator>(); }, "the end of both shows");
  EXPECT_EQ(Data().CurrentAdvancementLevel, 5);
  EXPECT_EQ(Data().CachedAdvancementLevelValueBonus,
            bonus + Level(4).AdditiveValueBonus + Level(5).AdditiveValueBonus);
  EXPECT_TRUE(IsFree());
}

TEST_F(LevelUpTest, APresentAddsToTheTrailCollectorThatRuns) {
  constexpr float Minute = 60;
  BattlefieldFilter::Get()->UpdateTrailCollector(int(120 * Minute));
  for (const auto& [id, present] : Database::Get()->FightbarLookup)
    if (present->StringRewardValue == "Trail Collector") {
      // One present of this kind is enough. If none were found, the 120 minutes would stay and the
      // check would fail.
      FightbarIntermediate::Pay(*present);
      break;
    }
  // The present's 30 minutes are added to the 120 still running rather than replacing them.
  EXPECT_EQ(Data().ActiveBuffs.At(BuffIdentifiers::TrailCollector)->ExpiryValue, 150 * Minute);
}

TEST_F(LevelUpTest, EveryLevelCanBeReachedAndTheLastOffersNothing) {
  // More than any level asks for, so the button always has a next level pending until there is
  // none left.
  Me().SetDoubleStat(Counters::IslandPointsGainedThisPrestige, 1e300);
  Data().timesAscended = 1;
  auto& sheet = *RealtimePrestigeUpAnimator::Get()->Object().FindBelow<LevelComparison>(true);
  // Takes each level without its fight, pays every present on the way, which must yield some
  // words, and shows each level on the comparison sheet, which only has to cope with it.
  while (Hud().PendingPrestigeLevel) {
    LevelUp step(Data().CurrentAdvancementLevel);
    for (const auto* present : Database::Get()->GetIntermediatesForLevel(step.From.AdvancementLevel))
      EXPECT_NE(FightbarIntermediate::Pay(*present), "");
    Me().FlushPreventer = true;
    step.TakeWithReward();
    sheet.Show(step.To, 0);
  }
  // The last level equals the number of levels in the database, so none was skipped and none was
  // invented.
  EXPECT_EQ(Data().CurrentAdvancementLevel, int(Database::Get()->AdvancementLevels.Size()));
  EXPECT_TRUE(Me().SafeGetPetStatus("Egghog")->IsExcel);
  Seconds(1.2);
  Hud().CheckShowtime(true);
  EXPECT_EQ(Hud().CurrentDisplayedProgress, 0) << "nothing more fills up";
  EXPECT_EQ(Hud().PrestigeLevelText->Text(), "Lv. 42 Max");
  EXPECT_FALSE(IsOffered());
  EXPECT_EQ(LevelComparison::BiomeFor(2), "Home");
  EXPECT_EQ(LevelComparison::BiomeFor(42), "Activity") << "the last one has all combos";
}

}  // namespace
}  // namespace omnira
