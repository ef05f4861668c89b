#pragma once

#include <memory>

namespace omnira {
struct ActiveJob;
}

namespace omnira::ProjectRules {

// A finished project attracts visitors for half an hour. False if it was collected before.
bool Collect(const std::shared_ptr<ActiveJob>& job);

}  // namespace omnira::ProjectRules
