#pragma once

#include <string_view>

namespace engine {

// Tells where players came from what became of them. Drops every event before it is started, and while the
// player has analytics switched off.
class Attribution {
 public:
  virtual ~Attribution() = default;
  // `key` is what the service knows this game by.
  void Start(std::string_view key = {}) {
    started_ = true;
    DoStart(key);
  }
  void Send(std::string_view event);

 private:
  virtual void DoStart(std::string_view /*key*/) {}
  virtual void DoSend(std::string_view event) = 0;
  bool started_ = false;
};

}  // namespace engine
