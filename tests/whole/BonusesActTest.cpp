#include <algorithm>
#include <string>
#include <string_view>

#include "columns/loot/ActiveLootItem.h"
#include "columns/records/ComboTemplate.h"
#include "engine/scene/Random.h"
#include "focus/forge/ForgeRules.h"
#include "focus/idol/FocusGenerator.h"
#include "focus/idol/FocusInventory.h"
#include "pets/IslandFixture.h"
#include "pets/droppers/Generator.h"
#include "pets/eggs/Hatching.h"
#include "pets/records/BuildingTemplate.h"
#include "pets/records/PetAction.h"
#include "pets/records/PetStatus.h"
#include "pets/teams/Favourites.h"
#include "pets/treehouse/Construction.h"
#include "pets/treehouse/FurnitureDrops.h"
#include "pets/treehouse/IslandFurnitureDisplay.h"
#include "pets/treehouse/LiveDropper.h"
#include "pets/treehouse/Soda.h"
#include "pets/treehouse/TreehouseManager.h"
#include "shell/clock/TimedEventController.h"
#include "upgrades/enchantments/EnchantmentRules.h"

namespace omnira {
namespace {

constexpr int Tries = 200;

BattlefieldFilter& Stats() {
  return *BattlefieldFilter::Get();
}

PlayerData& Player() {
  return ThePlayer::Get()->data;
}

const PetTemplate& Egghog() {
  return Database::Get()->GetPetByName("Egghog");
}

template <FocusVariety Variety>
double FreeForgings() {
  int free = 0;
  for (int i = 0; i < Tries; ++i) free += Forge::RollFree({.Variety = Variety});
  return free;
}

double DoubledSacrifices() {
  int doubled = 0;
  for (int i = 0; i < Tries; ++i) doubled += Forge::RollDoubleDust();
  return doubled;
}

double QualityOfFocuses() {
  int quality = 0;
  for (int i = 0; i < Tries; ++i) {
    FocusItem focus{.ItemLevel = 20};
    FocusGenerator::RollQuality(focus);
    quality += focus.FocusQuality;
  }
  return quality;
}

FocusItem PlainFocus() {
  FocusItem focus{.Variety = FocusVariety::Rune, .FocusQuality = 3, .ItemLevel = 20};
  focus.IsIdentified = true;
  focus.RarityAndHenceInferredModCount = RarityClass::Uncommon;
  return focus;
}

double DustForImbuing() {
  return Forge::EvaluateOpCost(ForgeOperation::Imbue, PlainFocus());
}

double DustFromASacrifice() {
  return FocusInventory::SacrificeValue(PlainFocus());
}

double EnchantmentPointsForSpending() {
  Player().TechnologyPoints = 0;
  Player().BankedGold = 1e6;
  ThePlayer::Get()->RemoveBankedGold(1e6, true);
  return Player().TechnologyPoints;
}

double CostOfAnEnchantment() {
  return EnchantmentRules::Cost(*Database::Get()->TechnologyTemplates.begin()->second);
}

double OmnirasForEarning() {
  Player().LifetimeGoldEarned = Player().LifetimeOmniraPointGainEvents = 0;
  Player().ActualOmniraPointsEarnedThisPrestige = 0;
  ThePlayer::Get()->AddBankedGold(1e9, true);
  return Player().ActualOmniraPointsEarnedThisPrestige;
}

double LengthOfAVisit() {
  PetStatus& status = *ThePlayer::Get()->SafeGetPetStatus("Egghog");
  IslandManager::Get()->GoHomePet("Egghog", status);
  status.VisitTimeRemaining = -1;
  IslandManager::Get()->SimpleSpawnPet(Egghog(), status, false, false);
  return status.VisitTimeRemaining;
}

double GoldOfACombo() {
  return Stats().AdvancedFilterComboValue(*Database::Get()->BasicComboLookup.begin()->second);
}

double EffectOfACombo() {
  return Stats().AdvancedFilterComboEfficacy("Home", 10);
}

double JinglesOfAnItem() {
  const auto& items = Database::Get()->LootItemTemplates;
  const auto jingle = std::ranges::find_if(
      items, [](const auto& entry) { return entry.second->HasBehaviour("JingleCurrency"); });
  ActiveLootItem& item = ActiveLootItem::Create(nullptr);
  item.SyncToTemplate(*jingle->second, LootItemSource::FromBox);
  item.IsShiny = false;
  item.TrinketLevel = 0;
  const double before = Player().OwnedJingle;
  item.Tappable_OnTap();
  return Player().OwnedJingle - before;
}

double MilestoneBonus() {
  Stats().InvalidateTechMultiCache();
  return Stats().GetMilestoneBonus();
}

template <PetAction Action>
double LoveGained() {
  return Stats().AdvancedFilterLoveGainedForPetAction(Egghog(), Action, AffinityLevel::Perfect);
}

template <RarityClass Rarity>
double ValueOfAnItem() {
  const auto& items = Database::Get()->LootItemTemplates;
  const auto item = std::ranges::find_if(items, [](const auto& entry) {
    return entry.second->Rarity == Rarity && entry.second->HasIdentityTag("Home");
  });
  return Stats().AdvancedFilterSingleValue(*item->second, LootItemSource::FromBox, false, false, -1);
}

PetStatus& EgghogsStatus() {
  return *ThePlayer::Get()->SafeGetPetStatus("Egghog");
}

Generator Droppers() {
  return {&Egghog(), &EgghogsStatus()};
}

double IncomeOfAPet() {
  EgghogsStatus().RecalculateGeneratorRates(Egghog());
  return Droppers().Rate();
}

double PriceOfALimitBreak() {
  EgghogsStatus().StoredPrimaryLimitBreakCost = -1;
  return Droppers().GetDynamicLimitBreakCost();
}

double DroppersAfterALimitBreak() {
  Droppers().BreakLimit();
  return Droppers().Droppers();
}

double FeverAfterALimitBreak() {
  Droppers().BreakLimit();
  return Stats().AdvancedFilterPetGenerationSpeed(Egghog());
}

double IncomeAfterAHatch() {
  Hatching::MaybeStartHatchFever(Egghog());
  return IncomeOfAPet();
}

double LoveInPassing() {
  PetStatus& status = EgghogsStatus();
  status.PetPetCooldown = status.PetFeedCooldown = status.PetPlayCooldown = nullptr;
  status.RecalculateLoveGenerationRate(Egghog());
  return status.CurrentCombinedLoveGenerationRate;
}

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
  for (int i = 0; i < Tries; ++i) {
    status.FurnitureDevelopmentLevel = 0;
    lucky += Construction::Begin(Oven()).*Way;
  }
  return lucky;
}

double BuiltInAMinute() {
  constexpr double Left = 1e9;
  FurnitureStatus& status = *ThePlayer::Get()->GetFurnitureStatus(Oven().FurnitureGroupID);
  status.MyState = FurnitureState::UnderConstruction;
  status.TimeRegister = Left;
  TimedEventController::Get()->UpdateBuildingTimers(60);
  return Left - status.TimeRegister;
}

double IncomeOfAParty() {
  Player().ActiveBuffs.Remove("PartyMulti");
  IslandFurnitureDisplay& balloon =
      *TreehouseManager::Get()->DisplayOf(Database::Get()->GetBuildingByName("Balloon")->BuildingID);
  FurnitureDrops::Drop(balloon, *balloon.MyBT);
  balloon.Object().FindBelow<LiveDropper>()->Collect();
  return IncomeOfAPet();
}

double AskWith(std::string_view tag, double bonus, double (*ask)()) {
  Give(tag, bonus);
  Random::Rules().Seed(1);
  return ask();
}

using BonusesActTest = IslandFixture;

// Whoever gets the bonus sees it act, in the direction that its text promises.
TEST_F(BonusesActTest, EachChangesWhatItsTextSays) {
  enum Way { More, Less };
  const struct {
    std::string_view Tag;
    double Value;
    Way Promise;
    double (*Ask)();
  } cases[] = {
      {"CharmFreeModChanceFlat", 50, More, FreeForgings<FocusVariety::Charm>},
      {"RuneFreeModChanceFlat", 50, More, FreeForgings<FocusVariety::Rune>},
      {"CrystalFreeModChanceFlat", 50, More, FreeForgings<FocusVariety::Crystal>},
      {"FocusDoubleDustChanceFlat", 50, More, DoubledSacrifices},
      {"FocusQualityTierUpChanceFlat", 50, More, QualityOfFocuses},
      {"ForgeDiscountPercent", 20, Less, DustForImbuing},
      {"SacrificeBonusPercent", 50, More, DustFromASacrifice},
      {"TechnoRateReductionFlat", 2, More, EnchantmentPointsForSpending},
      {"EnchantmentGainPercent", 20, More, EnchantmentPointsForSpending},
      {"EnchantmentGainMulti", 2, More, EnchantmentPointsForSpending},
      {"EnchantmentDiscountPercent", 5, Less, CostOfAnEnchantment},
      {"OmniraGainBoostMulti", 2, More, OmnirasForEarning},
      {"BonusOmniraPointChanceFlat", 50, More, OmnirasForEarning},
      {"PetVisitTimeFlat", 600, More, LengthOfAVisit},
      {"PetVisitTimePercent", 20, More, LengthOfAVisit},
      {"PetVisitTimeMulti", 2, More, LengthOfAVisit},
      {"GenericComboValuePercent", 30, More, GoldOfACombo},
      {"ComboEffectPercent", 20, More, EffectOfACombo},
      {"JingleValueMulti", 2, More, JinglesOfAnItem},
      {"PassiveJingleGenerationFlat", 5, More, [] { return Stats().AdvancedFilterPassiveJingleRate(); }},
      {"TouchPowerPercent", 20, More, [] { return Stats().AdvancedFilterTouchPower(0); }},
      {"GeneratorOutputPercent", 20, More,
       [] { return Stats().AdvancedFilterGeneratorOutput(Egghog(), 1e6); }},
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
      {"StartJumpsFlat", 5, More, [] { return Stats().AdvancedFilterStartJumps(); }},
      {"JumpsPerPetFlat", 5, More, [] { return double(Stats().AdvancedFilterJumpsPerPet()); }},
      {"AttackDamagePerIslandLevelFlat", 5, More, [] { return Stats().AdvancedFilterTouchPower(0); }},
      {"TouchPowerPerTimesOmniraedFlat", 5, More, [] { return Stats().AdvancedFilterTouchPower(0); }},
      {"IncomeBoostPerAchievementFlat", 5, More, MilestoneBonus},
      {"IncomeBoostPerOmniraUpgradeFlat", 5, More, MilestoneBonus},
      {"PetPetLoveGainPercent", 50, More, LoveGained<PetAction::Pet>},
      {"PetPlayLoveGainPercent", 50, More, LoveGained<PetAction::Play>},
      {"PetFeedLoveGainPercent", 50, More, LoveGained<PetAction::Feed>},
      {"CommonItemFromBoxValuePercent", 20, More, ValueOfAnItem<RarityClass::Common>},
      {"RareItemFromBoxValuePercent", 20, More, ValueOfAnItem<RarityClass::Rare>},
      {"FocusInventorySlotsFlat", 1, More,
       [] { return double(Stats().AdvancedFilterTotalInventorySlots()); }},
      {"LaunchSpeedBoostPerPetFlat", 5, More, [] { return double(Stats().AdvancedFilterFlightSpeed()); }},
  };
  Open("late-game");
  for (const auto& [tag, value, promise, ask] : cases) {
    const double without = tag.ends_with("Multi") ? 1 : 0;
    const double before = AskWith(tag, without, ask), after = AskWith(tag, value, ask);
    EXPECT_TRUE(promise == More ? after > before : after < before) << tag << ": " << before << ", " << after;
    Give(tag, without);
  }
}

TEST_F(BonusesActTest, ACombosOwnBonusesRaiseItsGold) {
  Open("late-game");
  const ComboTemplate& combo = *Database::Get()->BasicComboLookup.begin()->second;
  const std::string& tribe = combo.ComboIdentityTags.at(0);
  double gold = GoldOfACombo();
  for (const std::string& tag : {tribe + "ComboValuePercent", tribe + "ComboValueMulti",
                                 combo.ComboName + "SpecificComboValueMulti"}) {
    Give(tag, 50);
    EXPECT_GT(GoldOfACombo(), 1.2 * gold) << tag;
    gold = GoldOfACombo();
  }
}

}  // namespace
}  // namespace omnira
