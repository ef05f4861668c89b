/*
 * Drives two small screens, made from a layout text, through the canvas stack and checks scale,
 * fade, darkness and presses. The fixture builds the managers first, then a root stripped down to
 * the stack, and fetches the screens last. Show and Tap go the way of the game, through the stack
 * and the pointer, while Stack and Locks give the tests the shared state behind them. Most steps
 * wait half a second for a movement to end, and shorter waits catch it halfway.
 */
#include "engine/scene/Time.h"
#include "engine/ui/CanvasFixture.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Layouts.h"
#include "events/season/EventControllerForJinglesTwentyOne.h"
#include "foundation/NumberTexts.h"
#include "missions/records/EventQuestDefinition.h"
#include "missions/records/MessageBase.h"
#include "missions/records/PerformanceMissionObservationTarget.h"
#include "session/clock/TimedEventController.h"
#include "shell/bus/EventPublisher.h"
#include "shell/input/qzInputModule.h"
#include "shell/juice/Jukebox.h"
#include "shell/screens/Bossman.h"
#include "shell/screens/Screen.h"
#include "shell/screens/qzCanvasEffects.h"
#include "shell/widgets/qzReactiveButton.h"
#include "state/player/ThePlayer.h"
#include "state/stats/BattlefieldFilter.h"

namespace omnira {
namespace {

// A whole screen.
class TestGui final : public Screen<TestGui> {
 public:
  ButtonWidget BuyButton{this, "BuyButton", &TestGui::BuyClick};
  int Bought = 0;
  Callback<> AfterBuying;

 private:
  // Counts before it calls, so a press is counted even when the callback closes the screen.
  void BuyClick() {
    ++Bought;
    AfterBuying();
  }
};
class TestNotice final : public Screen<TestNotice> {};

// On its 5th day the season hides something on the 7th screen.
class TestSeason final : public EventControllerForJinglesTwentyOne {
 public:
  // Reckoned back from now, so the test holds on whatever day it runs. The half day keeps it 12
  // hours away from the change to the next day.
  DateTime GetStartDate() const override {
    return GetNowForPurposesOfSeasonalEvents() + -5.5 * Helpers::OneDay;
  }
  std::optional<HiddenLocation> GetCurrentHiddenLocation() const override { return HiddenLocation{7, 5}; }
};

// The panel names match the classes and the button name matches the BuyButton member.
constexpr std::string_view Files = R"(
Panel TestGui size 600 700
  Close CloseButton
  MainButton BuyButton "Buy" bottom at 0 100

Panel TestNotice size 500 400
  Close CloseButton
)";

}  // namespace

class ScreensTest : public CanvasFixture {
 protected:
  ScreensTest() {
    Layouts::Read(Files, "Test.screen");
    SceneObject& managers = SceneObject::Create("Managers");
    managers.Add<qzInputModule>();
    // Bound to the managers object, and counts how often the stack reports that it has become
    // empty.
    managers.Add<EventPublisher>().CanvasStackCleared.Add({&managers, [this] { ++StacksCleared; }});
    managers.Add<Jukebox>();
    managers.Add<ThePlayer>();
    managers.Add<BattlefieldFilter>();
    MakeBareRoot();
    Frames(1);
    Shop = TestGui::Get();
    Dialog = TestNotice::Get();
  }
  ~ScreensTest() override { Layouts::Read("", "Test.screen"); }

  // Without the home view, whose parts need the whole game.
  void MakeBareRoot() {
    const Assembly assembly;
    Layouts::Make<Bossman>(&Sheet);
    // Spares only the child that holds the canvas stack.
    for (const auto& part : Stack().Object().Parent()->Children())
      if (part.get() != &Stack().Object()) part->Destroy();
  }
  static qzCanvasManager& Stack() { return *qzCanvasManager::Get(); }
  static qzInputModule& Locks() { return *qzInputModule::Get(); }
  // Asks the top screen directly instead of striking a key. It needs at least one screen on the
  // stack, since back() of an empty one is undefined.
  static void BackKey() { Stack().CanvasStack.back()->MaybeEscapeClose(); }
  static float ScaleOf(const Component& screen) { return screen.Object().LocalScale().X; }
  // A darkener that is switched off counts as 0, whatever alpha it was left with.
  static float Darkness() {
    return Stack().DarkenerAndBlocker->Object().Active() ? Stack().DarkenerAndBlocker->Alpha() : 0;
  }
  void Show(BaseUI& screen) {
    screen.ShowYourselfYouCoward();
    Seconds(0.5);
  }
  // The pointer takes canvas units, so the world position is converted first. It is read at the
  // time of the tap and follows a screen that has been scaled.
  void Tap(const Component& widget) {
    TapAt((widget.Object().Position() * Canvas::UnitsPerWorldUnit).Flat());
  }

  int StacksCleared = 0;
  Ref<TestGui> Shop;
  Ref<TestNotice> Dialog;
};

TEST_F(ScreensTest, StackUpAndCloseFromTheTop) {
  Show(*Shop);
  EXPECT_FLOAT_EQ(Darkness(), 0.5f);
  // The screen below shrinks to 0.6 and fades to half, but the darkness stays at 0.5 and does not
  // add up.
  Show(*Dialog);
  EXPECT_FLOAT_EQ(ScaleOf(*Shop), 0.6f);
  EXPECT_FLOAT_EQ(Shop->Object().Find<CanvasGroup>()->Alpha(), 0.5f);
  EXPECT_FLOAT_EQ(Darkness(), 0.5f);

  BackKey();
  Seconds(0.5);
  EXPECT_FALSE(Dialog->Object().Active());
  EXPECT_FLOAT_EQ(ScaleOf(*Shop), 1);
  EXPECT_EQ(StacksCleared, 0);
  // The stack is empty and says so in the same call, while the object stays active until it has
  // shrunk.
  BackKey();
  EXPECT_FALSE(Stack().IsLive()) << "at once, although it still shrinks";
  EXPECT_TRUE(Shop->Object().Active());
  EXPECT_EQ(StacksCleared, 1);
  Seconds(0.5);
  EXPECT_FALSE(Shop->Object().Active());
  EXPECT_EQ(Darkness(), 0);
}

TEST_F(ScreensTest, ScreensMayComeAndGoWithinOneFrame) {
  Show(*Shop);
  // Hide and show in one frame start two opposite fades of the same darkener, and the later one
  // has to win.
  Shop->HideYourselfYouBraver();
  Dialog->ShowYourselfYouCoward();
  Seconds(0.5);
  EXPECT_FLOAT_EQ(Darkness(), 0.5f) << "the fade of the first must not switch off that of the second";

  Dialog->HideYourselfYouBraver();
  // Long enough to be on its way out, too short to be gone. When the first hide would have ended,
  // it must not switch off the screen that was shown again.
  Seconds(0.1);
  Dialog->ShowYourselfYouCoward();
  Seconds(0.5);
  EXPECT_TRUE(Dialog->Object().Active()) << "shown again while it went";
  EXPECT_FLOAT_EQ(ScaleOf(*Dialog), 1);

  Shop->ShowYourselfYouCoward();
  // The dialog below has only begun to fade here, and must still return to full alpha.
  Seconds(0.05);
  Shop->HideYourselfYouBraver();
  Seconds(0.5);
  EXPECT_FLOAT_EQ(Dialog->Object().Find<CanvasGroup>()->Alpha(), 1) << "back before it was down";
}

TEST_F(ScreensTest, ComeAndGoWhileTheGameStandsStill) {
  // With the game time at rest the screens still have to move, so their animations may not depend
  // on its pace.
  Time::SetPace(0);
  Show(*Shop);
  EXPECT_FLOAT_EQ(ScaleOf(*Shop), 1);
  EXPECT_FLOAT_EQ(Darkness(), 0.5f);
  Shop->HideYourselfYouBraver();
  Seconds(0.5);
  EXPECT_FALSE(Shop->Object().Active());
  EXPECT_EQ(Darkness(), 0);
}

TEST_F(ScreensTest, AScreenIsOnTheStackOnce) {
  Show(*Shop);
  Show(*Dialog);
  // Showing a screen that lies lower on the stack lifts it to the top instead of adding it again,
  // so two entries remain.
  Show(*Shop);
  EXPECT_EQ(Stack().CanvasStack.size(), 2u);
  ExpectError("isnt top of stack");
  // The dialog now lies below the shop. Hiding it reports an error but still takes it off, so the
  // next hide empties the stack.
  Dialog->HideYourselfYouBraver();
  EXPECT_FLOAT_EQ(ScaleOf(*Shop), 1);
  Shop->HideYourselfYouBraver();
  EXPECT_FALSE(Stack().IsLive());
  ExpectError("isn't in the stack");
  // A second hide only reports an error. The stack is not announced as cleared again, hence the
  // count of 1.
  Shop->HideYourselfYouBraver();
  EXPECT_EQ(StacksCleared, 1);
}

TEST_F(ScreensTest, AClosingScreenTakesNoMorePresses) {
  Show(*Shop);
  // The first tap starts the closing, and the second lands while the screen is still shrinking.
  Shop->AfterBuying = {&*Shop, [this] { Shop->HideYourselfYouBraver(); }};
  Tap(*Shop->BuyButton);
  Tap(*Shop->BuyButton);
  EXPECT_EQ(Shop->Bought, 1);
}

TEST_F(ScreensTest, OnlyTheLiveScreenTakesPresses) {
  Show(*Shop);
  // Taken while the shop has its full size, and multiplied by the 0.6 it shrinks to under the
  // dialog. A button 200 units from the middle would then be at 120, so the tap hits where it is
  // really drawn.
  const Vec2 buyButton = (Shop->BuyButton->Object().Position() * Canvas::UnitsPerWorldUnit * 0.6f).Flat();
  Show(*Dialog);
  TapAt(buyButton);
  EXPECT_EQ(Shop->Bought, 0);
}

TEST_F(ScreensTest, LocksLetOneButtonThroughOrNone) {
  Show(*Shop);
  SceneObject& buyButton = Shop->BuyButton->Object();
  PressBlock longer = Locks().BlockPresses();
  // Takes a second block and gives it back at once. The first is still held, so presses and the
  // back key must stay without effect.
  Locks().BlockPresses().reset();
  Tap(*Shop->BuyButton);
  BackKey();
  EXPECT_EQ(Shop->Bought, 0) << "the first show to end frees no finger under another";
  EXPECT_TRUE(Stack().IsLive());
  longer = nullptr;

  // From here only the buy button may be pressed. A tap elsewhere closes nothing and makes the
  // permitted button shake.
  Locks().SetTutorialExclusive(buyButton, true, true);
  Tap(*Shop->CloseButton);
  EXPECT_TRUE(Stack().IsLive());
  EXPECT_NE(buyButton.LocalScale().X, 1) << "shakes to be seen";
  Seconds(1);
  PressAt((buyButton.Position() * Canvas::UnitsPerWorldUnit).Flat());
  // The panel is 700 high and so reaches 350 units from its middle, which puts this point outside.
  // A press that ends there is no click and leaves the lock on.
  MoveTo({0, 700});
  Lift();
  EXPECT_TRUE(Locks().IsLocked()) << "that was no click";
  Tap(*Shop->BuyButton);
  EXPECT_EQ(Shop->Bought, 1);
  EXPECT_FALSE(Locks().IsLocked());

  Locks().SetTutorialExclusive(buyButton, false, true);
  SceneObject& next = Shop->CloseButton->Object();
  // Sets a new lock while the click that lifts the old one is still being handled. Lifting it
  // afterwards would wipe out the new one.
  Shop->AfterBuying = {&*Shop, [&next] { Locks().SetTutorialExclusive(next, false, true); }};
  Seconds(0.3);
  Tap(*Shop->BuyButton);
  EXPECT_EQ(Locks().TutorialExclusiveButton, &next) << "a click may hand the lock on";
}

TEST_F(ScreensTest, TheSeasonHidesItsObjectOnTheScreenOfTheDay) {
  SceneObject& managers = SceneObject::Create("Season");
  managers.Add<TestSeason>();
  // Present but switched off, since the test sets the active event itself.
  managers.Add<TimedEventController>().SetEnabled(false);
  SceneObject& settings = AddWidget("SettingsGui", {{-400, -700}, {400, 700}}, Stack().DormantCanvas.Get());
  settings.Add<CanvasGroup>();
  settings.Add<qzCanvasEffects>();
  auto& canvas = settings.Add<qzCanvas>();
  // The same 7 that the season names as its hiding place.
  canvas.HiddenItemIndex = 7;
  for (const float y : {0.f, 100.f, 200.f})
    AddWidget("SecretPosition", {{-10, y - 10}, {10, y + 10}}, &settings);

  PlayerData& data = ThePlayer::Get()->data;
  const auto isSeen = [] { return Stack().HiddenImageButton->Object().Active(); };
  // Puts the canvas on the stack, notes whether the object shows, and takes the canvas off again.
  // The object must vanish with it each time, whatever the answer was.
  const auto push = [&] {
    Stack().ManageCanvas(canvas, true);
    const bool seen = isSeen();
    Stack().UnmanageCanvas(canvas);
    EXPECT_FALSE(isSeen());
    return seen;
  };
  EXPECT_FALSE(push()) << "without a season";
  // The conditions are met one after another: an active season, a quest under the pointer, and a
  // quest that asks for hidden items. Only with all of them does the object appear.
  data.ActiveEvent = EventControllerForJinglesTwentyOne::Key;
  data.CommonQuestPointer = QuestPointer{5, 0};
  ExpectError("Unable to reference event quest");
  EXPECT_FALSE(push()) << "without its quest";
  data.EventQuestLookup[5] = {std::make_shared<EventQuestDefinition>(EventQuestDefinition{.MyDay = 5})};
  EXPECT_FALSE(push()) << "with a quest that asks for nothing";
  const MessageBase letter{
      .definers = {{.ObservationCategory = PerformanceMissionObservationTarget::HiddenItemsFound}}};
  data.EventQuestLookup[5] = {std::make_shared<EventQuestDefinition>(
      EventQuestDefinition{.BaseMessage = std::make_shared<MessageBase>(letter), .MyDay = 5})};
  EXPECT_TRUE(push());

  Stack().ManageCanvas(canvas, true);
  // The season names place 5 and the screen has three, so the count wraps: 5 modulo 3 is 2, the
  // place at height 200.
  EXPECT_EQ(Stack().HiddenImage->Frame().AnchoredPosition(), (Vec2{0, 200})) << "the fifth of three";
  Show(*Dialog);
  EXPECT_FALSE(isSeen()) << "on another screen";
  Dialog->HideYourselfYouBraver();
  EXPECT_TRUE(isSeen()) << "and back";
  Stack().UnmanageCanvas(canvas);
  // Refers to the quest in the lookup itself, so changing the day here changes what the next push
  // sees.
  int& day = data.EventQuestLookup[5][0]->MyDay;
  day = 4;
  EXPECT_FALSE(push()) << "the search of the day before";
  day = 5;
  data.HiddenObjectsFound[5] = true;
  EXPECT_FALSE(push()) << "found";
}

TEST_F(ScreensTest, ARefusedButtonShakesItsHeadAndStandsWhereItWas) {
  Show(*Shop);
  // A cast to a reference throws if the button is of another type, so the test cannot go on with
  // the wrong one.
  auto& button = dynamic_cast<qzReactiveButton&>(*Shop->BuyButton);
  const Vec3 place = button.Object().LocalPosition();
  button.SetInteractable(false);
  Tap(button);
  Seconds(0.05);
  EXPECT_GT(button.Object().LocalPosition().X, place.X + 5);
  // Refused again in the middle of a shake. The place it has been shaken to must not be taken for
  // its home.
  Tap(button);
  Seconds(1);
  EXPECT_EQ(button.Object().LocalPosition(), place);
  Tap(button);
  Seconds(0.05);
  // Closing in the middle of a shake puts the button back at once, without a further frame.
  Shop->HideYourselfYouBraver();
  EXPECT_EQ(button.Object().LocalPosition(), place);
  EXPECT_EQ(Shop->Bought, 0);
}

TEST_F(ScreensTest, TheClickThatEndsAHoldIsSwallowed) {
  Show(*Shop);
  auto& button = dynamic_cast<qzReactiveButton&>(*Shop->BuyButton);
  // Released comes before the click of the same lift is counted, so a handler can still call that
  // click off.
  button.Released.Add({&button, [&button] { button.SwallowNextClick(0.1f); }});
  Tap(button);
  EXPECT_EQ(Shop->Bought, 0);
  button.Released.Clear();
  Tap(button);
  EXPECT_EQ(Shop->Bought, 1);
}

TEST_F(ScreensTest, OneThatIsShownWithoutTheStackTakesPresses) {
  Show(*Shop);
  Shop->HideYourselfYouBraver();
  Seconds(0.5);
  // Goes round the stack. The hide before it had stopped the presses, and DoFancyAppear has to let
  // them in again.
  Shop->Object().SetActive(true);
  Shop->Object().Find<qzCanvasEffects>()->DoFancyAppear();
  Seconds(0.5);
  Tap(*Shop->BuyButton);
  EXPECT_EQ(Shop->Bought, 1);
}

TEST_F(ScreensTest, GoingToTheBackgroundCancelsAPress) {
  Show(*Shop);
  // Counts one purchase and leaves the pointer on the button. The press that follows is cancelled,
  // so the count stays at 1.
  Tap(*Shop->BuyButton);
  const Vec2 place = Input::Pointer();
  Input::PressPointer();
  Frames(1);
  Input::ReleaseAll();
  Frames(2);
  EXPECT_EQ(Shop->Bought, 1);
  EXPECT_EQ(Input::Pointer(), place) << "nothing is dragged away";
}

TEST_F(ScreensTest, TheButtonOfALessonIsItselfAgainAfterItsShake) {
  Show(*Shop);
  SceneObject& button = Shop->BuyButton->Object();
  // Starts away from 1 to show that the shake ends at 1 and not at the scale it found.
  button.SetLocalScale(1.2f);
  Locks().SetTutorialExclusive(button, true, true);
  Tap(*Shop->CloseButton);
  Seconds(1);
  EXPECT_EQ(button.LocalScale().X, 1);
}

TEST_F(ScreensTest, AWidgetsTweensAreItsObjects) {
  auto& place = *Shop->BuyButton->Object().Find<Rectangle>();
  // Begun on the component, but found and ended through its object, so whoever clears an object
  // also reaches the tweens of its parts.
  tween::MoveAnchoredTo(&place, {500, 0}, 1);
  tween::SizeTo(&place, {10, 10}, 1);
  EXPECT_TRUE(tween::Running(&place.Object()));
  tween::Kill(&place.Object());
  EXPECT_FALSE(tween::Running(&place));
}

}  // namespace omnira
