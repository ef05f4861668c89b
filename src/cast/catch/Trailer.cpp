/*
 * Carries a touch area, a trail and sparks along with the pointer and taps the items and boxes
 * that the area meets. BeginTrailing switches the parts on, CheckCollisions moves and collects,
 * EndTrail switches them off. OnCreated must have run first, as the others use its parts
 * unchecked.
 */
#include "cast/catch/Trailer.h"

#include "cast/catch/ActivePullable.h"
#include "columns/loot/ActiveLootItem.h"
#include "engine/input/Input.h"
#include "engine/scene/Log.h"
#include "engine/world/Camera.h"
#include "foundation/WorldOrder.h"
#include "state/stats/BattlefieldFilter.h"

namespace omnira {

// Touch area and trail start switched off, so nothing is touched or drawn before BeginTrailing.
void Trailer::OnCreated() {
  constexpr float Reach = 0.35f;
  const Sorting place(Layers::World, WorldOrder::AboveWater + 10);
  Head = &Object().Add<Collider>(Reach);
  Head->SetEnabled(false);
  HinterParticles = &Particles::Create("HinterParticles", &Object(), place);
  SceneObject& trail = SceneObject::Create("HappyTrails", &Object());
  HappyTrails = &trail.Add<Trail>();
  HappyTrails->Place = place;
  HappyTrails->SetColor(Color::Hex(0xFFF0A0));
  trail.SetActive(false);
}

void Trailer::UpdateToMousePosition() {
  constexpr float InFront = -1;
  Vec3 place = Camera::Get()->FromWindow(Input::Pointer());
  place.Z = InFront;
  Object().SetPosition(place);
}

// The move comes first, so that the trail is switched on at the finger and not where the last one
// ended.
void Trailer::BeginTrailing() {
  constexpr int Sparks = 50;
  UpdateToMousePosition();
  Head->SetEnabled(true);
  HappyTrails->Object().SetActive(true);
  HinterParticles->Emit(Sparks);
}

void Trailer::CheckCollisions() {
  const BattlefieldFilter& stats = *BattlefieldFilter::Get();
  const bool takesItems = stats.MasterTrailEnabled(), takesBoxes = stats.AllowPullableCollector();
  UpdateToMousePosition();
  TrailContacts.clear();
  Head->FindTouched(TrailContacts);
  for (const Collider* contact : TrailContacts) {
    auto* item = contact->Object().Find<ActiveLootItem>();
    // Handled keeps an item that is still under the finger from being tapped again in the next
    // frame.
    if (item && takesItems && item->AllowsAutoclick() && !item->Handled) item->Tappable_OnTap();
    auto* box = contact->Object().Find<ActivePullable>();
    if (box && takesBoxes && box->EligibleForCollector()) box->Tappable_OnTap();
  }
}

void Trailer::EndTrail() {
  Log::Info("trail end");
  HappyTrails->Object().SetActive(false);
  Head->SetEnabled(false);
}

}  // namespace omnira
