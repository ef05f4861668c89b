#include "pets/treehouse/FurnitureDrops.h"

#include <utility>

#include "columns/records/AugmentedWreckTemplate.h"
#include "columns/records/LootItemTemplate.h"
#include "columns/records/WreckTemplate.h"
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
#include "pets/treehouse/Soda.h"
#include "pets/treehouse/TreehouseManager.h"
#include "shell/juice/Jukebox.h"
#include "state/player/ThePlayer.h"
#include "state/records/Buff.h"
#include "state/stats/Stat.h"

namespace omnira {
namespace {

using Display = IslandFurnitureDisplay;

LiveDropper& DoIslandDropper(Display& display, const BuildingTemplate& level, std::string_view picture,
                             std::function<void()> onTap) {
  const int seconds = Stat(FilterRequest::DropperTTL, level.BuildingSecondaryActiveValue);
  return LiveDropper::Go(display, picture, {&display, std::move(onTap)}, float(seconds));
}

void DropGold(Display& display, const BuildingTemplate& level) {
  const double gold = std::exchange(display.Status().DoubleRegister, 0);
  DoIslandDropper(display, level, "GoldCoinIcon", [&display, gold] {
    Jukebox::Get()->Play("treasure_coin_drop_06");
    ThePlayer::Get()->AddBankedGold(gold, true);
    display.ShowStringProc("<size=130%><style=GoldRate>" + Helpers::StringFormatBigNumber(gold));
  });
}

void DropSoda(Display& display, const BuildingTemplate& level) {
  const Soda& soda = Soda::For(Helpers::PercentRoll());
  ThirdTutorialScheduler::Get()->MaybeShowSoda(soda.ShortName);
  DoIslandDropper(display, level, soda.Picture, [&display, &soda, strength = soda.Strength()] {
    display.ShowStringProc(std::string(soda.Name) + "!");
    soda.Drink(strength);
  });
}

void DropMap(Display& display, const BuildingTemplate& level) {
  DoIslandDropper(display, level, "Treasure_MysteryHook", [&level] {
    SingularMapSelector::Get()->ShowYourself(level.BuildingActiveValue);
    SingularMapSelector::Get()->KeepForWhoLeaves();
  }).OpensScreen = true;
}

void DropEgg(Display& display, const BuildingTemplate& level) {
  const Database& database = *Database::Get();
  const int depth = database.GetWreckByIndex(level.BuildingActiveValue).BaseWreck->StartDepth;
  const auto eggs = database.GetEligibleEggsForDepth(1.1f * float(depth));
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
    BattlefieldFilter::Get()->RegisterBuff({.IsVisibleBuff = true,
                                            .FriendlyName = "Workout Mix",
                                            .BuffSpriteName = "Treasure_WorkoutMix",
                                            .BuffIdentifier = "Workout Mix",
                                            .ExpiryType = BuffExpiryType::Time,
                                            .ExpiryValue = float(level.BuildingActiveValue),
                                            .FilterTag = "RedCritChanceFlat",
                                            .FilterValue = 100});
  });
}

void DropInvitation(Display& display, const BuildingTemplate& level) {
  DoIslandDropper(display, level, "PartyInvitation", [&display, &level] {
    display.ShowStringProc("I got a feeling");
    TreehouseManager::ThrowParty(level.BuildingActiveValue);
    if (const int factor = Stat(FilterRequest::PartyDropperMultiplier, 1); factor > 1)
      BattlefieldFilter::Get()->RegisterBuff({.BuffIdentifier = "PartyMulti",
                                              .ExpiryType = BuffExpiryType::Time,
                                              .ExpiryValue = float(level.BuildingActiveValue),
                                              .FilterTag = "GeneratorOutputMulti",
                                              .FilterValue = float(factor)});
  });
}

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
    TreehouseManager::Get()->Start(TreehouseManager::Get()->BubbleThingy({0, 0, -6}));
  });
}

struct Behaviour {
  std::string_view Keyword;
  void (*Drop)(Display&, const BuildingTemplate&);
  std::string_view LogLine = {};
};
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

void FurnitureDrops::Drop(IslandFurnitureDisplay& display, const BuildingTemplate& level) {
  for (const auto& [keyword, drop, logLine] : Behaviours) {
    if (!Contains(level.BuildingActiveBehaviour, keyword)) continue;
    if (!logLine.empty()) Log::Info(std::string(logLine));
    drop(display, level);
  }
}

}  // namespace omnira
