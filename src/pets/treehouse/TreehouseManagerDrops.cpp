/*
 * Turns a piece's behaviour into something to pick up. ReallyProcessFurnitureProc looks up the
 * keywords in the Behaviours table and calls the matching functions; each chooses its content,
 * then makes a LiveDropper through DoIslandDropper with a closure that gives the reward. What is
 * chosen before that call is fixed at the drop, while what stands in the closure happens only when
 * the drop is collected. A drop that fades gives nothing.
 */
#include <algorithm>
#include <utility>

#include "columns/records/AugmentedWreckTemplate.h"
#include "engine/scene/Log.h"
#include "focus/maps/SingularMapSelector.h"
#include "foundation/Collections.h"
#include "foundation/Decoration.h"
#include "foundation/NumberTexts.h"
#include "foundation/Rolls.h"
#include "foundation/Texts.h"
#include "foundation/definitions/Database.h"
#include "missions/lessons/ThirdTutorialScheduler.h"
#include "pets/eggs/EggHatchAnimator.h"
#include "pets/island/IslandManager.h"
#include "pets/records/BuildingTemplate.h"
#include "pets/treehouse/IslandFurnitureDisplay.h"
#include "pets/treehouse/LiveDropper.h"
#include "pets/treehouse/TreehouseManager.h"
#include "shell/juice/Jukebox.h"
#include "state/player/ThePlayer.h"
#include "state/stats/Stat.h"

namespace omnira {
namespace {

using Display = IslandFurnitureDisplay;

// The level's secondary value is the life in seconds before bonuses. The drop is returned so that
// callers can still set OpensScreen.
LiveDropper& DoIslandDropper(Display& display, const BuildingTemplate& level, std::string_view picture,
                             std::function<void()> onTap) {
  const int seconds = Stat(FilterRequest::DropperTTL, level.BuildingSecondaryActiveValue);
  return LiveDropper::Go(display, picture, {&display, std::move(onTap)}, float(seconds));
}

// The name is also the identifier, so two buffs with the same name share one. Unless told
// otherwise, lasts counts seconds.
void GiveBuff(const char* name, const char* picture, const char* tag, int value, int lasts,
              BuffExpiryType expiry = BuffExpiryType::Time) {
  BattlefieldFilter::Get()->RegisterBuff({.IsVisibleBuff = true,
                                          .FriendlyName = name,
                                          .BuffSpriteName = picture,
                                          .BuffIdentifier = name,
                                          .ExpiryType = expiry,
                                          .ExpiryValue = float(lasts),
                                          .FilterTag = tag,
                                          .FilterValue = float(value)});
}

void DropGold(Display& display, const BuildingTemplate& level) {
  // Emptied at the drop, not at the tap: gold banked while the coin lies there goes into the next
  // one, and a coin that fades takes its sum with it.
  const double gold = std::exchange(display.Status().DoubleRegister, 0);
  DoIslandDropper(display, level, "GoldCoinIcon", [&display, gold] {
    Jukebox::Get()->Play("treasure_coin_drop_06");
    ThePlayer::Get()->AddBankedGold(gold, true);
    display.ShowStringProc("<size=130%><style=GoldRate>" + Helpers::StringFormatBigNumber(gold));
  });
}

// One row of the table below; HighestRoll is the upper end of its range, which begins just above
// that of the row before.
struct Soda {
  int HighestRoll;
  const char *ShortName, *Name, *Picture, *Tag;
  int Value;
  int Lasts = 5;
  BuffExpiryType Expiry = BuffExpiryType::Casts;
  bool Fizzes = true;  // bonuses make it stronger
};
// Must rise by HighestRoll and end at 100 for the search in DropSoda. The first soda covers rolls
// up to 14, the golden one 75 to 100.
constexpr Soda Sodas[] = {
    {14, "Pull", "Pull Soda", "Soda_Yellow", "RetractSpeedPercent", 50},
    {29, "Slow", "Slow Soda", "Soda_Pink", "PetGenerationSpeedPercent", -50, 120, BuffExpiryType::Time},
    {44, "Speed", "Speed Soda", "Soda_Green", "EchoingTouchIntervalPercent", 60},
    {59, "Power", "Power Soda", "Soda_Purple", "TouchPowerMulti", 20},
    {74, "Plenty", "Plenty Soda", "Soda_Olive", "BonusGutsFlat", 2},
    {100, "Golden", "Golden Soda", "Soda_Gold", "CoinAddedToAllBoxesFlat", 1, 5, BuffExpiryType::Casts,
     false}};

void DropSoda(Display& display, const BuildingTemplate& level) {
  // Finds the first row that isn't below the roll: 44 gives Speed, 45 gives Power.
  const Soda& soda = *std::ranges::lower_bound(Sodas, Helpers::PercentRoll(), {}, &Soda::HighestRoll);
  ThirdTutorialScheduler::Get()->MaybeShowSoda(soda.ShortName);
  // Worked out at the drop, so bonuses that change before the tap make no difference.
  const int value = soda.Fizzes ? Stat(FilterRequest::SodaEffect, soda.Value) : soda.Value;
  // The soda may be held by reference, as it lies in a constant table that outlives every drop.
  DoIslandDropper(display, level, soda.Picture, [&display, &soda, value] {
    display.ShowStringProc(std::string(soda.Name) + "!");
    GiveBuff(soda.Name, soda.Picture, soda.Tag, value, soda.Lasts, soda.Expiry);
  });
}

void DropMap(Display& display, const BuildingTemplate& level) {
  // The level is held by reference until the tap, so its template has to stay in place that long.
  DoIslandDropper(display, level, "Treasure_MysteryHook", [&level] {
    SingularMapSelector::Get()->ShowYourself(level.BuildingActiveValue);
    // A screen opens at the tap, so an automatic pick-up has to wait until the player is idle.
    SingularMapSelector::Get()->KeepForWhoLeaves();
  }).OpensScreen = true;
}

void DropEgg(Display& display, const BuildingTemplate& level) {
  const Database& database = *Database::Get();
  const int depth = database.GetWreckByIndex(level.BuildingActiveValue).BaseWreck->StartDepth;
  // Looks a tenth deeper than where the wreck begins: a start at 200 asks for eggs at about 220.
  const auto eggs = database.GetEligibleEggsForDepth(1.1f * float(depth));
  // Without a fitting egg this round passes with no drop.
  if (eggs.empty()) return;
  const LootItemTemplate& egg = *GetRandom(eggs);
  DoIslandDropper(display, level, egg.SpriteName, [&egg] {
    EggHatchAnimator::Get()->RollAndShow(egg);
  }).OpensScreen = true;
}

void DropWorkout(Display& display, const BuildingTemplate& level) {
  DoIslandDropper(display, level, "Treasure_WorkoutMix", [&display, &level] {
    Jukebox::Get()->Play("Vibrant_Game__Coin_1");
    display.ShowStringProc("Y'all ready for this?");
    // Here the level's active value is the length in seconds; the strength is 100 at each level.
    GiveBuff("Workout Mix", "Treasure_WorkoutMix", "RedCritChanceFlat", 100, level.BuildingActiveValue);
  });
}

void DropInvitation(Display& display, const BuildingTemplate& level) {
  DoIslandDropper(display, level, "PartyInvitation", [&display, &level] {
    display.ShowStringProc("I got a feeling");
    TreehouseManager::ThrowParty(level.BuildingActiveValue);
    // Starts from 1, so without a bonus the factor stays 1 and no second buff is made. Otherwise
    // that buff lasts as long as the party itself.
    if (const int factor = Stat(FilterRequest::PartyDropperMultiplier, 1); factor > 1)
      BattlefieldFilter::Get()->RegisterBuff({.BuffIdentifier = "PartyMulti",
                                              .ExpiryType = BuffExpiryType::Time,
                                              .ExpiryValue = float(level.BuildingActiveValue),
                                              .FilterTag = "GeneratorOutputMulti",
                                              .FilterValue = float(factor)});
  });
}

// The item is chosen before the drop appears, so the picture shows what the player will get. An
// empty list makes no drop. The sound's text must outlive the drop, as only its pointer is kept.
void DropOneOf(const std::vector<const LootItemTemplate*>& items, const char* sound, Display& display,
               const BuildingTemplate& level) {
  if (items.empty()) return;
  const LootItemTemplate& item = *GetRandom(items);
  DoIslandDropper(display, level, item.SpriteName, [&display, &item, sound] {
    Jukebox::Get()->Play(sound);
    display.ShowStringProc(Helpers::DecorateRarity(item.DisplayName, item.Rarity));
    ThePlayer::Get()->AddInventoryItem(item, 1);
  });
}

void DropFood(Display& display, const BuildingTemplate& level) {
  DropOneOf(Database::Get()->GetFood(false), "chomp02", display, level);
}

void DropToy(Display& display, const BuildingTemplate& level) {
  DropOneOf(Database::Get()->GetToys(false), "click_organic_nav_01", display, level);
}

void DropBubbles(Display& display, const BuildingTemplate& level) {
  DoIslandDropper(display, level, "BubbleSprite", [] {
    Jukebox::Get()->Play("pop2d");
    // Started on the manager, because the drop is already destroyed when its action runs and
    // couldn't carry the routine.
    TreehouseManager::Get()->Start(TreehouseManager::Get()->BubbleThingy({0, 0, -6}));
  });
}

// Ties a keyword to the function that makes its drop. An empty LogLine writes no extra line to the
// log.
struct Behaviour {
  std::string_view Keyword;
  void (*Drop)(Display&, const BuildingTemplate&);
  std::string_view LogLine = {};
};
// A new kind of drop needs a function above and a row here; a behaviour that matches no row drops
// nothing.
constexpr Behaviour Behaviours[] = {{TreehouseManager::GoldGatherer, DropGold},
                                    {"SodaDropper", DropSoda},
                                    {"MapDropper", DropMap, "mapdropper"},
                                    {"PetEggDropper", DropEgg, "peteggdropper"},
                                    {"WorkoutDropper", DropWorkout, "workout"},
                                    {"InvitationDropper", DropInvitation, "partydropper"},
                                    {"FoodDropper", DropFood, "fooddropper"},
                                    {"ToyDropper", DropToy, "toydropper"},
                                    {"ItemCollectionDropper", DropBubbles, "icdropper"}};

}  // namespace

void TreehouseManager::ThrowParty(int seconds) {
  // Five is the strength of the buff and seconds its length, by the default expiry of GiveBuff.
  GiveBuff(IslandManager::PartyBuffName, "PartyInvitation", "PetGenerationSpeedMulti", 5, seconds);
}

void TreehouseManager::ReallyProcessFurnitureProc(IslandFurnitureDisplay& buildingViz,
                                                  const BuildingTemplate& uabt, bool proccedDuringAway) {
  // Leaves before the table is reached, so no drops pile up for time away.
  if (proccedDuringAway) {
    // Nobody was there to pick the coin up.
    if (Contains(uabt.BuildingActiveBehaviour, GoldGatherer)) buildingViz.Status().DoubleRegister = 0;
    return;
  }
  Log::Info("proc on BS - " + buildingViz.MyBT->BuildingActiveBehaviour + " bid is " +
            PlainText(buildingViz.MyBT->BuildingID));
  for (const auto& [keyword, drop, logLine] : Behaviours) {
    // Goes on after a match, so a behaviour that contains several keywords makes one attempt for
    // each, in the order of the table.
    if (!Contains(uabt.BuildingActiveBehaviour, keyword)) continue;
    if (!logLine.empty()) Log::Info(std::string(logLine));
    // Gets the present level, while the log line above names the first one.
    drop(buildingViz, uabt);
  }
}

}  // namespace omnira
