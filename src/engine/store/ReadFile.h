#pragma once

#include <string>

namespace engine {

// All bytes of a file that the program was built with. Throws a sentence with its path where there is none.
std::string ReadFile(const std::string& path);

}  // namespace engine
