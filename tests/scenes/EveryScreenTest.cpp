/*
 * Opens the sample screens in saved states of the game, treats them as an impatient player would,
 * and checks that each can be left with input free and time running. An Opening pairs a sample
 * with a state, and three lists of openings, from long to short, feed the suites by how costly
 * their tests are. OpenSample loads the state and remembers the screen in Shown, and LeaveByFinger
 * then taps until IsAllOver holds. Tests that open a screen several times go through OpenSample
 * again, so each round starts from the same saved state.
 */
#include <algorithm>

#include "FingerPlayer.h"
#include "GameFixture.h"
#include "ScreenChecks.h"
#include "engine/scene/Time.h"
#include "engine/ui/Image.h"
#include "engine/ui/Layouts.h"
#include "engine/world/Pictures.h"
#include "events/season/SeasonalEventControllerBase.h"
#include "foundation/Helpers.h"
#include "scenes/Holdings.h"
#include "scenes/samples/ScreenSamples.h"
#include "shell/dialogs/SmallTopNotification.h"
#include "shell/input/DoubleTapShield.h"
#include "shell/input/PlayerActivity.h"
#include "shell/input/qzInputModule.h"
#include "shell/screens/Floating.h"
#include "shell/screens/Screen.h"

namespace omnira {
namespace {

// In the order in which a player gets there.
constexpr std::string_view States[] = {"new", "cast-ten", "before-reset", "late-game"};

// The part before the colon names the screen, what follows it names a face:
// "PetInspectionGui:effects" gives "PetInspectionGui". Without a colon, find gives npos and the
// whole name is kept.
std::string ClassOf(const ScreenSample& sample) {
  return std::string(sample.Name.substr(0, sample.Name.find(':')));
}

struct Opening {
  ScreenSample Sample;
  std::string_view State;

  // GoogleTest uses this to print the parameter, so a failure names the screen and the state, as
  // in "StatGui@late-game".
  friend void PrintTo(const Opening& opening, std::ostream* out) {
    *out << opening.Sample.Name << '@' << opening.State;
  }
};

// A further face of a screen is looked at in its own state only, and so is what needs a state off the way.
std::vector<Opening> AllOpenings() {
  std::vector<Opening> openings;
  for (const ScreenSample& sample : ScreenSamples::All()) {
    openings.push_back({sample, sample.From});
    // A plain sample that starts in "cast-ten" is opened there, in "before-reset" and in
    // "late-game", three openings in all. One whose state isn't in the list has just its own.
    const auto* state = std::ranges::find(States, sample.From);
    if (state == std::end(States) || sample.Name != ClassOf(sample)) continue;
    while (++state != std::end(States)) openings.push_back({sample, *state});
  }
  return openings;
}

std::vector<Opening> FirstOpenings() {
  std::vector<Opening> openings = AllOpenings();
  std::erase_if(openings, [](const Opening& opening) { return opening.State != opening.Sample.From; });
  return openings;
}

std::vector<Opening> FirstFaces() {
  std::vector<Opening> openings = FirstOpenings();
  std::erase_if(openings,
                [](const Opening& opening) { return opening.Sample.Name != ClassOf(opening.Sample); });
  return openings;
}

// The buttons of a row's cells share it.
std::string NameOf(const Button& button) {
  // Builds the path from below the nearest canvas down to the button, such as
  // "/List/Cell/BuyButton". The walk has no other end, so the button must have a canvas above it.
  std::string name;
  for (const SceneObject* part = &button.Object(); !part->Find<qzCanvas>(); part = part->Parent())
    name = '/' + part->Name + name;
  return name;
}

// Judges by the picture on the button's own object. A button without an image or picture counts as
// neither.
bool PaysOrClaims(const Button& button) {
  const Image* face = button.Object().Find<Image>();
  const std::string picture = face && face->Picture() ? face->Picture()->Name : "";
  return picture == "MainButton" || picture == "GreenButton" || picture == "GoldButton";
}

class EveryScreenTest : public GameFixture, public testing::WithParamInterface<Opening> {
 protected:
  static qzCanvasManager& Stack() { return *qzCanvasManager::Get(); }
  static bool IsFurtherFace() { return GetParam().Sample.Name != ClassOf(GetParam().Sample); }
  bool IsShown() const { return Shown && Shown->Active(); }
  // Beyond the screen being gone, nothing may be left in front or live on the stack, input must be
  // unlocked and time must run at its normal speed.
  bool IsAllOver() const {
    if (!qzCanvasManager::Get()) return true;  // an ascension has led to its own scene
    return !IsShown() && !FingerPlayer::FrontScreen() && !Stack().IsLive() &&
           !qzInputModule::Get()->IsLocked() && Time::Scale() == 1;
  }

  void OpenSample() {
    SeasonalEventControllerBase::FollowDeviceCalendar();
    Open(GetParam().State);
    Seconds(0.5);
    GetParam().Sample.Open();
    // The screen is looked up one frame after opening, by its object's name among the canvases
    // below the manager. If it isn't found, Shown stays empty and IsShown is false.
    Frames(1);
    for (qzCanvas* screen : Stack().Object().AllBelow<qzCanvas>())
      if (screen->Object().Name == ClassOf(GetParam().Sample)) Shown = &screen->Object();
  }

  void LeaveByFinger() {
    // With 0.4 seconds a turn, this gives up after 160 seconds of game time, and the caller's
    // check of IsAllOver then fails. In two turns out of eight the opened screen is tried even
    // though another is in front.
    for (int turn = 0; turn < 400 && !IsAllOver(); ++turn) {
      const SceneObject* front = FingerPlayer::FrontScreen();
      const bool triesOwn = !front || (IsShown() && turn % 8 > 5);  // not every screen is on the stack
      TryToLeave(Player, triesOwn ? Shown.Get() : front, turn);
      Seconds(0.4);
    }
  }

  // Those that a finger can get at, one of each name, on a screen that is opened anew.
  std::map<std::string, Ref<Button>> OpenAndFindButtons() {
    OpenSample();
    Seconds(1.5);
    std::map<std::string, Ref<Button>> found;
    if (!IsShown()) return found;
    for (const Ref<Button>& button : PressableButtons(*Shown)) {
      // A button may vanish while others are being tried, so each reference is tested first. A
      // further face is asked only about the buttons that pay or claim, as its other buttons
      // belong to the plain screen too.
      if (!button || (IsFurtherFace() && !PaysOrClaims(*button)) || found.contains(NameOf(*button))) continue;
      if (Player.Reaches(button->Object())) found[NameOf(*button)] = button;
    }
    return found;
  }

  // The second half spends nothing, opens or closes nothing, and begins no cast.
  void TapTwice(const Button& button) {
    const bool isForSeries = button.Object().Find<TappedInSeries>();
    Player.Tap(button.Object());
    Frames(5);
    if (isForSeries) return;
    const Holdings holdings = Holdings::Now();
    const auto screens = Stack().CanvasStack;
    const GameState state = PlayerActivity::CurrentState();
    // The pointer is pressed where the first tap left it, so it hits whatever has come to lie
    // there in the meantime. Buttons made to be tapped in series have been let off above.
    Input::PressPointer();
    Frames(1);
    Player.Release();
    EXPECT_EQ(Holdings::Now().Since(holdings), Holdings::Changes());
    EXPECT_TRUE(Stack().CanvasStack == screens);
    EXPECT_EQ(PlayerActivity::CurrentState(), state);
  }

  Ref<SceneObject> Shown;
};

TEST_P(EveryScreenTest, OpensLooksRightAndCanBeLeft) {
  OpenSample();
  ASSERT_TRUE(IsShown());
  Seconds(1.5);
  // Some screens close by themselves within the 1.5 seconds, and then there is nothing left to
  // look at.
  if (IsShown()) EXPECT_EQ(FindBlemishes(*Shown), std::vector<std::string>());

  const std::size_t screens = Stack().CanvasStack.size();
  if (screens > 1) {
    Player.Strike(Key::Escape);
    // One press may close at most one screen: of three on the stack at least two must remain.
    EXPECT_GE(Stack().CanvasStack.size(), screens - 1) << "the back key reached what lies below";
  }
  StayAway(2);
  LeaveByFinger();
  EXPECT_TRUE(IsAllOver()) << "there is no way out, or input stays blocked, or time stays stopped";
}

TEST_P(EveryScreenTest, BearsTheBackKeyAtOnce) {
  Helpers::IsAndroid = true;  // where the key may end the game
  OpenSample();
  // The first press comes whatever the stack says; the next two only while the screen is shown and
  // the stack is live.
  for (int press = 0; press < 3 && IsShown() && (press == 0 || Stack().IsLive()); ++press)
    Player.Strike(Key::Escape);
  LeaveByFinger();
  // The flag is shared by the whole program, so it is put back before the check and no later test
  // runs with it.
  Helpers::IsAndroid = false;
  EXPECT_TRUE(IsAllOver());
}

INSTANTIATE_TEST_SUITE_P(, EveryScreenTest, testing::ValuesIn(AllOpenings()));

// What takes many openings is asked in the first state only.
using EveryFaceTest = EveryScreenTest;
using EveryKindOfScreenTest = EveryScreenTest;

TEST_P(EveryKindOfScreenTest, BearsTapsAndAbsencesWhileItComes) {
  OpenSample();
  for (std::size_t turn = 0; turn < 20 && IsShown(); ++turn) {
    // The buttons are collected anew in each turn, since the last tap may have added or removed
    // some. The remainder keeps the turn within however many there are now.
    const std::vector<Button*> buttons = Shown->AllBelow<Button>();
    if (!buttons.empty()) Player.Tap(buttons[turn % buttons.size()]->Object());
    Frames(3);
  }
  LeaveByFinger();
  EXPECT_TRUE(IsAllOver()) << "after taps";

  OpenSample();
  // The seventh of the twelve absences lasts ten minutes, the others two seconds.
  for (int turn = 0; turn < 12; ++turn, Seconds(0.2)) StayAway(turn == 6 ? 600 : 2);
  LeaveByFinger();
  EXPECT_TRUE(IsAllOver()) << "after absences";
}

TEST_P(EveryFaceTest, AnyButtonCountsOnceAndWhollyOrNotAtAll) {
  bool isUsed = false;
  for (auto [name, button] : OpenAndFindButtons()) {
    SCOPED_TRACE(name);
    // The first button can use the screen that was opened to find them all. For the others it is
    // opened again, because the round before has left it.
    if (std::exchange(isUsed, true)) button = OpenAndFindButtons().at(name);
    const Holdings before = Holdings::Now();
    TapTwice(*button);
    Seconds(4);
    // This is the yardstick: what the tap changes when nobody interrupts it. A button that changes
    // nothing can't be cut short and is done.
    const Holdings::Changes whole = Holdings::Now().Since(before);
    LeaveByFinger();
    EXPECT_TRUE(IsAllOver());
    if (whole.empty()) continue;

    for (const bool quits : {false, true}) {
      SCOPED_TRACE(quits ? "and quitting" : "and closing, by way of the background");
      Player.Tap(OpenAndFindButtons().at(name)->Object());
      if (quits) {
        Reopen();
      } else {
        Player.Strike(Key::Escape);
        StayAway(1);
      }
      Seconds(4);
      const Holdings::Changes cutShort = Holdings::Now().Since(before);
      // Having been cut short, the tap must have changed nothing or at least all that it changes
      // undisturbed. More is allowed, as the game may go on earning; a part of it is not. The
      // comparison by includes needs both sides in sorted order.
      EXPECT_TRUE(cutShort.empty() || std::ranges::includes(cutShort, whole))
          << testing::PrintToString(cutShort) << " in place of " << testing::PrintToString(whole);
      LeaveByFinger();
      EXPECT_TRUE(IsAllOver());
    }
  }
}

TEST_P(EveryFaceTest, HasRoomForANotice) {
  OpenSample();
  Seconds(1.5);
  SmallTopNotification::SelfInstantiateAndGoWithText("Requires island level 12");
  Seconds(0.2);
  EXPECT_EQ(FindStrayFloats(), std::vector<std::string>());
  const auto* notice = Bossman::Get()->FlasherCanvas->FindBelow<SmallTopNotification>();
  EXPECT_TRUE(notice->Object().Find<Floating>()->IsSeen());
}

// Both names are aliases of one class, but GoogleTest goes by the name written in TEST_P, so each
// can have its own list of openings.
INSTANTIATE_TEST_SUITE_P(EveryScreenTest, EveryFaceTest, testing::ValuesIn(FirstOpenings()));
INSTANTIATE_TEST_SUITE_P(EveryScreenTest, EveryKindOfScreenTest, testing::ValuesIn(FirstFaces()));

// Whoever adds a screen with a layout has to add a sample for it, or its name is left over here.
// Names without a layout are dropped, as there is nothing to open.
TEST(HasEveryScreenTest, ASample) {
  std::set<std::string> without = AllScreenNames();
  for (const ScreenSample& sample : ScreenSamples::All()) without.erase(ClassOf(sample));
  std::erase_if(without, [](const std::string& name) { return !Layouts::Has(name); });
  EXPECT_EQ(without, std::set<std::string>());
}

}  // namespace
}  // namespace omnira
