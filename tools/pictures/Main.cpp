/*
 * Turns a folder of recipes into an atlas with two JSON files, a contact sheet or a single PNG,
 * depending on the arguments. The recipes are read first in each case, then go to Bake,
 * DrawContactSheet or DrawAlone. Errors travel as exceptions up to main, which prints them and
 * returns 1, while too few arguments return 2.
 */
#include <algorithm>
#include <fstream>
#include <iostream>
#include <nlohmann/json.hpp>
#include <string>
#include <string_view>
#include <utility>

#include "Atlas.h"
#include "ContactSheet.h"
#include "Letters.h"
#include "Recipe.h"
#include "Studio.h"
#include "engine/sdl/PngFile.h"

namespace {

using Json = nlohmann::ordered_json;

constexpr const char* Help =
    "picture-baker LOOK_FOLDER BAKED_FOLDER       makes the atlas that the game opens\n"
    "picture-baker LOOK_FOLDER SHEET.png [WORD]   shows all pictures, or those with the word in their name "
    "or file\n"
    "picture-baker LOOK_FOLDER PICTURE FILE.png   draws that picture alone\n";

// Files whose pictures are seen together lie together. The kit stands with the letters, so that most of a
// screen is drawn in one go.
constexpr std::string_view Sheets[] = {"kit",
                                       "hud island treehouse world cast catch meter lessons away",
                                       "furniture focus",
                                       "biomes",
                                       "pets outfits petparts potions",
                                       "boxes",
                                       "items",
                                       "trinkets nodes signs season service adverts",
                                       "upgrades cards",
                                       "prestige",
                                       "takeoff",
                                       "care love habitats",
                                       "merchant underworld"};

// The index in Sheets of the entry that lists the recipe's file, or the length of Sheets if none
// does, which sorts such files last. The spaces on both sides let whole words match alone: a file
// "pet" isn't found in "pets".
std::size_t SheetOf(const Recipe& recipe) {
  const auto holds = [&](std::string_view sheet) {
    return (" " + std::string(sheet) + " ").find(" " + recipe.File + " ") != std::string::npos;
  };
  return std::size_t(std::ranges::find_if(Sheets, holds) - Sheets);
}

// Size stays in canvas units whatever the sharpness, while Texels comes from the place in the
// atlas.
Json Describe(const Recipe& recipe, const Atlas::Place& place) {
  return {{"Name", recipe.Name},
          {"Page", place.Page},
          {"Texels", place.Texels},
          {"Size", {recipe.Size.X, recipe.Size.Y}},
          {"Pivot", {recipe.Pivot.X, recipe.Pivot.Y}},
          {"Border", recipe.Border},
          {"Marks", recipe.Marks}};
}

void Save(const Json& data, const std::filesystem::path& path) {
  std::ofstream file(path);
  file << data;
  // Flushing brings out write errors that the buffer still hides. A file that couldn't be opened
  // fails here too.
  if (!file.flush()) throw std::runtime_error("Cannot write " + path.string());
}

void Bake(const std::vector<Recipe>& recipes, const std::filesystem::path& folder) {
  std::vector<const Recipe*> ordered;
  for (const Recipe& recipe : recipes) ordered.push_back(&recipe);
  // Pictures of one height stay in the order of their file, which has what belongs to one biome in a row.
  std::ranges::stable_sort(ordered, {}, [](const Recipe* recipe) {
    // The minus puts taller pictures first within a sheet: 128 units at sharpness 2 sort as -256,
    // ahead of -128 at sharpness 1.
    return std::pair(SheetOf(*recipe), -recipe->Size.Y * recipe->Sharpness);
  });
  const std::vector<Image> images = Studio(recipes).DrawAll(ordered);

  std::filesystem::create_directories(folder);
  Atlas atlas;
  Json pictures = Json::array();
  const auto add = [&](std::size_t from, std::size_t to) {
    // Relies on images[i] being the drawing of ordered[i].
    for (std::size_t i = from; i < to; ++i) pictures.push_back(Describe(*ordered[i], atlas.Add(images[i])));
  };
  // Sheet 0 stands in front after sorting, so its count is also the index at which the rest
  // begins.
  const std::size_t kit =
      std::ranges::count_if(ordered, [](const Recipe* recipe) { return !SheetOf(*recipe); });
  add(0, kit);
  const Json letters = BakeLetters(atlas);
  add(kit, ordered.size());

  // Comes after the last Add, so that the pages hold the letters and both groups of pictures.
  atlas.Write(folder);
  Save(letters, folder / "letters.json");
  Save(pictures, folder / "pictures.json");
}

void DrawAlone(const std::vector<Recipe>& recipes, const std::string& name, const std::string& path) {
  const auto recipe = std::ranges::find(recipes, name, &Recipe::Name);
  if (recipe == recipes.end()) throw std::runtime_error("There is no picture \"" + name + '"');
  // All recipes go along, since a layer may name another picture.
  const Image image = Studio(recipes).DrawAll({&*recipe}).front();
  std::vector<std::uint32_t> pixels;
  for (int y = 0; y < image.Height(); ++y)
    for (int x = 0; x < image.Width(); ++x) pixels.push_back(image.At(x, y).Plain().Packed());
  engine::WritePng(path, image.Width(), image.Height(), pixels);
}

}  // namespace

int main(int argc, char** argv) try {
  if (argc < 3) {
    std::cerr << Help;
    return 2;
  }
  TTF_Init();
  const std::vector<Recipe> recipes = ReadRecipes(argv[1]);
  const std::filesystem::path target = argv[2];
  // Tested before the target's ending, because here argv[2] is a picture's name and not a path.
  // With "sheet.png hat" this test fails, and the next one leads to the contact sheet.
  if (argc > 3 && std::string_view(argv[3]).ends_with(".png")) {
    DrawAlone(recipes, argv[2], argv[3]);
  } else if (target.extension() == ".png") {
    DrawContactSheet(recipes, argc > 3 ? argv[3] : "", target);
  } else {
    Bake(recipes, target);
  }
  return 0;
} catch (const std::exception& error) {
  std::cerr << error.what() << '\n';
  return 1;
}
