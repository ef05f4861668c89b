/*
 * Opens message, question and option boxes in a running game, answers them by button or back key
 * and collects what their callers hear in Answers. Each box is fetched through Get() and used
 * again, so what one Show() leaves behind can matter to the next. A chain starts with Show(), sets
 * texts and callbacks and ends with Execute(). The last two tests turn to notices, which are made
 * anew each time and vanish by themselves.
 */
#include "GameFixture.h"
#include "engine/scene/SceneObject.h"
#include "shell/dialogs/GenericCentralNotification.h"
#include "shell/dialogs/MessageBox.h"
#include "shell/dialogs/SingleOptionBox.h"
#include "shell/dialogs/SmallTopNotification.h"
#include "shell/dialogs/YesNoBox.h"
#include "shell/dormant/CenterTexter.h"
#include "shell/input/qzInputModule.h"
#include "shell/screens/Bossman.h"

namespace omnira {

class DialogsTest : public GameFixture {
 protected:
  DialogsTest() { Open("before-reset"); }

  // Notes that somebody was called back.
  Callback<> Note(std::string what) {
    return {Bossman::Get().Get(), [this, what] { Answers += what; }};
  }
  void Tap(const char* button) {
    // Gives a box that has just opened or changed a moment before it is tapped.
    Seconds(0.3);
    Player.Tap(button);
  }
  void PressBackKey() {
    Seconds(0.3);
    Player.Strike(Key::Escape);
  }
  static bool IsLive() { return qzCanvasManager::Get()->IsLive(); }
  // Counts labels below the canvas, which equals the notices only as long as each adds one label.
  static std::size_t Notices() { return Bossman::Get()->FlasherCanvas->AllBelow<Label>().size(); }

  static MessageBox& Message() { return *MessageBox::Get(); }
  static YesNoBox& Question() { return *YesNoBox::Get(); }
  static SingleOptionBox& Option() { return *SingleOptionBox::Get(); }
  std::string Answers;
};

TEST_F(DialogsTest, CloseAndAnswerTheirCaller) {
  Message().Show().WithMessage("Saved").WithYesCallback(Note("ok ")).Execute();
  EXPECT_TRUE(IsLive());
  Tap("AffirmButton");
  EXPECT_FALSE(IsLive());

  Option().Show().WithOptionCallback(Note("do ")).WithDismissCallback(Note("leave ")).Execute();
  Tap("DoOptionButton");
  // Sets no callbacks, yet tapping DismissButton still answers "leave ": the option box keeps
  // those of its previous use.
  Option().Show().Execute();
  Tap("DismissButton");

  Question().Show().WithYesCallback(Note("yes ")).WithNoCallback(Note("no ")).Execute();
  // One tap on the No button must be enough to leave nothing live, even though the box has been
  // through both Execute() and this call.
  qzCanvasManager::Get()->ManageCanvas(Question(), true);
  Tap("NegatoryButton");
  EXPECT_FALSE(IsLive());
  EXPECT_EQ(Answers, "ok do leave no ");
}

TEST_F(DialogsTest, AskTheNextQuestionInAnAnswer) {
  const auto ask = [](std::string message, Callback<> next) {
    Question().Show().WithMessage(std::move(message)).WithYesCallback(std::move(next)).Execute();
    qzCanvasManager::Get()->ManageCanvas(Question(), true);
  };
  // The answer opens the very box that is closing because of it. The new question has to win over
  // the disappearance of the old one.
  ask("Really?", {&Question(), [&] { ask("Really really?", Note("yes")); }});
  Tap("AffirmButton");
  // Long enough for the first disappearance to have finished, had it not been called off.
  Seconds(0.5);
  EXPECT_EQ(Question().MessageMesh->Text(), "Really really?");
  EXPECT_TRUE(Question().Object().Active()) << "though it was about to disappear";
  Tap("AffirmButton");
  EXPECT_EQ(Answers, "yes");
  EXPECT_FALSE(IsLive());
}

TEST_F(DialogsTest, StayUntilTheirCallerClosesThem) {
  // With false the box does not close itself when answered, so the same callback runs at each tap.
  Message().Show().WithDefaultDisappearanceBehaviour(false).WithYesCallback(Note("+")).Execute();
  Tap("AffirmButton");
  Tap("AffirmButton");
  EXPECT_EQ(Answers, "++");
  EXPECT_TRUE(IsLive());
}

TEST_F(DialogsTest, AnswerTheBackKeyUnlessButtonsAreLocked) {
  Message().Show().WithYesCallback(Note("ok ")).Execute();
  // Presses stay blocked as long as this object holds the block; assigning nullptr releases it.
  PressBlock block = qzInputModule::Get()->BlockPresses();
  PressBackKey();
  EXPECT_TRUE(IsLive());
  block = nullptr;
  // The back key counts as a yes in a message box, but as a dismissal in the option box below.
  PressBackKey();
  Option().Show().WithDismissCallback(Note("leave ")).Execute();
  block = qzInputModule::Get()->BlockPresses();
  PressBackKey();
  EXPECT_TRUE(IsLive());
  block = nullptr;
  PressBackKey();
  EXPECT_FALSE(IsLive());
  EXPECT_EQ(Answers, "ok leave ");
}

TEST_F(DialogsTest, AQuestionForgetsItsMessageButNotItsSize) {
  // Without Execute(): the chained calls change the box as they are made.
  Question().Show().WithMessage("Again?").WithYesReccomendation(true).WithBigSize(true);
  EXPECT_TRUE(Question().RecommendationHintText->ActiveSelf());
  // Show() alone puts back the default message and hides the recommendation. The big size stays,
  // so a caller who wants another has to say so.
  Question().Show();
  EXPECT_EQ(Question().MessageMesh->Text(), "Message");
  EXPECT_FALSE(Question().RecommendationHintText->ActiveSelf());
  EXPECT_EQ(Question().Object().Find<Rectangle>()->Size(), (Vec2{840, 800}));
}

TEST_F(DialogsTest, ANewNoticeCoversNoneOfTheLastOnes) {
  const SceneObject* notices[3];
  for (const SceneObject*& notice : notices) {
    notice = &GenericCentralNotification::SelfInstantiateAndGoWithText("Double Prizes!").Object();
    // Three waits make 0.6 seconds, well within the life of a notice, so the pointers are still
    // good below.
    Seconds(0.2);
  }
  // Older notices move up: each lies more than 0.5 above the one that came after it.
  for (const int i : {0, 1}) EXPECT_GT(notices[i]->Position().Y, notices[i + 1]->Position().Y + 0.5f) << i;
}

TEST_F(DialogsTest, NoticesGoByThemselves) {
  // Counts are compared with this one, as the canvas may hold labels of its own.
  const std::size_t before = Notices();
  GenericCentralNotification::SelfInstantiateAndGoWithText("Free!", 3);
  SmallTopNotification::SelfInstantiateAndGoWithText("Too dear");
  CenterTexter::GoBasic("Collect!", {1, 0.7f, 0.1f});
  Seconds(1.9);
  EXPECT_EQ(Notices(), before + 3);
  // Now 2.1 seconds in, two of the three are gone; at 2.8 seconds the last is gone too.
  Seconds(0.2);
  EXPECT_EQ(Notices(), before + 1) << "also one that should stay longer";
  Seconds(0.7);
  EXPECT_EQ(Notices(), before);
}

}  // namespace omnira
