#pragma once

#include "engine/audio/AudioSource.h"
#include "engine/ui/Rectangle.h"
#include "engine/ui/Widget.h"
#include "foundation/Prelude.h"

namespace omnira {

// The thing that the passenger drags to where it belongs. Let go anywhere else, it slips back home.
class TakeoffDragDrop final : public Component {
 public:
  Ref<Rectangle> target;
  bool AllowMovement = false;

  void GoHome();

  void OnPointerDown(PointerEvent& event) override;
  void OnPointerUp(PointerEvent& event) override;
  void OnBeginDrag(PointerEvent& event) override;
  void OnDrag(PointerEvent& event) override;
  void OnEndDrag(PointerEvent& event) override;

 private:
  Widget<Rectangle> rt{this, "TakeoffDragger"};
  Widget<AudioSource> OneshotSource{this, "OneshotSource"};
};

}  // namespace omnira
