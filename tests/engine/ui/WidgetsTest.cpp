/*
 * Builds widgets from a layout text, plays fingers, keys and frames to them and compares places,
 * values and texts with sums done by hand. The fixture reads WidgetFile first, since Make finds a
 * layout by its name and returns the component asked for. Groups are settled by hand before they
 * are measured; lists, sliders, toggles and fields need presses, moves and waits in the order
 * given.
 */
#include "engine/input/Keyboard.h"
#include "engine/tween/Tween.h"
#include "engine/ui/CanvasFixture.h"
#include "engine/ui/Image.h"
#include "engine/ui/InputField.h"
#include "engine/ui/LayoutGroup.h"
#include "engine/ui/Layouts.h"
#include "engine/ui/ListView.h"
#include "engine/ui/ScrollView.h"
#include "engine/ui/Slider.h"
#include "engine/ui/Toggle.h"

namespace engine {
namespace {

// The sums in the tests rest on these sizes: a Letter of 80 and a spacing of 20 make steps of 100
// in a list 500 high. Whoever changes a number here has to follow it there.
constexpr std::string_view WidgetFile = R"(
list Letters size 400 500 cell Letter spacing 20
box Letter size 400 80

row Prizes size 600 100 spacing 10
  box First size 50 50
  box Second size 100 80
  text Third "Driftwood" size 10 50 oneline fits width

column Page size 300 0 fits height padding 0 15 spacing 5 align top
  text Words "Many words that will need a few lines of their own, each as long as the page is wide" width 300 fits height
  box Foot size 50 40

slider Volume size 200 40
  image Bar
  image Knob size 20 20

toggle Sound size 140 80 colors white green
  image Knob size 60 60

typed Code "Type a code" size 300 80
  text Line fill
)";

class Letter : public Component {
 public:
  int Entry = -1;
};

// Keeps the entries in the order they were written, which shows when a cell is made or reused. A
// cell must arrive at scale 1, whatever was done to it under its former entry.
class Writer : public Component {
 public:
  void SetCell(Letter& cell, int entry) {
    EXPECT_EQ(cell.Object().LocalScale(), Vec3(1, 1, 1));
    cell.Entry = entry;
    Written.push_back(entry);
  }
  std::vector<int> Written;
};

class Pulsing : public Component {
 public:
  int Steps = 0;
  Routine Pulse() {
    while (true) {
      ++Steps;
      co_await NextFrame();
    }
  }
};

}  // namespace

class WidgetsTest : public CanvasFixture {
 protected:
  WidgetsTest() { Layouts::Read(WidgetFile, "Widgets.screen"); }
  ~WidgetsTest() override { Layouts::Read("", "Widgets.screen"); }

  template <class T>
  T& Make(std::string_view name) {
    return *Layouts::Make(name, &Sheet).Find<T>();
  }
  static Rectangle& Child(const Component& parent, std::string_view path) {
    return *parent.Object().Child(path)->Find<Rectangle>();
  }
};

TEST_F(WidgetsTest, ARectangleFollowsItsAnchors) {
  auto& parent = *AddWidget("Parent", {{-100, -50}, {100, 50}}).Find<Rectangle>();
  auto& child = *AddWidget("Child", {{0, 0}, {10, 10}}, &parent.Object()).Find<Rectangle>();
  child.SetAnchors({0, 1}, {1, 1});
  child.SetSize({180, 20});
  child.SetAnchoredPosition({0, -10});
  EXPECT_EQ(child.Object().LocalPosition(), Vec3(0, 40));
  // The upper edge moves from 50 to 100. The child stays 20 narrower than its parent, 400 - 20 =
  // 380, and 10 below the edge, at 90.
  parent.SetSize({400, 200});
  EXPECT_EQ(child.Size(), (Vec2{380, 20}));
  EXPECT_EQ(child.Object().LocalPosition(), Vec3(0, 90));
  child.Object().SetLocalPosition({5, 0});
  EXPECT_EQ(child.AnchoredPosition(), (Vec2{5, -100}));
  const Vec3 corner = child.WorldCorners()[2];
  EXPECT_NEAR(corner.X * Canvas::UnitsPerWorldUnit, 195, 0.01);
  EXPECT_TRUE(child.Contains({corner.X - 0.01f, corner.Y - 0.01f}));
  EXPECT_FALSE(child.Contains({corner.X + 0.01f, corner.Y}));
}

TEST_F(WidgetsTest, AGroupPutsItsWidgetsSideBySide) {
  auto& row = Make<LayoutGroup>("Prizes");
  row.Settle();
  const Rectangle &first = Child(row, "First"), &second = Child(row, "Second"), &third = Child(row, "Third");
  // The third width comes from fitting the text, so the row is reckoned around it. From the first
  // middle to the second it is 25 + 10 + 50 = 85.
  const float all = 50 + 10 + 100 + 10 + third.Size().X;
  EXPECT_GT(third.Size().X, 100);
  EXPECT_NEAR(first.LocalPosition().X, -all / 2 + 25, 0.01);
  EXPECT_NEAR(second.LocalPosition().X, first.LocalPosition().X + 85, 0.01);

  first.Object().SetLocalPosition({0, 30});
  row.Settle();
  EXPECT_EQ(first.LocalPosition(), Vec3(0, 30)) << "a widget may hop as long as none comes or goes";
  // Switching a widget off does count as a change: the row is laid out again without a gap, and
  // the first loses its place in the middle.
  second.Object().SetActive(false);
  row.Settle();
  EXPECT_NEAR(first.LocalPosition().X, third.LocalPosition().X - 10 - 25 - third.Size().X / 2, 0.01);

  auto& page = Make<LayoutGroup>("Page");
  page.Settle();
  const float height = page.Object().Find<Rectangle>()->Size().Y;
  EXPECT_NEAR(height, Child(page, "Words").Size().Y + 5 + 40 + 2 * 15, 0.01);
  EXPECT_GT(height, 200);
  EXPECT_NEAR(Child(page, "Foot").LocalPosition().Y, -height / 2 + 15 + 20, 0.01);
}

TEST_F(WidgetsTest, AListReusesItsCells) {
  auto& list = Make<ListView>("Letters");
  auto& writer = list.Object().Add<Writer>();
  std::vector<int>& written = writer.Written;
  list.FillWith(&writer, &Writer::SetCell);
  list.Reload(1000);
  EXPECT_EQ(written, (std::vector{0, 1, 2, 3, 4, 5}));
  SceneObject& first = *list.CellOf(0);
  // Leaves a tween, a wrong scale and a running routine on the cell. None may outlive its reuse:
  // SetCell checks the scale, the steps below the routine.
  tween::ScaleTo(&first, 1, 60).Backwards();
  first.SetLocalScale(1.5f);
  auto& pulsing = first.Add<Pulsing>();
  pulsing.Start(pulsing.Pulse());
  Frames(1);
  written.clear();

  // Dragging by 200 is two steps, so entries 0 and 1 leave at the top and just 6 and 7 are
  // written.
  PressAt({0, -100});
  MoveTo({0, 100});
  EXPECT_EQ(written, (std::vector{6, 7}));
  EXPECT_EQ(list.CellOf(7)->Find<Letter>()->Entry, 7);
  EXPECT_FALSE(list.CellOf(0));
  const int steps = pulsing.Steps;
  Frames(10);
  EXPECT_EQ(pulsing.Steps, steps) << "what a cell did before has ended";
  Lift();
  Seconds(3);
  const auto cells = list.Object().Child("Content")->Children().size();
  EXPECT_LE(cells, 8u);

  list.Reload(2);
  Seconds(2);
  EXPECT_TRUE(list.CellOf(0) && list.CellOf(1) && !list.CellOf(2));
  EXPECT_NEAR(list.Object().Find<ScrollView>()->Content->AnchoredPosition().Y, 0, 0.01)
      << "a list that became short comes back";
}

TEST_F(WidgetsTest, AListRunsOnAndComesBackFromItsEnds) {
  auto& list = Make<ListView>("Letters");
  list.FillWith(&list.Object().Add<Writer>(), &Writer::SetCell);
  list.Reload(50);
  Rectangle& content = *list.Object().Find<ScrollView>()->Content;
  PressAt({0, 0});
  for (int y = 20; y <= 200; y += 20) MoveTo({0, float(y)});
  Lift();
  EXPECT_NEAR(content.AnchoredPosition().Y, 200, 20);
  Seconds(3);
  const float rest = content.AnchoredPosition().Y;
  EXPECT_GT(rest, 400);
  Frames(1);
  EXPECT_EQ(content.AnchoredPosition().Y, rest);

  list.ScrollToTop();
  PressAt({0, 200});
  MoveTo({0, -200});
  EXPECT_LT(content.AnchoredPosition().Y, -50);
  EXPECT_GT(content.AnchoredPosition().Y, -200);
  Seconds(0.2);
  // The list is off when the finger lifts, and still has to come back to 0 once it is on again, as
  // if it had been let go.
  list.Object().SetActive(false);
  Lift();
  list.Object().SetActive(true);
  Seconds(2);
  EXPECT_NEAR(content.AnchoredPosition().Y, 0, 0.01);
}

TEST_F(WidgetsTest, ASliderAndAToggleFollowTheFinger) {
  auto& slider = Make<Slider>("Volume");
  slider.SetValue(7);
  EXPECT_EQ(slider.Value(), 1);
  // The press needs an image that catches it. At 50 left of the middle of a width of 200 the value
  // is (100 - 50) / 200 = 0.25.
  slider.Object().Find<Image>()->CatchesRays = true;
  PressAt({-50, 0});
  EXPECT_NEAR(slider.Value(), 0.25, 0.01);
  MoveTo({300, 0});
  Lift();
  EXPECT_EQ(slider.Value(), 1);
  EXPECT_EQ(Child(slider, "Knob").LocalPosition(), Vec3(100, 0));
  // The slider lies across the middle too, where the toggle is about to be tapped.
  slider.Object().Destroy();

  auto& toggle = Make<Toggle>("Sound");
  bool told = false;
  toggle.Changed.Add({&toggle, [&](bool on) { told = on; }});
  TapAt({0, 0});
  EXPECT_TRUE(toggle.IsOn() && told);
  Seconds(0.3);
  EXPECT_EQ(Child(toggle, "Knob").LocalPosition(), Vec3(30, 0));
}

TEST_F(WidgetsTest, AFieldTakesWhatIsTyped) {
  auto& field = Make<InputField>("Code");
  std::string entered;
  field.Entered.Add({&field, [&](std::string text) { entered = std::move(text); }});
  EXPECT_EQ(field.Line->Text(), "Type a code");
  TapAt({0, 0});
  Keyboard::Type("AB12");
  Frames(1);
  EXPECT_EQ(field.Line->Text().substr(0, 4), "AB12");
  TapAt({300, 300});
  EXPECT_EQ(entered, "AB12");
  TapAt({0, 0});
  Keyboard::Type("xx");
  // Cancelling drops what was typed since the field was opened and brings back the text entered
  // before.
  Keyboard::Cancel();
  Frames(1);
  EXPECT_EQ(field.Line->Text(), "AB12");
  EXPECT_EQ(Keyboard::Now(), Keyboard::State::Closed);
}

}  // namespace engine
