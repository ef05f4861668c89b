#pragma once

#include <stdexcept>

namespace engine {

// Names the path and the reason: "save/1.sav: No space left on device".
struct FileError : std::runtime_error {
  using std::runtime_error::runtime_error;
};

}  // namespace engine
