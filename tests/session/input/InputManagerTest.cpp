/*
 * Checks what presses, swipes and keys do in the main scene, depending on the game state, the open
 * screens and the locks on input. Tests either aim at a named object through Player or press a
 * place in the window and hit whatever lies there. Input takes effect when a frame runs, so the
 * helpers run one after each step. The outcome is read from the state of PlayerActivity, from
 * Data(), from the canvas manager or from the names gathered in Tapped.
 */
#include "GameFixture.h"
#include "cast/launch/ComeHome.h"
#include "engine/device/DevicePresenter.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Layouts.h"
#include "engine/world/Camera.h"
#include "engine/world/Collider.h"
#include "focus/records/TreasureMap.h"
#include "foundation/Helpers.h"
#include "missions/records/MessageBase.h"
#include "pets/records/PetStatus.h"
#include "service/support/SupportGui.h"
#include "session/input/InputManager.h"
#include "shell/input/DeveloperKeys.h"
#include "shell/input/FingerTappable.h"
#include "shell/input/PlayerActivity.h"
#include "shell/input/qzInputModule.h"
#include "shell/screens/Screen.h"

namespace omnira {
namespace {

// An empty screen to open and close. Its panel and buttons come from the layout text registered as
// Test.screen.
class TestPage final : public Screen<TestPage> {};

}  // namespace

class InputManagerTest : public GameFixture {
 protected:
  InputManagerTest() {
    Layouts::Read("Panel TestPage size 600 700\n  Close CloseButton", "Test.screen");
    Open("cast-ten");
  }
  // Layouts outlive the fixture, so the page is replaced by an empty text for the tests that
  // follow.
  ~InputManagerTest() override { Layouts::Read("", "Test.screen"); }

  static InputManager& Finger() { return *InputManager::Get(); }
  static GameState State() { return PlayerActivity::CurrentState(); }

  // In parts of the window from its lower left corner, whatever is there.
  void PressAt(Vec2 place) {
    Input::MovePointer(place * Input::WindowSize());
    Input::PressPointer();
    Frames(1);
  }
  void MoveTo(Vec2 place) {
    Input::MovePointer(place * Input::WindowSize());
    Frames(1);
  }
  void Lift() {
    Input::ReleasePointer();
    Frames(1);
  }
  // Gives the place in the same parts of the window that PressAt takes. A press there hits
  // whatever covers the button, which tapping it by name wouldn't test.
  Vec2 PlaceOfCastButton() const {
    const SceneObject& button = Finger().TheCastButton->Object();
    const Vec2 window = Input::WindowSize();
    const Vec2 pixel = Canvas::Above(button)->ToWindow(button.Position());
    return {pixel.X / window.X, pixel.Y / window.Y};
  }

  // Something to tap in the middle of the sky.
  FingerTappable& AddThing(const char* name, float x) {
    SceneObject& thing = SceneObject::Create(name);
    // Placed relative to the camera, so x alone decides where in the view the thing appears.
    thing.SetPosition(Camera::Get()->Object().Position() + Vec3{x, 2, 1});
    thing.Add<Collider>(Vec2{1, 1});
    auto& tappable = thing.Add<FingerTappable>();
    tappable.OnTap.Add({&tappable, [this](SceneObject& tapped) { Tapped += tapped.Name; }});
    return tappable;
  }

  // The names of tapped things, strung together in order. A thing tapped twice would stand here
  // twice.
  std::string Tapped;
};

TEST_F(InputManagerTest, ACastTakesAChargeOrAMap) {
  Data().PowerCharges = 0;
  // Without a charge or a map the tap starts no cast but takes two seconds off the cooldown, from
  // 100 to 98. The tolerance leaves room for the frames that pass.
  Data().PowerChargeGenerationCooldown = 100;
  Player.Tap("TheCastButton");
  EXPECT_EQ(State(), GameState::ViewingHome);
  EXPECT_NEAR(Data().PowerChargeGenerationCooldown, 98, 0.5);

  // There are still no charges, so the map alone has to allow this cast. It is removed again
  // before the charge is tried alone.
  Data().MapStack.push_back(std::make_shared<TreasureMap>());
  Player.Press("TheCastButton");
  EXPECT_EQ(State(), GameState::FourthReelerPrestretch);
  Player.Release();
  Data().MapStack.clear();
  PlayerActivity::TransitionTo(GameState::ViewingHome);
  Data().PowerCharges = 1;
  Player.Press("TheCastButton");
  EXPECT_EQ(State(), GameState::FourthReelerPrestretch);
}

TEST_F(InputManagerTest, CastsWaitForTheLastScreenToClose) {
  Data().PowerCharges = 5;
  // Measured before the page opens; afterwards the same place belongs to the page.
  const Vec2 castButton = PlaceOfCastButton();
  TestPage::Get()->ShowYourselfYouCoward();
  Seconds(0.5);
  PressAt(castButton);
  Lift();
  EXPECT_EQ(State(), GameState::ViewingHome);

  Seconds(0.3);
  Player.Strike(Key::Escape);
  // The press comes right after the back key, while the page is still on its way out. It must
  // reach the cast button already, though the page object is active.
  PressAt(castButton);
  EXPECT_TRUE(TestPage::Get()->Object().Active()) << "still shrinks";
  EXPECT_EQ(State(), GameState::FourthReelerPrestretch);
}

TEST_F(InputManagerTest, AScreenOverWhatALessonWaitsForCanBeClosed) {
  // The lesson allows only its own object to be tapped, yet the page that covers it can be closed.
  // A PressBlock is stronger and stops even that until it is given back by setting it to null.
  qzInputModule::Get()->LockForLesson(&AddThing("Way on", 0).Object());
  TestPage::Get()->ShowYourselfYouCoward();
  PressBlock show = qzInputModule::Get()->BlockPresses();
  Seconds(0.5);
  Player.Tap("TestPage/CloseButton");
  EXPECT_TRUE(qzCanvasManager::Get()->IsLive()) << "a show goes first";
  show = nullptr;
  Player.Tap("TestPage/CloseButton");
  EXPECT_FALSE(qzCanvasManager::Get()->IsLive());
}

TEST_F(InputManagerTest, ADoubleTapCountsOnceExceptOnWhatIsMadeForDrumming) {
  // The layout is replaced before the page is asked for, since both buttons must exist when the
  // handlers are added.
  Layouts::Read(
      "Panel TestPage size 600 700\n  Close CloseButton\n"
      "  MainButton Drum at 0 150 is TappedInSeries\n  MainButton Buy at 0 -150",
      "Test.screen");
  TestPage& page = *TestPage::Get();
  int clicks = 0;
  for (const char* name : {"Drum", "Buy"})
    page.Object().Child(name)->Get<Button>().Clicked.Add({&page, [&clicks] { ++clicks; }});
  page.ShowYourselfYouCoward();
  // Two quick taps on Drum count twice because of TappedInSeries; on Buy the second is dropped.
  for (const auto& [name, expected] : {std::pair{"Drum", 2}, {"Buy", 1}}) {
    Seconds(0.5);
    clicks = 0;
    for (int tap = 0; tap < 2; ++tap) Player.Tap(*page.Object().Child(name));
    EXPECT_EQ(clicks, expected) << name;
  }
}

TEST_F(InputManagerTest, TheBackKeyLeavesScreensBelowAnAdAlone) {
  TestPage::Get()->ShowYourselfYouCoward();
  // The ad lies above the page. The first back key closes neither of them, and only after the ad's
  // own Close does the key reach the page.
  DevicePresenter::Get()->ShowAd({}, {InputManager::Get().Get(), [] {}});
  Player.Strike(Key::Escape);
  EXPECT_TRUE(qzCanvasManager::Get()->IsLive());
  Player.Tap("AdCard/Close");
  Player.Strike(Key::Escape);
  EXPECT_FALSE(qzCanvasManager::Get()->IsLive());
}

TEST_F(InputManagerTest, TheBackKeyLeavesTheGameOnAPhoneOnly) {
  Player.Strike(Key::Escape);
  // The exit code is empty as long as the loop is to go on; 0 further down means that the game was
  // told to end.
  EXPECT_FALSE(Loop().ExitCode());
  Helpers::IsAndroid = true;
  Input::PressKey(Key::Escape);
  Frames(1);
  // A global switch, so it is set back before the check, whatever the outcome.
  Helpers::IsAndroid = false;
  EXPECT_EQ(Loop().ExitCode(), 0);
}

TEST_F(InputManagerTest, TheWorldIsTappedByThePress) {
  AddThing("Left", -1);
  AddThing("Right", 1);
  Player.Press("Left");
  EXPECT_EQ(Tapped, "Left");
  // Letting go must not count again, or the string would read LeftLeft.
  Player.Release();
  EXPECT_EQ(Tapped, "Left");

  // While one thing alone may be tapped, its release counts.
  qzInputModule::Get()->ObjectAllowedToBreakFullBlockFules = SceneObject::FindByName("Right");
  // With one object allowed, Left no longer reacts at all, and Right waits for the release instead
  // of the press.
  Player.Tap("Left");
  EXPECT_EQ(Tapped, "Left");
  Player.Press("Right");
  EXPECT_EQ(Tapped, "Left");
  Player.Release();
  EXPECT_EQ(Tapped, "LeftRight");
}

TEST_F(InputManagerTest, AQuickTapThatDestroysItsButtonLeavesTheWorldAlone) {
  AddThing("Below", 0);
  TestPage& page = *TestPage::Get();
  page.ShowYourselfYouCoward();
  Seconds(0.5);
  qzCanvasManager::Get()->UnmanageCanvas(page);
  page.Object().Get<qzCanvas>().TakePresses();
  // The click destroys the page before the tap is over. What the tap hit is then gone, but the tap
  // must not fall through to the thing behind it.
  page.Object().Add<Button>().Clicked.Add({&page, [&page] { page.Object().Destroy(); }});
  Seconds(0.5);

  Player.Reaches(*SceneObject::FindByName("Below"));
  // Pressed without a frame of its own, unlike PressAt, so that the release follows at once.
  Input::PressPointer();
  Player.Release();
  EXPECT_FALSE(TestPage::IsShown());
  EXPECT_EQ(Tapped, "");
}

TEST_F(InputManagerTest, ASwipeBeginsAfterAWhileAndNotOnThings) {
  const auto view = [] { return Camera::Get()->Object().LocalPosition().X; };
  PressAt({0.5f, 0.7f});
  MoveTo({0.51f, 0.7f});
  MoveTo({0.6f, 0.7f});
  EXPECT_EQ(view(), 0);
  MoveTo({0.7f, 0.7f});
  // A hundredth and then a tenth of the window didn't move the view, the third step does. The
  // value is negative because the camera goes against the pointer, as if the world were pulled
  // along.
  EXPECT_LT(view(), 0);
  Lift();
  Seconds(0.1);
  // After the release the view swings back to its place within a tenth of a second.
  EXPECT_EQ(view(), 0);

  AddThing("Thing", 0);
  Player.Drag("Thing", "TheCastButton");
  // In this state a swipe across the open sky leaves the view alone as well.
  PlayerActivity::TransitionTo(GameState::FourthReelerPrestretch);
  PressAt({0.5f, 0.6f});
  MoveTo({0.7f, 0.6f});
  MoveTo({0.9f, 0.6f});
  Lift();
  EXPECT_EQ(view(), 0);

  // A tap so quick that press and release come in one frame holds nothing back.
  PlayerActivity::TransitionTo(GameState::ViewingHome);
  Input::PressPointer();
  Input::ReleasePointer();
  Frames(1);
  PressAt({0.5f, 0.6f});
  MoveTo({0.7f, 0.6f});
  MoveTo({0.9f, 0.6f});
  EXPECT_LT(view(), 0);
}

TEST_F(InputManagerTest, ThirteenTapsInTheCornerCallForSupport) {
  const auto tapCorner = [this](int times) {
    for (int i = 0; i < times; ++i) {
      // Places count from the lower left, so this is the upper left corner.
      PressAt({0.05f, 0.97f});
      Lift();
    }
  };
  tapCorner(12);
  // Moving to another place starts the count anew: 12 and 12 taps don't add up, but one more makes
  // 13 in a row.
  Player.MoveTo("ShopButton");
  tapCorner(12);
  EXPECT_FALSE(SupportGui::IsShown());
  tapCorner(1);
  EXPECT_TRUE(SupportGui::IsShown());
}

TEST_F(InputManagerTest, ComingHomeSavesUnlessToldNotTo) {
  Seconds(1.5);
  const auto savedAt = [] { return Data().LastSaveTime.Instant(); };
  double before = savedAt();
  // True means that nothing is saved, so the time of the last save stays the same although 1.5
  // seconds pass. With false it has to move on.
  ComeHome(true);
  Seconds(1.5);
  EXPECT_EQ(savedAt(), before);
  ComeHome(false);
  Seconds(1.5);
  EXPECT_GT(savedAt(), before);
}

TEST_F(InputManagerTest, AnOmniraIsOfferedEveryThirdCastToWhoIsReady) {
  // With enough points the offer comes at 12 casts, which three divides, and not at 13. Without
  // points it fails at 12 and 51 but comes at 54, where the number of casts is enough. An offer
  // that is already there is not doubled.
  const struct {
    int Casts;
    double Points;
    bool HasOffer, IsOffered;
  } cases[] = {{12, 1e9, false, true}, {13, 1e9, false, false}, {12, 0, false, false},
               {51, 0, false, false},  {54, 0, false, true},    {54, 0, true, false}};
  for (const auto& each : cases) {
    Data().LifetimeCasts = each.Casts;
    ThePlayer::Get()->SetDoubleStat("IslandPointsGainedThisPrestige", each.Points);
    Data().ActiveMessages.clear();
    if (each.HasOffer) {
      Data().ActiveMessages.push_back(
          std::make_shared<MessageBase>(MessageBase{.identity = MessageIdentity::ReravPrestige}));
    }
    // 99 lies above each cast count of the table, the highest being 54, and is set anew for each
    // case.
    Data().NextForcedRerav = 99;
    ComeHome(true);
    // HasOffer counts as 0 or 1 here, so the comparison is true only if a message was added to
    // those already there.
    EXPECT_EQ(Data().ActiveMessages.size() > each.HasOffer, each.IsOffered)
        << each.Casts << " casts, " << each.Points << " points";
  }
}

TEST_F(InputManagerTest, AGainSwellsTheButtonOfTheIslandLevelAlone) {
  // In spite of its name the call swells PrestigeButton; ShopButton keeps its size.
  Finger().PunchShopButton();
  EXPECT_GT(Finger().PrestigeButton->Object().LocalScale().X, 1);
  EXPECT_EQ(Finger().ShopButton->Object().LocalScale().X, 1);
  Seconds(0.1);
  EXPECT_EQ(Finger().PrestigeButton->Object().LocalScale().X, 1);
}

TEST_F(InputManagerTest, DeveloperKeysActOnlyWhenSwitchedOn) {
  Data().PowerCharges = 0;
  Player.Strike(Key::F9);
  EXPECT_EQ(Data().PowerCharges, 0);
  DeveloperKeys::Enable(true);
  Player.Strike(Key::F9);
  EXPECT_EQ(Data().PowerCharges, 5);

  auto egghog = ThePlayer::Get()->SafeGetPetStatus("Egghog");
  // Up to nine nothing is lost. Above that the loss grows: 10 loses one, 15 two, 17 three and 19
  // four.
  for (const auto& [prestiges, left] : {std::pair{9, 9}, {10, 9}, {15, 13}, {17, 14}, {19, 15}}) {
    egghog->PrimaryGeneratorPrestiges = prestiges;
    Player.Strike(Key{'q'});
    EXPECT_EQ(egghog->PrimaryGeneratorPrestiges, left);
  }
  // The switch is shared by the whole program, so it must not stay on for later tests.
  DeveloperKeys::Enable(false);
}

}  // namespace omnira
