/*
 * Keeps the books on which blocks of which page copies have been brought; the bringing and
 * dropping are left to the caller. Need stamps a copy with the current frame, finds the blocks
 * that the visible triangles sample and returns those areas that aren't complete yet. EndFrame
 * drops the copies needed longest ago until the rest fits the room, then moves on the frame number
 * that both share, so it has to come after the frame's calls of Need.
 */
#include "engine/world/PageShelf.h"

#include <algorithm>
#include <initializer_list>
#include <utility>

#include "engine/world/Painter.h"

namespace engine {

namespace {

// Copies count with their full size here, however few of their blocks have been brought.
constexpr std::size_t RoomInBytes = 128 << 20;
// A page comes in blocks, since a screen that opens needs few of its pictures. The side of one, in pixels of
// the full size.
constexpr int BlockSide = 64;

// The first block and the one behind the last. Smooth drawing mixes in the pixels next to those that it
// meets.
std::pair<int, int> BlocksBetween(std::initializer_list<float> texels, int side, int block) {
  const auto [low, high] = std::minmax(texels);
  const auto blockAt = [&](float pixel) { return int(std::clamp(pixel, 0.0f, float(side - 1))) / block; };
  // With a side of 1024 and blocks of 64, texels from 0.25 to 0.5 give pixels 255 to 513, so
  // blocks 3 to 8, answered as {3, 9}.
  return {blockAt(low * float(side) - 1), blockAt(high * float(side) + 1) + 1};
}

// Compares bounding boxes only, so a slanted triangle just outside may pass; that costs some
// blocks but never leaves one out.
bool Meets(Rect shown, std::initializer_list<Vec2> corners) {
  constexpr float Rounding = 1;
  const auto [left, right] = std::ranges::minmax(corners, {}, &Vec2::X);
  const auto [low, high] = std::ranges::minmax(corners, {}, &Vec2::Y);
  return right.X >= shown.Min.X - Rounding && left.X <= shown.Max.X + Rounding &&
         high.Y >= shown.Min.Y - Rounding && low.Y <= shown.Max.Y + Rounding;
}

}  // namespace

std::size_t PageShelf::Copy::Bytes() const {
  const auto side = std::size_t(AtlasPage::Get(Page).Side(Level));
  return side * side * sizeof(std::uint32_t);
}

std::vector<AtlasPage::Part> PageShelf::Need(Copy copy, std::span<const Vertex> vertices,
                                             std::span<const std::uint16_t> corners, Rect shown) {
  const int side = AtlasPage::Get(copy.Page).Side(copy.Level), block = BlockSide >> copy.Level;
  const int across = (side + block - 1) / block;
  auto& [lastNeeded, brought] = held_[copy];
  lastNeeded = frame_;
  brought.resize(std::size_t(across) * across);

  std::vector<AtlasPage::Part> missing;
  for (std::size_t i = 0; i + 2 < corners.size(); i += 3) {
    const Vertex &first = vertices[corners[i]], &second = vertices[corners[i + 1]],
                 &third = vertices[corners[i + 2]];
    if (!Meets(shown, {first.Place, second.Place, third.Place})) continue;
    const Vec2 a = first.Texel, b = second.Texel, c = third.Texel;
    const auto [left, right] = BlocksBetween({a.X, b.X, c.X}, side, block);
    const auto [top, bottom] = BlocksBetween({a.Y, b.Y, c.Y}, side, block);
    bool isThere = true;
    // Marks the blocks as brought at once, so that later triangles don't ask for them again. The
    // caller therefore has to bring every part it is given.
    for (int y = top; y < bottom; ++y)
      for (int x = left; x < right; ++x)
        if (auto place = brought[std::size_t(y) * across + x]; !place) isThere = false, place = true;
    if (isThere) continue;
    // One missing block asks for the triangle's whole rectangle, cut off where the page ends
    // within a block.
    missing.push_back({left * block, top * block, std::min(right * block, side) - left * block,
                       std::min(bottom * block, side) - top * block});
  }
  return missing;
}

std::vector<PageShelf::Copy> PageShelf::EndFrame() {
  std::vector<Copy> leaving;
  for (std::size_t bytes = Bytes(); bytes > RoomInBytes;) {
    const auto oldest =
        std::ranges::min_element(held_, {}, [](const auto& entry) { return entry.second.LastNeeded; });
    // If even the oldest was needed in this frame, so were all the others, and they stay although
    // they exceed the room.
    if (oldest->second.LastNeeded == frame_) break;
    bytes -= oldest->first.Bytes();
    leaving.push_back(oldest->first);
    held_.erase(oldest);
  }
  ++frame_;
  return leaving;
}

std::size_t PageShelf::Bytes() const {
  std::size_t bytes = 0;
  for (const auto& [copy, held] : held_) bytes += copy.Bytes();
  return bytes;
}

}  // namespace engine
