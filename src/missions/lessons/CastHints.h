#pragma once

#include "engine/scene/Component.h"
#include "foundation/Prelude.h"

namespace omnira {

// Points at what waits for a new player's finger during the first casts, and keeps screens from getting in
// its way. Later it rings the button that a lesson leads to.
class CastHints final : public Component {
 public:
  void OnStep() override;

 private:
  void KeepScreensOutOfTaughtFlight();

  bool isInTaughtFlight_ = false;
};

}  // namespace omnira
