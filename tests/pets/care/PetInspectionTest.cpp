/*
 * Plays through the inspection screen of a pet: petting, levelling, feeding, toys, outfits,
 * lessons and how the layout copes with full content. Most steps are taps, after which the test
 * lets time run and reads the pet's status, the inventory or the parts of the screen. Treats and
 * bonus items travel for a while before they arrive, so several tests look at the state in
 * between, switch pets or close the screen. State that a test writes while the screen is open is
 * shown by calling SetupForPet again.
 */
#include <map>

#include "ScreenChecks.h"
#include "missions/lessons/TutorialUI.h"
#include "pets/care/AdvancedFoodAndToyController.h"
#include "pets/care/CareFixture.h"
#include "pets/care/ItemButton.h"
#include "pets/care/PetCare.h"
#include "pets/care/PetInteractableSelectionGui.h"
#include "pets/island/IslandManager.h"
#include "pets/outfits/OutfitterUI.h"
#include "pets/records/Generator.h"
#include "prestige/fight/Fight.h"
#include "state/records/Buff.h"

namespace omnira {
namespace {

class PetInspectionTest : public CareFixture {
 protected:
  // Opens a game where the pet has just reached the level and feeding has been learnt. The level
  // must be at least 1, because the love is taken from the level before.
  void OpenAtLevel(int level) {
    Open("cast-ten");
    Give("FeedEnabledFlat", 1);
    Status().ActiveLoveLevel = level;
    // GetLoveLevel(n) holds the love that leads from level n to n + 1. For level 5 the love is
    // thus 2 above what level 4 asked for, which isn't meant to suffice for level 6.
    Status().CurrentLove = Pet().GetLoveLevel(level - 1).LoveRequired + 2;
  }
  // Sets the stock to exactly one, whatever was there, and feeds the pet on show without going
  // through the picker.
  void Feed(std::string_view food) {
    Data().Inventory.Set(std::string(food), 1);
    PetInspectionGui::Get()->DoFeed(Item(food));
  }
};

TEST_F(PetInspectionTest, TheFirstLessonHoldsThePlayerUntilAllIsDone) {
  Open("cast-ten");
  Data().LifetimeCasts = 1;
  // Without this mark the lesson counts as not done and runs when the screen opens.
  Data().TutorialsViewed.Remove("CompletedFirstPetInspection");
  Status().PrimaryGeneratorCount = 0;
  for (const char* item : {"Toothbrush", "Shampoo"}) Data().Inventory.Set(item, 2);
  Inspect();
  // Tries to leave and tells whether the screen has stayed. Once the lesson is over the call
  // really closes it, so it can be asked just once then.
  const auto isHeld = [&] {
    Player.Tap("PetInspectionGui/CloseButton");
    return PetInspectionGui::PetOnShow() != nullptr;
  };
  ASSERT_TRUE(isHeld());

  const double battery = Data().LoveBattery;
  Player.Tap("PetButton/TheButton");
  // Love also grows with time while frames run, hence the tolerance.
  EXPECT_NEAR(Status().CurrentLove, 110, 0.1);
  EXPECT_NEAR(Data().LoveBattery - battery, 60, 0.1);
  EXPECT_NEAR(Status().PetPetCooldown->TimeRemaining, 300, 1);
  EXPECT_FLOAT_EQ(Status().CurrentCombinedLoveGenerationRate, 1.005f);
  Seconds(1.5);
  // Enough love doesn't raise the level by itself; that takes a tap on the button.
  EXPECT_EQ(Status().ActiveLoveLevel, 0);
  ASSERT_TRUE(isHeld());

  Player.Tap("LevelUpButton");
  Seconds(1.2);
  EXPECT_EQ(Status().ActiveLoveLevel, 1);
  EXPECT_EQ(Counter("LIFETIME-BestPetLevel"), 1);
  ASSERT_TRUE(isHeld());
  // The level has added 1 toothbrush and 2 shampoos to the 2 of each, which makes 3 and 4. A
  // dropper takes one of each, so three are built, the fourth press finds no toothbrush and one
  // shampoo remains.
  for (int press = 0; press < 4; ++press) Player.Tap("FirstGeneratorPanel/BuildButton");
  EXPECT_EQ(Status().PrimaryGeneratorCount, 3);
  EXPECT_EQ(Owned("Toothbrush"), 0);
  EXPECT_EQ(Owned("Shampoo"), 1);
  EXPECT_FALSE(isHeld());
  EXPECT_TRUE(ThePlayer::Get()->HasViewedTutorial("CompletedFirstPetInspection"));
}

// Also where the hook hasn't been in her biome yet.
TEST_F(PetInspectionTest, CattenballsLessonHasHerFirstDroppersBuiltForTheFight) {
  Open("cast-ten");
  Data().LifetimeCasts = 5;
  Data().TutorialsViewed.Remove("DoneCattenballInspection");
  Data().SimpleStatCounters.Set("LIFETIME-LastMilestoneWreck", 1);
  for (const char* item : {"CannonBall", "Rapier"}) Data().Inventory.Set(item, 2);
  PetCare::StartCooldown(Pet("Cattenball"), PetAction::Pet);
  Status("Cattenball").CurrentGoalerLevel = 150;
  Status("Cattenball").PrimaryGeneratorCount = 0;
  Inspect("Cattenball");
  // Closing must fail as long as she has no droppers.
  Player.Tap("PetInspectionGui/CloseButton");
  ASSERT_TRUE(PetInspectionGui::PetOnShow());
  for (int press = 0; press < 2; ++press) Player.Tap("FirstGeneratorPanel/BuildButton");
  // The fight needs her income, and the droppers just built provide it.
  EXPECT_GT(Fight::IncomeOf("Cattenball"), 0);
  Player.Tap("PetInspectionGui/CloseButton");
  EXPECT_FALSE(PetInspectionGui::PetOnShow());

  Inspect("Cattenball");
  EXPECT_FALSE(Part("GeneratorLockPanel").Active()) << "more may follow";
  // With the biome not yet visited, the lock depends on whether she has droppers, so taking them
  // away must bring the panel back.
  Status("Cattenball").PrimaryGeneratorCount = 0;
  PetInspectionGui::Get()->SetupForPet(Pet("Cattenball"));
  EXPECT_TRUE(Part("GeneratorLockPanel").Active()) << "who has none needs the biome";
}

TEST_F(PetInspectionTest, TheExcelFormIsExplainedWhereItIsFirstSeen) {
  Open("cast-ten");
  Data().TutorialsViewed.Remove("ExcelExplain");
  Status("Cattenball").IsExcel = true;
  // Egghog is shown first and isn't the Excel pet here, so nothing is explained until the next pet
  // comes up.
  Inspect();
  EXPECT_FALSE(TutorialUI::IsShown());
  Player.Tap("NextPetButton");
  EXPECT_TRUE(FramesUntil([] { return TutorialUI::IsShown() && Says("TutorialUI", "Excel"); }));
}

TEST_F(PetInspectionTest, EachLevelIsOneTapUpToTheCap) {
  OpenAtLevel(4);
  // Now enough for level 5, where OpenAtLevel had left the love just past what level 4 took.
  Status().CurrentLove = Pet().GetLoveLevel(4).LoveRequired + 2;
  Inspect();
  Player.Tap("LevelUpButton");
  EXPECT_TRUE(Part("FeedButton").Child("TheButton")->Active()) << "feeding is open from level 5";

  Status().ActiveLoveLevel = 18;
  // More than the last level asks for, so that the cap and not the love is what ends the
  // levelling.
  Status().CurrentLove = Pet().LevelDataList.back().LoveRequired * 2;
  // The screen is open and the status was changed behind it, so it has to be set up anew.
  PetInspectionGui::Get()->SetupForPet(Pet());
  for (const int level : {19, 20}) {
    Player.Tap("LevelUpButton");
    EXPECT_EQ(Status().ActiveLoveLevel, level);
  }
  Seconds(3);
  EXPECT_FALSE(Part("LevelUpButton").Active());
  EXPECT_EQ(TextOf("LoveProgressBar"), "Highest Level");

  // The next pet has love for a first level. Button and bar must show her state and keep nothing
  // of Egghog's highest level.
  Status("Cattenball").CurrentLove = Pet("Cattenball").GetLoveLevel(0).LoveRequired + 2;
  Player.Tap("NextPetButton");
  Seconds(1);
  EXPECT_TRUE(Part("LevelUpButton").Active());
  EXPECT_EQ(TextOf("LoveProgressBar"), "");
}

TEST_F(PetInspectionTest, WhatIsOnItsWayArrivesWhenTheGameEnds) {
  OpenAtLevel(5);
  Status().CurrentLove = Pet().GetLoveLevel(5).LoveRequired + 2;
  Inspect();
  Player.Tap("LevelUpButton");
  Feed("Food: Pizza");
  // Bonus items and pizza are both still on their way here, as no time has passed since the tap.
  // Ending the game has to pay them out, and the cooldown has to begin as well.
  Reopen();
  EXPECT_GE(Owned("Toothbrush"), 1);
  EXPECT_GE(Owned("Shampoo"), 2);
  EXPECT_EQ(Owned("Food: Pizza"), 0);
  EXPECT_TRUE(Status().PetFeedCooldown);
}

TEST_F(PetInspectionTest, FoodGoesToThePetThatItWasPickedFor) {
  OpenAtLevel(5);
  Data().Inventory.Set("Food: Pizza", 2);
  const double love = Status().CurrentLove;
  Inspect();
  Player.Tap("FeedButton/TheButton");
  Seconds(0.3);
  // Picks the pizza by tapping what can be tapped in the grid; PlaceButton then serves what was
  // picked.
  for (Button* button : Part("Grid").AllBelow<Button>())
    if (button->Interactable()) Player.Tap(button->Object());
  Player.Tap("PlaceButton");
  Seconds(0.3);
  // The pet on show changes while the pizza is in the air. It must still reach Egghog, and
  // Cattenball must get neither love nor cooldown.
  Player.Tap("NextPetButton");
  EXPECT_EQ(PetInspectionGui::PetOnShow(), &Pet("Cattenball"));
  Seconds(1.3);
  EXPECT_EQ(Owned("Food: Pizza"), 1);
  EXPECT_GT(Status().CurrentLove, love + 60);
  EXPECT_EQ(Status().ActiveFoodName, "Food: Pizza");
  EXPECT_FALSE(Status("Cattenball").PetFeedCooldown);

  // Back to Egghog, whose cooldown from the meal blocks the button.
  Player.Tap("NextPetButton");
  Button& feed = *Part("FeedButton").FindBelow<Button>();
  EXPECT_FALSE(feed.Interactable());
  // Shortened so that the cooldown runs out within the next 0.3 seconds, and the button has to
  // free itself without a new setup.
  Status().PetFeedCooldown->TimeRemaining = 0.1f;
  Seconds(0.3);
  EXPECT_TRUE(feed.Interactable());
}

TEST_F(PetInspectionTest, ATreatOnItsWayCantBeServedAgain) {
  OpenAtLevel(5);
  Inspect();
  // Feed puts one pizza into the stock again before the second press, so it isn't a lack of pizza
  // that stops it but the one under way.
  for (int press = 0; press < 2; ++press) Feed("Food: Pizza");
  EXPECT_EQ(Counter("LIFETIME-PetFeedActions"), 1);
  Player.Tap("NextPetButton");
  PetInteractableSelectionGui& picker = *PetInteractableSelectionGui::Get();
  picker.MyPendingPet = PetInspectionGui::PetOnShow();
  picker.ShowYourselfYouCoward(PetInteractableGuiModeType::Feed);
  // The pizza is still owned, yet it is promised to Egghog. The picker for the other pet must
  // therefore show it as unavailable.
  ASSERT_EQ(Owned("Food: Pizza"), 1);
  for (const ItemButton* button : picker.Object().AllBelow<ItemButton>())
    if (button->MyLit == &Item("Food: Pizza")) {
      EXPECT_FALSE(button->TheButton().Interactable());
    }
}

TEST_F(PetInspectionTest, APetCanBePettedWhileItsToyIsOnTheWay) {
  OpenAtLevel(5);
  Inspect();
  Data().Inventory.Set("Toy: Drum", 1);
  PetInspectionGui::Get()->DoPlay(Item("Toy: Drum"));
  EXPECT_TRUE(PetCare::IsUnderWay(Pet(), PetAction::Play));
  // What is under way is kept per action, so a toy doesn't block petting.
  EXPECT_FALSE(PetCare::IsUnderWay(Pet(), PetAction::Pet));
}

TEST_F(PetInspectionTest, SixFoodsAreLikedInAFixedMix) {
  using enum AffinityLevel;
  Open("cast-ten");
  for (const auto& [name, pet] : Database::Get()->PetLookup) {
    std::map<AffinityLevel, int> mix;
    // Affinities are made when first asked for and then kept in the status. Which food gets which
    // is open, but the six together must give 1 OK, 2 Good, 2 Great and 1 Perfect.
    for (const LootItemTemplate* food : Database::Get()->GetFood(false))
      ++mix[PetCare::GetOrGenerateAffinity(Status(name), PetAction::Feed, *food)];
    EXPECT_EQ(mix, (std::map<AffinityLevel, int>{{OK, 1}, {Good, 2}, {Great, 2}, {Perfect, 1}})) << name;
  }
  // Nectar has a fixed affinity that isn't written to the status, so the stored number stays at
  // six.
  EXPECT_EQ(PetCare::GetOrGenerateAffinity(Status(), PetAction::Feed, Item("Food: Nectar")), Great);
  EXPECT_EQ(Status().FoodAffinityLevels.Size(), 6u);
  EXPECT_EQ(PetCare::GetOrGenerateAffinity(Status(), PetAction::Feed, Item("Shampoo")), Good);
}

TEST_F(PetInspectionTest, AmbrosiaKeepsItsLoveOnlyWhileItIsWatched) {
  OpenAtLevel(20);
  Status().PrimaryGeneratorPrestiges = 3;
  Status().SecondaryGeneratorPrestiges = 9;
  Inspect();
  Feed("Food: Ambrosia");
  // Enough time for the meal to arrive while the screen is still open.
  Seconds(1.25);
  EXPECT_EQ(Status().ActiveLoveLevel, 0);
  // The buff must follow the level down, or the pet would go on earning as at level 20.
  EXPECT_EQ(Data().ActiveBuffs.At("EgghogPrimary")->FilterValue,
            Pet().GetLoveLevel(0).LevelMods.at(0).ModTokenValue);
  // Love falls to 1 and the watched meal then adds 96.
  EXPECT_NEAR(Status().CurrentLove, 1 + 96, 0.1);
  // Limit breaks are halved and rounded down: 3 becomes 1 and 9 becomes 4.
  EXPECT_EQ(Status().PrimaryGeneratorPrestiges, 1);
  EXPECT_EQ(Status().SecondaryGeneratorPrestiges, 4);

  Feed("Food: Ambrosia");
  // Closed while the second ambrosia is on its way, so it counts as unwatched and its 96 are lost.
  PetInspectionGui::Get()->CloseClick();
  Seconds(1.25);
  EXPECT_NEAR(Status().CurrentLove, 1, 0.1);
  // Two have been eaten by now: 20 + 2 * 4 = 28.
  EXPECT_EQ(AdvancedFoodAndToyController::GetLevelRequirementForAdvancedConsumable(Item("Food: Ambrosia"),
                                                                                   Status()),
            28);
}

TEST_F(PetInspectionTest, AfterAmbrosiaALimitBreakCostsWhatItsNewLevelCosts) {
  OpenAtLevel(20);
  Status().PrimaryGeneratorPrestiges = 10;
  // Points at the live status, so the same object gives the new cost after ambrosia has cut the 10
  // limit breaks.
  const Generator droppers{&Pet(), &Status()};
  const double before = droppers.GetDynamicLimitBreakCost();
  AdvancedFoodAndToyController::MaybeProcAdvanced(Item("Food: Ambrosia"), Pet(), Status());
  EXPECT_LT(droppers.GetDynamicLimitBreakCost(), before / 10);
}

TEST_F(PetInspectionTest, NectarDoublesAllLoveForTwoHours) {
  OpenAtLevel(5);
  const auto loveOfAStroke = [] {
    const double before = Status().CurrentLove;
    PetCare::Stroke(Pet());
    return Status().CurrentLove - before;
  };
  const double plain = loveOfAStroke();
  AdvancedFoodAndToyController::MaybeProcAdvanced(Item("Food: Nectar"), Pet(), Status());
  EXPECT_EQ(loveOfAStroke(), 2 * plain);
  // Started before the rate is read, so that the end of the nectar is what changes the rate
  // afterwards.
  PetCare::StartCooldown(Pet(), PetAction::Play);
  const float sweet = Status().CurrentCombinedLoveGenerationRate;
  // Expiry counts down in seconds; 0.1 is gone after the 0.2 that follow, and the rate must be
  // worked out again without help.
  Data().ActiveBuffs.At("NectarEgghog")->ExpiryValue = 0.1f;
  Seconds(0.2);
  EXPECT_FLOAT_EQ(Status().CurrentCombinedLoveGenerationRate, sweet / 2);
}

TEST_F(PetInspectionTest, EffectsAreListedAndTheScreenGrowsWithThem) {
  OpenAtLevel(5);
  Inspect();
  const auto height = [] { return PetInspectionGui::Get()->Object().Find<Rectangle>()->Size().Y; };
  EXPECT_EQ(height(), 1280);
  const double rate = Status().CachedPrimaryTotalGenRate;
  // A second jelly doesn't make a second entry, whereas two dolls are listed one by one. That
  // gives three entries, two to a line.
  for (const char* special : {"Food: Royal Jelly", "Food: Royal Jelly", "Toy: Doll", "Toy: Doll"})
    AdvancedFoodAndToyController::MaybeProcAdvanced(Item(special), Pet(), Status());
  EXPECT_DOUBLE_EQ(Status().CachedPrimaryTotalGenRate, 2 * rate);
  EXPECT_EQ(height(), 1362);
  EXPECT_EQ(TextOf("PetEffectPanel"),
            "Royal Jelly <size=70%>120m</size>    Generating Jingle <size=70%>30m</size>\n"
            "Generating Jingle <size=70%>30m</size>");

  // Other buffs, such as the one that allows feeding, must stay, so just the pet effects are cut
  // short.
  for (auto& [identifier, buff] : Data().ActiveBuffs)
    if (buff->IsPetEffect) buff->ExpiryValue = 0.1f;
  Seconds(1.3);
  EXPECT_EQ(height(), 1280);
}

TEST_F(PetInspectionTest, ItClosesWithAllOnTopWhenThePetLeaves) {
  OpenAtLevel(5);
  Give("OutfitterEnabledFlat", 1);
  for (const char* button : {"FeedButton/TheButton", "OutfitButton"}) {
    Inspect();
    Player.Tap(button);
    // A pet that isn't on show may leave without closing anything: the inspection and the screen
    // on top of it both stay. When Egghog leaves, both must go.
    IslandManager::Get()->GoHomePet("Cattenball", Status("Cattenball"));
    EXPECT_EQ(Screens(), 2u) << button;
    IslandManager::Get()->GoHomePet("Egghog", Status());
    EXPECT_EQ(Screens(), 0u) << button;
    // Both pets come back for the second round.
    for (const char* pet : {"Cattenball", "Egghog"})
      IslandManager::Get()->SimpleSpawnPet(Pet(pet), Status(pet), false, false);
  }
}

TEST_F(PetInspectionTest, AnOutfitIsWornAtOnce) {
  Open("cast-ten");
  Give("OutfitterEnabledFlat", 1);
  Data().OutfitInventory.Set("Egghog Hoho", true);
  Inspect();
  Player.Tap("OutfitButton");
  Seconds(0.3);
  const auto outfits = OutfitterUI::Get()->Object().AllBelow<OutfitDisplayButton>();
  // The places below rely on there being three, so the test stops if there aren't.
  ASSERT_EQ(outfits.size(), 3u);
  Player.Tap(outfits[1]->Object());
  EXPECT_EQ(Status().ActiveOutfit, "") << "the Excel outfit isn't owned";
  Player.Tap(outfits[2]->Object());
  // The buff changes with the tap, before the outfitter is closed.
  EXPECT_EQ(Data().ActiveBuffs.At("EgghogOutfit")->FilterTag, "JingleValueMulti");
  Player.Strike(Key::Escape);
  EXPECT_EQ(TextOf("OutfitButton"), "Hoho");
}

TEST_F(PetInspectionTest, TrinketsThatAreOwnedSayWhatTheyAdd) {
  Open("cast-ten");
  Give("OutfitterEnabledFlat", 1);
  Data().TrinketInventory.Set(Pet("Egghog").GeneratorFirstItem + "-BronzeTrinket", 1);
  // The inventory was written directly, so the effects of the trinkets have to be worked out
  // again.
  BattlefieldFilter::Get()->RefreshTrinkets();
  Inspect();
  Player.Tap("OutfitButton");
  Seconds(0.3);
  const auto trinkets = OutfitterUI::Get()->Object().AllBelow<TrinketDisplay>();
  const auto shows = [&](int place, const char* part) {
    return trinkets.at(std::size_t(place))->Object().Child(part)->ActiveSelf();
  };
  // The first place belongs to the pet's first item, whose bronze trinket is owned; the second has
  // none.
  EXPECT_TRUE(shows(0, "Metal/OwnedImage") && shows(0, "OwnedText"));
  EXPECT_FALSE(shows(1, "Metal/OwnedImage") || shows(1, "OwnedText"));
}

TEST_F(PetInspectionTest, EveryPetAndEverySpecialItemFits) {
  Open("late-game");
  // Large numbers of everything, to put the widest texts into the layout.
  for (const auto& [name, item] : Database::Get()->LootItemTemplates) Data().Inventory.Set(name, 88'888);
  PetInspectionGui& screen = *PetInspectionGui::Get();
  screen.ShowYourselfYouCoward(Pet());
  const auto foods = Database::Get()->GetFood(false), toys = Database::Get()->GetToys(false);
  // Gives the pets different perfect foods and toys in turn. The counter goes up before its first
  // use, so the first pet gets the second food, and the remainder wraps round at the end of the
  // lists.
  for (std::size_t turn = 0; const auto& [name, pet] : Database::Get()->PetLookup) {
    Status(name).FoodAffinityLevels.Set(foods[++turn % foods.size()]->DisplayName, AffinityLevel::Perfect);
    Status(name).ToyAffinityLevels.Set(toys[turn % toys.size()]->DisplayName, AffinityLevel::Perfect);
    Status(name).CurrentGoalerIncrements = 69;
    screen.SetupForPet(*pet);
    EXPECT_EQ(FindBlemishes(screen.Object()), std::vector<std::string>()) << name;
  }
  for (const char* action : {"FeedButton", "PlayButton"}) {
    // Clicked() is called directly rather than tapped, which also reaches buttons that are
    // scrolled out of sight.
    Part(action).FindBelow<Button>()->Clicked();
    for (Button* button : Part("Grid").AllBelow<Button>()) {
      button->Clicked();
      EXPECT_EQ(FindBlemishes(*Part("Grid").Parent()), std::vector<std::string>());
    }
    Part("CloseButton").Find<Button>()->Clicked();
  }
}

}  // namespace
}  // namespace omnira
