#pragma once

#include "engine/scene/Component.h"
#include "foundation/Prelude.h"

namespace omnira {

class CatapultRotatorTarget;

// Says which bonus a segment has granted. It is a text on the main canvas, and gone afterwards.
class SegmentNotification final : public Component {
 public:
  void GoForSegment(const CatapultRotatorTarget& liveTarget, float delayTime);
};

}  // namespace omnira
