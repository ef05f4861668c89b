#pragma once

#include <map>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/scene/Geometry.h"

namespace engine {

// What the names in rich text stand for, from data/look/styles.json. Names are found in any case.
class StyleSheet {
 public:
  static const StyleSheet& Get();

  // A name of the palette or a code such as "#FC0".
  std::optional<Color> FindColor(std::string_view name) const;
  // From top to bottom.
  const std::vector<Color>* FindGradient(std::string_view name) const;
  // The tags and text that a style opens with.
  const std::string* FindStyle(std::string_view name) const;
  bool IsOutlined(std::string_view font) const;
  Color OutlineColor() const { return outline_; }

 private:
  template <class Value>
  using Named = std::map<std::string, Value, std::less<>>;

  StyleSheet();

  Named<Color> colors_;
  Named<std::vector<Color>> gradients_;
  Named<std::string> styles_;
  Named<bool> outlined_;
  Color outline_;
};

std::string InSmallLetters(std::string_view text);

}  // namespace engine
