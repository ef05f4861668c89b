#include "scenes/AllScenes.h"

namespace omnira {

void RegisterAllScenes() {}

}  // namespace omnira
