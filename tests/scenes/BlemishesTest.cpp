/*
 * Checks FindBlemishes itself by spoiling a sound row in one way at a time and looking for the
 * matching complaint, and checks that a button hidden in the middle of an animation gets its size
 * back. Each case of the first test is a piece of the expected complaint together with a function
 * that does the damage.
 */
#include "GameFixture.h"
#include "ScreenChecks.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/ui/Layouts.h"
#include "foundation/Texts.h"
#include "shell/screens/Bossman.h"

namespace omnira {
namespace {

using BlemishesTest = GameFixture;

// The tests of all screens are worth what this eye sees.
TEST_F(BlemishesTest, EachKindIsSeen) {
  // Being static, this helper can be used in the functions below without a capture. With a capture
  // they could not be turned into the plain function pointers that the table holds.
  static constexpr auto part = [](SceneObject& row, const char* name) {
    return row.Child(name)->Find<Rectangle>();
  };
  const struct {
    const char* Complaint;
    void (*Spoil)(SceneObject& row, Label& words);
  } cases[] = {
      {"has no room", [](SceneObject&, Label& words) { words.SetText(std::string(60, 'W')); }},
      {"has letters of 20", [](SceneObject&, Label& words) { words.Block.Look.Size = 20; }},
      {"has letters of", [](SceneObject&, Label& words) { words.Object().SetLocalScale(0.5f); }},
      {"can't be read", [](SceneObject&, Label& words) { words.SetText("NaN gold"); }},
      {"shows a tag", [](SceneObject&, Label& words) { words.SetText("<style=<b>Gem</b>>Shiny</style>"); }},
      {"leaves its panel", [](SceneObject&, Label& words) { words.Frame().SetAnchoredPosition({0, 90}); }},
      {"runs into", [](SceneObject& row, Label&) { part(row, "Subject")->SetAnchoredPosition({130, 0}); }},
      {"lies under",
       [](SceneObject& row, Label&) {
         Layouts::Make("Note", &row).Find<Label>()->SetText("Over all the other words of this row");
       }},
      {"is too small",
       [](SceneObject& row, Label&) { Layouts::Make("Close", &row).Find<Rectangle>()->SetSize({60, 60}); }},
      {"has no picture",
       [](SceneObject& row, Label&) { row.Child("Subject")->Find<Image>()->SetPicture("SpriteNotFound"); }},
  };
  Open();
  for (const auto& [complaint, spoil] : cases) {
    // Each case gets a row of its own, so the damage of one can't be blamed on the next.
    SceneObject& row = Layouts::Make("ReportRow", Bossman::Get()->FlasherCanvas.Get());
    row.Child("Subject")->Find<Image>()->SetPicture("LoveIcon");
    Label& words = *row.FindBelow<Label>();
    words.SetText("Pets Discovered");
    // The row must be without blemish before it is spoiled, or a complaint found afterwards would
    // prove nothing.
    ASSERT_EQ(FindBlemishes(row), std::vector<std::string>());
    spoil(row, words);
    const std::string found = testing::PrintToString(FindBlemishes(row));
    EXPECT_TRUE(Contains(found, complaint)) << complaint << " is not among " << found;
  }
}

TEST_F(BlemishesTest, AButtonThatGoesWhileItSwellsComesBackInItsSize) {
  Open();
  SceneObject& button = Layouts::Make("GoldButton", Bossman::Get()->FlasherCanvas.Get());
  tween::PunchScale(&button, {1, 1}, 0.2f);
  Frames(2);
  // This makes sure that the button is caught in the middle of its swelling; otherwise the size at
  // the end would say nothing about the interruption.
  ASSERT_NE(button.LocalScale().X, 1);
  button.SetActive(false);
  Seconds(0.5);
  EXPECT_EQ(button.LocalScale().X, 1);
}

}  // namespace
}  // namespace omnira
