/*
 * Rolls, words, checks and claims the goals that pets set. A PetStatus keeps just the goal's name,
 * its level and the number of claims; the definition is looked up by that name, and the
 * requirement by the level. The requirement is one number whose meaning depends on StatToCheck: an
 * amount to reach, the index of a wreck or the id of a combo. Claim moves the level on before it
 * rolls, so that the next goal suits the new level.
 */
#include "pets/care/PetGoals.h"

#include <algorithm>
#include <array>

#include "columns/records/AugmentedWreckTemplate.h"
#include "columns/records/ComboTemplate.h"
#include "columns/records/LootItemTemplate.h"
#include "columns/records/WreckTemplate.h"
#include "engine/scene/Log.h"
#include "foundation/Decoration.h"
#include "foundation/Helpers.h"
#include "foundation/NumberTexts.h"
#include "foundation/Numbers.h"
#include "foundation/Texts.h"
#include "foundation/definitions/Database.h"
#include "pets/records/PetGoalerDefinition.h"
#include "pets/records/PetStatus.h"
#include "pets/records/PetTemplate.h"
#include "state/player/ThePlayer.h"
#include "state/records/Counters.h"
#include "state/stats/PassiveIncome.h"

namespace omnira::PetGoals {
namespace {

constexpr std::string_view ComboGained = "Special-ComboGained";
constexpr std::string_view EpicItemOwned = "Special-EpicItemOwnedFromBiome";
constexpr std::string_view BoxOpenedSingleTouch = "Special-BoxOpenedSingleTouch";

// Levels count from 1. With five requirements, level 1 reads the first, and level 9 reads the
// fifth, as does every level above 5. The list must hold at least one.
double Requirement(const PetGoalerDefinition& goal, int level) {
  return goal.GoalerRequirements.at(std::clamp(level, 1, int(goal.GoalerRequirements.size())) - 1);
}

const std::string& WreckName(double index) {
  return Database::Get()->GetWreckByIndex(RoundToInt(index)).BaseWreck->WreckName;
}

const ComboTemplate& Combo(double id) {
  return Database::Get()->GetComboByID(RoundToInt(id));
}

using Helpers::Styled;

// What "@" stands for.
std::string NameOf(double required, std::string_view kind) {
  if (kind == ComboGained) {
    const ComboTemplate& combo = Combo(required);
    std::string name =
        Styled(Database::Get()->GetLootItemByName(combo.RequiredItem1).PrimaryTribeTag, combo.ComboName) +
        " <size=130%>";
    for (const LootItemTemplate* item : combo.CompiledContents)
      name += "<sprite name=" + item->SpriteName + '>';
    return name + "</size>";
  }
  if (kind == EpicItemOwned)
    return Styled(WreckName(required), GetEpicItemForEpicItemGoaler(WreckName(required))->DisplayName);
  if (kind == BoxOpenedSingleTouch || kind == Counters::LifetimeLastMilestoneWreck)
    return Styled(WreckName(required), WreckName(required));
  return std::to_string(RoundToInt(required));
}

}  // namespace

const PetGoalerDefinition& RollGoaler(int level) {
  // The tier asked for is capped at the largest MaxTierRoll less one. If that largest is 8, level
  // 3 asks for tier 3 and level 11 for tier 7.
  int highest = 1;
  for (const auto& [name, goal] : Database::Get()->PetGoalerLookup)
    highest = std::max(highest, goal->MaxTierRoll - 1);
  return Database::Get()->GetRandomGoalerForTier(std::min(level, highest));
}

const PetGoalerDefinition& RollNextGoaler(const PetTemplate& pet, int level) {
  // A first claim adds exactly one level, so a pet that starts at level 1 arrives here with 2.
  if (pet.PetName == "Egghog" && level == 2) return *Database::Get()->PetGoalerLookup.At("ReachDistance");
  return RollGoaler(level);
}

const PetGoalerDefinition& CurrentGoaler(PetStatus& status) {
  // An empty or unknown name is replaced and written back, so that later calls answer with the
  // same goal. This is why callers need a status they can change.
  if (!Database::Get()->PetGoalerLookup.Has(status.CurrentGoaler)) {
    status.CurrentGoalerLevel = std::max(1, status.CurrentGoalerLevel);
    status.CurrentGoaler = RollGoaler(status.CurrentGoalerLevel).GoalerDefinitionName;
  }
  return *Database::Get()->PetGoalerLookup.At(status.CurrentGoaler);
}

std::string RectifyFriendlyText(const PetGoalerDefinition& goal, int level) {
  const double required = Requirement(goal, level);
  std::string text = goal.GoalerFriendlyText;
  if (goal.GoalerDefinitionName == "BuildSpeedMulti" && ThePlayer::Get()->GetBestIslandLevelReached() >= 20)
    text = ReplaceAll(text, "Increase your Build Speed to", "Increase your Effective Build Speed to");
  // A text with "$" gets the number and is done; an "@" in the same text would stay as it is.
  if (Contains(text, "$")) return ReplaceAll(text, "$", Helpers::StringFormatBigNumber(required, true));
  return ReplaceAll(text, "@", NameOf(required, goal.StatToCheck));
}

bool IsGoalerCompleted(const PetGoalerDefinition& goal, int level) {
  const ThePlayer& player = *ThePlayer::Get();
  const double required = Requirement(goal, level);
  const std::string& kind = goal.StatToCheck;
  // The special kinds come before the comparisons by DataType, because their requirement names a
  // thing and is no amount to compare with a counter.
  if (kind == EpicItemOwned)
    return player.data.Inventory.Has(GetEpicItemForEpicItemGoaler(WreckName(required))->DisplayName);
  if (kind == BoxOpenedSingleTouch)
    return player.GetSimpleStat(
               Counters::Lifetime(WreckName(required) + Counters::BoxesOpenedInSingleTouch)) > 0;
  if (kind == ComboGained) return player.data.ComboInventory.Has(Combo(required).ComboName);
  if (goal.DataType == "Int") return required <= player.GetSimpleStat(kind);
  if (goal.DataType == "Double") return required <= player.GetDoubleStat(kind);
  // A goal of any other DataType counts as unmet, so it can't be claimed.
  Log::Warning("Unable to discover completion status for " + goal.GoalerDefinitionName);
  return false;
}

const LootItemTemplate* GetEpicItemForEpicItemGoaler(std::string_view wreckName) {
  const LootItemTemplate* rarest = nullptr;
  for (const auto& [name, item] : Database::Get()->LootItemTemplates) {
    if (!item->EligibleForFetch || item->PrimaryTribeTag != wreckName) continue;
    // A lower SpawnWeight counts as rarer. Between equals, the one met first stays.
    if (!rarest || item->SpawnWeight < rarest->SpawnWeight) rarest = item;
  }
  return rarest;
}

int GetAmountToAddToGoalerLevelAfterCompletingThisLevel(int increments) {
  // The division drops the remainder: claims 0 and 1 add one level, 2 and 3 add two, and from 4 on
  // it is three.
  return std::clamp(1 + increments / 2, 1, 3);
}

bool CanClaim(PetStatus& status) {
  // It makes no difference whether the level is read before or after CurrentGoaler has raised it
  // to 1, since Requirement treats anything lower as 1.
  return IsGoalerCompleted(CurrentGoaler(status), status.CurrentGoalerLevel);
}

void Claim(const PetTemplate& pet, PetStatus& status) {
  // The step is worked out from the claims before this one, and only then does the count go up.
  // The passive rate is recalculated after both, as the multiplier depends on the new count.
  status.CurrentGoalerLevel +=
      GetAmountToAddToGoalerLevelAfterCompletingThisLevel(status.CurrentGoalerIncrements++);
  status.CurrentGoaler = RollNextGoaler(pet, status.CurrentGoalerLevel).GoalerDefinitionName;
  PassiveIncome::Get()->HardRecalculatePassiveRate();
  ThePlayer::Get()->Flush();
}

}  // namespace omnira::PetGoals
