#include "engine/store/ReadFile.h"

#include <fstream>
#include <iterator>
#include <stdexcept>

namespace engine {

std::string ReadFile(const std::string& path) {
  std::ifstream file(path, std::ios::binary);
  if (!file) throw std::runtime_error("Cannot open " + path);
  return {std::istreambuf_iterator<char>(file), {}};
}

}  // namespace engine
