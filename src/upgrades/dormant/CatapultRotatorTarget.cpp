/*
 * Rolls a segment, turns it frame by frame and tests whether the pointer lies inside. RollYourself
 * settles kind, width, start and speed, then ResetToDefinition puts the segment at its start and
 * LoadTo derives its look and bonus. Progress moves CurrentDegrees and IsInRange compares it; a
 * change to it shows only after SyncPosition.
 */
#include "upgrades/dormant/CatapultRotatorTarget.h"

#include <cmath>

#include "engine/scene/Log.h"
#include "engine/scene/Time.h"
#include "foundation/Rolls.h"
#include "foundation/Texts.h"
#include "state/player/ThePlayer.h"

namespace omnira {
namespace {

using enum RotationSegmentIdentity;

constexpr int AnyOrder = -1;
// Casts is matched against the lifetime casts. The third launch, with 2 casts behind it, has three
// segments that OrderHint tells apart.
constexpr struct {
  int Casts, Order;
  float Speed, Start;
  int Range;
  RotationSegmentIdentity Identity;
} FirstLaunches[] = {{0, AnyOrder, -25, 97, 5, Power},
                     {1, AnyOrder, -48, 110, 5, Power},
                     {2, 0, -55, 110, 5, Power},
                     {2, 1, -25, 70, 5, Power},
                     {2, 2, -40, 120, 1, Luck}};

constexpr struct {
  int Range;
  const char* Picture;
  float Bonus;
} Widths[] = {
    {5, "BasicRotatorFiveDegrees", 30}, {2, "BasicRotatorTwoDegrees", 50}, {1, "BasicRotatorOneDegree", 70}};

}  // namespace

void CatapultRotatorTarget::OnCreated() {
  if (!AreaSprite) AreaSprite = &SceneObject::Create("AreaSprite", &Object()).Add<Sprite>();
}

void CatapultRotatorTarget::RollYourself(int OrderHint) {
  Identity = Helpers::QuickRatioChart<RotationSegmentIdentity>({{80, Power}, {20, Luck}});
  RotationRange = Helpers::QuickRatioChart<int>({{15, 1}, {65, 2}, {20, 5}});
  StartDegrees = float(Random::Rules().Range(60, 160));
  // The speed grows with the start angle, so a segment reaches 0 degrees after 2.5 to 5 seconds
  // wherever it begins: from 100 it turns at -20 to -40 a second.
  RotationSpeed = -StartDegrees * Random::Rules().Range(0.2f, 0.4f);
  // Replaces the rolled values where a row fits. From 3 lifetime casts on none does, and the rolls
  // stand.
  for (const auto& launch : FirstLaunches) {
    if (launch.Casts != ThePlayer::Get()->data.LifetimeCasts) continue;
    if (launch.Order != AnyOrder && launch.Order != OrderHint) continue;
    RotationSpeed = launch.Speed;
    StartDegrees = launch.Start;
    RotationRange = launch.Range;
    Identity = launch.Identity;
  }
  ResetToDefinition();
}

void CatapultRotatorTarget::ResetToDefinition() {
  Object().SetLocalScale(1);
  AreaSprite->Object().SetActive(true);
  AreaSprite->Object().SetLocalScale(1);
  CurrentDegrees = StartDegrees;
  SyncPosition();
  LoadTo();
}

void CatapultRotatorTarget::LoadTo() {
  BuffFilterName = Identity == Power ? "LauncherDistanceSkillMulti" : "LuckSkillMulti";
  AreaSprite->SetColor(Identity == Power ? Color{0.3f, 0.3f, 1, 0.7f} : Color{0.3f, 1, 0.3f, 0.7f});
  // A width without a row would keep the earlier picture and bonus, so each width that can be
  // rolled needs one.
  for (const auto& width : Widths) {
    if (width.Range != RotationRange) continue;
    AreaSprite->SetPicture(width.Picture);
    BuffFilterValue = width.Bonus;
  }
}

void CatapultRotatorTarget::Progress() {
  CurrentDegrees += RotationSpeed * Time::Delta();
  SyncPosition();
}

void CatapultRotatorTarget::SyncPosition() {
  Object().SetLocalRotation(CurrentDegrees);
}

bool CatapultRotatorTarget::IsInRange(float harpoonTargetterDegrees) const {
  const float delta = std::abs(CurrentDegrees - harpoonTargetterDegrees);
  Log::Info("delta is " + PlainText(delta));
  // The limit itself is outside: at 100 degrees with a range of 5, a pointer at 104 hits and one
  // at 105 misses.
  return delta < float(RotationRange);
}

void CatapultRotatorTarget::GoInactive() {
  Object().SetActive(false);
}

}  // namespace omnira
