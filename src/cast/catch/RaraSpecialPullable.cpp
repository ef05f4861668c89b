/*
 * Plays the merchant's entrance and exit as two timed routines over four sprites. The entrance
 * opens the lid, raises the chair on its spring and hands over to the shop window. The exit runs
 * the same moves backwards, sinks the box and finishes it. The waits are tuned to the lengths of
 * the tweens, so changing one means checking the other.
 */
#include "cast/catch/RaraSpecialPullable.h"

#include "cast/catch/ActivePullable.h"
#include "engine/scene/SceneObject.h"
#include "engine/tween/Tween.h"
#include "engine/world/Camera.h"
#include "focus/pages/WorldPageManager.h"
#include "foundation/WorldOrder.h"
#include "shell/input/qzInputModule.h"
#include "shell/juice/CameraController.h"
#include "shell/juice/Jukebox.h"
#include "shell/juice/Scenery.h"
#include "upgrades/merchant/RaraGui.h"

namespace omnira {
namespace {

constexpr float ClosedLid = 0, OpenLid = -100;
const Vec3 SeatWithin(0, 0.12f), SeatAbove(0, 1.37f);
constexpr float SpringWidth = 1, SpringLength = 1.35f;  // when it is stretched

Sprite& AddPart(SceneObject& parent, const char* name, Vec2 place, const char* picture, int order) {
  return AddPlace(parent, name, place).Add<Sprite>(picture, InWorld(order));
}

}  // namespace

void RaraSpecialPullable::OnCreated() {
  // The orders put spring, chair and merchant behind the box and the lid in front of it. The
  // merchant is a child of the chair, so she rides along with it and takes on its scale.
  Spring = &AddPart(Object(), "Spring", {0, -0.1f}, "LauncherSpring", WorldOrder::Floating - 3);
  Spring->Object().SetLocalScale({SpringWidth, 0, 1});
  RisingChair = &AddPart(Object(), "RisingChair", SeatWithin.Flat(), "RisingChair", WorldOrder::Floating - 2);
  RisingChair->Object().SetLocalScale(0.68f);
  Rara = &AddPart(RisingChair->Object(), "Rara", {}, "RadoziSitting", WorldOrder::Floating - 1);
  Lid = &AddPart(Object(), "Lid", {0.7f, 0.05f}, "RaraLid", WorldOrder::Floating + 1);
  Lid->Object().SetLocalScale(0.94f);
}

// Both tweens get the same duration, so the spring stretches or shrinks in step with the chair
// above it.
void RaraSpecialPullable::MoveChair(Vec3 place, float springLength, float seconds) {
  tween::MoveLocalTo(&RisingChair->Object(), place, seconds);
  tween::ScaleTo(&Spring->Object(), Vec3(SpringWidth, springLength, 1), seconds);
}

Vec3 RaraSpecialPullable::GetCameraTarget() const {
  constexpr float Below = 2;
  return {Object().Position().X, Constants::YCameraHeight - Below, Constants::CameraZ};
}

Routine RaraSpecialPullable::DoRaraAppearance() {
  // Held by the routine until it ends, which keeps presses blocked for the 3.8 seconds before the
  // shop opens.
  const PressBlock block = qzInputModule::Get()->BlockPresses();
  Jukebox::Get()->CueRara();
  CameraController::Get()->GoCustomSize(Helpers::HomeOrthoSize * 0.7f, 2.5f);
  CameraController::Get()->GoToCustomView(GetCameraTarget(), 0.3f);
  co_await Seconds{0.2};
  tween::TurnTo(&Lid->Object(), OpenLid, 0.4f).With(Ease::OutSine);
  co_await Seconds{0.6};
  MoveChair(SeatAbove, SpringLength, 2);
  co_await Seconds{2};
  Rara->SetPicture("Radozi");
  tween::JumpLocalTo(&Rara->Object(), Rara->Object().LocalPosition(), 0.2f, 3, 1.5f).With(Ease::Linear);
  co_await Seconds{1};
  // The window gets its box before it is shown.
  RaraGui::Get()->Box = this;
  RaraGui::Get()->ShowYourselfYouCoward();
  Object().Get<ActivePullable>().NotifyMerchantMet();
}

Routine RaraSpecialPullable::DoSinkback() {
  SceneObject& box = Object();
  co_await Seconds{0.4};
  // A box beside hers may need more room than before.
  CameraController::Get()->GoCustomSize(WorldPageManager::Get()->ViewedPage().ZoomLevelRequired, 2);
  Rara->SetPicture("RadoziSitting");
  co_await Seconds{0.3};
  MoveChair(SeatWithin, 0, 1.5f);
  // The chair needs 1.5 seconds. The lid starts to close after 1.1 and is shut at 1.3, just before
  // the chair has settled.
  co_await Seconds{1.1};
  tween::TurnTo(&Lid->Object(), ClosedLid, 0.2f).With(Ease::OutSine);
  co_await Seconds{0.3};
  tween::MoveLocalBy(&box, {0, 0.2f}, 0.2f).With(Ease::OutSine);
  // The delay lets the small hop of 0.2 finish first. The drop of 5.2 then leaves the box 5 below
  // where it began.
  tween::MoveLocalBy(&box, {0, -5.2f}, 0.6f).With(Ease::Linear).Delay(0.2f);
  Jukebox::Get()->StopRara();
  co_await Seconds{0.3};
  box.Get<ActivePullable>().SplashAgain();
  co_await Seconds{0.3};
  box.Get<ActivePullable>().Finish(true);
}

}  // namespace omnira
