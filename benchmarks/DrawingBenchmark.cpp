/*
 * Times two kinds of drawing work: a whole list screen painted in software, and the layout of one
 * rich text that changes every round. The list's texts are prepared once, outside the timing,
 * while its pictures are looked up by name in every round.
 */
#include <benchmark/benchmark.h>
#include <string>
#include <vector>

#include "engine/sdl/SoftPainter.h"
#include "engine/text/TextBlock.h"
#include "engine/world/Quads.h"

namespace engine {

namespace {

// A list screen on the smallest window, full from top to bottom: sea, panel, rows, each with a picture, a
// rich text and a price. Without a graphics card it has 16 ms.
void DrawFullScreen(benchmark::State& state) {
  constexpr int Width = 750, Height = 1334, Rows = 16;
  // The cast keeps the fraction: 1334 / 16 is 83.375. Whole numbers would give 83, and 16 rows
  // would leave 6 pixels of the window bare.
  constexpr float RowHeight = float(Height) / Rows;
  std::vector<TextBlock> texts;
  for (int row = 0; row < Rows; ++row) {
    const float bottom = float(row) * RowHeight;
    // Fill in all of name before the next emplace_back, which may move the blocks and leave this
    // reference dangling.
    TextBlock& name = texts.emplace_back();
    name.Text = "<style=Pirate>Pirate</style> chest <b>" + std::to_string(row) +
                "</b>\n<size=70%>Worth <i>much</i> more gold</size>";
    name.Box = {{100, bottom}, {500, bottom + RowHeight}};
    name.Ink = Color::Hex(0x4A3423);
    TextBlock& price = texts.emplace_back();
    price.Text = "<style=Gold>1.25M</style>";
    price.Look.Font = "qzBorder";
    price.Box = {{500, bottom}, {740, bottom + RowHeight}};
  }
  const DrawPlace place;
  const auto draw = [&](Painter& painter, const char* name, const Rect& box) {
    const Picture& picture = Pictures::Get(name);
    Quads(painter, place).Add(picture.Page, picture.Texels, box, {});
  };

  SoftPainter painter(Width, Height);
  for (auto _ : state) {
    painter.Clear(Color::Hex(0x3FA3CF));
    draw(painter, "Glow", {{0, 0}, {Width, Height}});
    draw(painter, "Panel", {{0, 0}, {Width, Height}});
    for (int row = 0; row < Rows; ++row) {
      const float bottom = float(row) * RowHeight;
      draw(painter, "Row", {{10, bottom + 4}, {Width - 10, bottom + RowHeight - 4}});
      draw(painter, "GoldIcon", {{20, bottom + 8}, {86, bottom + 74}});
    }
    // Texts come after all pictures, or the panel and the rows would cover them.
    for (const TextBlock& text : texts) text.Draw(painter, place);
    benchmark::DoNotOptimize(painter.Finish().data());
  }
}
BENCHMARK(DrawFullScreen)->Unit(benchmark::kMillisecond)->UseRealTime();

void LayOutText(benchmark::State& state) {
  TextBlock block;
  block.Box = {{0, 0}, {600, 400}};
  int round = 0;
  for (auto _ : state) {
    // The rising number makes each text differ from the last, so no layout from an earlier round
    // can be used again.
    block.Text = "Casts <pos=60%><style=Gold>" + std::to_string(++round) +
                 "</style>\nThe hook brought home a box of <b>old</b> shells and one <#F0F>pearl</color>.";
    benchmark::DoNotOptimize(block.CharacterCount());
  }
}
BENCHMARK(LayOutText)->Unit(benchmark::kMicrosecond);

}  // namespace

}  // namespace engine
