/*
 * Loads the baked list of pictures and finds them by name. ReadPictures turns each BakedPicture,
 * which mirrors the JSON, into a Picture; Find keeps the resulting map for the whole run, and Get
 * falls back on a substitute where Find has nothing.
 */
#include "engine/world/Pictures.h"

#include <algorithm>
#include <set>

#include "engine/scene/Log.h"
#include "engine/store/Folders.h"
#include "engine/store/Json.h"
#include "engine/store/ReadFile.h"

namespace engine {
namespace {

struct BakedPicture {
  std::string Name;
  int Page = 0;
  std::vector<float> Texels, Size, Pivot, Border;
  std::map<std::string, std::vector<float>> Marks;

  template <class Self, class Visit>
  static void Fields(Self& self, Visit&& visit) {
    visit("Name", self.Name);
    visit("Page", self.Page);
    visit("Texels", self.Texels);
    visit("Size", self.Size);
    visit("Pivot", self.Pivot);
    visit("Border", self.Border);
    visit("Marks", self.Marks);
  }

  // Throws if a list is too short: four numbers for Texels and Border, two for Size and Pivot.
  Picture ToPicture() const {
    Picture picture;
    picture.Name = Name;
    picture.Page = Page;
    picture.Texels = {{Texels.at(0), Texels.at(1)}, {Texels.at(2), Texels.at(3)}};
    picture.Size = {Size.at(0), Size.at(1)};
    picture.Pivot = {Pivot.at(0), Pivot.at(1)};
    for (int side = 0; side < 4; ++side) picture.Border[side] = Border.at(side);
    // The two maps compare their keys differently and are different types, so the entries are
    // copied over.
    picture.Marks.insert(Marks.begin(), Marks.end());
    return picture;
  }
};

std::map<std::string, Picture, std::less<>> ReadPictures() {
  const std::string text = ReadFile(Folders::Baked() + "/pictures.json");
  std::map<std::string, Picture, std::less<>> pictures;
  for (const BakedPicture& baked : FromJson<std::vector<BakedPicture>>(text)) {
    // Of two pictures with the same name, the first stays.
    pictures.emplace(baked.Name, baked.ToPicture());
  }
  return pictures;
}

}  // namespace

bool Picture::HasBorder() const {
  return std::ranges::any_of(Border, [](float side) { return side > 0; });
}

const Picture* Pictures::Find(std::string_view name) {
  // Never changed after loading, so the pointers handed out stay valid and may be kept.
  static const auto All = ReadPictures();
  const auto found = All.find(name);
  return found == All.end() ? nullptr : &found->second;
}

const Picture& Pictures::Get(std::string_view name) {
  if (const Picture* picture = Find(name)) return *picture;
  static std::set<std::string, std::less<>> missing;
  if (missing.emplace(name).second) Log::Warning("There is no picture \"" + std::string(name) + "\"");
  // The atlas has to contain this one, since the result is used without a test.
  return *Find("SpriteNotFound");
}

}  // namespace engine
