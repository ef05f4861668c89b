#pragma once

#include <string>

#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/ui/Widget.h"
#include "foundation/Prelude.h"

namespace omnira {

struct LootItemTemplate;
struct PetTemplate;

// A pet's trinket of one metal, and what it adds to the pet's income.
class TrinketDisplay final : public Component {
 public:
  void SyncToTrinket(const PetTemplate& sourcePet, const LootItemTemplate& item, int ownedCount);
  // Each is worth more, the more metals the player has.
  static std::string GetBonusTextFor(int metalsHeld);

 private:
  Widget<Image> UnownedImage{this, "UnownedImage"}, OwnedImage{this, "OwnedImage"};
  Widget<Label> OwnedText{this, "OwnedText"};
};

}  // namespace omnira
