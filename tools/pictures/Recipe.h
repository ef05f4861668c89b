#pragma once

#include <filesystem>
#include <map>
#include <optional>
#include <string>
#include <vector>

#include "Shape.h"

// One thing drawn in a picture: an emoji, letters, another picture or a shape.
struct Layer {
  std::string Emoji, Letters, Picture;
  std::optional<::Shape> Shape;
  engine::Vec2 Scale{1, 1};  // of the picture's size
  engine::Vec2 At;           // from the middle, in parts of the picture's size
  float Turn = 0;            // degrees, counter-clockwise
  bool Flip = false;
  float Fade = 1;
  std::optional<engine::Color> Tint;  // multiplied
  std::optional<engine::Color> Dye;   // takes the place of all colours, light and dark remain
  std::optional<engine::Color> Rim;
  float RimWidth = 0;
};

// How a picture is made, as written in data/look.
struct Recipe {
  std::string Name, File;
  engine::Vec2 Size{128, 128};  // in canvas units
  float Sharpness = 1;          // pixels a unit
  engine::Vec2 Pivot{0.5f, 0.5f};
  std::vector<float> Border{0, 0, 0, 0};
  std::map<std::string, std::vector<float>> Marks;
  std::vector<Layer> Layers;  // from the back
};

// All pictures of the folder, in the order of its files and their lines. Throws a sentence that names the
// file and the picture where something can't be read.
std::vector<Recipe> ReadRecipes(const std::filesystem::path& lookFolder);
