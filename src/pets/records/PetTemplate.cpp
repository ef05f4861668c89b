#include "pets/records/PetTemplate.h"

#include "foundation/Numbers.h"

namespace omnira {

void PetIntermediateTemplate::Compile() {
  PetMods.clear();
  if (!Mod1Text.empty())
    PetMods.push_back({Mod1Text, Mod1Tag, static_cast<float>(ParseNumber("Mod1Value", Mod1Value))});
  if (!Mod2Text.empty())
    PetMods.push_back({Mod2Text, Mod2Tag, static_cast<float>(ParseNumber("Mod2Value", Mod2Value))});
}

void PetTemplate::AddLevel(const PetIntermediateTemplate& row) {
  LevelDataList.push_back({row.PetLevel, row.LoveRequired, row.PetMods});
}

}  // namespace omnira
