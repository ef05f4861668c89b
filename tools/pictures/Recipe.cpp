/*
 * Reads the palette and the picture files and turns them into recipes. Cookbook gathers the raw
 * JSON of all files first, because "like" may point into another file. Full then merges a picture
 * with what it is like, and ReadRecipe takes the result apart into layers. A Reader notes the
 * fields it is asked for, so Finish has to follow the last read, where it refuses what is left
 * over. Errors in a recipe gain the names of file and picture on their way out of ReadRecipes.
 */
#include "Recipe.h"

#include <algorithm>
#include <fstream>
#include <nlohmann/json.hpp>
#include <set>
#include <stdexcept>

#include "engine/text/ColorCode.h"

using engine::Color;
using engine::Vec2;
using Json = nlohmann::ordered_json;

namespace {

// A file that can't be opened reads as empty, which the parser refuses, so it ends in the same
// kind of error with the file's name.
Json ReadFile(const std::filesystem::path& path) {
  std::ifstream file(path);
  try {
    return Json::parse(file);
  } catch (const Json::exception& error) {
    throw std::runtime_error(path.filename().string() + ": " + error.what());
  }
}

// Reads the fields of one object and complains about those nobody asked for.
class Reader {
 public:
  Reader(const Json& object, const Json& palette) : object_(object), palette_(palette) {}

  const Json* Find(const char* field) {
    asked_.insert(field);
    const auto found = object_.find(field);
    // Null counts as not written, though the field is already noted as asked for.
    return found == object_.end() || found->is_null() ? nullptr : &*found;
  }
  // Like the overloads below, leaves the value alone when the field is absent, so the defaults of
  // the structs stand.
  template <class T>
  void Read(const char* field, T& value) {
    if (const Json* found = Find(field)) found->get_to(value);
  }
  void Read(const char* field, Vec2& value) {
    const Json* found = Find(field);
    if (!found) return;
    // One number serves both axes: 0.5 becomes (0.5, 0.5).
    value = found->is_array() ? Vec2{found->at(0), found->at(1)} : Vec2{*found, *found};
  }
  void Read(const char* field, Color& value) {
    if (const Json* found = Find(field)) value = ReadColor(*found);
  }
  void Read(const char* field, std::optional<Color>& value) {
    if (const Json* found = Find(field)) value = ReadColor(*found);
  }
  void Read(const char* field, std::vector<Color>& value) {
    const Json* found = Find(field);
    if (!found) return;
    value.clear();
    if (found->is_array()) {
      for (const Json& color : *found) value.push_back(ReadColor(color));
    } else {
      value.push_back(ReadColor(*found));
    }
  }
  void Finish() const {
    for (const auto& [field, value] : object_.items()) {
      if (!asked_.contains(field)) throw std::runtime_error("nothing is called \"" + field + "\"");
    }
  }

 private:
  Color ReadColor(const std::string& text) const {
    const auto named = palette_.find(text);
    // A name in the palette goes first; other text is read as a colour code itself.
    if (const auto color =
            engine::ReadColorCode(named == palette_.end() ? text : named->get<std::string>())) {
      return *color;
    }
    throw std::runtime_error("\"" + text + "\" is no colour");
  }

  const Json& object_;
  const Json& palette_;
  std::set<std::string> asked_;
};

Shape ReadShape(const std::string& name, Reader& reader, float sharpness) {
  const Shape* named = FindNamedShape(name);
  if (!named) throw std::runtime_error("no shape is called \"" + name + "\"");
  Shape shape = *named;
  if (const Json* points = reader.Find("points")) {
    shape.Points.clear();
    for (const Json& point : *points) shape.Points.push_back({point.at(0), point.at(1)});
  }
  // FillAt needs at least one colour, and the named shapes bring none.
  shape.Fill = {Color()};
  reader.Read("fill", shape.Fill);
  reader.Read("corner", shape.Corner);
  reader.Read("thick", shape.Thickness);
  reader.Read("rays", shape.Rays);
  reader.Read("waist", shape.Waist);
  reader.Read("soft", shape.Softness);
  // From canvas units to pixels: a corner of 8 at sharpness 2 becomes 16. Points and waist are
  // parts of the box and stay as they are.
  for (float* length : {&shape.Corner, &shape.Thickness, &shape.Softness}) *length *= sharpness;
  return shape;
}

// Without one of these fields a picture has no layer of its own, just those under and over it.
// ReadRecipe then never asks for fields like "tint", and Finish refuses them.
bool DrawsSomething(const Json& object) {
  return std::ranges::any_of(std::array{"emoji", "letters", "picture", "shape"},
                             [&](const char* field) { return object.contains(field); });
}

Layer ReadLayer(Reader& reader, float sharpness) {
  Layer layer;
  reader.Read("emoji", layer.Emoji);
  reader.Read("letters", layer.Letters);
  reader.Read("picture", layer.Picture);
  reader.Read("scale", layer.Scale);
  reader.Read("at", layer.At);
  reader.Read("turn", layer.Turn);
  reader.Read("flip", layer.Flip);
  reader.Read("fade", layer.Fade);
  reader.Read("tint", layer.Tint);
  reader.Read("dye", layer.Dye);
  reader.Read("rim", layer.Rim);
  // A rim is 3 units wide unless "rimWidth" says otherwise, so this has to be set before that
  // field is read.
  layer.RimWidth = layer.Rim ? 3 : 0;
  reader.Read("rimWidth", layer.RimWidth);
  layer.RimWidth *= sharpness;
  // The shape's fields are asked for in this branch alone, so "corner" in a layer without a shape
  // is refused by Finish.
  if (const Json* shape = reader.Find("shape")) layer.Shape = ReadShape(*shape, reader, sharpness);
  return layer;
}

void ReadLayers(const Json* layers, const Json& palette, Recipe& recipe) {
  if (!layers) return;
  // A single object is taken as a list of one.
  for (const Json& object : layers->is_array() ? *layers : Json::array({*layers})) {
    Reader reader(object, palette);
    recipe.Layers.push_back(ReadLayer(reader, recipe.Sharpness));
    reader.Finish();
  }
}

Recipe ReadRecipe(const std::string& name, const std::string& file, const Json& object, const Json& palette) {
  Recipe recipe;
  recipe.Name = name;
  recipe.File = file;
  Reader reader(object, palette);
  reader.Read("size", recipe.Size);
  // Must be read before the layers, whose lengths are multiplied by it.
  reader.Read("sharp", recipe.Sharpness);
  reader.Read("pivot", recipe.Pivot);
  reader.Read("marks", recipe.Marks);
  if (const Json* border = reader.Find("border")) {
    recipe.Border = border->is_array() ? border->get<std::vector<float>>() : std::vector<float>(4, *border);
    if (recipe.Border.size() != 4) throw std::runtime_error("a border has one width or four");
  }
  // Under, own, over: this order puts the layers from back to front. The own layer shares the
  // recipe's reader, as its fields stand beside "size" and "pivot".
  ReadLayers(reader.Find("under"), palette, recipe);
  if (DrawsSomething(object)) recipe.Layers.push_back(ReadLayer(reader, recipe.Sharpness));
  ReadLayers(reader.Find("over"), palette, recipe);
  reader.Finish();
  return recipe;
}

// The pictures as written, with "like" and stars resolved.
class Cookbook {
 public:
  explicit Cookbook(const std::filesystem::path& folder) {
    struct Family {
      std::string File, Name;
      Json Value;
    };
    std::vector<Family> families;
    // Sorted by path, because a directory is listed in no particular order.
    std::set<std::filesystem::path> paths;
    for (const auto& entry : std::filesystem::directory_iterator(folder)) {
      if (entry.path().extension() == ".json") paths.insert(entry.path());
    }
    for (const auto& path : paths) {
      const std::string file = path.stem();
      const Json pictures = ReadFile(path);
      for (const auto& [name, value] : pictures.items()) {
        if (name.find('*') == name.npos) {
          Add(file, name, value);
        } else {
          families.push_back({file, name, value});
        }
      }
    }
    // A copy, since Add appends to names_ inside the loop. It also keeps stars from applying to
    // pictures that stars have made.
    const std::vector<std::string> members = names_;
    for (const auto& [file, name, value] : families) {
      for (const std::string& member : members) {
        if (FileOf(member) != file || member[0] == '_') continue;
        Json like = value;
        like["like"] = member;
        // A family "*-wet" and a member "cat" of the same file give "cat-wet", which is "cat" with
        // the family's fields on top.
        Add(file, std::string(name).replace(name.find('*'), 1, member), std::move(like));
      }
    }
  }

  const std::vector<std::string>& Names() const { return names_; }
  const std::string& FileOf(const std::string& name) const { return pages_.at(name).File; }

  Json Full(const std::string& name, int depth = 0) const {
    const auto found = pages_.find(name);
    if (found == pages_.end()) throw std::runtime_error("there is no \"" + name + "\" to be like");
    // Eight steps from one picture to the next are allowed; without a limit, a circle of them
    // would never end.
    if (depth > 8) throw std::runtime_error("\"" + name + "\" is like itself");
    Json own = found->second.Value;
    const auto like = own.find("like");
    if (like == own.end()) return own;
    Json whole = Full(*like, depth + 1);
    own.erase("like");
    // Own fields win, objects merge key by key, lists are replaced whole, and a null removes what
    // was inherited. "like" is erased first, as Finish would refuse it in the result.
    whole.merge_patch(own);
    return whole;
  }

 private:
  struct Page {
    std::string File;
    Json Value;
  };

  void Add(const std::string& file, const std::string& name, Json value) {
    // A bare string is short for a picture with just that emoji.
    if (value.is_string()) value = {{"emoji", value}};
    // Names are unique across all files, because "like" gives a name without its file.
    if (!pages_.emplace(name, Page{file, std::move(value)}).second) {
      throw std::runtime_error(file + ".json: \"" + name + "\" is there twice");
    }
    names_.push_back(name);
  }

  std::map<std::string, Page> pages_;
  std::vector<std::string> names_;
};

}  // namespace

std::vector<Recipe> ReadRecipes(const std::filesystem::path& lookFolder) {
  const Json palette = ReadFile(lookFolder / "styles.json").at("colors");
  const Cookbook book(lookFolder / "pictures");
  std::vector<Recipe> recipes;
  for (const std::string& name : book.Names()) {
    // Such a picture is there for others to be like and makes no recipe itself.
    if (name[0] == '_') continue;
    try {
      recipes.push_back(ReadRecipe(name, book.FileOf(name), book.Full(name), palette));
    } catch (const std::exception& error) {
      throw std::runtime_error(book.FileOf(name) + ".json: " + name + ": " + error.what());
    }
  }
  return recipes;
}
