#pragma once

#include <string>

namespace engine {

// Where the program finds what it was built with.
class Folders {
 public:
  static const std::string& Data();   // definitions, screens, look and sound as written
  static const std::string& Baked();  // pictures, letters and sounds made from them
};

}  // namespace engine
