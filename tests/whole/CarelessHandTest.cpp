#include <algorithm>
#include <cstdlib>
#include <iostream>
#include <optional>

#include "FingerPlayerEyes.h"
#include "GameFixture.h"
#include "engine/sdl/SoftPainter.h"
#include "engine/world/SceneDrawer.h"
#include "events/season/SeasonalEventControllerBase.h"
#include "prestige/ascension/TakeoffRunner.h"
#include "session/input/InputManager.h"
#include "shell/input/PlayerActivity.h"
#include "shell/screens/qzCanvasManager.h"
#include "whole/CarelessHand.h"

namespace omnira {
namespace {

struct Start {
  const char* Name;
  const char* ReadyState;
  bool IsInSeason = false;
};

constexpr Start Starts[] = {{"New", "new"},
                            {"CastTen", "cast-ten"},
                            {"BeforeReset", "before-reset"},
                            {"SecondRun", "second-run"},
                            {"LateGame", "late-game"},
                            {"BeforeAscension", "before-ascension"},
                            {"SecondRunInSeason", "second-run", true},
                            {"LateGameInSeason", "late-game", true}};

void PrintTo(const Start& start, std::ostream* out) {
  *out << start.Name;
}

// What boxes, letters and the sea bring, or what lies off the beaten track.
std::vector<ScreenSample> FindsOf(const Start& start) {
  constexpr std::string_view Screens[] = {"Perkflow",
                                          "SingularMapSelector",
                                          "ReportCard",
                                          "RaraGui",
                                          "FurnitureGui",
                                          "EggHatchAnimator",
                                          "IdolBlessingGui",
                                          "FocusForgeGui",
                                          "TicketMachineAnimator",
                                          "MessageTickerMessage",
                                          "SupportGui"};
  const std::string_view state = start.ReadyState;
  std::vector<ScreenSample> finds = ScreenSamples::All();
  std::erase_if(finds, [&](const ScreenSample& sample) {
    const std::string_view screen = sample.Name.substr(0, sample.Name.find(':'));
    const bool isWanted =
        std::ranges::count(Screens, screen) > 0 || (start.IsInSeason && screen == "EventShopGui");
    // These forge the record.
    if (sample.Name == "FocusForgeGui:first" || sample.Name.starts_with("RaraGui:")) return true;
    return !isWanted || (sample.From != state && (sample.From != "cast-ten" || state == "new"));
  });
  return finds;
}

int Setting(const char* name, int usual) {
  const char* value = std::getenv(name);
  return value ? std::atoi(value) : usual;
}

// Whatever a hand does, there is no error line, and the game goes on afterwards.
//
// CARELESS_SEED=7 plays another game, CARELESS_GAMES=20 so many from that seed on, and CARELESS_MOVES=1000
// longer ones. CARELESS_DIARY=1 tells each move, and CARELESS_PICTURE=FILE shows where it ended.
class CarelessHandTest : public GameFixture, public testing::WithParamInterface<Start> {
 protected:
  ~CarelessHandTest() override {
    const char* file = std::getenv("CARELESS_PICTURE");
    if (!file) return;
    SoftPainter painter(int(Input::WindowSize().X), int(Input::WindowSize().Y));
    SceneDrawer::Draw(painter);
    painter.SavePng(file);
  }

  void Begin(int seed) {
    SeasonalEventControllerBase::FollowDeviceCalendar();
    Open(GetParam().ReadyState);
    Random::Rules().Seed(seed);
    if (!GetParam().IsInSeason) return;
    SeasonalEventControllerBase::StartCalendarAt(DateTime::Local(2021, 12, 14 + seed % 12, 15));
    StayAway(1);
  }

  void Fumble(int seed) {
    CarelessHand hand(Loop(), seed);
    hand.Finds = FindsOf(GetParam());
    int move = 0;
    hand.Reopen = [&](double seconds) {
      Reopen(seconds);
      Random::Rules().Seed(seed + move);
    };
    for (; move < Setting("CARELESS_MOVES", 150) && !HasFailure(); ++move) {
      SCOPED_TRACE("move " + std::to_string(move) + ", " + FingerPlayer::Describe());
      const std::string deed = hand.Move();
      ExpectNothingUnseenToPress();
      if (Setting("CARELESS_DIARY", 0))
        std::cout << move << ' ' << deed << ": " << FingerPlayer::Describe() << std::endl;
    }
  }

  // The HUD fades under screens, which must keep the finger off it.
  void ExpectNothingUnseenToPress() {
    if (!InputManager::Get() || Eyes::Sees(*InputManager::Get()->Object().Child("Controls"))) return;
    const bool isReached = Player.Reaches(InputManager::Get()->TheCastButton->Object());
    EXPECT_FALSE(isReached && qzCanvasManager::Get()->IsLive());
  }

  // They may have been swiped out of sight.
  void TurnBackToBoxes() {
    if (!InputManager::Get() || PlayerActivity::CurrentState() != GameState::OpeningBooty) return;
    Input::MovePointer(Input::WindowSize() * Vec2{0.95f, 0.22f});
    Input::PressPointer();
    for (float x = 0.95f; x > 0.2f; x -= 0.1f) {
      Input::MovePointer(Input::WindowSize() * Vec2{x, 0.22f});
      Frames(1);
    }
    Player.Release();
  }

  // The cast that may be under way doesn't count. The errands of a rich player would take long, so the hand
  // throws whenever it is let.
  void CastOnceMore() {
    Data().ProgressiveStatAttackPower *= 1000;  // a hard box is no dead end
    FingerPlayer player(Loop());
    CarelessHand hand(Loop(), 1);
    std::optional<int> castsAtHome;
    const auto hasThrown = [&] { return castsAtHome && Data().LifetimeCasts > *castsAtHome; };
    player.BetweenTurns = [&, turn = 0]() mutable {
      if (TakeoffRunner::Get() && TakeoffRunner::Get()->dragSpinner)
        Player.Drag("TakeoffDragger", "TakeoffHolder");
      if (++turn % 50 == 0) TurnBackToBoxes();
      // An ascension that was under way begins to count anew.
      if (castsAtHome) castsAtHome = std::min(*castsAtHome, Data().LifetimeCasts);
      if (turn % 5 == 1 && castsAtHome && !hasThrown() && FingerPlayer::IsHome()) hand.Throw();
    };
    player.PlayUntil(FingerPlayer::IsHome, 3);
    castsAtHome = Data().LifetimeCasts;
    player.PlayUntil([&] { return FingerPlayer::IsHome() && hasThrown(); }, 5);
    // The hand finds the button blindly. A player must see it.
    player.PlayUntil(
        [] { return FingerPlayer::IsHome() && Eyes::Sees(InputManager::Get()->TheCastButton->Object()); }, 1);
  }
};

TEST_P(CarelessHandTest, BreaksNothing) {
  const int first = Setting("CARELESS_SEED", 1);
  for (int seed = first; seed < first + Setting("CARELESS_GAMES", 1) && !HasFailure(); ++seed) {
    SCOPED_TRACE("seed " + std::to_string(seed));
    Begin(seed);
    Fumble(seed);
    if (!HasFailure()) EXPECT_NO_THROW(CastOnceMore());
  }
}

INSTANTIATE_TEST_SUITE_P(From, CarelessHandTest, testing::ValuesIn(Starts),
                         [](const auto& start) { return start.param.Name; });

}  // namespace
}  // namespace omnira
