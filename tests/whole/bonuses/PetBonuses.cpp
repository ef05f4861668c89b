/*
 * Measures what bonuses do to pets, their income and love, and the buildings of their island.
 * Nearly everything is tried on one pet, the Egghog, and one building, the Oven, whose records
 * belong to the player and are shared by the measures. Many measures therefore first put back the
 * part of the state they depend on, then let the game act, then read the result. The table at the
 * end pairs these measures with bonuses, often one measure with several.
 */
#include <cmath>

#include "engine/scene/SceneObject.h"
#include "foundation/definitions/Database.h"
#include "pets/eggs/Hatching.h"
#include "pets/island/IslandManager.h"
#include "pets/records/BuildingTemplate.h"
#include "pets/records/Generator.h"
#include "pets/records/PetAction.h"
#include "pets/records/PetStatus.h"
#include "pets/records/PetTemplate.h"
#include "pets/teams/Favourites.h"
#include "pets/treehouse/Construction.h"
#include "pets/treehouse/FurnitureDrops.h"
#include "pets/treehouse/IslandFurnitureDisplay.h"
#include "pets/treehouse/LiveDropper.h"
#include "pets/treehouse/Soda.h"
#include "pets/treehouse/TreehouseManager.h"
#include "session/clock/TimedEventController.h"
#include "shell/juice/Jukebox.h"
#include "state/player/ThePlayer.h"
#include "state/stats/BattlefieldFilter.h"
#include "whole/bonuses/ActingBonus.h"

namespace omnira {
namespace {

using enum Promise;

PlayerData& Data() {
  return ThePlayer::Get()->data;
}

BattlefieldFilter& Stats() {
  return *BattlefieldFilter::Get();
}

const PetTemplate& Egghog() {
  return Database::Get()->GetPetByName("Egghog");
}

// The pet is sent home first and its time is overwritten with -1, so that what is returned cannot
// be left over from an earlier visit. The status is a reference to the player's own record, which
// is why the time set while spawning can be read from it afterwards.
double LengthOfAVisit() {
  PetStatus& status = *ThePlayer::Get()->SafeGetPetStatus("Egghog");
  IslandManager::Get()->GoHomePet("Egghog", status);
  status.VisitTimeRemaining = -1;
  IslandManager::Get()->SimpleSpawnPet(Egghog(), status, false, false);
  return status.VisitTimeRemaining;
}

// Affinity is held at Perfect, so that only the action and the bonuses make a difference.
template <PetAction Action>
double LoveGained() {
  return Stats().AdvancedFilterLoveGainedForPetAction(Egghog(), Action, AffinityLevel::Perfect);
}

PetStatus& EgghogsStatus() {
  return *ThePlayer::Get()->SafeGetPetStatus("Egghog");
}

// Every call makes a new Generator over the same template and status. Measures can thus call it
// twice in a row: what the first leaves in the status is there for the second.
Generator Droppers() {
  return {&Egghog(), &EgghogsStatus()};
}

double IncomeOfAPet() {
  // The rates are kept in the status, so they are worked out anew before reading; otherwise a
  // bonus that came since the last time would not show.
  EgghogsStatus().RecalculateGeneratorRates(Egghog());
  return Droppers().Rate();
}

double PriceOfALimitBreak() {
  return Droppers().GetDynamicLimitBreakCost();
}

double DroppersAfterALimitBreak() {
  Droppers().BreakLimit();
  return Droppers().Droppers();
}

double FeverAfterALimitBreak() {
  // A fever from an earlier call is taken away and the lookup brought up to date before the limit
  // is broken, so that the speed at the end does not owe anything to the old one.
  Data().ActiveBuffs.Remove("Limit FeverHome");
  Stats().UpdateBuffEffectLookup();
  Droppers().BreakLimit();
  return Stats().AdvancedFilterPetGenerationSpeed(Egghog());
}

double IncomeAfterAHatch() {
  Hatching::MaybeStartHatchFever(Egghog());
  return IncomeOfAPet();
}

double LoveInPassing() {
  PetStatus& status = EgghogsStatus();
  // All three cooldowns are cleared before the rate is worked out, so that none left by an earlier
  // action has a say in it.
  status.PetPetCooldown = status.PetFeedCooldown = status.PetPlayCooldown = nullptr;
  status.RecalculateLoveGenerationRate(Egghog());
  return status.CurrentCombinedLoveGenerationRate;
}

// The Egghog must have an actor on the island when this is called. The timer is reset first, so
// that a full wait is read and not the rest of one.
double SecondsToTheNextBubble() {
  CreatureIslandActor& egghog = *IslandManager::Get()->GetActorFor("Egghog");
  egghog.ResetBubbleTimer();
  return egghog.BubbleTimer;
}

double SecondsToTheNextFavourite() {
  Favourites::Choose(1, Egghog());
  return Favourites::CooldownOf(1);
}

const BuildingTemplate& Oven() {
  return *Database::Get()->GetBuildingByName("Oven");
}

// Counts those that are lucky in one way.
template <bool Construction::Luck::* Way>
double LuckyBuildings() {
  FurnitureStatus& status = *ThePlayer::Get()->GetFurnitureStatus(Oven().FurnitureGroupID);
  int lucky = 0;
  for (int i = 0; i < ActingBonus::Tries; ++i) {
    // Back to level zero before each try, so that a building finished at once in one try does not
    // change the next.
    status.FurnitureDevelopmentLevel = 0;
    // Way picks one of the flags in the result, so the same loop counts free buildings or instant
    // ones. A flag that is set adds one.
    lucky += Construction::Begin(Oven()).*Way;
  }
  return lucky;
}

// So much time is left that a minute cannot finish the building, and the whole progress shows in
// the timer. If it ran at double speed, 1e9 would fall to 999999880 and the result would be 120.
// Rounding removes the small error that comes from subtracting numbers of this size.
double BuiltInAMinute() {
  constexpr double Left = 1e9;
  FurnitureStatus& status = *ThePlayer::Get()->GetFurnitureStatus(Oven().FurnitureGroupID);
  status.MyState = FurnitureState::UnderConstruction;
  status.TimeRegister = Left;
  TimedEventController::Get()->UpdateBuildingTimers(60);
  return std::round(Left - status.TimeRegister);
}

// The old party buff goes first, so that the income rests on the one collected here. The drop must
// come before Collect, which is called on the LiveDropper then found below the balloon.
double IncomeOfAParty() {
  Data().ActiveBuffs.Remove("PartyMulti");
  IslandFurnitureDisplay& balloon =
      *TreehouseManager::Get()->DisplayOf(Database::Get()->GetBuildingByName("Balloon")->BuildingID);
  FurnitureDrops::Drop(balloon, *balloon.MyBT);
  balloon.Object().FindBelow<LiveDropper>()->Collect();
  return IncomeOfAPet();
}

double VolumeOfAParty() {
  Jukebox::Get()->CueParty();
  return Jukebox::Get()->MusicSource->Volume();
}

// Flat, Percent and Multi forms of a bonus share a measure, since they should move the same
// number. Measures that are a single call stand here as lambdas.
constexpr ActingBonus Bonuses[] = {
    {"PetVisitTimeFlat", 600, More, LengthOfAVisit},
    {"PetVisitTimePercent", 20, More, LengthOfAVisit},
    {"PetVisitTimeMulti", 2, More, LengthOfAVisit},
    {"PetPetLoveGainPercent", 50, More, LoveGained<PetAction::Pet>},
    {"PetPlayLoveGainPercent", 50, More, LoveGained<PetAction::Play>},
    {"PetFeedLoveGainPercent", 50, More, LoveGained<PetAction::Feed>},
    {"GeneratorOutputPercent", 20, More, [] { return Stats().AdvancedFilterGeneratorOutput(Egghog(), 1e6); }},
    {"PetGenerationSpeedPercent", 20, More,
     [] { return double(Stats().AdvancedFilterPetGenerationSpeed(Egghog())); }},
    {"HomeDropperLevelFlat", 1, More, IncomeOfAPet},
    {"HomeGeneratorOutputPercent", 20, More, IncomeOfAPet},
    {"LimitBreakDiscountPercent", 20, Less, PriceOfALimitBreak},
    {"DropperPrestigeHeadstartFlat", 3, More, DroppersAfterALimitBreak},
    {"LimitFeverValueFlat", 50, More, FeverAfterALimitBreak},
    {"HatchFeverValueFlat", 2, More, IncomeAfterAHatch},
    {"PetPassiveLoveGainPercent", 50, More, LoveInPassing},
    {"GenericLoveGenerationRatePercent", 50, More, LoveInPassing},
    {"GenericLoveGenerationRateMulti", 2, More, LoveInPassing},
    {"BubbleTimerFlat", 40, Less, SecondsToTheNextBubble},
    {"FavouritePetCooldownDividerMulti", 2, Less, SecondsToTheNextFavourite},
    {"FavouritePetSlotsFlat", 1, More,
     [] { return double(ThePlayer::Get()->GetFavouritePetSlotsUnlocked()); }},
    {"CatalogCostPercent", 20, Less, [] { return Construction::PriceOf(Oven()); }},
    {"CatalogBuildSpeedPercent", 50, More, BuiltInAMinute},
    {"CatalogBuildSpeedMulti", 2, More, BuiltInAMinute},
    {"BuildSpeedHybridsFlat", 1, Less, [] { return Construction::SecondsFor(Oven()); }},
    {"CatalogFreeChanceFlat", 50, More, LuckyBuildings<&Construction::Luck::WasFree>},
    {"InstabuildChanceFlat", 50, More, LuckyBuildings<&Construction::Luck::WasInstabuilt>},
    {"SodaEffectPercent", 50, More, [] { return double(Soda::For(1).Strength()); }},
    {"PartyDropperMultiplierFlat", 2, More, IncomeOfAParty},
    {"PetBonusCapacityFlat", 2, More, [] { return double(IslandManager::Get()->GetCurrentCapacity()); }},
    {"PartyVolumePercent", 5, More, VolumeOfAParty},
};

}  // namespace

std::span<const ActingBonus> ActingBonus::OfPets() {
  return Bonuses;
}

}  // namespace omnira
