/*
 * Draws into small SoftPainter images and compares the finished pixels. The tests cover sides
 * shared by neighbouring quads, the clip, both blend modes, and agreement between the two ways of
 * walking a row. Drawing goes through Quads, which hands its triangles to the painter, and Finish
 * gives the pixels row by row.
 */
#include <gtest/gtest.h>
#include <set>

#include "engine/sdl/SoftPainter.h"
#include "engine/world/Quads.h"

namespace engine {
namespace {

void DrawWhite(Painter& painter, const Rect& box, Color tint, Blend blend = Blend::Normal, Affine turn = {}) {
  const Picture& white = Pictures::Get("WhitePixel");
  const DrawPlace place{turn};
  Quads(painter, place, blend).Add(white.Page, white.Texels, box, tint);
}

// Red lies in the lowest byte and the opaque alpha in the highest: Rgba(0x20, 0x40, 0x60) is
// 0xFF604020.
constexpr std::uint32_t Rgba(unsigned r, unsigned g, unsigned b) {
  return r | g << 8 | b << 16 | 0xFF000000;
}

}  // namespace

TEST(SoftPainterTest, TrianglesThatShareASideNeitherOverlapNorLeaveAGap) {
  SoftPainter painter(64, 64);
  painter.Clear(Color::Hex(0));
  // A rotation without scaling, as 0.8² + 0.6² = 1, with a shift that is no whole number of
  // pixels, so the sides run slantwise through them.
  const Affine turn{0.8f, 0.6f, -0.6f, 0.8f, 32.3f, 7.7f};
  for (int x = 0; x < 4; ++x) {
    for (int y = 0; y < 4; ++y) {
      const Vec2 corner{float(x) * 7.1f, float(y) * 7.1f};
      DrawWhite(painter, {corner, corner + Vec2{7.1f, 7.1f}}, Color().WithAlpha(0.5f), Blend::Normal, turn);
    }
  }
  const auto pixels = painter.Finish();
  const std::set<std::uint32_t> colors(pixels.begin(), pixels.end());
  // The background and one layer of half-transparent white. A pixel painted twice would be
  // brighter and add a third colour.
  EXPECT_EQ(colors.size(), 2u);
}

TEST(SoftPainterTest, ClipsMixesAndAdds) {
  SoftPainter painter(4, 2);
  painter.Clear(Color::Hex(0x204060));
  // y points up while the pixels start with the top row, so this clip leaves the first four pixels
  // open, except the one at x = 0.
  painter.SetClip(Rect{{1, 1}, {4, 2}});
  DrawWhite(painter, {{0, 0}, {2, 2}}, Color::Hex(0xFF0000));
  DrawWhite(painter, {{2, 0}, {3, 2}}, Color::Hex(0xFFFFFF).WithAlpha(0));
  // Added to the background channel by channel: 0x20 + 0xFF stops at 0xFF, 0x40 + 0x20 gives 0x60,
  // and 0x60 + 0 stays.
  DrawWhite(painter, {{3, 0}, {4, 2}}, Color::Hex(0xFF2000), Blend::Add);
  const auto pixels = painter.Finish();
  const std::vector<std::uint32_t> expected = {Rgba(0x20, 0x40, 0x60), Rgba(0xFF, 0, 0),
                                               Rgba(0x20, 0x40, 0x60), Rgba(0xFF, 0x60, 0x60)};
  EXPECT_EQ(std::vector(pixels.begin(), pixels.begin() + 4), expected);
  EXPECT_EQ(std::vector(pixels.begin() + 4, pixels.end()), std::vector(4, Rgba(0x20, 0x40, 0x60)));
}

// Upright, a row is filled in stretches of one colour; upside down, pixel by pixel.
TEST(SoftPainterTest, APictureLooksTheSameWhicheverWayItsRowsAreWalked) {
  constexpr int side = 200;
  const auto draw = [](std::string_view name, Affine turn) {
    SoftPainter painter(side, side);
    painter.Clear(Color::Hex(0x204060));
    const Picture& picture = Pictures::Get(name);
    const DrawPlace place{turn};
    Quads(painter, place, Blend::Normal)
        .Add(picture.Page, picture.Texels, {{-95, -95}, {95, 95}}, Color::Hex(0xFFE0C0).WithAlpha(0.7f));
    const auto pixels = painter.Finish();
    const auto* bytes = reinterpret_cast<const std::uint8_t*>(pixels.data());
    // Copies the bytes out, since the painter ends with this call.
    return std::vector(bytes, bytes + pixels.size_bytes());
  };
  for (const char* name : {"Panel", "TicketIcon"}) {
    // The second matrix is a half turn about 100, 100, the middle of the image, so both drawings
    // cover the same area.
    const auto upright = draw(name, {1, 0, 0, 1, 100, 100}), turned = draw(name, {-1, 0, 0, -1, 100, 100});
    int worst = 0;
    // A half turn reverses the order of the pixels but not of the four bytes within one: byte 5,
    // in pixel 1, is compared with 39998 * 4 + 1 = 159993.
    for (int i = 0; i < side * side * 4; ++i)
      worst = std::max(worst, std::abs(upright[i] - turned[(side * side - 1 - i / 4) * 4 + i % 4]));
    EXPECT_LE(worst, 3) << name;
  }
}

}  // namespace engine
