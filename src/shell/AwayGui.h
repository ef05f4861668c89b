#pragma once

#include "engine/scene/Manager.h"
#include "foundation/NotBuilt.h"
#include "foundation/Prelude.h"

namespace omnira {

// Welcomes the player back with what the pets earned meanwhile.
class AwayGui : public Manager<AwayGui> {
 public:
  static constexpr int AwayProcMinutes = 5;  // shorter absences go without

  void ShowAwayInfo() { NotBuilt("AwayGui::ShowAwayInfo"); }
};

}  // namespace omnira
