/*
 * Opens the file at its end, where the position tells its size, then reads it from the start in
 * one go.
 */
#include "engine/store/ReadFile.h"

#include <fstream>
#include <stdexcept>

namespace engine {

std::string ReadFile(const std::string& path) {
  std::ifstream file(path, std::ios::binary | std::ios::ate);
  if (!file) throw std::runtime_error("Cannot open " + path);
  std::string text(std::size_t(file.tellg()), '\0');
  file.seekg(0).read(text.data(), std::streamsize(text.size()));
  return text;
}

}  // namespace engine
