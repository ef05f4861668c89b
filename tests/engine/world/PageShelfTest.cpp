/*
 * Checks which parts of an atlas page a PageShelf asks for when triangles are drawn. The parts are
 * copied onto a blank card and compared with the whole page, at each level of detail. A shelf
 * remembers what it has asked for, so the order of the calls to Need matters.
 */
#include <algorithm>
#include <gtest/gtest.h>

#include "engine/world/PageShelf.h"
#include "engine/world/Painter.h"

namespace engine {

TEST(PageShelfTest, BringsWhatIsDrawnWithItsSurroundingsAndOnlyOnce) {
  constexpr std::uint16_t corners[] = {0, 1, 2};
  constexpr Rect Window{{}, {100, 100}};
  for (int level = 0; level < AtlasPage::Levels; ++level) {
    PageShelf shelf;
    AtlasPage& atlas = AtlasPage::Get(1);
    const int side = atlas.Side(level);
    const auto whole = atlas.Pixels(level);
    // One in the middle and one in the last corner.
    for (const Rect texels : {Rect{{0.31f, 0.42f}, {0.5f, 0.47f}}, Rect{{0.97f, 0.9f}, {1, 1}}}) {
      const Vertex triangle[] = {
          {{}, texels.Max, {}}, {{}, texels.Min, {}}, {{}, {texels.Min.X, texels.Max.Y}, {}}};
      // The filling marks texels that were not brought. The card is new for each spot while the
      // shelf stays, so the second spot must bring its own parts.
      std::vector<std::uint32_t> card(whole.size(), 0xDEADBEEF);
      std::size_t brought = 0;
      for (const auto& [left, top, width, height] : shelf.Need({1, level}, triangle, corners, Window)) {
        const auto part = atlas.Cut(level, {left, top, width, height});
        for (int row = 0; row < height; ++row)
          std::copy_n(&part[std::size_t(row) * width], width, &card[std::size_t(top + row) * side + left]);
        brought += part.size();
      }
      EXPECT_LT(brought, whole.size() / 5);
      // The comparison starts one texel before the spot and stops at the page's last texel, as the
      // second spot reaches 1.
      for (int y = int(texels.Min.Y * float(side)) - 1;
           y <= std::min(int(texels.Max.Y * float(side)), side - 1); ++y)
        for (int x = int(texels.Min.X * float(side)) - 1;
             x <= std::min(int(texels.Max.X * float(side)), side - 1); ++x)
          ASSERT_EQ(card[std::size_t(y) * side + x], whole[std::size_t(y) * side + x])
              << level << ": " << x << ", " << y;
      EXPECT_TRUE(shelf.Need({1, level}, triangle, corners, Window).empty());
    }
  }
}

TEST(PageShelfTest, BringsNothingForWhatIsScrolledAwayUntilItIsSeen) {
  constexpr std::uint16_t corners[] = {0, 1, 2};
  constexpr Vertex triangle[] = {
      {{0, 120}, {0.1f, 0.1f}, {}}, {{50, 120}, {0.2f, 0.1f}, {}}, {{0, 180}, {0.1f, 0.2f}, {}}};
  PageShelf shelf;
  EXPECT_TRUE(shelf.Need({1, 0}, triangle, corners, {{}, {100, 100}}).empty());
  // The triangle starts at 120, so a window down to 130 shows it. The refusal before must not have
  // been noted as brought.
  EXPECT_FALSE(shelf.Need({1, 0}, triangle, corners, {{}, {100, 130}}).empty());
}

}  // namespace engine
