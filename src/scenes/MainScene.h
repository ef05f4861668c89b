#pragma once

namespace omnira {

void BuildMainScene();

}  // namespace omnira
