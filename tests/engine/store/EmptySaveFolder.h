#pragma once

#include <filesystem>
#include <stdlib.h>
#include <string>

#include "engine/store/KeyFiles.h"

namespace engine {

// An empty save folder of its own for the length of a test.
class EmptySaveFolder {
 public:
  EmptySaveFolder() { KeyFiles::Open(Path.string(), {"save", "settings", "cloud"}); }
  ~EmptySaveFolder() { std::filesystem::remove_all(Path); }

  const std::filesystem::path Path = MakeFolder();

 private:
  static std::filesystem::path MakeFolder() {
    std::string name = (std::filesystem::temp_directory_path() / "saves-XXXXXX").string();
    return ::mkdtemp(name.data());
  }
};

}  // namespace engine
