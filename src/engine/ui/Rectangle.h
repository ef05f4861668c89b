#pragma once

#include <array>

#include "engine/scene/Component.h"
#include "engine/scene/Placement.h"

namespace engine {

// The place and size of a widget within the rectangle of its parent. Its anchors are two corners given in
// parts of that, from the lower left: where they lie apart, the widget stretches with its parent.
class Rectangle final : public Component, public Placement {
 public:
  Vec2 AnchorMin() const { return state_.AnchorMin; }
  Vec2 AnchorMax() const { return state_.AnchorMax; }
  void SetAnchors(Vec2 min, Vec2 max);
  void SetAnchors(Vec2 both) { SetAnchors(both, both); }
  // The point that it is placed, turned and scaled by, in parts of itself.
  Vec2 Pivot() const { return state_.Pivot; }
  void SetPivot(Vec2 pivot);
  // From the pivot's place between the anchors.
  Vec2 AnchoredPosition() const { return state_.Anchored; }
  void SetAnchoredPosition(Vec2 position);
  Vec2 Size() const;
  // As large as this now; where it stretches, it keeps the difference to its parent.
  void SetSize(Vec2 size);
  // How much larger it is than the room between its anchors.
  Vec2 Beyond() const { return state_.Beyond; }
  void SetBeyond(Vec2 beyond);

  // In its own space, where the pivot is the origin.
  Rect Box() const;
  // Lower left, upper left, upper right, lower right.
  std::array<Vec3, 4> WorldCorners() const;
  bool Contains(Vec3 place) const;

  Vec3 LocalPosition() const override;
  void SetLocalPosition(Vec3 position) override;
  std::unique_ptr<Component> CopyOfLooks() const override;

 private:
  struct State {
    Vec2 AnchorMin{0.5f, 0.5f}, AnchorMax{0.5f, 0.5f}, Pivot{0.5f, 0.5f};
    Vec2 Anchored;
    Vec2 Beyond{100, 100};
    float Depth = 0;
  };

  Rect ParentBox() const;
  Vec2 AnchorPoint() const;

  State state_;
};

}  // namespace engine
