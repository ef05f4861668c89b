/*
 * Builds the view from a plane window out of bands and flocks under one object, then moves that
 * whole object when the takeoff is announced. The layers therefore need no code of their own to
 * leave, and outside_ is the only thing kept for it.
 */
#include "scenes/CabinWindow.h"

#include "engine/tween/Tween.h"
#include "engine/world/View.h"
#include "prestige/ascension/TakeoffRunner.h"
#include "scenes/Band.h"
#include "scenes/Flock.h"

namespace omnira {
namespace {

constexpr auto Hex = engine::Color::Hex;

}  // namespace

void CabinWindow::OnCreated() {
  SceneObject& outside = SceneObject::Create("Outside", &Object());
  outside.SetLocalScale(View::UnitsPerWorldUnit);
  // All windows of a row show parts of one sight.
  outside.SetPosition({0, outside.Position().Y});
  // The sights are added from far to near, from the sky to the runway marks, and all have the same
  // default Sorting.
  const auto add = [&](float height) -> SceneObject& {
    SceneObject& sight = SceneObject::Create("Sight", &outside);
    sight.SetLocalPosition({0, height});
    return sight;
  };
  // The sky reaches down to 8 - 8.6 = -0.6, exactly where the water begins, so no gap shows.
  add(8).Add<Band>(Sorting(), Band::Shades{{0, Hex(0x3FA6E6)}, {7, Hex(0x8AD3F5)}, {8.6f, Hex(0xFFF3DC)}});
  add(0.75f).Add<Flock>(Sorting(), Flock::Names{"Cloud1", "Cloud2", "Cloud3"},
                        Flock::Manner{.Apart = 2.6f, .Above = 0.5f, .Sizes = {0.4f, 0.75f}, .Speed = -0.12f});
  add(-0.42f).Add<Flock>(Sorting(), Flock::Names{"FarIsland1", "FarIsland2"},
                         Flock::Manner{.Apart = 3.4f, .Sizes = {0.6f, 0.9f}});
  add(-0.6f).Add<Band>(Sorting(),
                       Band::Shades{{0, Hex(0x8FE0E8)}, {0.5f, Hex(0x35AEDB)}, {9, Hex(0x2C9FCD)}});
  add(-0.55f).Add<Flock>(Sorting(), Flock::Names{"AirfieldPalm"},
                         Flock::Manner{.Apart = 1.7f, .Above = 0.05f, .Sizes = {0.8f, 1.2f}});
  add(-0.8f).Add<Band>(Sorting(), Band::Shades{{0, Hex(0x9BDE5C)}, {0.35f, Hex(0x6CC04E)}});
  // Starts at -1.1, a little above the end of the grass at -0.8 - 0.35 = -1.15, so the two
  // overlap.
  add(-1.1f).Add<Band>(Sorting(),
                       Band::Shades{{0, Hex(0x8C97A0)}, {1.5f, Hex(0x6D7882)}, {9, Hex(0x6D7882)}});
  add(-1.35f).Add<Flock>(Sorting(), Flock::Names{"RunwayMark"}, Flock::Manner{.Apart = 2.2f});
  outside_ = &outside;
  TakeoffRunner::Get()->TookOff.Add({this, &CabinWindow::LeaveAirfield});
}

void CabinWindow::LeaveAirfield() {
  // Relative to the current place, because windows along a row have different local X values here.
  // The drop and the tilt follow 0.6 to 0.7 seconds later, after a stretch of level rolling.
  tween::MoveLocalXTo(outside_.Get(), outside_->LocalPosition().X - 3000, 4.2f).With(Ease::InQuad);
  tween::MoveLocalYTo(outside_.Get(), -700, 3).With(Ease::InQuad).Delay(0.7f);
  tween::TurnTo(outside_.Get(), -9, 2).With(Ease::InOutSine).Delay(0.6f);
}

}  // namespace omnira
