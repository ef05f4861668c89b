/*
 * Turns a level's behaviour text into things that fall from the furniture and give something when
 * tapped. The Behaviours table pairs each keyword with a function that decides what falls and one
 * that lets it fall; an OwedGain carries the result from the first to the second. Drop runs both,
 * while DropAgain skips the first and replays an OwedGain it is given. DoIslandDropper is the
 * common end of these paths, where the picture, the tap action, the lifetime and the automatic
 * pickup come together.
 */
#include "pets/treehouse/FurnitureDrops.h"

#include <algorithm>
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
#include "state/records/GainKind.h"
#include "state/stats/Stat.h"

namespace omnira {
namespace {

using Display = IslandFurnitureDisplay;

// One thing that falls. `Made` tells which, and how much of it.
struct Fall {
  // The Fall itself is a temporary that is gone once the drop has been started, while the tap
  // comes later. Tap actions therefore capture the display or level it refers to, or copy values
  // out of Made, and must not capture the Fall.
  Display& From;
  const BuildingTemplate& Level;
  OwedGain Made;
};

LiveDropper& DoIslandDropper(const Fall& fall, std::string_view picture, std::function<void()> onTap) {
  // The level's secondary value is the base that the lifetime stat works on.
  const int seconds = Stat(FilterRequest::DropperTTL, fall.Level.BuildingSecondaryActiveValue);
  LiveDropper& drop = LiveDropper::Go(fall.From, picture, {&fall.From, std::move(onTap)}, float(seconds));
  const bool fallsAgain = fall.Made.Kind == GainKind::LiveDrop;
  // A gain of kind LiveDrop is a replayed one and is collected without a roll; a fresh one needs
  // luck. The reminder keeps the name and amount that were decided, so that a replay gives the
  // same thing, and the BuildingID by which HasOneWaiting knows the piece.
  if (fallsAgain || Helpers::Happens(Stat(FilterRequest::DropperAutoCollect)))
    drop.CollectSoon(Reminder({.Kind = GainKind::LiveDrop,
                               .Name = fall.Made.Name,
                               .Amount = fall.Made.Amount,
                               .Type = fall.From.MyBT->BuildingID}));
  return drop;
}

// Empties the register while reading it, so the same gold cannot fall twice: a register of 500
// gives an Amount of 500 and is left at 0. From then on the drop alone holds that gold.
OwedGain TakeGold(Display& display, const BuildingTemplate&) {
  return {.Amount = std::exchange(display.Status().DoubleRegister, 0)};
}

void DropGold(const Fall& fall) {
  DoIslandDropper(fall, "GoldCoinIcon", [&display = fall.From, gold = fall.Made.Amount] {
    Jukebox::Get()->Play("treasure_coin_drop_06");
    ThePlayer::Get()->AddBankedGold(gold, true);
    display.ShowStringProc("<size=130%><style=Gold>" + Helpers::StringFormatBigNumber(gold));
  });
}

// The roll is kept as the Amount, not the soda it leads to, so a replay with the same number looks
// up its soda in the same way.
OwedGain RollSoda(Display&, const BuildingTemplate&) {
  return {.Amount = double(Helpers::PercentRoll())};
}

void DropSoda(const Fall& fall) {
  // The amount may come from a reminder instead of a fresh roll, so it is brought into 1 to 100
  // before the lookup: 37 stays 37, and 0 becomes 1.
  const Soda& soda = Soda::For(int(std::clamp(fall.Made.Amount, 1.0, 100.0)));
  ThirdTutorialScheduler::Get()->MaybeShowSoda(soda.ShortName);
  // The strength is fixed when the soda falls, not when it is tapped. The soda is held by
  // reference, so what Soda::For returns has to outlive the drop.
  DoIslandDropper(fall, soda.Picture, [&display = fall.From, &soda, strength = soda.Strength()] {
    display.ShowStringProc(std::string(soda.Name) + "!");
    soda.Drink(strength);
  });
}

void DropMap(const Fall& fall) {
  DoIslandDropper(fall, "Treasure_MysteryHook", [&level = fall.Level] {
    SingularMapSelector::Get()->ShowYourself(level.BuildingActiveValue);
    SingularMapSelector::Get()->KeepForWhoLeaves();
  }).OpensScreen = true;
}

// An empty list gives an empty name, which DropEgg and DropItem take to mean that nothing falls.
OwedGain OneOf(const std::vector<const LootItemTemplate*>& items) {
  return {.Name = items.empty() ? "" : GetRandom(items)->DisplayName};
}

OwedGain RollEgg(Display&, const BuildingTemplate& level) {
  const Database& database = *Database::Get();
  // For this behaviour the active value is an index into the wrecks. Eggs are chosen for a depth a
  // tenth beyond that wreck's start, so a StartDepth of 200 asks for about 220.
  const int depth = database.GetWreckByIndex(level.BuildingActiveValue).BaseWreck->StartDepth;
  return OneOf(database.GetEligibleEggsForDepth(1.1f * float(depth)));
}

void DropEgg(const Fall& fall) {
  if (fall.Made.Name.empty()) return;
  const LootItemTemplate& egg = Database::Get()->GetLootItemByName(fall.Made.Name);
  DoIslandDropper(fall, egg.SpriteName, [&egg] { EggHatchAnimator::Get()->RollAndShow(egg); }).OpensScreen =
      true;
}

void DropWorkout(const Fall& fall) {
  DoIslandDropper(fall, "Treasure_WorkoutMix", [&display = fall.From, &level = fall.Level] {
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

void DropInvitation(const Fall& fall) {
  DoIslandDropper(fall, "PartyInvitation", [&display = fall.From, &level = fall.Level] {
    display.ShowStringProc("I got a feeling");
    TreehouseManager::ThrowParty(level.BuildingActiveValue);
    // The stat starts from 1, which means no bonus and registers no buff. With a factor of 3 the
    // output buff runs for the same active value that the party was given.
    if (const int factor = Stat(FilterRequest::PartyDropperMultiplier, 1); factor > 1)
      BattlefieldFilter::Get()->RegisterBuff({.BuffIdentifier = "PartyMulti",
                                              .ExpiryType = BuffExpiryType::Time,
                                              .ExpiryValue = float(level.BuildingActiveValue),
                                              .FilterTag = "GeneratorOutputMulti",
                                              .FilterValue = float(factor)});
  });
}

// Shared by food and toys, which differ only in how they are rolled and in the sound. The tap
// action keeps the bare sound pointer, so callers must pass text that lasts, such as a literal.
void DropItem(const Fall& fall, const char* sound) {
  if (fall.Made.Name.empty()) return;
  const LootItemTemplate& item = Database::Get()->GetLootItemByName(fall.Made.Name);
  DoIslandDropper(fall, item.SpriteName, [&display = fall.From, &item, sound] {
    Jukebox::Get()->Play(sound);
    display.ShowStringProc(Helpers::DecorateRarity(item.DisplayName, item.Rarity));
    ThePlayer::Get()->AddInventoryItem(item, 1);
  });
}

OwedGain RollFood(Display&, const BuildingTemplate&) {
  return OneOf(Database::Get()->GetFood(false));
}

void DropFood(const Fall& fall) {
  DropItem(fall, "chomp02");
}

OwedGain RollToy(Display&, const BuildingTemplate&) {
  return OneOf(Database::Get()->GetToys(false));
}

void DropToy(const Fall& fall) {
  DropItem(fall, "click_organic_nav_01");
}

void DropBubbles(const Fall& fall) {
  DoIslandDropper(fall, "BubbleSprite", [] {
    Jukebox::Get()->Play("pop2d");
    TreehouseManager::Get()->Start(TreehouseManager::Get()->BubbleThingy({0, 0, -6}));
  });
}

// For drops that follow from the level alone. An empty gain is enough to replay them, since their
// Drop functions never read its name or amount.
OwedGain AlwaysTheSame(Display&, const BuildingTemplate&) {
  return {};
}

struct Behaviour {
  std::string_view Keyword;
  OwedGain (*Make)(Display&, const BuildingTemplate&);
  void (*Drop)(const Fall&);
  std::string_view LogLine = {};
};
// Keywords are looked for anywhere in the behaviour text. Drop acts on each row that matches, but
// DropAgain stops at the first, so the order of rows matters to it. A new row needs a Make whose
// gain holds all that its Drop reads.
constexpr Behaviour Behaviours[] = {{TreehouseManager::GoldGatherer, TakeGold, DropGold},
                                    {"SodaDropper", RollSoda, DropSoda},
                                    {"MapDropper", AlwaysTheSame, DropMap, "mapdropper"},
                                    {"PetEggDropper", RollEgg, DropEgg, "peteggdropper"},
                                    {"WorkoutDropper", AlwaysTheSame, DropWorkout, "workout"},
                                    {"InvitationDropper", AlwaysTheSame, DropInvitation, "partydropper"},
                                    {"FoodDropper", RollFood, DropFood, "fooddropper"},
                                    {"ToyDropper", RollToy, DropToy, "toydropper"},
                                    {"ItemCollectionDropper", AlwaysTheSame, DropBubbles, "icdropper"}};

// Eggs and maps wait until the player has time for them: one of each piece is enough.
bool HasOneWaiting(const Display& display) {
  return std::ranges::any_of(ThePlayer::Get()->data.OwedGains, [&display](const auto& owed) {
    return owed->Kind == GainKind::LiveDrop && owed->Type == display.MyBT->BuildingID;
  });
}

}  // namespace

void FurnitureDrops::Drop(IslandFurnitureDisplay& display, const BuildingTemplate& level) {
  // This must come before any Make: TakeGold empties the register, so leaving later would lose the
  // gold. Returning here keeps it for the next time.
  if (HasOneWaiting(display)) return;
  for (const Behaviour& each : Behaviours) {
    if (!Contains(level.BuildingActiveBehaviour, each.Keyword)) continue;
    if (!each.LogLine.empty()) Log::Info(std::string(each.LogLine));
    each.Drop({display, level, each.Make(display, level)});
  }
}

// Does not roll, log or look for a waiting drop, as the gain was decided earlier. A level that
// matches no keyword drops nothing.
void FurnitureDrops::DropAgain(IslandFurnitureDisplay& display, const BuildingTemplate& level,
                               const OwedGain& made) {
  const auto* behaviour = std::ranges::find_if(
      Behaviours, [&](auto& each) { return Contains(level.BuildingActiveBehaviour, each.Keyword); });
  if (behaviour != std::end(Behaviours)) behaviour->Drop({display, level, made});
}

}  // namespace omnira
