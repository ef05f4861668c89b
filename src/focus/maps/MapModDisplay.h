#pragma once

#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/ui/Widget.h"
#include "engine/world/Particles.h"
#include "foundation/Prelude.h"

namespace omnira {

struct RolledTreasureMapMod;

// One modifier on the card of a map, in the colour of its rarity.
class MapModDisplay final : public Component {
 public:
  void SyncToMod(const RolledTreasureMapMod& mod);

 private:
  Widget<Image> ModIcon{this, "ModIcon"}, ModIconSurrounder{this, "ModIconSurrounder"};
  Widget<Label> ModNameMesh{this, "ModNameMesh"}, ModDescriptionMesh{this, "ModDescriptionMesh"};
  Widget<Particles> RarityParticles{this, "RarityParticles"};
};

}  // namespace omnira
