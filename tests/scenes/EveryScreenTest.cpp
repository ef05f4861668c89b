#include <algorithm>

#include "GameFixture.h"
#include "ScreenChecks.h"
#include "engine/scene/Time.h"
#include "engine/ui/Layouts.h"
#include "foundation/Helpers.h"
#include "scenes/samples/ScreenSamples.h"
#include "shell/input/qzInputModule.h"
#include "shell/screens/Screen.h"

namespace omnira {
namespace {

// In the order in which a player gets there.
constexpr std::string_view States[] = {"new", "cast-ten", "before-reset", "late-game"};

std::string ClassOf(const ScreenSample& sample) {
  return std::string(sample.Name.substr(0, sample.Name.find(':')));
}

struct Opening {
  ScreenSample Sample;
  std::string_view State;

  friend void PrintTo(const Opening& opening, std::ostream* out) {
    *out << opening.Sample.Name << '@' << opening.State;
  }
};

// A further face of a screen is looked at in its own state only, and so is what needs a state off the way.
std::vector<Opening> AllOpenings() {
  std::vector<Opening> openings;
  for (const ScreenSample& sample : ScreenSamples::All()) {
    openings.push_back({sample, sample.From});
    const auto* state = std::ranges::find(States, sample.From);
    if (state == std::end(States) || sample.Name != ClassOf(sample)) continue;
    while (++state != std::end(States)) openings.push_back({sample, *state});
  }
  return openings;
}

class EveryScreenTest : public GameFixture, public testing::WithParamInterface<Opening> {
 protected:
  static qzCanvasManager& Stack() { return *qzCanvasManager::Get(); }
  bool IsShown() const { return Shown && Shown->Active(); }
  bool IsAllOver() const {
    return !IsShown() && !Stack().IsLive() && !qzInputModule::Get()->IsLocked() && Time::Scale() == 1;
  }

  void OpenSample() {
    Open(GetParam().State);
    Seconds(0.5);
    GetParam().Sample.Open();
    Frames(1);
    for (qzCanvas* screen : Stack().Object().AllBelow<qzCanvas>())
      if (screen->Object().Name == ClassOf(GetParam().Sample)) Shown = &screen->Object();
  }

  void LeaveByFinger() {
    for (int turn = 0; turn < 400 && !IsAllOver(); ++turn) {
      TryToLeave(Player, Stack().IsLive() ? &Stack().CanvasStack.back()->Object() : Shown.Get(), turn);
      Seconds(0.4);
    }
  }

  Ref<SceneObject> Shown;
};

TEST_P(EveryScreenTest, OpensLooksRightAndCanBeLeft) {
  OpenSample();
  ASSERT_TRUE(IsShown());
  Seconds(1.5);
  if (IsShown()) EXPECT_EQ(FindBlemishes(*Shown), std::vector<std::string>());

  const std::size_t screens = Stack().CanvasStack.size();
  if (screens > 1) {
    Player.Strike(Key::Escape);
    EXPECT_GE(Stack().CanvasStack.size(), screens - 1) << "the back key reached what lies below";
  }
  StayAway(2);
  LeaveByFinger();
  EXPECT_TRUE(IsAllOver()) << "there is no way out, or input stays blocked, or time stays stopped";
}

TEST_P(EveryScreenTest, BearsTheBackKeyAtOnce) {
  Helpers::IsAndroid = true;  // where the key may end the game
  OpenSample();
  for (int press = 0; press < 3 && IsShown() && (press == 0 || Stack().IsLive()); ++press)
    Player.Strike(Key::Escape);
  LeaveByFinger();
  Helpers::IsAndroid = false;
  EXPECT_TRUE(IsAllOver());
}

INSTANTIATE_TEST_SUITE_P(, EveryScreenTest, testing::ValuesIn(AllOpenings()));

TEST(AllScreens, HaveASample) {
  std::set<std::string> without = AllScreenNames();
  for (const ScreenSample& sample : ScreenSamples::All()) without.erase(ClassOf(sample));
  std::erase_if(without, [](const std::string& name) { return !Layouts::Has(name); });
  EXPECT_EQ(without, std::set<std::string>());
}

}  // namespace
}  // namespace omnira
