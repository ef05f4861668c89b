#pragma once

#include <string_view>

namespace engine {

// Small whole numbers of this device that live outside the saves. Written at once.
class DevicePrefs {
 public:
  static int Get(std::string_view key, int absent = 0);
  static void Set(std::string_view key, int value);
};

}  // namespace engine
