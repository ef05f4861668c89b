#include "foundation/NotBuilt.h"

#include "engine/scene/Log.h"

namespace omnira {

namespace {
std::map<std::string, int, std::less<>> calls;
}

Neutral NotBuilt(std::string_view operation) {
  const auto [call, isNew] = calls.try_emplace(std::string(operation));
  if (isNew) engine::Log::Info("not built yet: " + call->first);
  ++call->second;
  return {};
}

const std::map<std::string, int, std::less<>>& NotBuiltCalls() {
  return calls;
}

}  // namespace omnira
