#pragma once

#include "engine/ui/Rectangle.h"
#include "engine/ui/Widget.h"

namespace engine {

// A window onto content that is larger than itself. It follows the finger, runs on when let go, gives way a
// little at the ends and comes back. Smaller content rests at the upper left.
class ScrollView final : public Component {
 public:
  Widget<Rectangle> Content{this, "Content"};
  bool Across = false, Upright = true;  // the ways that it moves

  // Stops where it is, as when the content is put elsewhere.
  void Stop() { speed_ = {}; }

  void OnDeactivated() override;
  void OnStep() override;
  void OnBeginDrag(PointerEvent& event) override;
  void OnDrag(PointerEvent& event) override;
  void OnEndDrag(PointerEvent& event) override;

 private:
  // The way back to where the content fills the window again.
  Vec2 WayBack(Vec2 place) const;
  Vec2 Allowed(Vec2 way) const { return way * Vec2{Across ? 1.0f : 0.0f, Upright ? 1.0f : 0.0f}; }
  void FollowWheel();

  Vec2 speed_;      // units a second
  Vec2 pulledTo_;   // where the finger wants the content
  Vec2 lastPlace_;  // of the content, a frame ago
  bool dragged_ = false;
};

}  // namespace engine
