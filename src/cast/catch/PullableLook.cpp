/*
 * Builds the picture of a caught box from nested scene objects and plays its effects as tweens and
 * particles. OnCreated must have run before the other methods, because they use the sprites and
 * the counter it makes. Dress then gives the box its picture and seal, touches go through ShowHit
 * and ShowHitPoints, and Burst or GoUpInSmoke fades the box away. Floating texts are separate
 * objects that destroy themselves after a fixed time.
 */
#include "cast/catch/PullableLook.h"

#include <algorithm>
#include <array>

#include "cast/records/PullableTemplate.h"
#include "engine/scene/Random.h"
#include "engine/scene/SceneObject.h"
#include "engine/tween/Tween.h"
#include "engine/world/SortingGroup.h"
#include "foundation/FakeFloat.h"
#include "foundation/NumberTexts.h"
#include "foundation/WorldOrder.h"
#include "shell/juice/Entrances.h"
#include "shell/juice/Ephemerals.h"
#include "shell/juice/Scenery.h"
#include "state/stats/BattlefieldFilter.h"

namespace omnira {
namespace {

// Local heights of the box. Surface moves it from Sunk to Afloat, while StayAfloat sets it there
// directly.
constexpr float Afloat = -2.5f, Sunk = -5;
constexpr float CounterHeight = 1.15f;

float AnyOf(float low, float high) {
  return Random::Looks().Range(low, high);
}

struct HitLook {
  Color Ink;
  float Scale, Stays;  // of the number; seconds
  float ShakeShare;    // of the time between two touches
  float WeakestShake, StrongestShake;
  int Vibrato;
};

// One row for each CritTier, in the order of the enum's values, because ShowHit uses the tier's
// number as the index. A new tier needs its row here.
constexpr std::array<HitLook, 4> HitLooks{{{Color::Hex(0xFFFFFF), 1, 0.7f, 0.6f, 0.06f, 0.1f, 10},
                                           {Color::Hex(0xFFE83D), 2, 1, 0.7f, 0.1f, 0.15f, 20},
                                           {Color::Hex(0xFF4A3D), 2.5f, 1, 0.75f, 0.14f, 0.2f, 30},
                                           {Color::Hex(0xFF4DFF), 3, 1, 0.85f, 0.18f, 0.25f, 40}}};

struct Glow {
  RarityClass Rarity;
  Color Light;
  float FrontRate, BackRate;
};

// A rarity that is not listed here gets no particles at all.
constexpr std::array<Glow, 4> Glows{{{RarityClass::Uncommon, {0.23f, 1, 0.3f}, 6, 1},
                                     {RarityClass::Rare, {0.23f, 0.53f, 1}, 10, 2},
                                     {RarityClass::Epic, {0.95f, 0.47f, 1}, 30, 3},
                                     {RarityClass::Relic, {1, 0.5f, 0}, 40, 5}}};

}  // namespace

void PullableLook::OnCreated() {
  // Movement is spread over nested objects: the outer one carries FakeFloat, and FloatParent
  // inside it takes the tilt and the shaking, so these don't write to the same transform. The hit
  // point counter hangs on the box object itself and therefore stays upright when the box is
  // tilted.
  SceneObject& bobbing = SceneObject::Create("Bobbing", &Object());
  bobbing.Add<SortingGroup>(InWorld(WorldOrder::Floating));
  bobbing.Add<FakeFloat>();

  floatParent_ = &SceneObject::Create("FloatParent", &bobbing);
  SceneObject& picture = SceneObject::Create("BoxSprite", floatParent_.Get());
  picture.SetLocalScale(0.75f);
  BoxSprite = &picture.Add<Sprite>();
  BoxSprite->SetSize({2, 2});
  cracks_ = &SceneObject::Create("Cracks", &picture).Add<Sprite>();
  cracks_->SetSize({1.5f, 1.5f});
  plusSeal_ = &SceneObject::Create("PlusSeal", &picture).Add<Sprite>();
  plusSeal_->Object().SetLocalPosition({-0.55f, -0.5f});

  SceneObject& counter = SceneObject::Create("HitPointsCounter", &Object());
  counter.SetLocalPosition({0, CounterHeight});
  hitPointsCounter_ =
      &counter.Add<Caption>(InWorld(WorldOrder::AboveWater), TextLook{.Font = "qzBorder", .Size = 52});
  // Inactive until the first ShowHitPoints, which reads this state to tell a first showing from a
  // later one.
  counter.SetActive(false);
}

void PullableLook::Dress(const PullableTemplate& kind) {
  BoxSprite->SetPicture(kind.SpriteName);
  MaterialCheck(kind);
}

// The higher the player's box level, the finer the seal.
void PullableLook::MaterialCheck(const PullableTemplate& kind) {
  constexpr int Levels[] = {2, 4, 6, 9, 11, 14, 16};
  constexpr Color PlusMaterials[] = {Color::Hex(0xFFC93C), Color::Hex(0x5BD466), Color::Hex(0x3FA3FF),
                                     Color::Hex(0xC58BFF), Color::Hex(0xE08A4A), Color::Hex(0xDDE6F0)};
  const int level = BattlefieldFilter::Get()->AdvancedFilterBoxLevel(kind.PrimaryTag);
  // Counts the levels reached: level 5 has passed 2 and 4, so reached is 2 and the colour index is
  // (2 + 3) % 6 = 5. Level 6 makes it 3 and wraps to index 0. Below level 2 the box gets no seal.
  const auto reached = std::ranges::upper_bound(Levels, level) - Levels;
  if (reached == 0) return;
  plusSeal_->SetPicture("PlusSeal");
  plusSeal_->SetColor(PlusMaterials[(reached + 3) % std::size(PlusMaterials)]);
}

void PullableLook::Tilt() {
  floatParent_->SetLocalRotation(AnyOf(-60, 60));
}

void PullableLook::Surface() {
  const Vec3 place = Object().LocalPosition();
  // Only the height changes. X is the box's place in the row and Z its depth, so both are kept.
  Object().SetLocalPosition({place.X, Sunk, place.Z});
  tween::MoveLocalYTo(&Object(), Afloat, 0.5f).With(Ease::OutBack);
}

void PullableLook::StayAfloat() {
  const Vec3 place = Object().LocalPosition();
  Object().SetLocalPosition({place.X, Afloat, place.Z});
}

void PullableLook::Splash() {
  Particles::Create("BreachParticles", &Object(), InWorld(WorldOrder::AboveWater));
}

void PullableLook::ActivateRarityParticles(RarityClass rarity) {
  const auto glow = std::ranges::find(Glows, rarity, &Glow::Rarity);
  if (glow == Glows.end()) return;
  // One order above and one below the floating group, so the box is drawn between its two layers
  // of particles.
  frontRarity_ = &Particles::Create("FrontRarityParticles", &Object(), InWorld(WorldOrder::Floating + 1));
  frontRarity_->SetColor(glow->Light);
  frontRarity_->Rate = glow->FrontRate;
  backRarity_ = &Particles::Create("BackRarityParticles", &Object(), InWorld(WorldOrder::Floating - 1));
  backRarity_->SetColor(glow->Light.WithAlpha(0.77f));
  backRarity_->Rate = glow->BackRate;
}

void PullableLook::ShowHitPoints(double hitPoints) {
  SceneObject& counter = hitPointsCounter_->Object();
  // The first showing fades the number in. Later ones shake and punch it, so that a change is
  // noticed.
  if (!counter.ActiveSelf()) {
    counter.SetActive(true);
    FadeIn(*hitPointsCounter_, 0.1f);
  } else {
    tween::ShakePosition(&counter, 0.2f, 0.2f);
    tween::PunchScale(&counter, {0.2f, 0.2f, 0}, 0.3f);
  }
  hitPointsCounter_->SetText(Helpers::StringFormatBigNumber(hitPoints));
  ShowCracks(hitPoints);
}

void PullableLook::ShowCracks(double hitPoints) {
  constexpr const char* Cracks[] = {"BoxCracks1", "BoxCracks2", "BoxCracks3"};
  // The highest value shown so far counts as the whole box, so no separate maximum has to be
  // passed in.
  mostHitPoints_ = std::max(mostHitPoints_, hitPoints);
  const int stage = int((1 - hitPoints / mostHitPoints_) * (std::size(Cracks) + 1));
  if (stage > 0) cracks_->SetPicture(Cracks[stage - 1]);
}

void PullableLook::ShowTapping() {
  BoxSprite->SetColor({0.85f, 0.85f, 0.55f});
}

void PullableLook::ShowHit(CritTier tier, double damage, float interval) {
  const HitLook& look = HitLooks[std::size_t(tier)];
  // The shake lasts a share of the time between touches: at an interval of 0.5 seconds a White
  // touch shakes for 0.3. As every share is below 1, a shake is over before the next touch is due.
  tween::ShakePosition(floatParent_.Get(), AnyOf(look.WeakestShake, look.StrongestShake),
                       look.ShakeShare * interval, look.Vibrato);

  Caption& number = AddFloatingText(Helpers::StringFormatBigNumber(damage), look.Ink);
  SceneObject* object = &number.Object();
  // Plain numbers fly off to a random side, growing as they go, and drop back a little while they
  // fade. Crits pop up within 0.3 seconds and then stand almost still, so they can be read.
  if (tier == CritTier::White) {
    const Vec2 way{AnyOf(-0.8f, 0.8f), AnyOf(0.8f, 1.2f)};
    tween::ScaleTo(object, look.Scale, look.Stays).With(Ease::OutBack);
    tween::MoveLocalBy(object, way + Vec2{0, 1}, look.Stays);
    tween::MoveLocalBy(object, {way.X * 0.2f, way.Y * -0.2f}, 0.2f).Delay(look.Stays);
  } else {
    tween::ScaleTo(object, look.Scale, 0.3f).With(Ease::OutBack);
    tween::MoveLocalBy(object, {AnyOf(-0.3f, 0.3f), AnyOf(0.3f, 0.5f)}, 0.4f);
  }
  // The fade starts when the number's stay is over. The longest ends after 1.2 seconds, well
  // before AddFloatingText's object is destroyed at 3.
  tween::FadeTo(&number, 0, 0.2f).Delay(look.Stays);
}

void PullableLook::ShowBlitz() {
  Caption& text = AddFloatingText("Blitz!", Color());
  tween::ScaleTo(&text.Object(), 3, 0.3f).With(Ease::OutSine);
  tween::MoveLocalBy(&text.Object(), {0, 0.6f}, 0.4f);
  tween::FadeTo(&text, 0, 0.2f).Delay(1);
}

// The text starts at scale 0 and transparent. Only the fade in is started here, so the caller must
// scale it up or it will never be seen, and must be done with it within the 3 seconds.
Caption& PullableLook::AddFloatingText(std::string text, Color ink) {
  constexpr float Seconds = 3;
  SceneObject& object = SceneObject::Create("FloatingCombatText", &Object());
  object.SetLocalPosition({0, CounterHeight});
  object.SetLocalScale(0);
  auto& caption = object.Add<Caption>(InWorld(WorldOrder::AboveWater + 1), hitPointsCounter_->Block.Look);
  caption.SetText(std::move(text));
  caption.SetColor(ink.WithAlpha(0));
  tween::FadeTo(&caption, 1, 0.05f);
  DestroyAfter(object, Seconds);
  return caption;
}

void PullableLook::Burst() {
  hitPointsCounter_->Object().SetActive(false);
  Particles::Create("OpenParticles", &Object(), InWorld(WorldOrder::AboveWater));
  // Only boxes with a listed rarity have these particles, so both may be null.
  for (const auto& particles : {frontRarity_, backRarity_})
    if (particles) particles->Emits = false;
  // The picture swells from 0.75 to 1 in 0.1 seconds. The fade begins halfway and ends at the same
  // moment, so the box vanishes at its largest.
  tween::ScaleTo(&BoxSprite->Object(), 1, 0.1f);
  for (const auto& sprite : {BoxSprite, cracks_, plusSeal_})
    tween::FadeTo(sprite.Get(), 0, 0.05f).Delay(0.05f);
}

void PullableLook::GoUpInSmoke() {
  Particles::Create("FailParticles", &Object(), InWorld(WorldOrder::AboveWater));
  tween::FadeTo(hitPointsCounter_.Get(), 0, 0.3f);
  for (const auto& sprite : {BoxSprite, cracks_, plusSeal_}) tween::FadeTo(sprite.Get(), 0, 0.3f);
}

void PullableLook::ShowLuck() {
  Caption& text = AddFloatingText("Lucky!", Color());
  // Starts half a unit above the other floating texts, so it doesn't cover a number shown at the
  // same time.
  text.Object().SetLocalPosition({0, CounterHeight + 0.5f});
  tween::MoveLocalBy(&text.Object(), {0, 1}, 0.8f);
  tween::ScaleTo(&text.Object(), 3, 0.6f);
  tween::FadeTo(&text, 0, 0.2f).Delay(0.6f);
}

}  // namespace omnira
