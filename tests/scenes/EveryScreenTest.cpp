#include <algorithm>

#include "FingerPlayer.h"
#include "GameFixture.h"
#include "ScreenChecks.h"
#include "engine/scene/Time.h"
#include "engine/ui/Layouts.h"
#include "events/season/SeasonalEventControllerBase.h"
#include "foundation/Helpers.h"
#include "scenes/samples/ScreenSamples.h"
#include "shell/input/DoubleTapShield.h"
#include "shell/input/InputManager.h"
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

std::vector<Opening> FirstOpenings() {
  std::vector<Opening> openings = AllOpenings();
  std::erase_if(openings, [](const Opening& opening) { return opening.State != opening.Sample.From; });
  return openings;
}

std::string NameOf(const Button& button) {
  return button.Object().Parent()->Name + '/' + button.Object().Name;
}

// What a press can spend, begin or throw away.
struct Stakes {
  std::map<std::string, double> Holdings;
  std::vector<std::string> Screens;
  GameState State = InputManager::Get()->CurrentState;

  Stakes() {
    const PlayerData& data = ThePlayer::Get()->data;
    Holdings = {{"gold", data.BankedGold},
                {"tickets", data.BankedTickets},
                {"dust", data.BankedDust},
                {"jingle", data.OwnedJingle},
                {"research", data.BankedResearch},
                {"enchantment points", data.TechnologyPoints},
                {"Omnira points", data.BankedOmniraPoints},
                {"letters", data.ActiveMessages.size()},
                {"maps", data.MapStack.size()}};
    for (const auto& [item, count] : data.Inventory) Holdings[item] = count;
    for (const Ref<qzCanvas>& screen : qzCanvasManager::Get()->CanvasStack)
      Screens.push_back(screen->Object().Name);
  }

  void ExpectKeptIn(Stakes later) const {
    for (const auto& [name, amount] : Holdings) EXPECT_GE(later.Holdings[name], amount) << name;
    EXPECT_EQ(later.Screens, Screens);
    EXPECT_EQ(later.State, State);
  }
};

class EveryScreenTest : public GameFixture, public testing::WithParamInterface<Opening> {
 protected:
  static qzCanvasManager& Stack() { return *qzCanvasManager::Get(); }
  bool IsShown() const { return Shown && Shown->Active(); }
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
    Frames(1);
    for (qzCanvas* screen : Stack().Object().AllBelow<qzCanvas>())
      if (screen->Object().Name == ClassOf(GetParam().Sample)) Shown = &screen->Object();
  }

  void LeaveByFinger() {
    for (int turn = 0; turn < 400 && !IsAllOver(); ++turn) {
      const SceneObject* front = FingerPlayer::FrontScreen();
      TryToLeave(Player, front ? front : Shown.Get(), turn);
      Seconds(0.4);
    }
  }

  // The next button of the screen that a finger can get at, one of each name.
  Ref<Button> NextButton(std::set<std::string>& tried) {
    std::vector<Ref<Button>> buttons;
    for (Button* button : Shown->AllBelow<Button>()) buttons.push_back(button);
    for (const Ref<Button>& button : buttons) {
      if (!button || !button->Interactable() || tried.contains(NameOf(*button))) continue;
      if (!Player.Reaches(button->Object())) continue;
      tried.insert(NameOf(*button));
      return button;
    }
    return nullptr;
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

// What takes many openings is asked in the first state only.
using EveryFaceTest = EveryScreenTest;

TEST_P(EveryFaceTest, ADoubleTapOnAnyButtonCountsOnce) {
  for (std::set<std::string> tried;;) {
    OpenSample();
    Seconds(1.5);
    const Ref<Button> button = IsShown() ? NextButton(tried) : nullptr;
    if (!button) break;
    SCOPED_TRACE(NameOf(*button));
    const bool isForSeries = button->Object().Find<TappedInSeries>();
    Player.Tap(button->Object());
    Frames(5);
    const Stakes afterOne;
    Input::PressPointer();
    Frames(1);
    Player.Release();
    if (!isForSeries) afterOne.ExpectKeptIn(Stakes());
    LeaveByFinger();
    EXPECT_TRUE(IsAllOver());
  }
}

INSTANTIATE_TEST_SUITE_P(, EveryFaceTest, testing::ValuesIn(FirstOpenings()));

TEST(AllScreens, HaveASample) {
  std::set<std::string> without = AllScreenNames();
  for (const ScreenSample& sample : ScreenSamples::All()) without.erase(ClassOf(sample));
  std::erase_if(without, [](const std::string& name) { return !Layouts::Has(name); });
  EXPECT_EQ(without, std::set<std::string>());
}

}  // namespace
}  // namespace omnira
