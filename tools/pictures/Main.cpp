#include <algorithm>
#include <fstream>
#include <iostream>
#include <nlohmann/json.hpp>
#include <string>
#include <tuple>

#include "Atlas.h"
#include "ContactSheet.h"
#include "Letters.h"
#include "Recipe.h"
#include "Studio.h"

namespace {

using Json = nlohmann::ordered_json;

constexpr const char* kHelp =
    "picture-baker LOOK_FOLDER BAKED_FOLDER       makes the atlas that the game opens\n"
    "picture-baker LOOK_FOLDER SHEET.png [WORD]   shows all pictures, or those with the word in their name "
    "or file\n";

// The pictures of "kit" lie on the letters' page, so that most of a screen is drawn in one go.
constexpr const char* kFirstFile = "kit";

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
  if (!file.flush()) throw std::runtime_error("Cannot write " + path.string());
}

void Bake(const std::vector<Recipe>& recipes, const std::filesystem::path& folder) {
  const Studio studio(recipes);
  std::vector<std::pair<const Recipe*, Image>> drawn;
  for (const Recipe& recipe : recipes) drawn.emplace_back(&recipe, studio.Draw(recipe));
  const auto inKit = [](const auto& picture) { return picture.first->File == kFirstFile; };
  std::ranges::sort(drawn, {}, [&](const auto& picture) {
    return std::tuple(!inKit(picture), -picture.second.Height(), picture.first->Name);
  });
  const auto others = std::ranges::find_if_not(drawn, inKit);

  Atlas atlas;
  Json pictures = Json::array();
  const auto add = [&](auto from, auto to) {
    for (const auto& [recipe, image] : std::ranges::subrange(from, to))
      pictures.push_back(Describe(*recipe, atlas.Add(image)));
  };
  add(drawn.begin(), others);
  const Json letters = BakeLetters(atlas);
  add(others, drawn.end());

  std::filesystem::create_directories(folder);
  atlas.Write(folder);
  Save(letters, folder / "letters.json");
  Save(pictures, folder / "pictures.json");
}

}  // namespace

int main(int argc, char** argv) try {
  if (argc < 3) {
    std::cerr << kHelp;
    return 2;
  }
  TTF_Init();
  const std::vector<Recipe> recipes = ReadRecipes(argv[1]);
  const std::filesystem::path target = argv[2];
  if (target.extension() == ".png") {
    DrawContactSheet(recipes, argc > 3 ? argv[3] : "", target);
  } else {
    Bake(recipes, target);
  }
  return 0;
} catch (const std::exception& error) {
  std::cerr << error.what() << '\n';
  return 1;
}
