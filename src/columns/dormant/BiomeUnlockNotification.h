#pragma once

#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/ui/Widget.h"
#include "foundation/Prelude.h"

namespace omnira {

struct AugmentedWreckTemplate;

// Tells that the launcher reaches a new biome, and goes by itself.
class BiomeUnlockNotification final : public Component {
 public:
  Widget<CanvasGroup> cg{this, "BiomeUnlockNotification"};
  Widget<Image> HookImage{this, "HookImage"};
  Widget<Label> BiomeNameMesh{this, "BiomeNameMesh"};

  void Popper(const AugmentedWreckTemplate& wreck);
};

}  // namespace omnira
