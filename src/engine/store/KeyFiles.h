#pragma once

#include <optional>
#include <string>
#include <string_view>
#include <vector>

namespace engine {

// The texts that outlive the program, under short relative paths ("save/<id>.sav") below the save folder.
// A text replaces the old one only when it is whole. A path with "..", a leading "/" or a folder that the
// program didn't declare is refused.
class KeyFiles {
 public:
  static bool Store(std::string_view path, std::string_view text);
  static std::optional<std::string> Load(std::string_view path);
  static bool Exists(std::string_view path);
  // Names of the files directly in the folder, in a stable order.
  static std::vector<std::string> List(std::string_view folder);
  static bool Delete(std::string_view path);
  static bool DeleteFolder(std::string_view folder);
};

// Small whole numbers of this device that live outside the saves.
class DevicePrefs {
 public:
  static int Get(std::string_view key, int absent = 0);
  static void Set(std::string_view key, int value);
};

}  // namespace engine
