#pragma once

#include <cstdlib>
#include <functional>
#include <set>
#include <string>

#include "FingerPlayer.h"
#include "GameFixture.h"
#include "whole/Chronicle.h"
#include "whole/Signs.h"

namespace omnira {

// A long game, played with a finger alone. Whatever newly comes before the player is drawn, and a warning
// fails the test like an error: pictures and sounds that are missing are among them. So does a sign that
// lies, and a blemish.
//
// FINGER_SEED=7 plays other games. FINGER_DIARY=1 tells all that comes before the player,
// and FINGER_PICTURES=FOLDER shows each lesson, each blemish, and where the game ended.
class FingerFixture : public GameFixture {
 protected:
  FingerFixture();
  ~FingerFixture() override;

  // As the program starts: a new player is welcomed and flown in first.
  void Launch();
  void Relaunch(double secondsLater);
  void Resume(std::string_view readyState);
  void PlayUntil(const std::function<bool()>& isDone, int mostCasts = 200);
  // It ends at home.
  void PlayCasts(int count);

  // Once after each cast.
  bool HasComeHome();
  static bool IsTaught();

  const int Seed;
  FingerPlayer Finger{Loop(), std::uint64_t(Seed)};
  // What else happens to the player, between two turns.
  std::function<void()> Meanwhile;
  Random Life{std::uint64_t(Seed)};
  Chronicle Story;

 private:
  void LookAtWhatIsNew();
  void LookForBlemishes();
  void WriteDiary();
  void SavePicture(const std::string& name) const;

  const char* const pictures_ = std::getenv("FINGER_PICTURES");
  Log::Sink fixtureSink_;
  std::string lastEntry_;
  Signs signs_;
  std::set<std::string> blemishes_, lies_;
  int turns_ = 0;
  int lastCast_ = 0;
  int lastPicture_ = 100;
};

}  // namespace omnira
