/*
 * Checks the scene before the game: who is asked about privacy, when a choice takes effect and
 * which scene comes next. Region takes the place of the device's consent forms and holds the
 * callback until a test calls Answer, so the reply can come early, late or not at all. The scenes
 * that follow are left empty, since only their names are looked at.
 */
#include "GameFixture.h"
#include "engine/device/Analytics.h"
#include "engine/device/Consent.h"
#include "engine/device/Device.h"
#include "engine/scene/Scenes.h"
#include "engine/sdl/SoftPainter.h"
#include "engine/store/DevicePrefs.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Label.h"
#include "engine/world/SceneDrawer.h"

namespace omnira {
namespace {

class PregameControllerTest : public GameFixture {
 protected:
  PregameControllerTest() {
    LeaveEmpty("TakeoffScene");
    LeaveEmpty("MainScene");
    Scenes::Load("PregameScene");
  }

  static bool PanelIsShown() { return SceneObject::FindByName("ScaleParent")->Active(); }
};

// Tells where the player lives when the test says so.
class Region final : public Consent {
 public:
  void QueryRegion(Callback<PrivacyRegion> answer) override {
    ++Queries;
    Answer = std::move(answer);
  }
  void ShowDialog(bool) override {}

  int Queries = 0;
  Callback<PrivacyRegion> Answer;
};

// The device takes ownership, and the reference is good as long as it keeps the form. Call this
// before the frames in which the scene asks for the region.
Region& UseRegion() {
  auto region = std::make_unique<Region>();
  Region& used = *region;
  Device::Forms().Consent = std::move(region);
  return used;
}

TEST_F(PregameControllerTest, WhoLivesElsewhereIsNotAsked) {
  Region& region = UseRegion();
  Frames(2);
  EXPECT_EQ(DevicePrefs::Get("DoneInitialPrivacy"), 1) << "stored before the question";
  region.Answer(PrivacyRegion::Elsewhere);
  EXPECT_FALSE(PanelIsShown());
  // The scene doesn't change within the answer: three frames later it is still the old one, and
  // the fourth brings the next.
  Frames(3);
  EXPECT_EQ(Scenes::CurrentName(), "PregameScene");
  Frames(1);
  EXPECT_EQ(Scenes::CurrentName(), "TakeoffScene");
  EXPECT_EQ(DevicePrefs::Get("HasDoneIntro"), 1);
  EXPECT_TRUE(Device::Analytics().Enabled());
  EXPECT_TRUE(Device::Consent().Granted());

  // On the second start the intro is stored as done, so the way leads straight to MainScene and
  // the region isn't even queried.
  StartAgain();
  LeaveEmpty("MainScene");
  Region& again = UseRegion();
  Scenes::Load("PregameScene");
  Player.WaitForScene("MainScene");
  EXPECT_EQ(again.Queries, 0);
}

TEST_F(PregameControllerTest, AsksAfterASecondWithoutAnAnswer) {
  Region& region = UseRegion();
  // The limit is one second: at 0.9 the panel is hidden, at 1.1 it is there.
  Seconds(0.9);
  EXPECT_FALSE(PanelIsShown());
  Seconds(0.2);
  EXPECT_TRUE(PanelIsShown());
  region.Answer(PrivacyRegion::Elsewhere);
  Seconds(1);
  EXPECT_EQ(Scenes::CurrentName(), "PregameScene") << "the late answer changes nothing";
}

TEST_F(PregameControllerTest, AChoiceCountsAtOnce) {
  Seconds(1);
  Device::Analytics().SetEnabled(true);
  Device::Consent().ShowDialog(true);
  Player.Tap("ConsentRow/Choice");
  // The default of 1 is what a missing key would give, so 0 proves that the choice was stored. The
  // ads entry keeps its 1.
  EXPECT_EQ(DevicePrefs::Get("pAnalytics", 1), 0);
  EXPECT_FALSE(Device::Analytics().Enabled());
  EXPECT_EQ(DevicePrefs::Get("pAds", 1), 1);
  Player.Tap("ConsentDialog/Done");

  Player.Tap("OKClick");
  Player.WaitForScene("TakeoffScene");
  EXPECT_FALSE(Device::Analytics().Enabled());
}

TEST_F(PregameControllerTest, ALinkOfTheQuestionOpensTheDialog) {
  Seconds(1);
  // The text is drawn once so that its links have places to be found at.
  SoftPainter window(750, 1334);
  SceneDrawer::Draw(window);
  const SceneObject& question = *SceneObject::FindByName("Question");
  const Rect box = question.Find<Rectangle>()->Box();
  // From here the search goes through the box in steps of 8 until a link lies under the point or
  // the far edge is reached.
  Vec2 link = box.Min;
  while (question.Find<Label>()->Block.LinkAt(link).empty() && link.Y < box.Max.Y) link = {0, link.Y + 8};
  Input::MovePointer(Canvas::Above(question)->ToWindow(question.ToWorld().Apply(link)));
  Frames(1);
  Input::PressPointer();
  Input::ReleasePointer();
  Frames(2);
  EXPECT_TRUE(SceneObject::FindByName("ConsentDialog"));
}

TEST_F(PregameControllerTest, AgreeingTwiceDoesNotSkipTheFlight) {
  Seconds(1);
  Player.Tap("OKClick");
  // The pointer still lies where the button was, so this second tap comes just as the scenes
  // change. It must not count as a tap on the flight.
  Input::PressPointer();
  Input::ReleasePointer();
  Seconds(1);
  EXPECT_EQ(Scenes::CurrentName(), "TakeoffScene");
}

}  // namespace
}  // namespace omnira
