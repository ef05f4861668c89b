#include <algorithm>
#include <cmath>
#include <gtest/gtest.h>

#include "engine/text/Inks.h"
#include "engine/text/StyleSheet.h"

namespace engine {
namespace {

// As the guidelines for readable pages count it: from 1 to 21, and 3 is enough for bold letters.
float Contrast(Color one, Color other) {
  const auto light = [](Color color) {
    return 0.05f + 0.2126f * std::pow(color.R, 2.2f) + 0.7152f * std::pow(color.G, 2.2f) +
           0.0722f * std::pow(color.B, 2.2f);
  };
  return std::max(light(one), light(other)) / std::min(light(one), light(other));
}

}  // namespace

TEST(InksTest, AnyColourCanBeReadOnPaperAndOnTheOutline) {
  const StyleSheet& sheet = StyleSheet::Get();
  for (const char* name : {"white", "gold", "yellow", "#6F6", "Ice", "Desert", "Pirate", "Space", "Health"}) {
    const Color color = *sheet.FindColor(name);
    EXPECT_GE(Contrast(Inks::OnPaper(color), *sheet.FindColor("cream")), 3) << name;
    EXPECT_GE(Contrast(Inks::OnOutline(color), sheet.OutlineColor()), 3) << name;
  }
}

}  // namespace engine
