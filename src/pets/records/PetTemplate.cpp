/*
 * Builds a pet's levels from table rows and answers what it gives, which level an amount of love
 * leads to, and how far away its home lies. A row has to go through Compile before AddLevel, which
 * copies the modifiers built there. AddLevel appends, so rows have to come in order of level for
 * the index to be the love level.
 */
#include "pets/records/PetTemplate.h"

#include <algorithm>

#include "columns/records/AugmentedWreckTemplate.h"
#include "columns/records/WreckTemplate.h"
#include "foundation/Decoration.h"
#include "foundation/Numbers.h"
#include "foundation/Texts.h"
#include "foundation/definitions/Database.h"
#include "pets/records/OutfitDefinition.h"
#include "pets/records/PetStatus.h"
#include "state/player/ThePlayer.h"
#include "state/records/Buff.h"
#include "state/records/Counters.h"
#include "state/stats/BattlefieldFilter.h"
#include "state/stats/PassiveIncome.h"

namespace omnira {
namespace {

std::string Describe(const PetMod& mod) {
  // Rounding comes before the 1 is added: 234 becomes 2.34, then 2.3, and gives the factor 3.3.
  const double factor = RoundToPlaces(mod.ModTokenValue / 100.0, 1) + 1;
  return ReplaceAll(ReplaceAll(mod.ModText, "#", PlainText(mod.ModTokenValue)), "~", PlainText(factor));
}

}  // namespace

void PetIntermediateTemplate::Compile() {
  // Without this a second call would double the modifiers.
  PetMods.clear();
  if (!Mod1Text.empty())
    PetMods.push_back({Mod1Text, Mod1Tag, static_cast<float>(ParseNumber("Mod1Value", Mod1Value))});
  if (!Mod2Text.empty())
    PetMods.push_back({Mod2Text, Mod2Tag, static_cast<float>(ParseNumber("Mod2Value", Mod2Value))});
}

void PetTemplate::AddLevel(const PetIntermediateTemplate& row) {
  LevelDataList.push_back({row.PetLevel, row.LoveRequired, row.PetMods});
}

const WreckTemplate& PetTemplate::Home() const {
  return *Database::Get()->GetWreckByName(HomeWreckName)->BaseWreck;
}

double PetTemplate::ReachNeeded() const {
  constexpr double ShareOfHomeDepth = 0.9;
  return ShareOfHomeDepth * Home().StartDepth;
}

bool PetTemplate::IsHomeInReach() const {
  constexpr int LeastReachMetres = 200;
  // At least 200 counts as reached, so a home at depth 200, which needs 180, is in reach from the
  // start.
  return ReachNeeded() <=
         std::max(LeastReachMetres, ThePlayer::Get()->GetSimpleStat(Counters::CatapultDistanceReached));
}

int PetTemplate::GetLoveLevelForSpecificLoveValue(double love) const {
  // Love equal to a requirement doesn't complete the level yet. With requirements 10, 50 and 100,
  // love 60 gives level 2, and 500 is held at 2, the last index.
  const auto complete = std::ranges::count_if(
      LevelDataList, [&](const PetLevelData& level) { return level.LoveRequired < love; });
  return std::min(int(complete), int(LevelDataList.size()) - 1);
}

const PetLevelData& PetTemplate::GetCurrentLevelData() const {
  return GetLoveLevel(ThePlayer::Get()->SafeGetPetStatus(PetName)->ActiveLoveLevel);
}

std::string PetTemplate::GetSimpleFormattedText(int level) const {
  const std::vector<PetMod>& mods = GetLoveLevel(level).LevelMods;
  std::string text = Describe(mods.at(0));
  // Both lookups throw when the entry is missing, so a pet in its Excel form needs two modifiers
  // at the level asked for.
  if (ThePlayer::Get()->SafeGetPetStatus(PetName)->IsExcel) text += "\n\n" + Describe(mods.at(1));
  return Helpers::DecorateBiome(std::move(text));
}

FilterRequest PetTemplate::GetNonAllocatingDropperTagLevel() const {
  if (!DropperLevelRequest) DropperLevelRequest = FilterRequestNamed(HomeWreckName + "DropperLevel");
  return DropperLevelRequest.value();
}

}  // namespace omnira
