/*
 * Builds the whole PNG in memory before writing: the rows are packed by zlib as one stream, which
 * goes out as a single IDAT chunk between IHDR and IEND.
 */
#include "engine/sdl/PngFile.h"

#include <fstream>
#include <stdexcept>
#include <string_view>
#include <zlib.h>

namespace engine {
namespace {

std::string BigEndian(std::uint32_t number) {
  return {char(number >> 24), char(number >> 16), char(number >> 8), char(number)};
}

void WriteChunk(std::ostream& file, const std::string& kindAndData) {
  const auto* bytes = reinterpret_cast<const Bytef*>(kindAndData.data());
  // The length leaves out the four letters of the kind, but the checksum covers them: IEND has
  // length 0 and a checksum over 4 bytes.
  file << BigEndian(std::uint32_t(kindAndData.size() - 4)) << kindAndData
       << BigEndian(std::uint32_t(crc32(0, bytes, uInt(kindAndData.size()))));
}

}  // namespace

void WritePng(const std::string& path, int width, int height, std::span<const std::uint32_t> pixels) {
  const std::string_view bytes(reinterpret_cast<const char*>(pixels.data()), pixels.size_bytes());
  const std::size_t rowSize = std::size_t(width) * 4;
  std::string rows;
  for (int y = 0; y < height; ++y) {
    rows += '\0';  // no filter
    rows += bytes.substr(y * rowSize, rowSize);
  }
  // Room for the worst case; compress2 then sets size to what it really used.
  uLongf size = compressBound(rows.size());
  std::string packed(size, '\0');
  compress2(reinterpret_cast<Bytef*>(packed.data()), &size, reinterpret_cast<const Bytef*>(rows.data()),
            rows.size(), 3);
  packed.resize(size);

  std::ofstream file(path, std::ios::binary);
  file << "\x89PNG\r\n\x1a\n";
  const std::string eightBitsRgba{8, 6, 0, 0, 0};
  WriteChunk(file,
             "IHDR" + BigEndian(std::uint32_t(width)) + BigEndian(std::uint32_t(height)) + eightBitsRgba);
  WriteChunk(file, "IDAT" + packed);
  WriteChunk(file, "IEND");
  // A failed open or write leaves the stream in a failed state, so this one check covers them all.
  if (!file.flush()) throw std::runtime_error("Cannot write " + path);
}

}  // namespace engine
