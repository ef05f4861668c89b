#pragma once

#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Widget.h"
#include "foundation/Prelude.h"
#include "pets/records/HabitatType.h"

namespace omnira {

// Stands for a kind of room; only a shadow while the player has none of it.
class HabitatButton final : public Component {
 public:
  HabitatType MySetType{};
  Widget<Image> HabitatImage{this, "HabitatImage"};
  Widget<Button> TheButton{this, "HabitatButton"};

  void SyncTo(HabitatType possible);
};

}  // namespace omnira
