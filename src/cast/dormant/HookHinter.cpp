/*
 * Shows the top treasure map as an icon on a disc with its number of charges. displayedMap holds
 * what is on show: NotifyCastAction compares it with the player's top map and then clears the
 * sign, changes the map or just rewrites the number. Disc and number are made once and faded,
 * while the icon is made anew for each map and retired by DropIcon.
 */
#include "cast/dormant/HookHinter.h"

#include <utility>

#include "columns/records/AugmentedWreckTemplate.h"
#include "columns/records/WreckTemplate.h"
#include "engine/tween/Tween.h"
#include "focus/maps/TreasureMapGenerator.h"
#include "foundation/WorldOrder.h"
#include "shell/input/DeveloperKeys.h"
#include "shell/juice/Entrances.h"
#include "state/player/ThePlayer.h"

namespace omnira {

namespace {

// Order 0 is the disc, 1 the icon and 2 the number, so the number stays readable on top.
Sorting At(int order) {
  return Sorting(Layers::World, WorldOrder::AboveWater + order);
}

}  // namespace

void HookHinter::OnCreated() {
  BoxSprite = &SceneObject::Create("BoxSprite", &Object()).Add<Sprite>("Disc", At(0));
  BoxSprite->SetSize({1, 1});
  BoxSprite->SetAlpha(0);
  ChargeText =
      &SceneObject::Create("ChargeText", &Object()).Add<Caption>(At(2), TextLook{.Font = "qzBorder"});
  ChargeText->Object().SetLocalPosition({0.35f, -0.35f});
  ChargeText->SetAlpha(0);
  // Comes last, as it fades in the parts made above; without a map they stay at alpha 0.
  Init();
}

void HookHinter::OnStep() {
  if (DeveloperKeys::Pressed(Key{'n'}))
    VisuallyHintHookGain(TreasureMapGenerator::GenerateTreasureMap(500, -1));
}

void HookHinter::Init() {
  if (const auto map = ThePlayer::Get()->GetTopMap()) VisuallyHintHookGain(map);
}

void HookHinter::VisuallyHintHookGain(std::shared_ptr<TreasureMap> map) {
  // Must come before icon_ is overwritten below, or the old icon would stay in the scene.
  DropIcon();
  displayedMap = std::move(map);
  tween::FadeTo(BoxSprite.Get(), 1, 0.2f);

  SceneObject& icon = SceneObject::Create("Hook", &Object());
  const AugmentedWreckTemplate* type = displayedMap->GetMapType();
  icon_ = &icon.Add<Sprite>(type ? type->BaseWreck->MapSpriteName : "HookType_Mystery", At(1));
  icon.SetLocalPosition({0.5f, 2});
  icon.SetLocalScale(1.5f);
  FadeIn(*icon_, 0.2f);
  tween::MoveLocalTo(&icon, {}, 0.5f);
  tween::ScaleTo(&icon, 0.5f, 0.5f);

  ChargeText->SetText(std::to_string(displayedMap->ChargesRemaining));
  tween::FadeTo(ChargeText.Get(), 1, 0.2f);
}

void HookHinter::VisuallyHintTotalHookLoss() {
  DropIcon();
  displayedMap = nullptr;
  tween::FadeTo(ChargeText.Get(), 0, 0.2f);
  tween::FadeTo(BoxSprite.Get(), 0, 0.2f);
}

void HookHinter::NotifyCastAction() {
  if (!displayedMap) return;
  const auto top = ThePlayer::Get()->GetTopMap();
  if (!top) return VisuallyHintTotalHookLoss();
  // Compares the objects, not their contents: the same map going from 3 charges to 2 only changes
  // the number, another map brings a new icon.
  if (top != displayedMap) return VisuallyHintHookGain(top);
  ChargeText->SetText(std::to_string(top->ChargesRemaining));
  tween::PunchScale(&ChargeText->Object(), {0.2f, 0.2f, 0.2f}, 2);
}

void HookHinter::DropIcon() {
  // icon_ is emptied at once, so a new icon can take its place while the old one fades. The
  // shrinking ends at 0.41 seconds, just after the fade at 0.4, and then destroys the object.
  const Ref<Sprite> old = std::exchange(icon_, nullptr);
  if (!old) return;
  SceneObject* object = &old->Object();
  tween::FadeTo(old.Get(), 0, 0.2f).Delay(0.2f);
  tween::ScaleTo(object, 0, 0.2f).Delay(0.21f).OnEnd({object, &SceneObject::Destroy});
}

}  // namespace omnira
