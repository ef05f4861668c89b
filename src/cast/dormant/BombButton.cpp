/*
 * Hangs a tappable bomb below a box and lets one roll decide between opening the box and blowing
 * it up. AttachTo ties the tap to BombButton_OnTap, which does nothing once the box is open.
 */
#include "cast/dormant/BombButton.h"

#include "cast/catch/ActivePullable.h"
#include "foundation/Rolls.h"
#include "foundation/WorldOrder.h"

namespace omnira {

BombButton& BombButton::AttachTo(ActivePullable& box) {
  SceneObject& object = SceneObject::Create("BombButton", &box.Object());
  object.SetLocalPosition({0, -1.3f});
  object.SetLocalScale(0.5f);
  object.Add<Collider>(0.7f);
  auto& bomb = object.Add<BombButton>();
  bomb.box_ = &box;
  bomb.picture_ = &object.Add<Sprite>("Bomb", Sorting(Layers::World, WorldOrder::AboveWater));
  object.Add<FingerTappable>().OnTap.Add({&bomb, [&bomb](SceneObject&) { bomb.BombButton_OnTap(); }});
  return bomb;
}

void BombButton::BombButton_OnTap() {
  constexpr int LuckyFrom = 96;
  if (box_->IsOpen()) return;
  // A roll of 95 still blows up the box, 96 opens it.
  if (Helpers::PercentRoll() >= LuckyFrom) {
    Object().SetActive(false);
    return box_->OpenByLuck();
  }
  tween::FadeTo(picture_.Get(), 0, 0.3f);
  tween::ScaleTo(&Object(), 1, 0.3f);
  box_->BlowUp();
}

}  // namespace omnira
