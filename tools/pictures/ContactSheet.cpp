/*
 * Draws the chosen pictures in a grid, each in two sizes with its name below, and writes it as one
 * PNG. The recipes are filtered by a word, drawn together by Studio, shrunk by averaging and laid
 * on a clear sheet, which gets its ground colour only at the end.
 */
#include "ContactSheet.h"

#include <cmath>

#include "Studio.h"
#include "engine/sdl/PngFile.h"

namespace {

constexpr int Columns = 12, CellWidth = 148, CellHeight = 120, PictureSide = 84, SmallSide = 32;
constexpr engine::Color Ground = engine::Color::Hex(0x4F9FC4);

Image Shrunk(const Image& image, int side) {
  // Never above 1, so small pictures keep their size. One of 128 by 64 with a side of 84 gets a
  // zoom of 0.656 and becomes 84 by 42.
  const float zoom = std::min(1.0f, float(side) / float(std::max(image.Width(), image.Height())));
  Image small(int(std::lround(float(image.Width()) * zoom)), int(std::lround(float(image.Height()) * zoom)));
  constexpr int Fineness = 4;
  for (int y = 0; y < small.Height(); ++y) {
    for (int x = 0; x < small.Width(); ++x) {
      Pixel sum;
      // Averages sixteen places, four by four, spread evenly within the new pixel at 0.125, 0.375,
      // 0.625 and 0.875, so that fine lines do not drop out.
      for (int part = 0; part < Fineness * Fineness; ++part) {
        sum = sum + image.Smooth((float(x) + (float(part % Fineness) + 0.5f) / Fineness) / zoom,
                                 (float(y) + (float(part / Fineness) + 0.5f) / Fineness) / zoom);
      }
      small.At(x, y) = sum * (1.0f / (Fineness * Fineness));
    }
  }
  return small;
}

}  // namespace

void DrawContactSheet(const std::vector<Recipe>& recipes, const std::string& word,
                      const std::filesystem::path& path) {
  std::vector<const Recipe*> chosen;
  for (const Recipe& recipe : recipes) {
    // An empty word is found in every name and so chooses all recipes.
    if ((recipe.File + "/" + recipe.Name).find(word) != std::string::npos) chosen.push_back(&recipe);
  }
  const std::vector<Image> pictures = Studio(recipes).DrawAll(chosen);
  const FontFile font = OpenFont(QUICKSAND_FONT, 12);
  // Rounds up, so 13 pictures take two rows; with none chosen there is still one empty row.
  const int rows = std::max(1, int(chosen.size() + Columns - 1) / Columns);
  Image sheet(Columns * CellWidth, rows * CellHeight);
  for (std::size_t i = 0; i < chosen.size(); ++i) {
    const int left = int(i) % Columns * CellWidth, top = int(i) / Columns * CellHeight;
    const Image large = Shrunk(pictures[i], PictureSide), small = Shrunk(pictures[i], SmallSide);
    sheet.Draw(large, left + 4 + (PictureSide - large.Width()) / 2,
               top + 4 + (PictureSide - large.Height()) / 2);
    sheet.Draw(small, left + 4 + PictureSide + 8, top + 4 + PictureSide - small.Height());
    // Long names are cut off at the edge of this image and do not run into the next cell.
    Image name(CellWidth - 4, 20);
    name.Draw(DrawText(font.get(), chosen[i]->Name));
    sheet.Draw(name, left + 4, top + PictureSide + 8);
  }

  std::vector<std::uint32_t> pixels;
  for (int y = 0; y < sheet.Height(); ++y) {
    for (int x = 0; x < sheet.Width(); ++x) {
      pixels.push_back(sheet.At(x, y).Over(Pixel(Ground)).Packed());
    }
  }
  engine::WritePng(path, sheet.Width(), sheet.Height(), pixels);
}
