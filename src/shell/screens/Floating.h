#pragma once

#include <vector>

#include "engine/ui/Image.h"
#include "engine/world/Drawable.h"
#include "foundation/Prelude.h"
#include "shell/screens/qzCanvas.h"

namespace omnira {

// For what comes up for a moment and goes by itself: notices, bands, titles, gains. However its tweens move
// it, its words are drawn within the window and off what is to be read or pressed; where two would lie over
// each other, the newer one takes the place of the other. A screen that comes later hides it.
class Floating final : public Drawable {
 public:
  // How large it gets, if that isn't 1: it keeps the place that it needs then.
  float FullScale = 1;

  // From the first one to be seen to the last.
  static std::vector<Ref<Floating>>& All();

  bool IsSeen() const { return !isReplaced_ && (hasBerth_ || !hasAppeared_) && !MakesWay(); }

  // A card or a screen on its way pushes nothing aside. A text that only swells stays where it is, and when
  // the whole picture shakes, all does.
  static bool IsPassingBy(const SceneObject& widget);
  // What lies behind a sheet, or deep in its shade, isn't read.
  static bool Covers(const Image& sheet, const DrawScope& scope);

  void OnActivated() override;
  void Shape(DrawScope& scope) override;

 private:
  friend class FloatKeeper;

  struct Berth {
    Vec2 Aside;       // canvas units from where its tweens have it
    float Share = 1;  // of its usual size
    bool IsOffPlates = true;
  };

  bool MakesWay() const;
  // The next time that it can be seen it comes anew.
  void GoUnder();

  std::vector<Ref<qzCanvas>> screensBefore_;
  bool hasAppeared_ = false, isReplaced_ = false, hasBerth_ = false;
  Berth berth_;
  Affine correction_;  // in the window
};

}  // namespace omnira
