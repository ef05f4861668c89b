#pragma once

#include "engine/scene/Ref.h"
#include "engine/world/Drawable.h"
#include "foundation/Prelude.h"

namespace omnira {

// Marks a button that is made to be tapped fast and often: every tap on it counts.
class TappedInSeries final : public Component {};

// Takes the second half of a double tap. After a tap that clicked a button, or during which a screen came or
// went, it lies unseen above everything for a moment, just where the finger was. All around it presses go on.
class DoubleTapShield final : public Drawable {
 public:
  static constexpr double Seconds = 0.25;  // from the end of the first half

  // Neither does anything in a scene without a shield.
  static void NotifyClick(SceneObject& button);
  static void NotifyScreensChanged();

  void OnCreated() override;
  void OnStep() override;
  bool Catches(Vec2 place) const override;

 private:
  // The last one that the shield didn't take.
  struct Tap {
    std::int64_t FirstFrame = 0;
    bool IsOver = false;
    double EndTime = 0;
    Vec2 Place;
  };

  void Raise(SceneObject* unlessStillShown);

  static inline Ref<DoubleTapShield> current_;

  Tap tap_;
  std::int64_t raisedInFrame_ = -1;
  // What takes the place of a button that is tapped in series is shielded like anything else.
  Ref<SceneObject> series_;
};

}  // namespace omnira
