#pragma once

namespace omnira {

void BuildPregameScene();

}  // namespace omnira
