#pragma once

#include <cstdint>
#include <string>
#include <string_view>
#include <utility>
#include <variant>
#include <vector>

namespace engine {

using EventValue = std::variant<std::int64_t, double, std::string>;
using EventValues = std::vector<std::pair<std::string, EventValue>>;

// Anonymous counts of what players do. Off until the player's choice is known; whatever is sent while it is
// off is dropped.
class Analytics {
 public:
  virtual ~Analytics() = default;
  bool Enabled() const { return enabled_; }
  void SetEnabled(bool enabled) { enabled_ = enabled; }
  void Send(std::string_view event, const EventValues& values = {}) {
    if (enabled_) DoSend(event, values);
  }

 private:
  virtual void DoSend(std::string_view event, const EventValues& values) = 0;
  bool enabled_ = false;
};

}  // namespace engine
