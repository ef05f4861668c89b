#pragma once

#include "engine/scene/Manager.h"
#include "foundation/NotBuilt.h"
#include "foundation/Prelude.h"

namespace omnira {

// One cast from the press of the button until the hook is home again.
class FourthReeler : public Manager<FourthReeler> {
 public:
  // Casts go off by themselves: the release of the button means nothing.
  bool DoInstaCast = false;

  void RequestPrestetch() { NotBuilt("FourthReeler::RequestPrestetch"); }
  // Rates the release. False if no flight begins.
  bool RequestExpandOut() { return NotBuilt("FourthReeler::RequestExpandOut"); }
  void NotifyCatchAttempt() { NotBuilt("FourthReeler::NotifyCatchAttempt"); }
  void NotifySecondChanceCatchAttempt() { NotBuilt("FourthReeler::NotifySecondChanceCatchAttempt"); }
  // Those that move and zoom the camera.
  void MaybeKillTweens() { NotBuilt("FourthReeler::MaybeKillTweens"); }
};

}  // namespace omnira
