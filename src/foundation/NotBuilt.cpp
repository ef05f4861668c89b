/*
 * Keeps one count per operation name for the whole program, and logs a name when its count reaches
 * 1.
 */
#include "foundation/NotBuilt.h"

#include "engine/scene/Log.h"

namespace omnira {

namespace {
engine::OrderedMap<std::string, int> calls;
}

Neutral NotBuilt(std::string_view operation) {
  if (++calls[operation] == 1) engine::Log::Info("not built yet: " + std::string(operation));
  return {};
}

const engine::OrderedMap<std::string, int>& NotBuiltCalls() {
  return calls;
}

}  // namespace omnira
