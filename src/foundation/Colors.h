#pragma once

#include <string_view>

#include "engine/scene/Geometry.h"
#include "foundation/Prelude.h"
#include "foundation/RarityClass.h"

// The fixed colours of rarities and biomes.
namespace omnira::Helpers {

// Labels and frames. These four are white for an unknown rarity.
Color GetColorForRarity(RarityClass rarity);
// Glows and sparks; the better ones have a deeper blue.
Color GetParticleColorForRarity(RarityClass rarity);
Color GetBetterParticleColorForRarity(RarityClass rarity);
// Dark, to be added onto what lies below.
Color GetPreAdditiveColorForRarity(RarityClass rarity);

// Cyan for a name without a colour.
Color GetSimpleColorForWreck(std::string_view baseWreckWreckName);

}  // namespace omnira::Helpers
