#pragma once

namespace omnira {

// Where a build for testers stops on its way to the main scene.
void BuildBetaScene();

}  // namespace omnira
