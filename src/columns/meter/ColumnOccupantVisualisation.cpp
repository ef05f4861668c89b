/*
 * Draws one column node as a block on the depth meter. SyncTo has to come first: it takes the
 * node, clears what the last one left and picks the look of a special node, a bonus or a wreck.
 * UpdateTransform then gives the block its place and height, and IsInRangeOfHookAtYPos measures
 * against that same height. The remaining methods start tweens or the Dangle routine, which Reset
 * stops before the block serves another node.
 */
#include "columns/meter/ColumnOccupantVisualisation.h"

#include <algorithm>
#include <cmath>

#include "columns/meter/ColumnObserver.h"
#include "columns/records/ColumnOccupant.h"
#include "columns/records/StattacoDefinition.h"
#include "engine/scene/Random.h"
#include "engine/scene/Time.h"
#include "engine/tween/Tween.h"
#include "engine/ui/Rectangle.h"
#include "foundation/Colors.h"
#include "state/stats/BattlefieldFilter.h"

namespace omnira {

namespace {

constexpr float Width = 140;
constexpr float BackgroundAlpha = 0.8f;
constexpr Color MysteryColor{0.8f, 0.8f, 1, BackgroundAlpha};
constexpr Color StattacoColor{1, 0.6f, 0};
constexpr Color Shadow{0.2f, 0.2f, 0.26f};

struct Sign {
  ColumnOccupantIdentity Identity;
  engine::Color Color;
  const char* Logo;
};
// A node whose identity isn't listed here gets the look of a bonus or a wreck instead.
constexpr Sign Signs[] = {
    {ColumnOccupantIdentity::Sonar, {0.22f, 0.85f, 0.32f}, "SonarIcon"},
    {ColumnOccupantIdentity::Recharge, {0.8f, 1, 0.2f}, "EnergyIcon"},
    {ColumnOccupantIdentity::GoldShop, {1, 0.85f, 0.15f}, "Treasure_Goldshop"},
    {ColumnOccupantIdentity::PetInspector, {1, 0.3f, 0.9f}, "Treasure_Nebula"},
};

}  // namespace

Rectangle& ColumnOccupantVisualisation::Frame() const {
  return Object().Get<Rectangle>();
}

void ColumnOccupantVisualisation::SyncTo(std::shared_ptr<ColumnOccupant> node) {
  Target = std::move(node);
  // The filter starts from the node's own size, and the result is kept in the block, so the node
  // can be synced again without growing twice.
  IdealYSize = BattlefieldFilter::Get()->SimpleFilter(FilterRequest::TroveSize, Target->IdealYSize);
  Reset();
  const auto sign = std::ranges::find(Signs, Target->SpecialIdentity, &Sign::Identity);
  if (sign != std::end(Signs)) {
    Paint(sign->Color.WithAlpha(BackgroundAlpha), sign->Color, sign->Logo);
    LogoBacker->Object().SetActive(true);
  } else if (Target->SyncedStattaco) {
    ShowStattaco();
  } else {
    ShowWreck();
  }
}

void ColumnOccupantVisualisation::Reset() {
  // Running motion ends before the values are set. Otherwise an old fade would write over them, or
  // the wait of DoNonBlockingConsume, which hangs on `this`, would switch the block off under its
  // new node.
  StopRoutines();
  for (const Referable* part : std::initializer_list<const Referable*>{
           &Object(), this, DisplayGroup.Get(), NodeTopper.Get(), NodeBottomer.Get(), NodeBackground.Get()})
    tween::Kill(part);
  Object().SetLocalScale(1);
  DisplayGroup->SetAlpha(1);
  for (Image* edge : {NodeTopper.Get(), NodeBottomer.Get()}) edge->Object().SetActive(true);
  LogoBacker->Object().SetActive(false);
  LogoImage->SetColor({});
  LogoImage->Object().SetLocalScale(1);
  LogoImage->Frame().SetAnchoredPosition({});
  RarityParticles->Object().SetActive(false);
  AscentParticles->Object().SetActive(false);
  OverlayText->SetText("");
}

void ColumnOccupantVisualisation::Paint(engine::Color background, engine::Color edges,
                                        std::string_view logo) {
  NodeBackground->SetColor(background);
  NodeTopper->SetColor(edges);
  NodeBottomer->SetColor(edges);
  LogoImage->SetPicture(logo);
}

void ColumnOccupantVisualisation::ShowStattaco() {
  constexpr float BesideTheMeter = 110;
  const StattacoDefinition& stattaco = *Target->SyncedStattaco;
  Paint(StattacoColor, StattacoColor,
        stattaco.Identity == StattacoDefinition::TestSpeed    ? "MysteryBooster"
        : stattaco.Identity == StattacoDefinition::GoldIncome ? "GoldRateBooster"
                                                              : "GoldCoinBooster");
  // Only bonuses hide the edges, so Reset switches them on again for the next node.
  for (Image* edge : {NodeTopper.Get(), NodeBottomer.Get()}) edge->Object().SetActive(false);
  LogoImage->Object().SetLocalScale(stattaco.SizeTier == 2 ? 3 : 2);
  LogoImage->Frame().SetAnchoredPosition({BesideTheMeter, 0});
}

void ColumnOccupantVisualisation::ShowWreck() {
  if (Target->ShouldShowIdentity) {
    const engine::Color color = Helpers::GetSimpleColorForWreck(Target->WreckName);
    Paint(color.WithAlpha(BackgroundAlpha), color, "BiomeIcon_" + Target->WreckName);
  } else {
    Paint(MysteryColor, MysteryColor, "MysteryLineNode");
  }
  // Level 1 sparkles as uncommon, anything higher as rare, and 0 not at all.
  if (Target->RarityModifierLevel > 0) {
    RarityParticles->SetColor(Helpers::GetParticleColorForRarity(
        Target->RarityModifierLevel == 1 ? RarityClass::Uncommon : RarityClass::Rare));
    RarityParticles->Object().SetActive(true);
  }
  LogoImage->Object().SetLocalScale(1 + 0.25f * float(Target->SizeModifierLevel));
  // Speed level 3 reads "+++". The level must not be negative, as the cast would turn it into a
  // huge length.
  OverlayText->SetText(std::string(std::size_t(Target->SpeedLevel), '+'));
  if (Target->IsMilestone) LogoImage->SetColor(Shadow);
  AscentParticles->Object().SetActive(Target->IsMilestone || Target->LifecycleAscent > 0);
}

void ColumnOccupantVisualisation::UpdateTransform(float centre, float depthFactor) {
  // The speed and the lowest point of how a valuable node pulses, by its level.
  constexpr Vec2 Pulses[] = {{2, 0.5f}, {6, 0.3f}};
  float height = IdealYSize;
  // Levels above 2 pulse like level 2, which also keeps the index inside the table. Level 0 stays
  // still.
  if (const int level = std::min(Target->ValueLevel, 2); level > 0) {
    const auto [speed, lowest] = Pulses[level - 1];
    // The sine moves the factor between `lowest` and `lowest` + 1: a level 1 block of size 25
    // swings from 12.5 to 37.5. The size also shifts the phase, so blocks of different sizes don't
    // pulse in step.
    height *= 0.5f * (float(std::sin(IdealYSize + speed * Time::SinceSceneLoad())) + 1) + lowest;
  }
  height *= depthFactor;
  Frame().SetAnchoredPosition({0, centre});
  Frame().SetSize({Width, height});

  // A block fades as it slides over either end of the meter. With height 40 it is opaque from 20
  // units inside, half visible at 10 and gone at 0; beyond the end the clamp holds it at 0.
  // Bonuses keep the full alpha from Reset.
  const float wayToEnd = std::min(centre, float(ColumnObserver::ObserverMaxY) - centre);
  if (!Target->SyncedStattaco) DisplayGroup->SetAlpha(std::clamp(2 * wayToEnd / height, 0.f, 1.f));
}

float ColumnOccupantVisualisation::MeterPosition() const {
  // Goes through world space, so the result is in meter units whatever parent the block hangs on.
  const Affine toMeter = ColumnObserver::Get()->Object().ToWorld().Inverse();
  return toMeter.Apply(Object().Position().Flat()).Y;
}

bool ColumnOccupantVisualisation::IsInRangeOfHookAtYPos(float hookY, int coyote) const {
  // Uses the height as last drawn, pulse included. At height 40 and `coyote` 5 the reach is 25: a
  // block at 300 is met from 324, but not from 325.
  const float reach = Frame().Size().Y / 2 + float(coyote);
  return std::abs(hookY - MeterPosition()) < reach;
}

void ColumnOccupantVisualisation::ShowArrival() {
  Object().SetLocalScale(0);
  tween::ScaleTo(&Object(), 2, 0.2f).With(Ease::OutCirc);
  // The delay equals the length of the first tween, so the two don't pull at the scale together.
  tween::ScaleTo(&Object(), 1, 0.2f).With(Ease::OutCirc).Delay(0.2f);
}

// Returns at once. The block is invisible after 0.3 seconds but stays active, and so taken, until
// the wait ends.
void ColumnOccupantVisualisation::DoNonBlockingConsume() {
  tween::ScaleTo(&Object(), 1.5f, 0.3f);
  tween::FadeTo(DisplayGroup.Get(), 0, 0.3f);
  // What plays on it needs it a little longer.
  tween::Wait(this, 3).OnEnd({this, [this] { Object().SetActive(false); }});
}

void ColumnOccupantVisualisation::ShowAsClutched() {
  Random& random = Random::Looks();
  const float way = random.Range(55.f, 65.f);
  // Tweens Y only. Dangle, started below, writes X and reads Y back each frame, so both can run
  // together.
  tween::MoveLocalYTo(&Object(), Object().LocalPosition().Y - way, random.Range(2.f, 3.f));
  for (Image* part : {NodeTopper.Get(), NodeBottomer.Get(), NodeBackground.Get()})
    tween::FadeTo(part, 0.3f, 0.2f);
  Start(Dangle());
}

Routine ColumnOccupantVisualisation::Dangle() {
  constexpr float Widest = 40, GrowthPerSecond = 20;
  // Runs until StopRoutines ends it. The swing widens from nothing and is full after two seconds,
  // so the block doesn't jerk aside when caught.
  for (float width = 0;;) {
    width = std::min(width + GrowthPerSecond * Time::Delta(), Widest);
    const auto time = float(2 * Time::SinceSceneLoad());
    const Vec3 place = Object().LocalPosition();
    Object().SetLocalPosition({width * (Random::Noise(time, time) - 0.5f), place.Y, place.Z});
    co_await NextFrame{};
  }
}

void ColumnOccupantVisualisation::DoFadeAway() {
  // Ends the dangling, if there is any. The object stays active, so this alone doesn't free the
  // block for another node.
  StopRoutines();
  tween::FadeTo(DisplayGroup.Get(), 0, 0.1f);
}

}  // namespace omnira
