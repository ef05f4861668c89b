// What items, combos and pets are worth.

#include <algorithm>
#include <array>
#include <cmath>
#include <string>
#include <utility>

#include "columns/records/AugmentedWreckTemplate.h"
#include "columns/records/ComboTemplate.h"
#include "columns/records/LootItemTemplate.h"
#include "columns/records/WreckTemplate.h"
#include "engine/scene/Log.h"
#include "foundation/Biomes.h"
#include "foundation/NumberTexts.h"
#include "foundation/Numbers.h"
#include "foundation/Texts.h"
#include "foundation/definitions/Database.h"
#include "pets/records/PetTemplate.h"
#include "state/player/ThePlayer.h"
#include "state/records/Counters.h"
#include "state/stats/BattlefieldFilter.h"
#include "state/stats/FilterSquirrel.h"
#include "state/stats/PassiveIncome.h"
#include "upgrades/records/CatapultRank.h"
#include "upgrades/records/ExperienceLevel.h"

namespace omnira {

namespace {

// Three biomes share a quarter. The stem of its tags; none for what lies beyond the proper biomes.
std::string QuarterOf(std::string_view tribe) {
  // A name that is not among the biomes gets the length of Biomes as its place.
  const auto place = std::ranges::find(Biomes, tribe, &Biome::Name) - Biomes;
  if (place >= LastProperBiomeID) return "";
  // The division drops the remainder: places 0 to 2 give Q1 and places 3 to 5 give Q2, so place 7
  // yields "Q3GenericItemValue".
  return "Q" + std::to_string(place / 3 + 1) + "GenericItemValue";
}

// The factors that the deepest wrecks add to the boost of boxes, from wreck 20 on.
constexpr double DeepBoosts[] = {1.25, 1.75, 3, 2, 2, 2};

// An item whose rarity has no entry here gets no adjustment by rarity when it comes from a box.
constexpr std::pair<RarityClass, FilterRequest> FromBoxValues[] = {
    {RarityClass::Common, FilterRequest::CommonItemFromBoxValue},
    {RarityClass::Uncommon, FilterRequest::UncommonItemFromBoxValue},
    {RarityClass::Rare, FilterRequest::RareItemFromBoxValue}};

// An item of these tribes is worth some seconds of the pets' income, the rarer the more.
constexpr std::pair<std::string_view, FilterRequest> SecondsGains[] = {
    {"Coin", FilterRequest::CoinSecondsGain},
    {"Gem", FilterRequest::GemSecondsGain},
    {"Fossil", FilterRequest::FossilSecondsGain}};
// Indexed by the number of the rarity. The 0 in front turns the whole product to 0, which the
// caller takes as no minimum.
constexpr std::array<double, 6> SecondsFactors = {0, 1, 2, 5, 20, 20};  // by rarity

}  // namespace

// The lists are built once per display name and depend only on the item's name, tribe and rarity,
// not on the player's state. Items with the same display name therefore share the lists of
// whichever was asked for first.
const TribalTagLists& BattlefieldFilter::TagsOf(const LootItemTemplate& item) {
  if (const TribalTagLists* known = itemTags_.Find(item.DisplayName)) return *known;
  const std::string& tribe = item.PrimaryTribeTag;
  const std::string specific = item.DisplayName + "SpecificItemValue";
  TribalTagLists tags{
      .Flat = {Tag("GenericItemValueFlat")},
      .Percent = {Tag("GenericItemValuePercent")},
      .TribalPercent = {Tag(tribe + "ItemValuePercent")},
      .Multi = {Tag("GenericItemValueMulti"), Tag(specific + "Multi"), Tag(tribe + "ItemValueMulti")}};
  if (const std::string quarter = QuarterOf(tribe); !quarter.empty()) {
    tags.TribalPercent.push_back(Tag(quarter + "Percent"));
    tags.Multi.push_back(Tag(quarter + "Multi"));
  }
  // Only these two rarities have a tag of their own within the tribe; items of other rarities get
  // just the plain tribal percentage.
  if (item.Rarity == RarityClass::Uncommon)
    tags.TribalPercent.push_back(Tag(tribe + "UncommonItemValuePercent"));
  if (item.Rarity == RarityClass::Rare) tags.TribalPercent.push_back(Tag(tribe + "RareItemValuePercent"));
  // The item's own percentage joins the tribal ones in a single list, while its own multiplier is
  // in Multi beside the generic one.
  tags.TribalPercent.push_back(Tag(specific + "Percent"));
  return itemTags_.Add(item.DisplayName, std::move(tags));
}

// Works in a fixed order: the base value, then flat, percentage and multiplier tags through
// FilterFATM, then the factors of pets, box, milestones, ascension and jingles. An item from a box
// finally gets a minimum from the passive income. A squirrel, where given, receives the stages in
// the same order.
double BattlefieldFilter::AdvancedFilterSingleValue(const LootItemTemplate& item, LootItemSource source,
                                                    bool persistentOnly, bool ignoreBoxPrestige,
                                                    int bonusTiers, FilterSquirrel* squirrel) {
  const PlayerData& data = ThePlayer::Get()->data;
  const bool isFromBox = source == LootItemSource::FromBox;
  const double island = data.CachedAdvancementLevelValueBonus;
  // The bonus is kept as a fraction and used as a whole percentage: 0.254 becomes 25.
  const double chests = RoundToInt(data.ProgressiveStatIncomeBonus * 100);
  // For other sources the 0 drops out of the sum of percentages below, so one call of FilterFATM
  // serves both cases.
  const double launcher = isFromBox ? GetPercentBoostFromLauncherForBox(true) : 0;
  // The pending stages must be queued before FilterFATM runs, because it places them behind its
  // own base percentages. The base value is recorded now so that it stands ahead of whatever the
  // calculation adds.
  if (squirrel) {
    const auto addPending = [&](std::string label, const std::string& percent, double value) {
      squirrel->PendingCheekyNuts.push_back(
          {std::move(label), "+" + percent + "%", value, FilterStageType::Additive});
    };
    addPending("Island Level Bonus", PlainText(island), island);
    addPending("Master Chest Bonus", PlainText(chests), chests);
    if (isFromBox) addPending("Launcher Value", Helpers::StringFormatBigNumber(launcher, true), launcher);
    squirrel->AddStage("Base Value", "", item.GetNoPrestigeBaseValue(), FilterStageType::Multiplicative);
  }

  double value = item.GetBaseAlgoGoldValue(!ignoreBoxPrestige, bonusTiers, squirrel);
  // The three bonuses are added to each other, not multiplied: island 10, chests 25 and launcher
  // 40 go in as a single 75 percent.
  value = FilterFATM(value, TagsOf(item), persistentOnly, island + chests + launcher, squirrel);
  // The value is changed before the stage is recorded, since a stage shows the value after it.
  const auto multiply = [&](const char* label, double factor) {
    value *= factor;
    if (squirrel) squirrel->AddFactor(label, factor, value);
  };
  multiply("Excel Pet Bonus", GetExcelPetCamraderieBonus());
  // The generic box request starts from 1 and so yields a factor. The request for the rarity takes
  // the running value as its input instead, and its result replaces that value.
  if (isFromBox) {
    multiply("Box Value", SimpleFilter(FilterRequest::GenericBoxValue, 1));
    for (const auto& [rarity, request] : FromBoxValues)
      if (rarity == item.Rarity) value = SimpleFilter(request, value, squirrel);
  }
  multiply("Enchantment Bonuses", GetMilestoneBonus());
  multiply("Ascension Bonuses", data.CurrentAscensionIncomeMultiplier);
  multiply("Jingles Bonus", data.JingleIncomeMultiplier);
  if (!isFromBox) return value;
  const double atLeast = GetTimeBasedRedirectValue(item);
  // A minimum of 0 means that none applies. Otherwise the larger one wins: a value of 500 with a
  // minimum of 800 returns 800.
  return atLeast > 0 ? std::max(value, atLeast) : value;
}

// Multiplies the seconds granted to the tribe by the factor of the rarity and by the income per
// second. With 30 seconds, a factor of 5 and an income of 4 a second, the item is worth at least
// 600.
double BattlefieldFilter::GetTimeBasedRedirectValue(const LootItemTemplate& item) const {
  const auto gain = std::ranges::find(SecondsGains, item.PrimaryTribeTag,
                                      &std::pair<std::string_view, FilterRequest>::first);
  const auto& income = PassiveIncome::Get();
  // Both checks have to come before the next line, which reads through gain and income. Other
  // tribes, or no passive income yet, give 0.
  if (gain == std::end(SecondsGains) || !income) return 0;
  return SimpleFilter(gain->second, 0) * SecondsFactors.at(int(item.Rarity)) * income->PetGenerationRate;
}

// Uses just the generic item tags. There is no source to choose, so the launcher's boost is always
// added, while the island and chest percentages and the later factors of AdvancedFilterSingleValue
// are not.
double BattlefieldFilter::AdvancedFilterTribelessValue(double value, bool persistentOnly) {
  const TribalTagLists tags{.Flat = {Tag("GenericItemValueFlat")},
                            .Percent = {Tag("GenericItemValuePercent")},
                            .Multi = {Tag("GenericItemValueMulti")}};
  return FilterFATM(value, tags, persistentOnly, GetPercentBoostFromLauncherForBox(true));
}

// Like the tribeless value, with the tribe's own percentage and multiplier on top. The tags for
// quarter, rarity and single items stay out, as no item is known here.
double BattlefieldFilter::AdvancedFilterTribalOnlyValue(std::string_view tribe, double value,
                                                        bool persistentOnly) {
  const std::string own = std::string(tribe) + "ItemValue";
  const TribalTagLists tags{.Flat = {Tag("GenericItemValueFlat")},
                            .Percent = {Tag("GenericItemValuePercent")},
                            .TribalPercent = {Tag(own + "Percent")},
                            .Multi = {Tag("GenericItemValueMulti"), Tag(own + "Multi")}};
  return FilterFATM(value, tags, persistentOnly, GetPercentBoostFromLauncherForBox(true));
}

// Raises the launcher's percentage by the hybrid percentage: 50 with a hybrid of 20 becomes 50 *
// 120 / 100 = 60.
double BattlefieldFilter::GetBoxValuePercentBoost(bool includeBiome) const {
  return GetPercentBoostFromLauncherForBox(includeBiome) *
         (GetComputed("LauncherHybridPercent", false) + 100) / 100;
}

// The result is a percentage, not a factor. Only the part from the rank loses its decimals: a
// level value of 40 and a rank value of 12.7 make 52, which a biome bonus of 2 turns into 104.
double BattlefieldFilter::GetPercentBoostFromLauncherForBox(bool includeBiome) const {
  const PlayerData& data = ThePlayer::Get()->data;
  const Database& database = *Database::Get();
  const double launcher = database.ExperienceLevelLookup.At(data.CurrentLauncherExperienceLevel)->BaseValue +
                          std::trunc(database.LauncherRanks.At(data.LauncherQuality)->ValueRankedValue);
  return includeBiome ? GetBiomeBoxValueBonus(-1) * launcher : launcher;
}

// A factor that is 1 while the request is off, 2 up to wreck 6, and then grows with the distance
// beyond wreck 6. For wreck 11 that distance is 5: 2 to the power of 2, times 0.1, plus 25 gives
// 25.4.
double BattlefieldFilter::GetBiomeBoxValueBonus(int headWreckID) const {
  if (SimpleFilter(FilterRequest::BiomeBoxMultiEnabled, 0) == 0) return 1;
  // -1 asks for the wreck that the launcher leads to. It has to be replaced before the clamp,
  // which would turn it into wreck 1.
  if (headWreckID == -1) headWreckID = Database::Get()->GetLauncherBasedHeadwreck(true).WreckID;
  // The upper limit also protects the lookup in DeepBoosts, whose six entries cover wrecks 20 to
  // 25. A longer range needs more entries there.
  const int wreck = std::clamp(headWreckID, 1, 25);
  if (wreck < 7) return 2;
  const double beyond = wreck - 6;
  const double bonus = std::pow(0.4 * beyond, 0.4 * beyond) * 0.1 + beyond * beyond;
  return wreck < 20 ? bonus : bonus * DeepBoosts[wreck - 20];
}

// The first identity tag selects the tribal tags, and at() throws for a combo without one. A
// single combo can only have a multiplier of its own, found by its name.
double BattlefieldFilter::AdvancedFilterComboValue(const ComboTemplate& combo) {
  const std::string tribe = combo.ComboIdentityTags.at(0) + "ComboValue";
  const TribalTagLists tags{
      .Flat = {Tag("GenericComboValueFlat")},
      .Percent = {Tag("GenericComboValuePercent")},
      .TribalPercent = {Tag(tribe + "Percent")},
      .Multi = {Tag("GenericComboValueMulti"), Tag(combo.ComboName + "SpecificComboValueMulti"),
                Tag(tribe + "Multi")}};
  return FilterFATM(combo.GetAlgoGoldValue(), tags, false);
}

// The same tiers as for values, applied to the strength of a combo's effect; the caller supplies
// the base.
double BattlefieldFilter::AdvancedFilterComboEfficacy(std::string_view tribe, double effectValue) {
  const std::string own = std::string(tribe) + "ComboEffect";
  const TribalTagLists tags{.Flat = {Tag("ComboEffectFlat")},
                            .Percent = {Tag("ComboEffectPercent")},
                            .TribalPercent = {Tag(own + "Percent")},
                            .Multi = {Tag(own + "Multi"), Tag("ComboEffectMulti")}};
  return FilterFATM(effectValue, tags, false);
}

// The item's first identity tag is looked up as the name of a wreck. The comparison is strict: at
// advancement level 5, items of wreck 4 may combine and those of wreck 5 may not. An unknown wreck
// gives false.
bool BattlefieldFilter::AdvancedFilterAllowCombinations(const LootItemTemplate& item) const {
  const AugmentedWreckTemplate* home = Database::Get()->GetWreckByName(item.IdentityTags.at(0));
  return home && home->BaseWreck->WreckID < ThePlayer::Get()->data.CurrentAdvancementLevel;
}

// Keyed by the address of the template, so a template has to stay where it is for as long as its
// entry is used. Only the first call for a pet fills the entry.
const BattlefieldFilter::PetTags& BattlefieldFilter::TagsOf(const PetTemplate& pet) {
  const auto [tags, isNew] = petTags_.try_emplace(&pet);
  if (isNew) {
    const std::string output = pet.HomeWreckName + "GeneratorOutput";
    tags->second.Output = {.Flat = {Tag("GeneratorOutputFlat")},
                           .Percent = {Tag("GeneratorOutputPercent")},
                           .TribalPercent = {Tag(output + "Percent")},
                           .Multi = {Tag(output + "Multi"), Tag("GeneratorOutputMulti"),
                                     Tag(pet.PetName + "GeneratorOutputMulti")}};
    // Speed takes over the general lists of its request and adds only the percentage for the pet's
    // home wreck.
    const TagLists& speed = TagsOf(FilterRequest::PetGenerationSpeed);
    tags->second.Speed = {.Flat = speed.Flat,
                          .Percent = speed.Percent,
                          .TribalPercent = {Tag(pet.HomeWreckName + "PetGenerationSpeedPercent")},
                          .Multi = speed.Multi};
  }
  return tags->second;
}

double BattlefieldFilter::AdvancedFilterGeneratorOutput(const PetTemplate& pet, double input,
                                                        FilterSquirrel* squirrel) {
  const double value = FilterFATM(input, TagsOf(pet).Output, false, 0, squirrel);

  float percent = SimpleFilter(FilterRequest::GeneratorOutputPerExcelPet, 0.f);
  // Without the bonus no stage is recorded either.
  if (percent == 0) return value;
  // A fraction counts half: 0.4 is 20 percent.
  if (percent < 1) percent *= 50;
  // Grows linearly with the number of Excel pets: 5 percent and 4 pets give 1.2, and a fraction of
  // 0.4 with 3 pets gives 0.2 * 3 + 1 = 1.6.
  const float factor = percent / 100 * float(ThePlayer::Get()->GetExcelPetCount()) + 1;
  if (squirrel) squirrel->AddFactor("Focus: Per Excel Pet Bonus", factor, value * factor);
  return value * factor;
}

// Starting from 1 makes the result a plain factor, by which PassiveIncome multiplies a pet's rate.
float BattlefieldFilter::AdvancedFilterPetGenerationSpeed(const PetTemplate& pet) {
  return float(FilterFATM(1, TagsOf(pet).Speed, false));
}

// The percentages of the pets add up before they become a factor: 3 percent each for 20 pets is 60
// percent, so 1.6.
double BattlefieldFilter::GetExcelPetCamraderieBonus() const {
  const double percent =
      double(SimpleFilter(FilterRequest::GenericValuePerExcelPet, 0)) * ThePlayer::Get()->GetExcelPetCount();
  return float(percent) / 100 + 1;
}

float BattlefieldFilter::GetExcelPetCamraderieBonusWithFakeTier() const {
  const double perPet = SimpleFilter(FilterRequest::GenericValuePerExcelPet, 0) + 20.;
  const float bonus = float(perPet * ThePlayer::Get()->GetExcelPetCount()) / 100 + 1;
  Log::Info("net camra is " + PlainText(bonus));
  return bonus;
}

// Adds all milestone percentages before turning them into one factor, so they do not compound. A
// tech bonus of 10 and 2 percent for each of 30 achievements give 70 percent, a factor of 1.7.
double BattlefieldFilter::GetMilestoneBonus() const {
  const ThePlayer& player = *ThePlayer::Get();
  const std::pair<FilterRequest, int> milestones[] = {
      {FilterRequest::IncomeBoostPerAchievement, player.GetTotalCheevsClaimed()},
      {FilterRequest::IncomeBoostPerOmniraUpgrade, player.GetTotalOmniraCardsClaimed()},
      {FilterRequest::IncomeBoostPerDropper, player.GetTotalDroppersOwned()},
      {FilterRequest::IncomeBoostPerBoxOpened, player.GetSimpleStat(Counters::BoxesOpened)}};
  double percent = SimpleFilter(FilterRequest::TechIncomeMultiplier, 0.);
  // The conversion comes before the multiplication, so a large count cannot overflow an integer
  // product.
  for (const auto& [boost, count] : milestones) percent += double(SimpleFilter(boost, 0)) * count;
  return percent / 100 + 1;
}

}  // namespace omnira
