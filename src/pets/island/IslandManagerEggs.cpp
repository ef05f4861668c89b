#include <array>

#include "columns/records/LootItemTemplate.h"
#include "foundation/Rolls.h"
#include "foundation/definitions/Database.h"
#include "missions/lessons/LessonGates.h"
#include "pets/island/IslandManager.h"
#include "pets/records/PetStatus.h"
#include "state/player/ThePlayer.h"
#include "state/records/Counters.h"
#include "upgrades/records/JobTemplate.h"

namespace omnira {
namespace {

// Of the three pets that an egg may hold.
constexpr std::array EggWeights{40, 40, 20};

// A newcomer meets the first pets in a fixed order. None where chance decides.
const char* ScriptedPet(std::string_view egg) {
  ThePlayer& player = *ThePlayer::Get();
  const int hatched = player.GetSimpleStat(Counters::LifetimeEggsHatched), casts = player.data.LifetimeCasts;
  if (hatched == 0 && casts < 15) return "Egghog";
  if (hatched == 1 && casts < 6) return "Cattenball";
  // Without her no fight can be won, and her first egg may have got lost.
  if (hatched > 0 && egg == "Garden Egg" && !LessonGates::CanFightsBeWon()) return "Cattenball";
  if (hatched == 2) return "Bluesky";
  if (hatched == 3) return "Ancient";
  if (hatched == 4 || hatched == 5) {
    if (egg == "Fantasy Egg") return "Pokey";
    if (egg == "Mountain Egg") return "Muffle";
  }
  if (egg == "Lucent Egg" && !player.SafeGetPetStatus("Wisp")->Discovered) return "Wisp";
  return nullptr;
}

}  // namespace

std::string IslandManager::StatefulRollPetForEgg(const LootItemTemplate& egg) {
  if (const char* pet = ScriptedPet(egg.DisplayName)) return pet;
  const std::vector<std::string>& pets =
      Database::Get()->GetJobByName(egg.BlueprintProvided).JobOutputParameters;
  if (egg.DisplayName == "Radozi Egg") return pets.at(0);

  Helpers::WeightedValues<std::string> all, atHome;
  for (std::size_t i = 0; i < EggWeights.size(); ++i) {
    all.emplace_back(EggWeights[i], pets.at(i));
    if (ThePlayer::Get()->SafeGetPetStatus(pets[i])->VisitTimeRemaining <= 0) atHome.push_back(all.back());
  }
  return Helpers::QuickRatioChart(atHome.empty() ? all : atHome);
}

}  // namespace omnira
