/*
 * Looks up special foods and toys by display name in one fixed table and turns the row into texts,
 * a level requirement or an effect. MaybeProcAdvanced carries the effect out: Royal Jelly, Nectar
 * and the Jingle items register a timed buff, while Ambrosia rewrites the pet's status. Ordinary
 * items have no row, so MaybeProcAdvanced passes over them, and the questions that go through
 * RuleFor throw. Ambrosia's reset raises AmbrosiasConsumed, from which the level for the next one
 * is worked out.
 */
#include "pets/care/AdvancedFoodAndToyController.h"

#include <algorithm>
#include <stdexcept>

#include "columns/records/LootItemTemplate.h"
#include "foundation/Guid.h"
#include "foundation/NumberTexts.h"
#include "pets/care/PetInspectionGui.h"
#include "pets/records/PetStatus.h"
#include "pets/records/PetTemplate.h"
#include "shell/juice/Flasher.h"
#include "state/player/ThePlayer.h"
#include "state/records/Buff.h"
#include "state/records/BuffIdentifiers.h"
#include "state/stats/BattlefieldFilter.h"
#include "state/stats/PassiveIncome.h"

namespace omnira {
namespace {

enum class Effect { RoyalJelly, Nectar, Ambrosia, Jingle };

struct AdvancedFoodAndToyDefinition {
  std::string_view DisplayName;
  std::string_view ConsumeString;
  Effect Does;
  float JingleAMinute = 0;
};

// DisplayName must match the item's own name to the letter, with the "Food: " or "Toy: " in front.
// A row without a fourth value has a JingleAMinute of 0, which only the Jingle effect reads.
constexpr AdvancedFoodAndToyDefinition AdvancedDefs[] = {
    {"Food: Royal Jelly", "Regal!", Effect::RoyalJelly},  {"Food: Nectar", "Sweet!", Effect::Nectar},
    {"Food: Ambrosia", "Tabula Rasa!", Effect::Ambrosia}, {"Food: Gingerbread", "Jingle!", Effect::Jingle, 6},
    {"Food: Candy Cane", "Jingle!", Effect::Jingle, 10},  {"Food: Panettone", "Jingle!", Effect::Jingle, 12},
    {"Food: Fudge", "Jingle!", Effect::Jingle, 18},       {"Toy: Nutcracker", "Jingle!", Effect::Jingle, 6},
    {"Toy: Doll", "Jingle!", Effect::Jingle, 10},         {"Toy: Sketcher", "Jingle!", Effect::Jingle, 12},
    {"Toy: Drum", "Jingle!", Effect::Jingle, 18},
};

const AdvancedFoodAndToyDefinition* FindRule(const LootItemTemplate& item) {
  const auto* found =
      std::ranges::find(AdvancedDefs, item.DisplayName, &AdvancedFoodAndToyDefinition::DisplayName);
  return found == std::end(AdvancedDefs) ? nullptr : found;
}

// IsSpecial goes by the item's flags and this by the table, so an item that is flagged but has no
// row throws here.
const AdvancedFoodAndToyDefinition& RuleFor(const LootItemTemplate& item) {
  if (const auto* rule = FindRule(item)) return *rule;
  throw std::out_of_range(item.DisplayName + " is no special food or toy");
}

// The first Ambrosia needs level 20, the second 24, the third 28.
int LevelForAmbrosia(const PetStatus& status) {
  return 20 + 4 * status.AmbrosiasConsumed;
}

std::string DescribeAmbrosia(const PetTemplate& pet, const PetStatus& status) {
  // Levels count from 0, so 41 entries make 40 the last level. With five Ambrosias eaten the next
  // asks for 20 + 4 * 5 = 40, which is still named; with six it asks for 44, and the text says
  // that the pet has had its fill.
  const int level = LevelForAmbrosia(status), lastLevel = int(pet.LevelDataList.size()) - 1;
  const std::string needs =
      level > lastLevel ? "Has had its fill" : "Requires Level " + std::to_string(level);
  const bool opensLevels = status.GetLoveLevelCap(pet) < lastLevel;
  return std::string(
             "• Resets this pet to Level 0 \n• -5 To Dropper Level\n• <style=Love>Love</style> Gain "
             "is permanently doubled \n") +
         (opensLevels ? "• Maximum Pet Level +4\n" : "") +
         (status.ActiveLoveLevel < level ? "<size=80%><i><color=#a00>" + needs + "</i></size></color>"
                                         : "<size=80%><i>" + needs + "</i></size>");
}

// The amount shown has gone through the JingleValue filter; GenerateJingle registers the plain one
// from the table.
std::string DescribeJingle(double aMinute) {
  const double rate = BattlefieldFilter::Get()->SimpleFilter(FilterRequest::JingleValue, aMinute);
  return "• Generate <style=Jingle>" + Helpers::StringFormatBigNumber(rate) +
         " Jingle</style><size=80%>/m</size>";
}

// The identifier is the same whenever the same pet gets the same treat, whereas GenerateJingle
// makes a new one each time.
void DoubleForTwoHours(const PetTemplate& pet, const std::string& name, const std::string& tag) {
  BattlefieldFilter::Get()->RegisterBuff({.FriendlyName = name,
                                          .BuffIdentifier = name + pet.PetName,
                                          .ExpiryType = BuffExpiryType::Time,
                                          .ExpiryValue = 2 * Helpers::OneHour,
                                          .FilterTag = tag,
                                          .FilterValue = 2,
                                          .StringHint = pet.PetName,
                                          .IsPetEffect = true,
                                          .PetEffectDisplayName = name});
}

// Each has an identifier of its own, so that they add up.
void GenerateJingle(const PetTemplate& pet, float aMinute) {
  BattlefieldFilter::Get()->RegisterBuff(
      {.FriendlyName = "Jingles",
       .BuffIdentifier = NewGuid(),
       .ExpiryType = BuffExpiryType::Time,
       .ExpiryValue = float(BattlefieldFilter::GetPetActionCooldown(PetAction::Feed)),
       .FilterTag = "PassiveJingleGenerationFlat",
       .FilterValue = aMinute,
       .StringHint = pet.PetName,
       .IsPetEffect = true,
       .PetEffectDisplayName = "Generating Jingle"});
}

void BeginAnew(const PetTemplate& pet, PetStatus& status) {
  ++status.AmbrosiasConsumed;
  // Both drop by 5 but stay at 1 or more: 8 becomes 3, and 4 becomes 1 rather than -1.
  for (int* breaks : {&status.PrimaryGeneratorPrestiges, &status.SecondaryGeneratorPrestiges})
    *breaks = std::max(1, *breaks - 5);
  status.StoredPrimaryLimitBreakCost = status.StoredSecondaryLimitBreakCost = -1;
  status.ActiveLoveLevel = 0;
  status.CurrentLove = 1;
  status.PetPetCooldown = nullptr;
  if (status.VisitTimeRemaining > 0) status.RegisterBuffs(pet);
  // Templates are compared by address, so pet has to be the same object that the inspection shows.
  // For another pet the reset is done by now, and just the redraw and the flash are left out.
  if (PetInspectionGui::PetOnShow() != &pet) return;
  PetInspectionGui::Get()->SetupForPet(pet);
  Flasher::Get()->RequestFlash({1, 0.92f, 0.016f}, 0.1f, 0.4f, 1);
}

}  // namespace

bool AdvancedFoodAndToyController::IsSpecial(const LootItemTemplate& item) {
  return item.IsAdvancedFood() || item.IsAdvancedToy();
}

std::string AdvancedFoodAndToyController::GetTextForLit(const LootItemTemplate& item,
                                                        const PetTemplate& pet) {
  const auto& rule = RuleFor(item);
  switch (rule.Does) {
    case Effect::RoyalJelly:
      return "• <style=Gold>Gold</style> drops are doubled\n• Effect lasts two hours";
    case Effect::Nectar:
      return "• <style=Love>Love</style> gain is doubled\n• Effect lasts two hours";
    case Effect::Ambrosia:
      return DescribeAmbrosia(pet, *ThePlayer::Get()->SafeGetPetStatus(pet.PetName));
    case Effect::Jingle:
      break;
  }
  return DescribeJingle(rule.JingleAMinute);
}

std::string_view AdvancedFoodAndToyController::GetConsumeStringFor(const LootItemTemplate& item) {
  return RuleFor(item).ConsumeString;
}

int AdvancedFoodAndToyController::GetLevelRequirementForAdvancedConsumable(const LootItemTemplate& item,
                                                                           const PetStatus& status) {
  // Level 0 already passes -1, so IsOldEnoughFor is true for a special item that asks for no
  // level.
  return RuleFor(item).Does == Effect::Ambrosia ? LevelForAmbrosia(status) : -1;
}

bool AdvancedFoodAndToyController::IsOldEnoughFor(const LootItemTemplate& item, const PetStatus& status) {
  return status.ActiveLoveLevel >= GetLevelRequirementForAdvancedConsumable(item, status);
}

void AdvancedFoodAndToyController::MaybeProcAdvanced(const LootItemTemplate& item, const PetTemplate& pet,
                                                     PetStatus& status) {
  // Ordinary items come through here as well, so this uses FindRule, which gives null, and not
  // RuleFor, which would throw.
  const auto* rule = FindRule(item);
  if (!rule) return;
  switch (rule->Does) {
    case Effect::RoyalJelly:
      DoubleForTwoHours(pet, "Royal Jelly", pet.PetName + "GeneratorOutputMulti");
      break;
    case Effect::Nectar:
      DoubleForTwoHours(pet, "Nectar", BuffIdentifiers::PetLoveTag);
      break;
    case Effect::Ambrosia:
      BeginAnew(pet, status);
      break;
    case Effect::Jingle:
      GenerateJingle(pet, rule->JingleAMinute);
      break;
  }
  // The effect may have changed buffs or the pet's status, so the passive rate is worked out after
  // the switch.
  PassiveIncome::Get()->HardRecalculatePassiveRate();
  if (PetInspectionGui::PetOnShow()) PetInspectionGui::Get()->UpdateEffects();
}

}  // namespace omnira
