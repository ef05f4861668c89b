#include <gtest/gtest.h>

#include "engine/text/RichText.h"
#include "engine/world/Pictures.h"

namespace engine {

namespace {

// The letters, each followed by what its tags make of it: b, i, u, s, o for outlined, c for a colour, g for a
// gradient, l for a link, and the size in percent where it isn't 100.
std::string Show(std::string_view text) {
  std::string shown;
  for (const RichCharacter& character : RichText(text, TextLook()).Characters) {
    if (character.Image) {
      shown += "[" + character.Image->Name + "]";
      continue;
    }
    shown += char(character.Letter);
    const std::pair<bool, char> marks[] = {{character.Bold, 'b'},       {character.Slanted, 'i'},
                                           {character.Underlined, 'u'}, {character.Struck, 's'},
                                           {character.Outlined, 'o'},   {character.Tint.has_value(), 'c'},
                                           {character.Gradient, 'g'},   {character.Link >= 0, 'l'}};
    for (const auto& [set, mark] : marks) {
      if (set) shown += mark;
    }
    if (const int percent = int(character.Scale * 100 + 0.5f); percent != 100)
      shown += std::to_string(percent);
  }
  return shown;
}

}  // namespace

TEST(RichTextTest, ReadsTags) {
  const std::pair<const char*, const char*> cases[] = {
      {"A<b>B</b>C", "ABbC"},
      {"<Font=QZBORDER>A</FONT>B", "AoB"},
      {"<font=TitilliumWeb-Regular SDF>A</font>", "A"},
      {"<#F00>A</color>B", "AcB"},
      {"<color=\"red\">A</color><color=#f79ac0>B</color>", "AcBc"},
      {"<size=50%>A<size=200%>B</size>C</size>D", "A50B200C50D"},
      {"<size=+18>A", "A150"},
      {"<link=\"terms?a=b\">A</link>B", "AlB"},
      {"<u>A<s>B", "AuBus"},
      {"<smallcaps>Ab", "AB80"},
      {"<gradient=\"EpicGradient\">A</gradient>", "Ag"},
      {"<sprite name=GoldIcon>1<sprite=\"LoveIcon\">", "[GoldIcon]1[LoveIcon]"},

      // Closed in the wrong order, twice, never or with a value.
      {"<font=qzBorder><color=red>A</font>B</color>C", "AocBcC"},
      {"A</i>B</i>", "AB"},
      {"<i>A<i>B", "AiBi"},
      {"<size=140%>A</size=140%>B", "A140B"},

      // The colour opened last counts.
      {"<color=white><gradient=EpicGradient>A</gradient>B", "AgBc"},
      {"<gradient=EpicGradient><color=white>A</color>B", "AcBg"},

      {"<color=white><gradient=NoSuchGradient>A", "Ac"},

      // Styles bring pictures and text, and take back what they opened.
      {"<Style=Tick>", "[TickIcon]"},
      {"<style=Gold>1</style>2", "[GoldIcon]1c2"},
      {"<style=Gold>1<i>2</style>3", "[GoldIcon]1c2ic3i"},
      {"<style=NoSuchStyle>A</style>B", "AB"},

      // What is no tag is text.
      {"1 < 2 > 0", "1 < 2 > 0"},
      {"<3 <b>A</b><", "<3 Ab<"},
      {"<NoSuchTag>A</NoSuchTag>", "<NoSuchTag>A</NoSuchTag>"},
      {"<>A<=>", "<>A<=>"},
      {"<size=%>A<color=>B", "AB"},

      // No size is beyond measure.
      {"<size=inf>A<size=nan%>B<size=1e30>C", "ABC10000"},
  };
  for (const auto& [text, shown] : cases) EXPECT_EQ(Show(text), shown) << text;
}

}  // namespace engine
