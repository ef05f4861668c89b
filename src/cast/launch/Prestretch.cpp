/*
 * Rolls how the marker comes down for one cast and tells how fast the line climbs meanwhile. Roll
 * settles the duration first, because the choice of the curve and of the tilt depends on it. The
 * curves are constants of this file, and a Prestretch only points to one of them.
 */
#include "cast/launch/Prestretch.h"

#include <algorithm>
#include <cmath>

#include "engine/scene/Random.h"
#include "foundation/Rolls.h"
#include "state/player/ThePlayer.h"
#include "state/stats/Stat.h"

namespace omnira {

namespace {

// Slow just where the line waits, at about a quarter of the way up. The fakes hesitate earlier and rise
// again.
const Curve ElasticCurve{{0, 0}, {0.3f, 0.45f}, {0.55f, 0.68f}, {0.8f, 0.8f}, {1, 1}};
// Each pair is a part of the time and the part of the way covered by then. From a height of 400
// the marker is at 152 after a quarter of the time, and back up at 220 after 0.4 of it.
const Curve SingleFakeCurve{{0, 0}, {0.25f, 0.62f}, {0.4f, 0.45f}, {0.65f, 0.7f}, {0.85f, 0.8f}, {1, 1}};
const Curve DoubleFakeCurve{{0, 0},        {0.18f, 0.62f}, {0.3f, 0.42f}, {0.45f, 0.64f},
                            {0.56f, 0.5f}, {0.75f, 0.72f}, {0.9f, 0.8f},  {1, 1}};
// Only 12% of the way is done after 60% of the time; the next 12% of the time brings it to 70%.
const Curve NoWarningCurve{{0, 0}, {0.6f, 0.12f}, {0.72f, 0.7f}, {0.85f, 0.8f}, {1, 1}};
const Curve QuickCurve{{0, 0}, {0.25f, 0.6f}, {0.5f, 0.74f}, {0.7f, 0.82f}, {1, 1}};
const Curve FastcastCurveOne{{0, 0}, {0.4f, 0.55f}, {0.65f, 0.72f}, {0.85f, 0.8f}, {1, 1}};
const Curve FastcastCurveTwo{{0, 0}, {0.5f, 0.55f}, {0.72f, 0.72f}, {0.9f, 0.8f}, {1, 1}};
const Curve SuperFastcastCurveOne{{0, 0}, {0.35f, 0.55f}, {0.6f, 0.72f}, {0.8f, 0.8f}, {1, 1}};
const Curve SuperFastcastCurveTwo{{0, 0}, {0.42f, 0.55f}, {0.66f, 0.72f}, {0.86f, 0.8f}, {1, 1}};

float RollSeconds() {
  struct Band {
    float Shortest, Longest;
  };
  // The weights add up to 100, so they read as percentages: 78 for the band of 4 to 7 seconds. The
  // exact time is then drawn within the band.
  const Band band =
      Helpers::QuickRatioChart<Band>({{78, {4, 7}}, {8, {3, 5.5f}}, {9, {7, 10.5f}}, {5, {9, 13.5f}}});
  return Random::Rules().Range(band.Shortest, band.Longest);
}

const Curve& RollDescent(float seconds) {
  const bool knowsTheGame = ThePlayer::Get()->data.LifetimeCasts >= 13;
  const Curve& longFake = seconds > 10 ? DoubleFakeCurve : SingleFakeCurve;
  // The checks go from the highest roll down, so each takes what the one before has left: 94 to 96
  // is a long fake, 86 to 93 a single one. Players with fewer than 13 casts get a milder curve in
  // place of the two abrupt ones.
  const int roll = Helpers::PercentRoll();
  if (roll > 96) return knowsTheGame ? NoWarningCurve : longFake;
  if (roll > 93) return longFake;
  if (roll > 85) return SingleFakeCurve;
  if (roll > 80) return seconds < 5 && knowsTheGame ? QuickCurve : ElasticCurve;
  return ElasticCurve;
}

const Curve& EitherOf(const Curve& one, const Curve& two) {
  return Helpers::Happens(50) ? one : two;
}

}  // namespace

Prestretch Prestretch::Roll(bool silly) {
  Random& random = Random::Rules();
  const bool isFastCast = Helpers::Happens(Stat(FilterRequest::FastcastChance));
  // A fast cast takes 2 seconds even when it is silly, but below silly comes first, so such a cast
  // has a super fast curve.
  Prestretch stretch{.Seconds = isFastCast ? 2
                                : silly    ? random.Range(2.5f, 3.f)
                                           : RollSeconds(),
                     .IsFast = isFastCast || silly,
                     .StartHeight = random.Range(350.f, 450.f)};
  stretch.Descent = silly        ? &EitherOf(SuperFastcastCurveOne, SuperFastcastCurveTwo)
                    : isFastCast ? &EitherOf(FastcastCurveOne, FastcastCurveTwo)
                                 : &RollDescent(stretch.Seconds);
  stretch.Tilt = stretch.Seconds > 8 ? random.Range(50.f, 70.f) : random.Range(45.f, 60.f);
  return stretch;
}

float Prestretch::LineSpeed() const {
  // The sine reaches its peak after about 1.67 seconds, and the cap holds it there; without it the
  // line would speed up again. The speed starts at 155, is about 87 after half a second and ends
  // at 5.
  const float slowed = std::sin(std::min(Elapsed * 0.6f, 1.f) * Pi / 2);
  return 150 * (1 - slowed) + 5;
}

}  // namespace omnira
