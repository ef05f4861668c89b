/*
 * Checks how a block of rich text measures itself, shrinks into its box, shows part of its
 * characters and finds links. Block builds the text under test, and CountingPainter takes the
 * place of a real painter, so that the tests can compare numbers instead of pixels. The last test
 * goes through the game's definitions and looks for characters that can't be shown.
 */
#include <algorithm>
#include <filesystem>
#include <gtest/gtest.h>
#include <set>

#include "engine/scene/Log.h"
#include "engine/store/Folders.h"
#include "engine/store/ReadFile.h"
#include "engine/text/RichText.h"
#include "engine/text/TextBlock.h"
#include "engine/world/Drawable.h"
#include "engine/world/Painter.h"

namespace engine {
namespace {

// Stands for a side without limit when measuring, and for the start values of the painter's
// bounds.
constexpr float Any = std::numeric_limits<float>::infinity();

struct CountingPainter : Painter {
  std::size_t Triangles = 0;
  // Begins inside out, so that the first vertex replaces both corners.
  Rect Bounds{{Any, Any}, {-Any, -Any}};

  Vec2 WindowSize() const override { return {1000, 1000}; }
  void SetClip(std::optional<Rect>) override {}
  void Draw(int, Blend, std::span<const Vertex> vertices, std::span<const std::uint16_t> corners) override {
    Triangles += corners.size() / 3;
    for (const Vertex& vertex : vertices) {
      Bounds.Min = {std::min(Bounds.Min.X, vertex.Place.X), std::min(Bounds.Min.Y, vertex.Place.Y)};
      Bounds.Max = {std::max(Bounds.Max.X, vertex.Place.X), std::max(Bounds.Max.Y, vertex.Place.Y)};
    }
  }
};

TextBlock Block(std::string text, Rect box = {{0, 0}, {400, 100}}) {
  TextBlock block;
  block.Text = std::move(text);
  block.Box = box;
  return block;
}

}  // namespace

TEST(TextBlockTest, ABoxOfThePreferredSizeHoldsTheText) {
  TextBlock block = Block("The hook brought home a box of <b>old</b> shells and one <size=150%>pearl</size>");
  const Vec2 line = block.PreferredSize({Any, Any});
  const Vec2 wrapped = block.PreferredSize({300, Any});
  EXPECT_LE(wrapped.X, 300);
  EXPECT_GT(wrapped.Y, 2 * line.Y);
  // Measuring again with the result as the limit must not break the lines differently, or a box of
  // the preferred size would be too small for its own text.
  EXPECT_EQ(block.PreferredSize(wrapped), wrapped);
  block.Text = "";
  EXPECT_EQ(block.PreferredSize({Any, Any}), (Vec2{0, 0}));
}

TEST(TextBlockTest, ShrinksUntilTheBoxHoldsIt) {
  TextBlock block = Block("Unbelievably long words everywhere", {{100, 200}, {300, 260}});
  block.Look.SmallestSize = 5;
  CountingPainter painter;
  block.Draw(painter, {});
  // The box spans 100 to 300 across and 200 to 260 the other way; two units of overhang are
  // allowed at each side.
  EXPECT_GE(painter.Bounds.Min.X, 98);
  EXPECT_LE(painter.Bounds.Max.X, 302);
  EXPECT_GE(painter.Bounds.Min.Y, 198);
  EXPECT_LE(painter.Bounds.Max.Y, 262);
}

TEST(TextBlockTest, ShowsOnlyTheVisibleCharacters) {
  TextBlock block = Block("<b>Ab</b> \n<style=Tick>c");
  EXPECT_EQ(block.CharacterCount(), 6);
  // The six characters are A, b, a space, a line break, the tick picture and c. A bold letter
  // takes 4 triangles, the picture and the plain letter 2 each, the space and the line break none:
  // 4 + 4 + 0 + 0 + 2 + 2 = 12.
  const std::pair<int, std::size_t> trianglesOf[] = {{-1, 0}, {0, 0},  {1, 4}, {2, 8},
                                                     {4, 8},  {5, 10}, {6, 12}};
  for (const auto& [visible, triangles] : trianglesOf) {
    block.VisibleCharacters = visible;
    CountingPainter painter;
    block.Draw(painter, {});
    EXPECT_EQ(painter.Triangles, triangles) << visible;
  }
}

TEST(TextBlockTest, FindsTheLinkUnderThePointer) {
  TextBlock block = Block("See <link=terms>our terms</link> or <link=help>help</link>", {{0, 0}, {1000, 50}});
  // Text at the left edge begins at 0, so a width from PreferredSize can be used as a place
  // across.
  block.Look.Across = Align::Left;
  const float start = Block("See ").PreferredSize({Any, Any}).X + 20;
  EXPECT_EQ(block.LinkAt({5, 25}), "");
  EXPECT_EQ(block.LinkAt({start, 25}), "terms");
  EXPECT_EQ(block.LinkAt({start, -30}), "");
  EXPECT_EQ(block.LinkAt({block.PreferredSize({Any, Any}).X - 5, 25}), "help");
}

TEST(TextBlockTest, KnowsEveryCharacterOfTheGame) {
  std::set<std::string> unknown;
  for (const auto& entry : std::filesystem::recursive_directory_iterator(Folders::Data() + "/definitions")) {
    if (!entry.is_regular_file()) continue;
    const std::string text = ReadFile(entry.path());
    const RichText all(text, TextLook());
    const auto isMark = [](const RichCharacter& character) { return character.Letter == '?'; };
    // Counts on an unknown character coming out as '?'. Fewer marks than in the raw text are fine,
    // because one inside a tag, such as a link's address, is no character of the text.
    if (std::ranges::count_if(all.Characters, isMark) > std::ranges::count(text, '?')) {
      unknown.insert(entry.path().filename());
    }
  }
  EXPECT_EQ(unknown, std::set<std::string>());
}

}  // namespace engine
