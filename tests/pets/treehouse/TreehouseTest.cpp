/*
 * Plays the furnishing of the house: paying for a level, waiting for it, claiming it, and catching
 * what the piece then drops. Tests put a piece into a chosen state through its status record, let
 * frames or seconds pass, and read the record, the bank, the buffs or the screen. A level passes
 * through construction and an unclaimed state before the piece is active with it. The clocks in
 * the record count down, so a small value means that something is about to happen. Screens and
 * drops need time to react, which is why waits stand between a change and the tap relying on it.
 */
#include <algorithm>

#include "ScreenChecks.h"
#include "columns/loot/ItemBubble.h"
#include "engine/scene/Scenes.h"
#include "engine/world/Caption.h"
#include "engine/world/Pictures.h"
#include "engine/world/Sprite.h"
#include "focus/maps/SingularMapSelector.h"
#include "foundation/NumberTexts.h"
#include "foundation/Texts.h"
#include "missions/records/Lessons.h"
#include "pets/IslandFixture.h"
#include "pets/eggs/EggHatchAnimator.h"
#include "pets/records/BuildingTemplate.h"
#include "pets/records/CatalogTreeItemDefinition.h"
#include "pets/records/EggOnShow.h"
#include "pets/records/PetStatus.h"
#include "pets/treehouse/Construction.h"
#include "pets/treehouse/FurnitureGui.h"
#include "pets/treehouse/IslandFurnitureDisplay.h"
#include "pets/treehouse/LiveDropper.h"
#include "pets/treehouse/TreehouseManager.h"
#include "shell/dialogs/MessageBox.h"
#include "shell/input/qzInputModule.h"
#include "shell/screens/WayOut.h"
#include "shell/screens/qzCanvasManager.h"
#include "state/records/GainKind.h"
#include "state/records/OwedGain.h"
#include "upgrades/cards/CardRules.h"

namespace omnira {

using enum FurnitureState;

// A whole house without furniture or pets, after one Omnira reset.
class TreehouseTest : public IslandFixture {
 protected:
  // The save is stripped first and reopened last, so that the house is set up from the changed
  // data and not from what the save held.
  TreehouseTest() {
    Open("before-reset");
    SendAllHome();
    Data().UpgradeStatus.Clear();
    Data().TutorialsViewed.Set("WaitForBuild", true);
    Count(Counters::LifetimeOmnirasPerformed, 1);
    Data().HighestIslandDevelopmentPurchased = 4;
    Reopen();
  }

  static const BuildingTemplate& Piece(std::string_view name) {
    return *Database::Get()->GetBuildingByName(name);
  }
  // Throwing here makes a piece without a place fail the test under its own name instead of
  // through a null pointer.
  static IslandFurnitureDisplay& Display(std::string_view name) {
    IslandFurnitureDisplay* display = TreehouseManager::Get()->DisplayOf(Piece(name).BuildingID);
    if (!display) throw std::out_of_range(std::string(name) + " has no place in the house");
    return *display;
  }
  static FurnitureStatus& Status(std::string_view name) { return Display(name).Status(); }
  static BuildingObserver& Panel() { return *FurnitureGui::Get()->Observer; }

  // Makes a piece active at level one without paying or building. The far-off drop time keeps it
  // from dropping anything until Drop() sets the clock to zero, and the frame lets the game take
  // up the new state.
  void Own(const char* name) {
    Status(name).MyState = Active;
    Status(name).FurnitureDevelopmentLevel = 1;
    Status(name).FurnitureProcTimeRegister = 1e6;
    Frames(1);
  }
  // A clock at zero is due, so the drop falls within the one frame that runs here. Callers that
  // outlive the drop hold it in a Ref, which tests false once the drop is gone.
  LiveDropper* Drop(const char* name) {
    Status(name).FurnitureProcTimeRegister = 0;
    Frames(1);
    return Display(name).Object().FindBelow<LiveDropper>();
  }
  // The half second lets the screen open before the tap looks for its button.
  void Browse(const char* catalog, const char* name) {
    FurnitureGui::Get()->ShowYourselfYouCoward(catalog);
    Seconds(0.5);
    Player.Tap(std::string(name) + "/SelectButton");
  }
  static std::string SignOn(const FurnitureTreePicker& picker) {
    for (const Image* image : picker.Object().AllBelow<Image>())
      if (image->Object().Name == "MiniButton") return image->Picture()->Name;
    return "none";
  }
  // Takes back what the constructor set up: with no Omnira performed and the lockout lesson
  // unseen, the rules for newcomers apply again.
  static void BecomeNewcomer() {
    Count(Counters::LifetimeOmnirasPerformed, 0);
    Data().TutorialsViewed.Remove(Lessons::FirstBuildingLockout);
  }
};

TEST_F(TreehouseTest, EveryPieceOfTheCataloguesHasItsPlace) {
  for (const auto& [catalog, items] : Database::Get()->CatalogTreeLookup)
    for (const CatalogTreeItemDefinition& item : items)
      EXPECT_TRUE(TreehouseManager::Get()->DisplayOf(Piece(item.FurnitureName).BuildingID))
          << item.FurnitureName << " of the " << catalog
          << " has no place in the house: furnish TreehouseRooms";
}

TEST_F(TreehouseTest, APieceIsPaidBuiltClaimedAndThenGathersGold) {
  Own("Home Totem");
  // One point of this bonus cuts the building time to a tenth, which is why BuildTime / 10 is
  // expected further down. The next bonus takes a quarter off the price, so 75 percent of the gold
  // cost has to be paid.
  Give("BuildSpeedHybridsFlat", 1);
  Give("CatalogCostPercent", 25);
  const BuildingTemplate& piggy = Piece("Piggy Bank");
  // Each requirement is written to both kinds of counter, so it is met whichever one it reads.
  for (const auto& needed : piggy.BuildingPrereqs) {
    Count(needed.PrereqStat.c_str(), needed.IntRequiredValue);
    Data().SimpleDoubleCounters.Set(needed.PrereqStat, needed.DoubleRequiredValue);
  }
  FurnitureStatus& status = Status("Piggy Bank");
  Browse("Treehouse", "Piggy Bank");
  // With 70 percent of the full cost the click must be refused, as 75 are needed. The signs then
  // change between 74 and 76 percent.
  Data().BankedGold = piggy.BuildGoldCost * 0.7;
  Panel().BuildClick();
  EXPECT_EQ(status.MyState, Unbuilt);
  for (const auto& [share, sign] : {std::pair{0.74, "GoldIcon"}, {0.76, "TickIcon"}}) {
    Data().BankedGold = piggy.BuildGoldCost * share;
    Frames(1);
    EXPECT_EQ(SignOn(*FurnitureGui::Get()->GetPicker("Piggy Bank")), sign);
  }
  Data().BankedGold = piggy.BuildGoldCost;
  // The amount spent so far is noted before the tap, so the check sees just what this purchase
  // adds.
  const double spent = ThePlayer::Get()->GetDoubleStat(Counters::GoldSpentThisPrestige);
  Frames(1);
  Player.Tap("BuildButton");
  EXPECT_DOUBLE_EQ(Data().BankedGold, piggy.BuildGoldCost * 0.25);
  EXPECT_DOUBLE_EQ(ThePlayer::Get()->GetDoubleStat(Counters::GoldSpentThisPrestige),
                   spent + piggy.BuildGoldCost * 0.75);
  EXPECT_NEAR(status.TimeRegister, piggy.BuildTime / 10, 0.1);

  ThePlayer::Get()->AddBankedGold(2000, false);
  // The active value is a percentage, and one percent of 2000 is 20. A value of 5 would gather 100
  // gold.
  const double share = 20.0 * piggy.BuildingActiveValue;
  EXPECT_DOUBLE_EQ(status.DoubleRegister, share) << "it gathers while it is built";
  // With 74.5 percent of the time left, 25.5 percent is done, and the display rounds that down to
  // 25. The construction sprite is filled by the part still to go, hence 0.745.
  status.TimeRegister = piggy.BuildTime / 10 * 0.745;
  Frames(1);
  EXPECT_EQ(Display("Piggy Bank").BuildTimeDisplay->Text(), "25%");
  EXPECT_NEAR(FurnitureGui::Get()->GetPicker("Piggy Bank")->FilledConstructionSprite->FillAmount(), 0.745,
              0.01);

  // Running out of time finishes the building but does not raise the level; that waits for the
  // claim.
  status.TimeRegister = 0.1;
  Seconds(0.3);
  EXPECT_EQ(Display("Piggy Bank").BuildTimeDisplay->Text(), "100%");
  EXPECT_EQ(status.FurnitureDevelopmentLevel, 0);
  // With this much gold the next level would be affordable, so a second tap falling through to the
  // build button would show in the state.
  Data().BankedGold = 1e30;
  for (int taps = 0; taps < 2; ++taps) Player.Tap(Panel().BIPClaim->Object());
  EXPECT_EQ(status.MyState, Active) << "a double tap doesn't buy the next level";
  EXPECT_NEAR(status.FurnitureProcTimeRegister, piggy.BuildingActiveTime, 1);
  EXPECT_TRUE(FurnitureGui::Get()->GetPicker("Golden Idol")->IsOpen());
  Player.Strike(Key::Escape);

  // The bank is emptied so that the coin alone makes up the balance. Its payout must not gather a
  // new share, or the piece would go on feeding itself.
  Data().BankedGold = 0;
  const Ref<LiveDropper> coin = Drop("Piggy Bank");
  Seconds(1);
  Player.Tap(coin->Object());
  EXPECT_DOUBLE_EQ(Data().BankedGold, share);
  EXPECT_EQ(status.DoubleRegister, 0) << "it doesn't feed itself";
}

TEST_F(TreehouseTest, ANewcomerWaitsHalfAsLongWhateverTheBonuses) {
  const BuildingTemplate& piggy = Piece("Piggy Bank");
  // Each point divides the time by ten, so two points leave a hundredth. A newcomer gets half the
  // plain time instead, and a single ascension ends that rule.
  Give("BuildSpeedHybridsFlat", 2);
  EXPECT_DOUBLE_EQ(Construction::SecondsToWaitFor(piggy), piggy.BuildTime / 100);
  BecomeNewcomer();
  EXPECT_DOUBLE_EQ(Construction::SecondsToWaitFor(piggy), piggy.BuildTime / 2);
  Data().timesAscended = 1;
  EXPECT_DOUBLE_EQ(Construction::SecondsToWaitFor(piggy), piggy.BuildTime / 100) << "who ascended is none";
}

TEST_F(TreehouseTest, APieceIsThereWhenItsClocksSay) {
  Browse("Treehouse", "Home Totem");
  // The time is taken before the speed bonus is given, so a third of it is expected afterwards.
  const double whole = Construction::AtBuildSpeed(Piece("Home Totem").BuildTime);
  Give("CatalogBuildSpeedMulti", 3);
  Frames(1);
  const std::string button = Panel().BuildButtonText->Text();
  Player.Tap("BuildButton");
  Frames(1);
  const std::string clock = Panel().BIPTimeRemains->Text();
  int seconds = 0;
  // Seconds are counted until the state changes. The limit of the unhastened time ends the loop
  // even if the building never finishes.
  for (; Status("Home Totem").MyState == UnderConstruction && seconds < whole; ++seconds) Seconds(1);
  EXPECT_NEAR(seconds, whole / 3, 1);
  // The button before the purchase and the clock after it must both have promised the time that
  // was really counted.
  EXPECT_TRUE(Contains(button, ">" + Helpers::StringFormatSecondsToNiceTimeShort(seconds) + "<")) << button;
  EXPECT_EQ(clock, Helpers::StringFormatSecondsToNiceTimeLong(seconds));
}

TEST_F(TreehouseTest, ACardThatSpeedsUpBuildingCountsForWhatIsBegun) {
  Construction::Begin(Piece("Pirate Totem"));
  // The register holds time before the building speed is applied, so dividing by the current speed
  // gives the real seconds left. That is how a card bought later still helps: 100 seconds would
  // become 20.
  const auto secondsLeft = [] {
    return Status("Pirate Totem").TimeRegister / BattlefieldFilter::Get()->AdvancedFilterBuildSpeed();
  };
  const double before = secondsLeft();
  CardRules::Grant(Database::Get()->GetUpgradeByName("Magnetic Hammer"));
  EXPECT_DOUBLE_EQ(secondsLeft(), before / 5);
}

TEST_F(TreehouseTest, WhatTakesNoLongerThanTheThresholdIsBuiltAtOnce) {
  // The first totem takes exactly as long as the threshold and is built at once. For the second
  // the threshold is one second short, so it has to be built the normal way.
  for (const auto& [name, secondsLess, state] :
       {std::tuple{"Pirate Totem", 0, ConstructedNotClaimed}, {"Ice Totem", 1, UnderConstruction}}) {
    const int threshold = int(Construction::AtBuildSpeed(Piece(name).BuildTime)) - secondsLess;
    Give("CatalogSkipThresholdFlat", threshold);
    // This also shows that the second bonus replaces the first and is not added to it.
    EXPECT_EQ(Construction::InstantSeconds(), threshold);
    // The panel is filled before building begins, because the button has to announce the instant
    // build in advance.
    Panel().SyncToItem(&Piece(name), true);
    EXPECT_EQ(Contains(Panel().BuildButtonText->Text(), "Instant"), secondsLess == 0) << name;
    Construction::Begin(Piece(name));
    EXPECT_EQ(Status(name).MyState, state) << name;
  }
}

TEST_F(TreehouseTest, ALevelCanBeBegunOnceItIsUnlockedAndPaidForAndNothingIsUnderWay) {
  Give("CatalogCostPercent", 25);
  const BuildingTemplate& totem = Piece("Home Totem");
  FurnitureStatus& status = Status("Home Totem");
  const double price = totem.BuildGoldCost * 0.75;
  // The exact price is enough and one gold less is not. A level under way or waiting to be claimed
  // blocks the next however rich the player is. At level 4 one more can be begun, at 5 there is
  // none left.
  const struct {
    FurnitureState State;
    int Level;
    double Gold;
    bool CanBegin;
  } cases[] = {{Unbuilt, 0, price, true},
               {Unbuilt, 0, price - 1, false},
               {UnderConstruction, 0, 1e9, false},
               {ConstructedNotClaimed, 0, 1e9, false},
               {Active, 4, 1e9, true},
               {Active, 5, 1e9, false}};
  for (const auto& [state, level, gold, canBegin] : cases) {
    status.MyState = state;
    status.FurnitureDevelopmentLevel = level;
    Data().BankedGold = gold;
    EXPECT_EQ(Construction::CanBegin(totem), canBegin) << "state " << int(state) << ", level " << level;
  }
  const BuildingBuildRequirement& needed = Piece("Oven").BuildingPrereqs.at(0);
  // The gold of the last row is still in the bank, so the requirement alone decides: one short is
  // refused, the exact value is accepted.
  for (const int missing : {1, 0}) {
    Count(needed.PrereqStat.c_str(), needed.IntRequiredValue - missing);
    EXPECT_EQ(Construction::CanBegin(Piece("Oven")), missing == 0);
  }
}

TEST_F(TreehouseTest, AClaimedLevelWorksAtOnce) {
  Place("Egghog");
  // The generators give the pet an income, without which the rise at the end could not be
  // measured.
  StatusOf("Egghog").PrimaryGeneratorCount = 10;
  Own("Home Totem");
  // The piece is at level one with the second built but unclaimed, so its bonus still has to be
  // that of level one.
  Status("Home Totem").MyState = ConstructedNotClaimed;
  Frames(2);
  const auto droppers = [] { return BattlefieldFilter::Get()->GetComputed("HomeDropperLevelFlat", true); };
  const double income = StatusOf("Egghog").CachedPrimaryTotalGenRate;
  EXPECT_EQ(droppers(), 1);

  // The second claim finds the piece active and must do nothing; otherwise the level would reach
  // 3.
  for (int times = 0; times < 2; ++times) Construction::Claim(Piece("Home Totem"));
  EXPECT_EQ(Status("Home Totem").MyState, Active);
  EXPECT_EQ(Status("Home Totem").FurnitureDevelopmentLevel, 2);
  EXPECT_EQ(droppers(), 2);
  // The bonus counts right after the claim, but the pet's income is a cached number that needs
  // frames to catch up.
  Frames(2);
  EXPECT_GT(StatusOf("Egghog").CachedPrimaryTotalGenRate, income);
}

TEST_F(TreehouseTest, EveryLevelCanBeBuiltAndGivesItsBonuses) {
  // Together these bonuses finish and claim any level within one click, so BuildClick() takes a
  // piece straight to its next level.
  Give("CatalogSkipThresholdFlat", 1e9);
  Give("QuickclaimFlat", 1);
  Data().BankedGold = 1e200;
  FurnitureGui& screen = *FurnitureGui::Get();
  int levels = 0;
  std::size_t pieces = 0;
  for (const auto& [catalog, items] : Database::Get()->CatalogTreeLookup) {
    screen.ShowYourselfYouCoward(catalog);
    pieces += items.size();
    for (const auto& picker : screen.MyPickers) {
      ASSERT_TRUE(picker->IsOpen()) << picker->Piece->BuildingName;
      // The target is null once the last level is reached, which ends the loop.
      while (const BuildingTemplate* next = ThePlayer::Get()->GetUpgradeTargetBT(*picker->Piece)) {
        SCOPED_TRACE(next->BuildingID);
        // The panel is examined twice, before and after the requirements are met, since both views
        // have to be free of blemishes.
        screen.InspectFurniture(*picker);
        EXPECT_EQ(FindBlemishes(Panel().Object()), std::vector<std::string>{});
        for (const auto& needed : next->BuildingPrereqs) {
          if (needed.StatDataType == "Int")
            Count(needed.PrereqStat.c_str(), needed.IntRequiredValue);
          else
            Data().SimpleDoubleCounters.Set(needed.PrereqStat, needed.DoubleRequiredValue);
        }
        screen.InspectFurniture(*picker);
        EXPECT_EQ(FindBlemishes(Panel().Object()), std::vector<std::string>{});
        // These characters would be placeholders left unfilled in the text.
        EXPECT_EQ(Panel().MainText->Text().find_first_of("[]@$"), std::string::npos);
        Panel().BuildClick();
        ASSERT_EQ(&ThePlayer::Get()->GetUpgradeAwareBT(*picker->Piece), next);
        ASSERT_EQ(picker->Status().MyState, Active);
        // Other levels and pieces may add to the same tag, so the computed value has to reach this
        // level's share at least, not match it. Absolute values let negative bonuses pass the same
        // check.
        for (const auto& [tag, value] : next->PassiveEffects)
          EXPECT_GE(std::abs(BattlefieldFilter::Get()->GetComputed(tag, true)), std::abs(value)) << tag;
        EXPECT_NE(Display(picker->Piece->BuildingName).FurnitureSprite->Picture()->Name, "SpriteNotFound");
        ++levels;
      }
      picker->SyncToBuilding();
      EXPECT_EQ(SignOn(*picker), "TickIcon");
    }
    EXPECT_FALSE(screen.Hider->Object().Active());
    screen.CloseClick();
  }
  // Each entry of the lookup is one level of a piece, so equal numbers mean that none was left
  // out.
  EXPECT_EQ(levels, int(Database::Get()->BuildingLookup.Size()));
  EXPECT_EQ(TreehouseManager::Get()->IFDs.size(), pieces) << "each has one place in the house";
  EXPECT_EQ(Status("Balloon").FurnitureProcTimeRegister, 1) << "a new balloon shows what it does";

  // Bonuses must also be there after loading, not just after a claim.
  Reopen();
  EXPECT_EQ(BattlefieldFilter::Get()->GetComputed("HomeDropperLevelFlat", true), 5);
}

TEST_F(TreehouseTest, EveryDropCanBeReachedAndDoesWhatItsTextSays) {
  const auto owned = [](const std::vector<const LootItemTemplate*>& items) {
    return std::ranges::any_of(items,
                               [](auto* item) { return ThePlayer::Get()->GetInventoryCount(*item) > 0; });
  };
  const auto hasSoda = [] {
    return std::ranges::any_of(Data().ActiveBuffs,
                               [](const auto& buff) { return Contains(buff.first, "Soda"); });
  };
  // Each entry pairs a piece with a test for the effect of its drop. It has to be false before the
  // tap and true after it, so that the tap is what caused it.
  const std::pair<const char*, std::function<bool()>> cases[] = {
      {"Rainy Day Jar", [] { return Data().BankedGold == 7; }},
      {"Oven", [&] { return owned(Database::Get()->GetFood(false)); }},
      {"Workbench", [&] { return owned(Database::Get()->GetToys(false)); }},
      {"Weight Rack", [] { return Data().ActiveBuffs.Has("Workout Mix"); }},
      {"Soda Fountain", hasSoda},
      {"Cartography Table", SingularMapSelector::IsShown},
      {"Hatchery", EggHatchAnimator::IsShown},
      {"Balloon", [] { return Island().InParty; }},
      {"Storage Boxes", [] { return Scenes::FindComponent<ItemBubble>() != nullptr; }}};
  Data().timesAscended = 1;  // no lesson about soda
  Data().BankedGold = 0;
  Status("Rainy Day Jar").DoubleRegister = 7;
  for (const auto& [name, happened] : cases) {
    SCOPED_TRACE(name);
    Own(name);
    const Ref<LiveDropper> drop = Drop(name);
    Seconds(1);
    // This is asserted, since tapping a drop hidden behind something else would make the checks
    // below meaningless.
    ASSERT_TRUE(Player.Reaches(drop->Object()));
    EXPECT_FALSE(happened());
    Player.Tap(drop->Object());
    EXPECT_TRUE(happened());
    EXPECT_FALSE(drop);
    // Eggs on show outlast a reopening, so they are cleared first. Reopening then removes a screen
    // the drop has opened, which would cover the next piece.
    Data().EggsOnShow.clear();
    if (qzCanvasManager::Get()->IsLive()) Reopen();
  }
}

TEST_F(TreehouseTest, DropsFadeAndNoneFallWhileThePlayerIsAway) {
  Own("Piggy Bank");
  // The bonus is added to the piece's own lifetime, so this difference makes the sum 2 seconds:
  // with 30 of its own it would be -28. The coin is still there shortly after that and gone by 2.3
  // seconds.
  Give("DropperTTLFlat", 2 - Piece("Piggy Bank").BuildingSecondaryActiveValue);
  const Ref<LiveDropper> coin = Drop("Piggy Bank");
  Seconds(2.1);
  EXPECT_TRUE(coin);
  Seconds(0.2);
  EXPECT_FALSE(coin);

  Status("Piggy Bank").DoubleRegister = 5;
  // The drop would fall due 10 seconds into an absence of 60. The gathered amount is used up by
  // then, yet no drop may be lying in the house.
  Status("Piggy Bank").FurnitureProcTimeRegister = 10;
  StayAway(60);
  EXPECT_EQ(Status("Piggy Bank").DoubleRegister, 0);
  EXPECT_FALSE(Scenes::FindComponent<LiveDropper>());
}

TEST_F(TreehouseTest, OneDropOfAPieceAtATimeWaitsUntilNoScreenIsOpen) {
  Give("DropperAutoCollectFlat", 101);
  Own("Cartography Table");
  const Ref<LiveDropper> first = Drop("Cartography Table");
  // The first drop is picked up without a tap and opens the map selector, which is the open screen
  // the later ones have to wait for.
  Seconds(2);
  EXPECT_FALSE(first);
  // The piece falls due three times while the screen is open, but one waiting drop is the most it
  // may have.
  for (int times = 0; times < 3; ++times) Drop("Cartography Table");
  Seconds(2);
  EXPECT_EQ(Scenes::AllComponents<LiveDropper>().size(), 1u);
  // Closing the selector frees the waiting drop, which is picked up in turn and opens it again.
  SingularMapSelector::Get()->NegatoryClick();
  Seconds(1);
  EXPECT_FALSE(Scenes::FindComponent<LiveDropper>());
  EXPECT_TRUE(SingularMapSelector::IsShown());
}

TEST_F(TreehouseTest, WhatIsPickedUpForThePlayerFallsAgainIfTheGameEndsFirst) {
  Give("DropperAutoCollectFlat", 101);
  Own("Hatchery");
  Own("Piggy Bank");
  Data().BankedGold = 0;
  Status("Piggy Bank").DoubleRegister = 7;
  Drop("Piggy Bank");
  // The egg screen is opened before the Hatchery drops, so that drop finds the player busy and has
  // to wait.
  EggHatchAnimator::Get()->RollAndShow(Database::Get()->GetLootItemByName("Garden Egg"));
  Drop("Hatchery");
  // What a drop will give is written down as soon as it falls, so it survives the end of the game.
  // The Hatchery's came last and is therefore at the back.
  ASSERT_EQ(Data().OwedGains.size(), 2u);
  const std::string egg = Data().OwedGains.back()->Name;
  // Half a second is too short for the pick-up, so both gains are still owed on reopening.
  Seconds(0.5);
  Reopen();
  EXPECT_EQ(Data().OwedGains.size(), 2u) << "it can't be picked up yet";
  Seconds(2);
  EXPECT_EQ(Data().BankedGold, 7);
  // The one egg on show is the Garden Egg from before; the owed one would have made it two.
  EXPECT_EQ(Data().EggsOnShow.size(), 1u) << "the player is still busy";

  Data().EggsOnShow.clear();
  Reopen();
  Seconds(2);
  ASSERT_EQ(Data().EggsOnShow.size(), 1u);
  // The same egg must appear as was noted before the game ended, so it is not rolled a second
  // time.
  EXPECT_EQ(Data().EggsOnShow[0].EggName, egg);
  EXPECT_TRUE(Data().OwedGains.empty());
  EXPECT_EQ(Data().BankedGold, 7) << "nothing falls twice";
}

TEST_F(TreehouseTest, WhatASpoiledSaveSaysOfADropDoesNoHarm) {
  Own("Soda Fountain");
  Data().timesAscended = 1;  // no lesson about soda
  // The first record belongs to the fountain but carries 1e5, far above the highest roll of 100,
  // and still ends as the soda of the top range. The second carries the id 99. Both have to be
  // cleared away, or they would come back with each start.
  for (const int id : {Piece("Soda Fountain").BuildingID, 99})
    Data().OwedGains.push_back(
        std::make_shared<OwedGain>(OwedGain{.Kind = GainKind::LiveDrop, .Amount = 1e5, .Type = id}));
  Reopen();
  Seconds(2);
  EXPECT_TRUE(Data().ActiveBuffs.Has("Golden Soda"));
  EXPECT_TRUE(Data().OwedGains.empty());
}

TEST_F(TreehouseTest, TheCatalogueIsSeenUpToTwoRowsAboveTheHighestPiece) {
  for (const char* piece : {"Museum Totem", "Piggy Bank"}) Own(piece);
  FurnitureGui& screen = *FurnitureGui::Get();
  screen.ShowYourselfYouCoward("Treehouse");
  // The Pirate Totem's height serves as the unit of one row, so the expected place follows the
  // layout's own scale.
  const float rowHeight = screen.GetPicker("Pirate Totem")->Object().LocalPosition().Y;
  ASSERT_TRUE(screen.Hider->Object().Active());
  EXPECT_FLOAT_EQ(screen.Hider->AnchoredPosition().Y, 8 * rowHeight);
}

TEST_F(TreehouseTest, ANewcomerIsOnlyHeldWhereTheFirstTotemCanBeBuilt) {
  BecomeNewcomer();
  // The case that holds the player comes last, because it leaves the screen open with a message on
  // top that the tap after the loop dismisses.
  for (const auto& [catalog, gold, closes] :
       {std::tuple{"Annexe", 1e9, true}, {"Treehouse", 0., true}, {"Treehouse", 1e9, false}}) {
    Data().BankedGold = gold;
    FurnitureGui::Get()->ShowYourselfYouCoward(catalog);
    Seconds(0.5);
    Player.Tap("FurnitureGui/CloseButton");
    Seconds(0.5);
    EXPECT_EQ(FurnitureGui::IsShown(), !closes) << catalog << gold;
  }
  Player.Tap("MessageBox/AffirmButton");

  Player.Tap("Home Totem/SelectButton");
  Player.Tap("BuildButton");
  EXPECT_NEAR(Status("Home Totem").TimeRegister, Piece("Home Totem").BuildTime / 2, 0.1);
  // During the first build both the input and the way out are blocked. The claim has to release
  // both, or the player would be stuck on this screen.
  EXPECT_TRUE(qzInputModule::Get()->FullBlock());
  EXPECT_TRUE(FurnitureGui::Get()->CloseButton->Object().Get<WayOut>().IsBarred());
  EXPECT_NEAR(Construction::ShareDone(Piece("Home Totem")).value(), 0, 0.05);
  Status("Home Totem").TimeRegister = 0.1;
  Player.Tap("BIPClaim");
  EXPECT_EQ(Status("Home Totem").MyState, Active);
  EXPECT_GT(Status("Home Totem").FurnitureProcTimeRegister, 1e13) << "a totem never drops anything";
  EXPECT_FALSE(qzInputModule::Get()->IsLocked());
  EXPECT_FALSE(FurnitureGui::Get()->CloseButton->Object().Get<WayOut>().IsBarred());
}

TEST_F(TreehouseTest, WhoLeavesTheFirstTotemIsHeldUntilItIsClaimed) {
  BecomeNewcomer();
  Browse("Treehouse", "Home Totem");
  Player.Tap("BuildButton");
  Reopen(60);
  // The clock is nearly run out by hand, so the claim is ready while the player tries to leave.
  Status("Home Totem").TimeRegister = 0.1;
  Browse("Treehouse", "Home Totem");
  // This first attempt to close brings up a message instead. After the claim the same button
  // works.
  Player.Tap("FurnitureGui/CloseButton");
  Seconds(0.5);
  Player.Tap("MessageBox/AffirmButton");
  Seconds(0.5);
  Player.Tap("BIPClaim");
  Player.Tap("FurnitureGui/CloseButton");
  Seconds(0.5);
  EXPECT_FALSE(FurnitureGui::IsShown());
}

TEST_F(TreehouseTest, AFirstTotemThatIsBuiltAtOnceBlocksNothing) {
  BecomeNewcomer();
  Give("InstabuildChanceFlat", 101);
  // A free and instant build skips the wait, so the gold stays as it was and the lesson must point
  // straight at the claim button. If it went on waiting for a build, the input would stay locked.
  Give("CatalogFreeChanceFlat", 100);
  const double gold = Data().BankedGold;
  Browse("Treehouse", "Home Totem");
  Player.Tap("BuildButton");
  EXPECT_EQ(Data().BankedGold, gold);
  EXPECT_EQ(qzInputModule::Get()->TutorialExclusiveButton, &Panel().BIPClaim->Object());
  Player.Tap("BIPClaim");
  EXPECT_FALSE(qzInputModule::Get()->IsLocked());
}

}  // namespace omnira
