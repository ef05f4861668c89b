/*
 * Runs the short life of a drop, which ends in one of two ways. Go builds it, lets it hop and
 * starts the countdown; a tap, or CollectSoon after a pause, leads to Collect, which runs the
 * action, while FadeAfter ends the drop without it. Both ways pass through End, which closes the
 * reminder and destroys the object.
 */
#include "pets/treehouse/LiveDropper.h"

#include <utility>

#include "engine/tween/Tween.h"
#include "engine/world/Collider.h"
#include "engine/world/Sprite.h"
#include "pets/island/IslandOrder.h"
#include "pets/treehouse/IslandFurnitureDisplay.h"
#include "shell/input/FingerTappable.h"
#include "shell/input/PlayerActivity.h"
#include "shell/juice/Entrances.h"
#include "shell/juice/Pulse.h"

namespace omnira {
namespace {

constexpr float FadeInSeconds = 0.3f, FadeOutSeconds = 0.5f;

}  // namespace

LiveDropper& LiveDropper::Go(IslandFurnitureDisplay& buildingViz, std::string_view spritename,
                             Callback<> clickAction, float lifeSeconds) {
  SceneObject& object = SceneObject::Create("LiveDropper", &buildingViz.Object());
  auto& drop = object.Add<LiveDropper>();
  drop.action_ = std::move(clickAction);
  drop.DropSprite = &SceneObject::Create("DropSprite", &object).Add<Sprite>(spritename, IslandOrder::Drops());
  drop.DropSprite->SetSize({0.7f, 0.7f});
  SceneObject::Create("Halo", &object).Add<Sprite>("DropHalo", IslandOrder::Markers());
  object.Add<Collider>(0.5f);
  object.Add<FingerTappable>().OnTap.Add({&drop, &LiveDropper::Tapper_OnTap});

  // Comes after both sprites are made, because Hop fades in those it finds below the object.
  drop.Hop();
  // A life of 10 seconds waits 9.7 and then fades for 0.5, so the drop is gone after 10.2.
  drop.fading_ = drop.Start(drop.FadeAfter(lifeSeconds - FadeInSeconds));
  return drop;
}

void LiveDropper::Hop() {
  Object().SetLocalPosition({0, 0.8f, -2});
  tween::MoveLocalYTo(&Object(), 1.4f, 0.25f).With(Ease::OutCirc);
  // The delay equals the length of the rise, so the fall starts where the rise ends and lands
  // after 0.75 seconds.
  tween::MoveLocalYTo(&Object(), 0.5f, 0.5f).With(Ease::InCirc).Delay(0.25f);
  Object().SetLocalScale(0.4f);
  tween::ScaleTo(&Object(), 1, 1);
  Pulse{.Peak = 1.12f, .Seconds = 0.5f}.Start(DropSprite->Object());
  for (Sprite* sprite : Object().AllBelow<Sprite>()) FadeIn(*sprite, FadeInSeconds);
}

Routine LiveDropper::FadeAfter(float seconds) {
  co_await Seconds{seconds};
  for (Sprite* sprite : Object().AllBelow<Sprite>()) tween::FadeTo(sprite, 0, FadeOutSeconds);
  co_await Seconds{FadeOutSeconds};
  End();
}

void LiveDropper::CollectSoon(Reminder reminder) {
  reminder_ = std::move(reminder);
  Start(DoAutocollect());
}

Routine LiveDropper::DoAutocollect() {
  co_await Seconds{1};
  // From here on the drop is sure to be collected; the fade must not take it while it waits for an
  // idle player.
  fading_.Stop();
  if (OpensScreen) co_await Until{PlayerActivity::IsIdle};
  Collect();
}

void LiveDropper::Collect() {
  // Taken out first, because End destroys the object that holds it. The action must not count on
  // the drop still being there.
  const Callback<> action = std::exchange(action_, {});
  End();  // also where the action fails
  action();
}

void LiveDropper::End() {
  reminder_.End();
  Object().Destroy();
}

}  // namespace omnira
