#include <cstdlib>
#include <iostream>

#include "GameFixture.h"
#include "events/season/SeasonalEventControllerBase.h"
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

int Setting(const char* name, int usual) {
  const char* value = std::getenv(name);
  return value ? std::atoi(value) : usual;
}

// Whatever a hand does, there is no error line, and the game goes on afterwards.
//
// CARELESS_SEED=7 plays another game, CARELESS_GAMES=20 so many from that seed on, and CARELESS_MOVES=1000
// longer ones. CARELESS_DIARY=1 tells each move.
class CarelessHandTest : public GameFixture, public testing::WithParamInterface<Start> {
 protected:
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
    int move = 0;
    hand.Reopen = [&](double seconds) {
      Reopen(seconds);
      Random::Rules().Seed(seed + move);
    };
    for (; move < Setting("CARELESS_MOVES", 150) && !HasFailure(); ++move) {
      SCOPED_TRACE("move " + std::to_string(move) + ", " + FingerPlayer::Describe());
      const std::string deed = hand.Move();
      if (Setting("CARELESS_DIARY", 0))
        std::cout << move << ' ' << deed << ": " << FingerPlayer::Describe() << std::endl;
    }
  }

  // The cast that may be under way doesn't count.
  void CastOnceMore() {
    FingerPlayer player(Loop());
    player.PlayUntil(FingerPlayer::IsHome, 3);
    const int casts = Data().LifetimeCasts;
    player.PlayUntil([casts] { return FingerPlayer::IsHome() && Data().LifetimeCasts > casts; }, 5);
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
