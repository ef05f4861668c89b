#pragma once

namespace omnira {

void BuildTakeoffScene();

}  // namespace omnira
