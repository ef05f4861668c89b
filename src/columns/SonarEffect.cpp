#include "columns/SonarEffect.h"

#include "foundation/NotBuilt.h"

namespace omnira {

void SonarEffect::DoScan(SceneObject&) {
  NotBuilt("SonarEffect::DoScan");
}

}  // namespace omnira
