#pragma once

#include "engine/routine/Routine.h"
#include "engine/scene/Component.h"
#include "engine/scene/Geometry.h"
#include "engine/world/Sprite.h"
#include "foundation/Prelude.h"

namespace omnira {

// The merchant in her box: she rises from it with her offers and sinks back when the player has done.
class RaraSpecialPullable final : public Component {
 public:
  static constexpr char BoxName[] = "RaraBathy";

  void DoAnim() { Start(DoRaraAppearance()); }
  void SinkBack() { Start(DoSinkback()); }

  void OnCreated() override;

 private:
  Vec3 GetCameraTarget() const;
  void MoveChair(Vec3 place, float springLength, float seconds);
  Routine DoRaraAppearance();
  Routine DoSinkback();

  Ref<Sprite> Lid, Spring, RisingChair, Rara;
};

}  // namespace omnira
