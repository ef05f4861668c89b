/*
 * Keeps the cast button in step with the map on top of the player's stack and shows the wait for
 * the next charge. CheckYourself compares that map with displayedMap_ and picks the change of
 * looks: to the hook, to a map, or from one map to another. While the button is hidden it does
 * nothing, and ShowCast catches up. The cooldown is refreshed on every step, apart from this, and
 * the rising texts and the golden map's card are objects of their own.
 */
#include "cast/launch/CastButton.h"

#include <cmath>
#include <functional>

#include "columns/records/AugmentedWreckTemplate.h"
#include "columns/records/WreckTemplate.h"
#include "engine/scene/CopyLooks.h"
#include "engine/tween/Tween.h"
#include "engine/ui/Label.h"
#include "engine/ui/Layouts.h"
#include "focus/records/TreasureMap.h"
#include "foundation/Colors.h"
#include "foundation/definitions/Database.h"
#include "session/clock/TimedEventController.h"
#include "shell/juice/Entrances.h"
#include "shell/juice/Ephemerals.h"
#include "shell/screens/Bossman.h"
#include "shell/screens/qzCanvasManager.h"
#include "shell/widgets/OverchargeController.h"
#include "state/player/ThePlayer.h"
#include "state/stats/BattlefieldFilter.h"
#include "upgrades/cards/ShopOptionPanel.h"

namespace omnira {

void CastButton::OnFirstRun() {
  CastbuttonHintParticles->InRealTime = true;  // lessons stop the time
  CheckYourself();
}

void CastButton::ShowCast() {
  // This has to be set before CheckYourself, which returns at once for a hidden button and would
  // miss a map that changed meanwhile.
  isVisible_ = true;
  Fade(1);
  CheckYourself();
}

void CastButton::ShowCastAnew() {
  ShowCast();
  FadeIn(*AllGroup, 0.2f);
}

void CastButton::HideCast() {
  isVisible_ = false;
  Fade(0);
}

void CastButton::Fade(float alpha) {
  // Rays are let through as soon as hiding begins, not when the fade ends. The old fade is killed
  // so that showing and hiding don't pull against each other.
  AllGroup->CatchesRays = alpha > 0;
  tween::Kill(AllGroup.Get());
  tween::FadeTo(AllGroup.Get(), alpha, 0.1f);
}

void CastButton::CheckYourself() {
  const std::shared_ptr<TreasureMap> top = ThePlayer::Get()->GetTopMap();
  // Pointers are compared, not contents: a map that merely lost a charge stays as it is, and no
  // map after no map changes nothing.
  if (!isVisible_ || top == displayedMap_) return;
  // Must be read before UpdateDetails replaces the displayed map.
  const bool showedMap = displayedMap_ != nullptr;
  if (!top) {
    displayedMap_ = nullptr;
    return ReturnToHook();
  }
  UpdateDetails();
  // The old map is copied from TreasureMapImage, so this has to come before ShowMap gives that
  // image its new picture.
  if (showedMap) ThrowMapAway();
  ShowMap(*top);
}

// With no map on top it leaves displayedMap_ alone; CheckYourself clears it itself. After a call
// from elsewhere, CheckYourself sees no change and plays nothing.
void CastButton::UpdateDetails() {
  if (auto top = ThePlayer::Get()->GetTopMap()) displayedMap_ = std::move(top);
}

void CastButton::ShowMap(const TreasureMap& map) {
  constexpr float Seconds = 0.3f;
  const AugmentedWreckTemplate* wreck = map.GetMapType();
  const std::string wreckName = wreck ? wreck->BaseWreck->WreckName : "";
  tween::FadeTo(HookImage.Get(), 0, 0.1f);

  const bool isBasic = map.SpecialSprite.empty();
  TreasureMapImage->SetPicture(isBasic ? "BasicTreasureMap" : map.SpecialSprite);
  TreasureMapImage->Object().SetLocalScale(2);
  tween::ScaleTo(&TreasureMapImage->Object(), 1, Seconds);
  if (isBasic) BiomeIconImage->SetPicture("BiomeIcon_" + wreckName);
  MapGlow->SetColor(Helpers::GetSimpleColorForWreck(wreckName));
  // A fade from ReturnToHook may still run on these, so it is killed before they start from
  // unseen. The biome icon stays unseen for a map with a special sprite.
  for (Image* image : {TreasureMapImage.Get(), BiomeIconImage.Get(), MapGlow.Get()}) {
    tween::Kill(image);
    image->SetAlpha(0);
    if (image != BiomeIconImage.Get() || isBasic) tween::FadeTo(image, 1, Seconds);
  }
}

void CastButton::ThrowMapAway() {
  SceneObject& map = TreasureMapImage->Object();
  SceneObject& old = CopyLooks(map, map.Parent());
  tween::ScaleTo(&old, 0, 0.4f);
  auto* image = &old.Get<Image>();
  // The fade ends after 0.2 seconds, halfway through the shrinking, and takes the copy away with
  // it.
  tween::FadeTo(image, 0, 0.2f).OnEnd({image, [image] { image->Object().Destroy(); }});
}

void CastButton::ReturnToHook() {
  constexpr float Seconds = 0.1f;
  for (Image* image : {TreasureMapImage.Get(), BiomeIconImage.Get(), MapGlow.Get()}) {
    // ShowMap's fade lasts 0.3 seconds and could otherwise bring the map back over the hook.
    tween::Kill(image);
    tween::FadeTo(image, 0, Seconds);
  }
  tween::FadeTo(HookImage.Get(), 1, Seconds);
}

void CastButton::UpdateCooldown() {
  const PlayerData& data = ThePlayer::Get()->data;
  const BattlefieldFilter& stats = *BattlefieldFilter::Get();
  // Slots beyond the usual ones are filled by a level-up, never by waiting.
  const bool isCharging = data.MapStack.empty() && data.PowerCharges < OverchargeController::MostCharges;
  CooldownDisplay->Object().SetActive(isCharging);
  if (!isCharging) return;
  const double interval = stats.InverseSimpleFilter(FilterRequest::PowerChargeInterval,
                                                    TimedEventController::HardPowerChargesInterval);
  // A cooldown of 30 in an interval of 120 fills a quarter. The display is faint while a charge is
  // left and stronger when there is none.
  CooldownDisplay->SetFillAmount(float(std::abs(data.PowerChargeGenerationCooldown / interval)));
  CooldownDisplay->SetAlpha(data.PowerCharges > 0 ? 0.1f : 0.6f);
}

void CastButton::ProcRC(std::string_view customText, float goesAtSeconds) {
  // Made under the group's parent, outside the group that Fade changes.
  SceneObject& text = Layouts::Make("CooldownReduce", AllGroup->Object().Parent());
  auto* label = &text.Get<Label>();
  if (!customText.empty()) {
    label->SetText(std::string(customText));
    // Custom texts replace each other, while the standard one leaves words_ alone, so several of
    // those can rise together. The reference is empty once its text is destroyed.
    if (words_) words_->Destroy();
    words_ = &text;
  }
  text.SetLocalScale(0.6f);
  tween::ScaleTo(&text, 1, 0.7f).With(Ease::OutBack);
  tween::MoveLocalBy(&text, {0, 120}, 0.7f);
  Glimpse(*label, {.In = 0.1f, .GoesAt = goesAtSeconds, .Out = 0.1f}).OnEnd({&text, &SceneObject::Destroy});
}

Routine CastButton::SpecialShowerDisplayWithWait() {
  constexpr float GrowSeconds = 0.4f, StaySeconds = 0.8f, GoSeconds = 1.2f;
  co_await Seconds{0.1};
  const auto isScreenOpen = [] { return qzCanvasManager::Get()->IsLive(); };
  // A screen may open during the half second of rest, and then the waiting starts over.
  do {
    co_await Until{std::not_fn(isScreenOpen)};
    co_await Seconds{0.5};
  } while (isScreenOpen());

  auto& card = Layouts::Make<ShopOptionPanel>(Bossman::Get()->FlasherCanvas.Get());
  card.ShowWithoutButton(Database::Get()->GetUpgradeByName("Shower"));
  card.RarityParticles->SetActive(false);
  SceneObject* object = &card.Object();
  auto* frame = &object->Get<Rectangle>();
  frame->SetAnchoredPosition({0, 120});
  object->SetLocalScale(0.6f);
  tween::ScaleTo(object, 1.2f, GrowSeconds).With(Ease::OutBack);
  FadeIn(card.FadeGroup(), GrowSeconds);
  // Growing ends at 0.4 seconds and leaving starts at 0.8, so the two scale tweens don't overlap.
  // At 2 seconds the card is faded out, and at 4 it is destroyed.
  tween::ScaleTo(object, 0.3f, GoSeconds).Delay(StaySeconds);
  tween::FadeTo(&card.FadeGroup(), 0, GoSeconds).Delay(StaySeconds);
  tween::MoveAnchoredTo(frame, {150, -350}, GoSeconds).Delay(StaySeconds);
  DestroyAfter(*object, 4);

  // The card can be destroyed by its timer while the routine waits, so it is watched through a
  // reference that goes empty, not the bare pointer. A screen that opens removes it early.
  const Ref<SceneObject> shown = object;
  co_await Until{[=] { return !shown || isScreenOpen(); }};
  if (shown) shown->Destroy();
}

}  // namespace omnira
