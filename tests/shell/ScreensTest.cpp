/*
 * Opens two screens over each other and follows scale, alpha and darkness while the back key
 * closes them from the top. The constructor reads the layouts before it adds the managers and
 * makes Bossman, then runs one frame. After that the tests show X and Y and read the result
 * through qzCanvasManager, which holds the stack of open screens and the darkener behind them.
 */
#include "engine/ui/CanvasFixture.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Layouts.h"
#include "shell/BaseUI.h"
#include "shell/Bossman.h"
#include "shell/EventPublisher.h"
#include "shell/Jukebox.h"
#include "shell/qzCanvasManager.h"
#include "shell/qzInputModule.h"
#include "shell/qzReactiveButton.h"
#include "state/ThePlayer.h"

namespace omnira {
namespace {

// The smallest screen there is.
class TestGui final : public BaseUI {
 public:
  ButtonWidget BuyButton{this, "BuyButton", &TestGui::BuyClick};
  int Bought = 0;

 private:
  void BuyClick() { ++Bought; }
};
class TestInspector final : public BaseUI {};

constexpr std::string_view Files = R"(
Panel TestGui size 600 700
  Close CloseButton
  MainButton BuyButton "Buy" bottom at 0 100
Panel TestInspector size 400 400
  Close CloseButton
)";

}  // namespace

class ScreensTest : public CanvasFixture {
 protected:
  ScreensTest() {
    Layouts::Read(Files, "Test.screen");
    SceneObject& managers = SceneObject::Create("Managers");
    managers.Add<qzInputModule>();
    managers.Add<EventPublisher>().CanvasStackCleared.Add({&managers, [this] { ++StacksCleared; }});
    managers.Add<Jukebox>();
    managers.Add<ThePlayer>();
    Layouts::Make<Bossman>(&Sheet);
    Frames(1);
  }
  ~ScreensTest() override { Layouts::Read("", "Test.screen"); }

  // Takes the screen on top with back(), so at least one must be on the stack.
  static void BackKey() { qzCanvasManager::Get()->CanvasStack.back()->MaybeEscapeClose(); }
  static float Scale(const Component& screen) { return screen.Object().LocalScale().X; }
  // An inactive darkener counts as 0 whatever alpha it still holds.
  static float Darkness() {
    const auto& darkener = *qzCanvasManager::Get()->DarkenerAndBlocker;
    return darkener.Object().Active() ? darkener.Alpha() : 0;
  }

  int StacksCleared = 0;
  Screen<TestGui> X;
  Screen<TestInspector> Y;
};

TEST_F(ScreensTest, StackUpAndCloseFromTheTop) {
  X->ShowYourselfYouCoward();
  Seconds(0.5);
  EXPECT_FLOAT_EQ(Darkness(), 0.5f);
  Y->ShowYourselfYouCoward();
  Seconds(0.5);
  // The screen beneath shrinks and fades, but the darkness stays at 0.5 instead of adding up for
  // two screens.
  EXPECT_FLOAT_EQ(Scale(*X), 0.6f);
  EXPECT_FLOAT_EQ(X->Object().Find<CanvasGroup>()->Alpha(), 0.5f);
  EXPECT_FLOAT_EQ(Darkness(), 0.5f);

  BackKey();
  Seconds(0.5);
  EXPECT_FALSE(Y->Object().Active());
  EXPECT_FLOAT_EQ(Scale(*X), 1);
  // X is still open, so the stack has not been cleared yet.
  EXPECT_EQ(StacksCleared, 0);
  BackKey();
  // No frame runs between the key and these checks: the manager lets go and tells its listeners at
  // once, while the object stays active until its closing movement ends.
  EXPECT_FALSE(qzCanvasManager::Get()->IsLive()) << "at once, although it still shrinks";
  EXPECT_TRUE(X->Object().Active());
  EXPECT_EQ(StacksCleared, 1);
  Seconds(0.5);
  EXPECT_FALSE(X->Object().Active());
  EXPECT_EQ(Darkness(), 0);
}

}  // namespace omnira
