#pragma once

#include <memory>

#include "engine/scene/Component.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/ui/Rectangle.h"
#include "engine/ui/Widget.h"
#include "engine/world/Particles.h"
#include "foundation/Prelude.h"

namespace omnira {

struct ColumnOccupant;

// A node of the column as a block on the depth meter. It is lent to one node after another, and free while it
// is inactive.
class ColumnOccupantVisualisation final : public Component {
 public:
  std::shared_ptr<ColumnOccupant> Target;
  float IdealYSize = 25;  // half way down the meter

  Widget<Image> NodeBackground{this, "NodeBackground"};
  Widget<Image> NodeTopper{this, "NodeTopper"}, NodeBottomer{this, "NodeBottomer"};
  Widget<Image> LogoImage{this, "LogoImage"}, LogoBacker{this, "LogoBacker"};
  Widget<Particles> RarityParticles{this, "RarityParticles"}, AscentParticles{this, "AscentParticles"};
  Widget<Label> OverlayText{this, "OverlayText"};
  Widget<CanvasGroup> DisplayGroup{this, "DisplayGroup"};

  void SyncTo(std::shared_ptr<ColumnOccupant> node);
  // To a place on the meter. Blocks shrink on their way down.
  void UpdateTransform(float centre, float depthFactor);
  float MeterPosition() const;

  // Whether a hook at that height reaches the block, or comes within `coyote` of it.
  bool IsInRangeOfHookAtYPos(float hookY, int coyote) const;
  // It jumps at the player: a waiter has arrived.
  void ShowArrival();
  // It has done its work and the hook flies on.
  void DoNonBlockingConsume();
  // It dangles from the hook.
  void ShowAsClutched();
  // The hook has caught another one.
  void DoFadeAway();

 private:
  Rectangle& Frame() const;
  void Reset();
  void ShowWreck();
  void ShowStattaco();
  void Paint(engine::Color background, engine::Color edges, std::string_view logo);
  Routine Dangle();
};

}  // namespace omnira
