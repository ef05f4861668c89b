#pragma once

#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Image.h"
#include "engine/ui/Widget.h"
#include "foundation/Prelude.h"

namespace omnira {

struct AugmentedWreckTemplate;

// One kind of hook in the chance shower.
class ChanceShowerItem final : public Component {
 public:
  // None for the mystery hook, which may turn out to be any.
  const AugmentedWreckTemplate* SyncedWreck = nullptr;
  Widget<CanvasGroup> FadeGroup{this, "ChanceShowerItem"};
  Widget<Image> HookImage{this, "HookImage"};

  void SyncTo(const AugmentedWreckTemplate* hookType);
  bool IsMystery() const;
  void ShowHook(Color tint, float scale);
};

}  // namespace omnira
