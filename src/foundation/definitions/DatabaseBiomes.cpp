/*
 * Answers questions that tie definitions to a wreck or a habitat, and finds the jobs that the
 * player's belongings open up. The queries filter the Database's own tables and hand out the
 * pointers stored there, so callers own nothing they receive. The project query also reads the
 * inventory and the habitat levels, so its answer changes with play.
 */
#include <algorithm>
#include <limits>

#include "columns/records/LootItemTemplate.h"
#include "engine/scene/Log.h"
#include "engine/store/KeyText.h"
#include "foundation/Texts.h"
#include "foundation/definitions/Database.h"
#include "pets/records/PetTemplate.h"
#include "state/player/ThePlayer.h"
#include "upgrades/records/UpgradeTemplate.h"

// What belongs to a biome, and to a habitat.
namespace omnira {
namespace {

// Both ends of the range are inclusive. The sort is stable, so technologies with an equal
// TechIndex keep their table order.
std::vector<const UpgradeTemplate*> TechnologiesOfWrecks(const Database& database, int first, int last) {
  std::vector<const UpgradeTemplate*> found;
  for (const auto& [id, technology] : database.TechnologyTemplates)
    if (technology->WreckHelper >= first && technology->WreckHelper <= last) found.push_back(technology);
  std::ranges::stable_sort(found, {}, &UpgradeTemplate::TechIndex);
  return found;
}

// Empty for a habitat that can't be improved any more.
std::string UpgradeJobFor(HabitatType habitat) {
  constexpr int MostLevels = 3;
  const int level = ThePlayer::Get()->GetHabitatLevelFor(habitat);
  // Level 0 gives a name with no plus and level 3 one ending in "+++". The check also keeps a
  // negative level from becoming a huge string length.
  if (level < 0 || level > MostLevels) return {};
  return "Upgrade " + KeyText(habitat) + " Habitat" + std::string(std::size_t(level), '+');
}

}  // namespace

std::vector<const PetTemplate*> Database::GetPetsForBiome(std::string_view wreckName) const {
  std::vector<const PetTemplate*> pets;
  for (const auto& [name, pet] : PetLookup)
    if (pet->HomeWreckName == wreckName) pets.push_back(pet);
  return pets;
}

std::vector<const UpgradeTemplate*> Database::GetTechnologiesForBiome(int wreckID) const {
  return TechnologiesOfWrecks(*this, wreckID, wreckID);
}

std::vector<const UpgradeTemplate*> Database::GetTechnologiesUpToBiome(int wreckID) const {
  return TechnologiesOfWrecks(*this, std::numeric_limits<int>::min(), wreckID);
}

const AugmentedWreckTemplate* Database::GetPrimaryLocationForLootItem(const LootItemTemplate& item) const {
  // The first identity tag is read as the name of a wreck, so the order of an item's tags matters.
  return item.IdentityTags.empty() ? nullptr : GetWreckByName(item.IdentityTags.front());
}

HabitatType Database::GetHabitatTypeForBlueprint(std::string_view blueprint) {
  using enum HabitatType;
  constexpr std::pair<std::string_view, HabitatType> Words[] = {
      {"Park", Park},       {"Lava", Lava},  {"Snow", Snow}, {"Spooky", Spooky},
      {"Digital", Digital}, {"Rocky", Mesa}, {"Toy", Toy},   {"Mechanical", Mechanical},
      {"Cake", Cake},       {"Ick", Ick}};
  // The first word found wins, so the order of the rows decides for a blueprint that holds two of
  // them.
  for (const auto& [word, habitat] : Words)
    if (Contains(blueprint, word)) return habitat;
  return None;
}

std::vector<const JobTemplate*> Database::GetAvailableProjects() const {
  std::vector<const JobTemplate*> jobs;
  for (const auto& [name, count] : ThePlayer::Get()->data.Inventory) {
    const LootItemTemplate* item = LootItemTemplates.Get(name);
    if (count <= 0 || !item || item->BlueprintProvided.empty()) continue;
    const std::string& blueprint = item->BlueprintProvided;
    const bool improves = Contains(blueprint, "Habitat") && Contains(blueprint, "Upgrade");
    // A habitat upgrade becomes a job name that depends on the current level. Other blueprints are
    // job names already and must be in JobLookup.
    const std::string job = improves ? UpgradeJobFor(GetHabitatTypeForBlueprint(blueprint)) : blueprint;
    if (job.empty())
      Log::Warning("Unable to gen Habitat Job for " + blueprint);
    else
      jobs.push_back(&GetJobByName(job));
  }
  return jobs;
}

}  // namespace omnira
