/*
 * Runs one icon of the waiter row through its life: bound to a definition and set in its slot,
 * kept up to date while the metres count down, marked as ready, moved to another slot, and at last
 * flown to the meter. SyncToDefinition has to come first, since the texts and colours are read
 * from SyncedDef. The movements are tweens on the icon's own object.
 */
#include "columns/meter/WaiterDisplay.h"

#include <array>
#include <utility>

#include "engine/tween/Tween.h"
#include "engine/world/View.h"
#include "foundation/Colors.h"
#include "foundation/NumberTexts.h"
#include "shell/juice/Entrances.h"
#include "shell/juice/Ephemerals.h"

namespace omnira {

namespace {

// By `WaiterType`.
constexpr std::array Icons{"BiomeIcon_Coin", "BiomeIcon_Gem",    "Icon_Fossil",
                           "BiomeIcon_Rara", "BiomeIcon_Fossil", "BossChest"};

// The row runs downwards, 120 units a slot: index 0 sits at 0, index 2 at -240.
Vec3 HomeOf(int displayIndex) {
  return {0, -120 * float(displayIndex)};
}

}  // namespace

void WaiterDisplay::SyncToDefinition(std::shared_ptr<WaiterDefinition> waiter, int displayIndex) {
  SyncedDef = std::move(waiter);
  // An icon is used again and again, so tweens left from its last use end before place and scale
  // are set; otherwise they could pull it away again.
  tween::Kill(&Object());
  Object().SetLocalPosition(HomeOf(displayIndex));
  Object().SetLocalScale(1);
  GlowImage->SetColor(Helpers::GetBetterParticleColorForRarity(SyncedDef->Rarity));
  IconImage->SetPicture(Icons.at(std::size_t(SyncedDef->MyType)));
  for (Particles* effect : {TrailParticles.Get(), ScanParticles.Get()}) effect->Object().SetActive(false);
  if (SyncedDef->Ready)
    MeterText->SetText("Ready!");
  else
    UpdateMeters();
}

void WaiterDisplay::Appear() {
  PopUp(Object(), 0.3f);
}

void WaiterDisplay::UpdateMeters() {
  MeterText->SetText(Helpers::StringFormatBigDistance(SyncedDef->MetersRemaining));
}

void WaiterDisplay::ShowReady() {
  MeterText->SetText("Ready!");
  tween::PunchScale(&Object(), {0.2f, 0.2f, 0}, 0.3f);
  auto& burst = Particles::Create("RadialParticles", &Object());
  burst.SetColor(Helpers::GetParticleColorForRarity(SyncedDef->Rarity));
  DestroyAfter(burst.Object(), 4);
}

void WaiterDisplay::MoveHome(int displayIndex) {
  tween::MoveLocalTo(&Object(), HomeOf(displayIndex), 0.2f).Delay(1);
}

// Winds up for 0.462 s, down and to the side while growing to 2.4, then dashes for 0.231 s to
// meterX at the height it started from, shrinking to 0.6.
void WaiterDisplay::FlyToMeter(float meterX, Callback<> arrived) {
  constexpr float WindUp = 0.462f, Dash = 0.231f;
  const Vec2 start = Object().LocalPosition().Flat();
  const Vec2 back = start + Vec2{1, -0.8f} * View::UnitsPerWorldUnit;
  MeterText->SetText("Ready!");
  Object().SetSiblingIndex(int(Object().Parent()->Children().size()) - 1);
  for (Particles* effect : {TrailParticles.Get(), ScanParticles.Get()}) effect->Object().SetActive(true);

  tween::Kill(&Object());
  tween::MoveLocalXTo(&Object(), back.X, WindUp).With(Ease::OutCirc);
  tween::MoveLocalYTo(&Object(), back.Y, WindUp).With(Ease::InCirc);
  tween::ScaleTo(&Object(), 2.4f, WindUp).With(Ease::OutCirc);
  tween::MoveLocalXTo(&Object(), meterX, Dash).With(Ease::InCirc).Delay(WindUp);
  tween::MoveLocalYTo(&Object(), start.Y, Dash).With(Ease::InCirc).Delay(WindUp);
  tween::ScaleTo(&Object(), 0.6f, Dash).With(Ease::InCirc).Delay(WindUp);
  // The callback comes after 0.693 s and before the icon goes inactive, so the icon doesn't count
  // as free while the callback runs.
  AfterEvenIfHidden(WindUp + Dash, [this, arrived] {
    arrived();
    Object().SetActive(false);
  });
}

}  // namespace omnira
