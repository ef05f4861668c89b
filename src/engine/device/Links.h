#pragma once

#include <string>

namespace engine {

// Web addresses and "mailto:" links, opened by whatever program the player has for them. Others are refused.
class Links {
 public:
  virtual ~Links() = default;
  void Open(const std::string& address);

 private:
  virtual void DoOpen(const std::string& address) = 0;
};

}  // namespace engine
