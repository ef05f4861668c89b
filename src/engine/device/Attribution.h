#pragma once

#include <string_view>

namespace engine {

// Tells where players came from what became of them. Drops every event before it is started, and while the
// player has analytics switched off.
class Attribution {
 public:
  virtual ~Attribution() = default;
  void Start() { started_ = true; }
  void Send(std::string_view event);

 private:
  virtual void DoSend(std::string_view event) = 0;
  bool started_ = false;
};

}  // namespace engine
