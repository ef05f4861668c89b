#pragma once

#include <functional>
#include <string>
#include <vector>

#include "FingerPlayer.h"
#include "engine/scene/Random.h"
#include "scenes/samples/ScreenSamples.h"

namespace omnira {

// Does to the game whatever a hand can, without a plan and without waiting for anything to end. Now and then
// it plays properly for a moment, which takes it to where there is more to break.
class CarelessHand {
 public:
  CarelessHand(FrameLoop& loop, std::uint64_t seed) : loop_(loop), whims_(seed), player_(loop, seed) {}

  // Ends the program and starts it again, so many seconds later.
  std::function<void(double)> Reopen;

  // Screens that it may stumble upon at home, since few casts bring them.
  std::vector<ScreenSample> Finds;

  // Answers what it did, in a few words.
  std::string Move();
  // Backs out of what is open, if it can, and holds the cast button for a while.
  std::string Throw();

 private:
  std::string Tap();
  std::string TapAgainAndAgain();
  std::string Hold();
  std::string Drag();
  std::string Swipe();
  std::string GoBack();
  std::string PlayProperly();
  std::string BeLucky();
  std::string Rest();
  std::string StayAway();
  std::string CloseGame();

  // With the back key. Answers whether nothing is in the way then.
  bool GoHome();
  // Takes the finger to something that can be pressed, or else anywhere. Answers its name.
  std::string Aim();
  void Slide(Vec2 from, Vec2 to);
  void Press();
  void Pass(double seconds);
  Vec2 Anywhere();
  double Absence();

  FrameLoop& loop_;
  Random whims_;
  StandIn finger_{loop_};
  FingerPlayer player_;
};

}  // namespace omnira
