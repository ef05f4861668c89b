#pragma once

#include <cstdint>
#include <span>
#include <string>

namespace engine {

// Writes rows from the top, each pixel as the bytes red, green, blue, alpha (not multiplied by it).
void WritePng(const std::string& path, int width, int height, std::span<const std::uint32_t> pixels);

}  // namespace engine
