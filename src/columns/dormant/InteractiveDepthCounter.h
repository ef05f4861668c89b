#pragma once

#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/ui/Widget.h"
#include "foundation/Prelude.h"

namespace omnira {

// The gauge of the `ReelController`: a track with the hook and its ghost, and the hook's depth in digits.
class InteractiveDepthCounter final : public Component {
 public:
  Widget<Image> HookImage{this, "HookImage"}, GhostImage{this, "GhostImage"},
      RotatorImage{this, "RotatorImage"};
  Widget<CanvasGroup> FadeGroup{this, "FadeGroup"};
  Widget<Label> DepthText{this, "DepthText"};

  void FadeIn();
  void FadeAway();
  // Of the hook, or else of the ghost. Beyond the range it stays at the end of the track.
  void SetDepth(bool ForHook, float newDepth, float minDepth, float maxDepth);

  void OnCreated() override;

 private:
  float top_ = 280, bottom_ = -280;
};

}  // namespace omnira
