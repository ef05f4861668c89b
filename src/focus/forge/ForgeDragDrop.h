#pragma once

#include <optional>
#include <vector>

#include "engine/scene/SceneObject.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/OwnSorting.h"
#include "engine/ui/Rectangle.h"
#include "foundation/Prelude.h"

namespace omnira {

class ForgeInventorySlot;
class ForgeOpDropwell;

// The picture of a focus in the forge. A press selects it; it is dropped into a well or onto another slot,
// and springs back from anywhere else.
class ForgeDragDrop final : public Component {
 public:
  void OnCreated() override;
  void OnDeactivated() override;
  void OnFocus(bool gained) override;

  void OnPointerDown(PointerEvent& event) override;
  void OnDrag(PointerEvent& event) override;
  void OnBeginDrag(PointerEvent& event) override;
  void OnEndDrag(PointerEvent& event) override;
  void OnPointerUp(PointerEvent& event) override;

 private:
  struct Drag {
    std::vector<Ref<ForgeOpDropwell>> TargetDropwells;
    Ref<ForgeOpDropwell> CurrentlyHintedDropwell;
    Vec2 Way;  // of the finger, in canvas units
  };

  ForgeInventorySlot& MySlot() const;
  Rectangle& Frame() const { return Object().Get<Rectangle>(); }
  CanvasGroup& Group() const { return Object().Get<CanvasGroup>(); }

  void HintNearestWell();
  Drag EndDrag();
  void CancelDrag();
  void DropInto(ForgeOpDropwell& well);
  void DropOntoNearestSlot();
  void SpringBack();
  void GoHome();

  Ref<OwnSorting> aboveAll_;
  std::optional<Drag> drag_;
  bool allowMovement_ = true;  // not from a drop until it is home again
};

}  // namespace omnira
