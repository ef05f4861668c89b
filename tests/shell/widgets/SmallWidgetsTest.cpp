/*
 * Tries small widgets one at a time on the bare sheet: a repeating hold, a counter, two rows of
 * pips and a box that follows its text. They do their work as frames pass, so the tests let time
 * go by and then read what is displayed. Expected times are written as sums of the phases they
 * have to outlast.
 */
#include "engine/scene/Time.h"
#include "engine/ui/CanvasFixture.h"
#include "engine/ui/Layouts.h"
#include "foundation/Colors.h"
#include "shell/widgets/FancyCounter.h"
#include "shell/widgets/HoldRepeat.h"
#include "shell/widgets/NeoRanktrack.h"
#include "shell/widgets/TextSizer.h"
#include "shell/widgets/TieredRankTrack.h"

namespace omnira {

class SmallWidgetsTest : public CanvasFixture {
 protected:
  template <class T>
  static int CountLit(const T& track) {
    return int(
        std::ranges::count_if(track.TrackFronts, [](const auto& pip) { return pip->Object().Active(); }));
  }
};

TEST_F(SmallWidgetsTest, AFasterHoldRepeatsSoManyTimesAsOften) {
  for (const float speed : {1.f, 2.f, 4.f}) {
    HoldRepeat hold;
    hold.HoldAnew(speed);
    int beats = 0;
    // Runs for 1 / speed seconds, so about 5 beats are due at each speed: in 1 second at speed 1,
    // in a quarter at speed 4. The tolerance of 1 covers a beat that falls on the edge.
    for (float time = 0; time < 1 / speed; time += Time::Delta()) {
      Frames(1);
      beats += hold.TakeBeat(Sheet);
    }
    EXPECT_NEAR(beats, 5, 1) << speed;
  }
}

TEST_F(SmallWidgetsTest, CountUpLittleByLittle) {
  auto& counter = Layouts::Make<FancyCounter>(&Sheet);
  auto& text = *counter.Object().Find<Label>();
  counter.displayType = CounterDisplayType::Distance;
  counter.BoostTo(6);
  // Ends in the middle of the count, when the text is enlarged and the value lies between 0 and 6.
  Seconds(0.175 + 0.5);
  EXPECT_GT(counter.currentValue(), 0);
  EXPECT_LT(counter.currentValue(), 6);
  EXPECT_GE(text.Object().LocalScale().X, 1.5f);
  Seconds(0.25 + 0.1 + 0.2);
  EXPECT_EQ(text.Text(), "6m");
  EXPECT_EQ(text.Object().LocalScale().X, 1);

  counter.BoostTo(60);
  Seconds(1);
  // Breaks off the count to 60. What is left of it must not move the value afterwards.
  counter.SetTo(20);
  Seconds(4);
  EXPECT_EQ(counter.currentValue(), 20) << "where it counted to last";
}

TEST_F(SmallWidgetsTest, ARowBeginsAgainInTheNextColour) {
  auto& track = Layouts::Make<TieredRankTrack>(&Sheet);
  const Color yellow = TieredRankTrack::GetColorForTier(0);
  const Color green = Helpers::GetColorForRarity(RarityClass::Uncommon);
  const struct {
    // A row holds 5, so 5 fills it and 6 starts the next with one lit pip. 36 is seven full rows
    // and one more, where the colours begin again at yellow. The last front already has the colour
    // of the following tier.
    int Count, Lit;
    Color First, Last;
  } cases[] = {{0, 0, yellow, green},
               {4, 4, yellow, green},
               {5, 5, yellow, green},
               {6, 1, green, Helpers::GetColorForRarity(RarityClass::Rare)},
               {36, 1, yellow, green}};
  for (const auto& each : cases) {
    track.SetAmount(each.Count);
    EXPECT_EQ(CountLit(track), each.Lit) << each.Count;
    EXPECT_EQ(track.TrackFronts.front()->Color(), each.First) << each.Count;
    EXPECT_EQ(track.TrackFronts.back()->Color(), each.Last) << each.Count;
  }
}

TEST_F(SmallWidgetsTest, OnlyANewPipJumps) {
  auto& track = Layouts::Make<NeoRanktrack>(&Sheet);
  track.SetAmount(2, 3, false);
  // Measured while the third pip is unlit, as the size it has to return to.
  const float atRest = track.TrackFronts[2]->Object().LocalScale().X;
  track.SetAmount(3, 3);
  Seconds(0.05);
  EXPECT_EQ(CountLit(track), 3);
  EXPECT_EQ(track.TrackFronts[1]->Object().LocalScale().X, atRest);
  EXPECT_GT(track.TrackFronts[2]->Object().LocalScale().X, atRest);
  Seconds(0.5);
  EXPECT_EQ(track.TrackFronts[2]->Object().LocalScale().X, atRest);
}

TEST_F(SmallWidgetsTest, ABoxFitsItsText) {
  SceneObject& box = AddWidget("Bubble", {{0, 0}, {500, 80}});
  auto& label = AddWidget("Text", {}, &box).Add<Label>();
  label.Frame().SetAnchors({0, 0}, {1, 1});
  // The text is 10 narrower and 6 lower than its box, so without a text exactly that margin
  // remains.
  label.Frame().SetBeyond({-10, -6});
  auto& sizer = box.Add<TextSizer>();
  sizer.text = &label;
  const auto size = [&] {
    // The sizer works once a frame, so a change can be measured only after the next.
    Frames(1);
    return box.Find<Rectangle>()->Size();
  };
  EXPECT_EQ(size(), (Vec2{10, 6})) << "without a text";
  label.SetText("Hello");
  const Vec2 hello = size();
  EXPECT_GT(hello.X, 50);
  EXPECT_LT(hello.X, 200);
  box.Find<Rectangle>()->SetSize({300, 300});
  EXPECT_FLOAT_EQ(size().X, hello.X) << "changed from outside";

  sizer.controlAxes = TextSizer::Mode::Vertical;
  // In this mode the width is left alone. The 60 leave 50 for the text, which has to wrap and
  // makes the box taller.
  box.Find<Rectangle>()->SetSize({60, 10});
  label.SetText("Hello hello hello");
  EXPECT_EQ(size().X, 60);
  EXPECT_GT(size().Y, hello.Y);
}

}  // namespace omnira
