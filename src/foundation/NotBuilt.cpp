#include "foundation/NotBuilt.h"

#include "engine/scene/Log.h"

namespace omnira {

namespace {
std::map<std::string, int, std::less<>> calls;
}

Neutral NotBuilt(std::string_view operation) {
  if (const auto call = calls.find(operation); call != calls.end()) {
    ++call->second;
  } else {
    engine::Log::Info("not built yet: " + std::string(operation));
    calls.emplace(operation, 1);
  }
  return {};
}

const std::map<std::string, int, std::less<>>& NotBuiltCalls() {
  return calls;
}

}  // namespace omnira
