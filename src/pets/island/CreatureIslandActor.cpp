/*
 * Builds a pet's objects on the island and runs its life there, apart from the walking itself.
 * Create makes the parts, then Spawn places the pet on a platform and starts its wandering, with
 * or without an entrance effect. The figure may be missing at first or after a change of outfit,
 * so facing, dancing and visibility are kept in fields that MakeRig applies to each new one.
 * Level-up mode and dancing both hold back wandering, and the loop that walks is also what checks
 * for bubbles.
 */
#include "pets/island/CreatureIslandActor.h"

#include <algorithm>
#include <cmath>

#include "columns/loot/ItemBubble.h"
#include "engine/scene/Random.h"
#include "engine/scene/SceneObject.h"
#include "engine/scene/Time.h"
#include "engine/tween/Tween.h"
#include "engine/world/Collider.h"
#include "engine/world/Figure.h"
#include "engine/world/Particles.h"
#include "engine/world/SortingGroup.h"
#include "engine/world/Sprite.h"
#include "foundation/NumberTexts.h"
#include "foundation/Transforms.h"
#include "missions/lessons/LessonGates.h"
#include "pets/care/PetInspectionGui.h"
#include "pets/island/FloatingText.h"
#include "pets/island/IslandOrder.h"
#include "pets/island/NeoHardpoint.h"
#include "pets/island/PetAnimationBuddy.h"
#include "pets/records/PetStatus.h"
#include "pets/records/PetTemplate.h"
#include "shell/input/FingerTappable.h"
#include "state/player/ThePlayer.h"
#include "state/records/BuffIdentifiers.h"
#include "state/records/Counters.h"
#include "state/stats/BattlefieldFilter.h"

namespace omnira {
namespace {

// The ground is a hill: from its top to its slope pets lean more and more, and stand lower.
constexpr float HilltopX = 0.43f, SlopeWidth = 3.5f;
constexpr float HilltopY = -2, SlopeY = -2.5f, SlopeDegrees = 21;

// In the marker's own space, which is small enough to keep it below the next floor.
constexpr float MarkerScale = 0.24f, MarkerLow = 5.5f, MarkerHigh = 6;

}  // namespace

CreatureIslandActor& CreatureIslandActor::Create(const PetTemplate& pet, SceneObject* parent) {
  auto& actor = SceneObject::Create(pet.PetName, parent).Add<CreatureIslandActor>();
  actor.MyTemplate = &pet;
  actor.AddParts();
  return actor;
}

// The actor itself carries the place on the platform. CreatureIKParent below it takes the lean and
// height of the hill, so shadow, tap area, marker and figure all tilt together.
void CreatureIslandActor::AddParts() {
  CreatureIKParent = &SceneObject::Create("CreatureIKParent", &Object());
  IslandScaleParent = &SceneObject::Create("IslandScaleParent", CreatureIKParent.Get());
  SceneObject::Create("Shadow", IslandScaleParent.Get()).Add<Sprite>("PetShadow", IslandOrder::Shadows());

  SceneObject& body = SceneObject::Create("Invoker", IslandScaleParent.Get());
  body.SetLocalPosition({0, Figure::Height / 2});
  body.Add<Collider>(Vec2{Figure::Height, Figure::Height});
  Invoker = &body.Add<FingerTappable>();
  Invoker->OnTap.Add({this, &CreatureIslandActor::TakeTap});

  SceneObject& overhead = SceneObject::Create("Overhead", CreatureIKParent.Get());
  overhead.SetLocalScale(MarkerScale);
  LevelUpNotifier = &SceneObject::Create("LevelUpNotifier", &overhead);
  // Undoes the scale of its parent, so the marker keeps its full size while its heights shrink:
  // 5.5 and 6 there are 1.32 and 1.44 outside.
  LevelUpNotifier->SetLocalScale(1 / MarkerScale);
  LevelUpNotifier->Add<Sprite>("LevelUpMarker", IslandOrder::Markers());
  LevelUpNotifier->SetActive(false);
}

// IsSpecialEphemeral must be set before this call, since the tap area and the entrance effect
// depend on it.
void CreatureIslandActor::Spawn(NeoHardpoint& platform, PetStatus& status, bool animate) {
  StandOn(platform);
  if (IsSpecialEphemeral) Invoker->Object().Get<Collider>().SetEnabled(false);

  status.RegisterBuffs(*MyTemplate);
  ResetBubbleTimer();
  if (animate)
    appearing_ = Start(SpawnWithEffects());
  else
    StartWander(Random::Looks().Range(0.1f, 4.f));
  ThePlayer::Get()->RegisterStringStat(Counters::LifetimePetsHatched, MyTemplate->PetName);
}

void CreatureIslandActor::MoveHouse(NeoHardpoint& platform) {
  StandOn(platform);
  ResumeWander();
}

void CreatureIslandActor::StandOn(NeoHardpoint& platform) {
  Object().SetPosition(platform.GetQuasiRandomXSpawnPoint());
  // Neighbours plan their walks around this value, so it must not keep the goal from the former
  // platform.
  goalX_ = Object().Position().X;
  HomeHardpoint = &platform;
  // ConformToCurve runs only on the special platform, so a lean brought from there would otherwise
  // stay.
  CreatureIKParent->SetLocalPosition({});
  CreatureIKParent->SetLocalRotation(0);
}

Routine CreatureIslandActor::SpawnWithEffects() {
  // A run that was stopped midway never reached its own Destroy, so its particles may still be
  // here.
  if (appearParticles_) appearParticles_->Destroy();
  ShowRig(false);
  co_await Seconds{0.2};
  appearParticles_ = &Particles::Create("AppearParticles", &Object(), IslandOrder::Markers()).Object();
  appearParticles_->SetPosition(Invoker->Object().Position());
  appearParticles_->SetLocalScale(IsSpecialEphemeral ? 0.45f : 0.75f);
  co_await Seconds{0.2};
  ShowRig(true);
  // The pet is revealed 0.4 seconds after the start and walks a second later. The particles stop
  // emitting at about 1.4 seconds and get one more second to die out.
  StartWander(1);
  co_await Seconds{1};
  appearParticles_->Get<Particles>().Emits = false;
  co_await Seconds{1};
  appearParticles_->Destroy();
}

void CreatureIslandActor::ShowRig(bool shown) {
  // Remembered even without a figure, so that one made during the entrance starts out hidden.
  isRigShown_ = shown;
  if (DynamicMySprite) DynamicMySprite->Object().SetActive(shown);
}

void CreatureIslandActor::MakeRig() {
  DynamicMySprite = &PetAnimationBuddy::ConstructBuddy(MyTemplate->PetName, false, IslandScaleParent.Get());
  DynamicMySprite->Object().Name = "IslandPetRig";
  if (IsSpecialEphemeral) DynamicMySprite->MainSortingGroup->Place = IslandOrder::PartyGuests();
  Face(wanderDirection_);
  if (isDancing_) DynamicMySprite->PlayDance();
  ShowRig(isRigShown_);
}

void CreatureIslandActor::GoHomeEffects() {
  if (DynamicMySprite) DynamicMySprite->Object().Destroy();
}

// Without the effect, an entrance still under way goes on: MakeRig keeps the new figure hidden
// until that routine shows it.
void CreatureIslandActor::DoPeriOutfitChange(bool appearEffect) {
  GoHomeEffects();
  StandStill();
  MakeRig();
  if (!appearEffect) return StartWander(1);
  appearing_.Stop();
  appearing_ = Start(SpawnWithEffects());
}

void CreatureIslandActor::OnStep() {
  BubbleTimer -= Time::Delta();
}

void CreatureIslandActor::OnLateStep() {
  if (!DynamicMySprite) MakeRig();
  if (HomeHardpoint->IsIslandSpecial) ConformToCurve();
}

void CreatureIslandActor::ConformToCurve() {
  const Vec3 place = Object().Position();
  const float aside = place.X - HilltopX;
  // A quarter cosine makes the top flat and the sides steeper. At X = 2.18 the pet is 1.75 aside,
  // half the slope's width, so slope is 1 - cos 45° = 0.29: it leans about 6 degrees and stands at
  // about -2.15. From 3.5 aside onwards it keeps the full 21 degrees and -2.5.
  const float slope = 1 - std::cos(std::min(1.f, std::abs(aside) / SlopeWidth) * Pi / 2);
  CreatureIKParent->SetLocalRotation(std::copysign(SlopeDegrees * slope, -aside));
  // The heights are meant for the world, so the actor's own height is taken off again.
  SetLocalY(*CreatureIKParent, Lerp(HilltopY, SlopeY, slope) - place.Y);
}

void CreatureIslandActor::IncomeProc(double amount) {
  if (amount <= 0) return;
  if (!incomeText_) {
    // The text overwrites its own scale while it plays, so a guest's smaller size needs a separate
    // holder.
    SceneObject& holder = SceneObject::Create("IncomeProcText", &Object());
    holder.SetLocalScale(IsSpecialEphemeral ? 0.65f : 1);
    incomeText_ = &FloatingText::Create(&holder);
  }
  incomeText_->Show("<style=Gold>" + Helpers::StringFormatBigNumber(amount, true));
}

void CreatureIslandActor::ResetBubbleTimer() {
  // In a frenzy there is one a second, whatever else hurries them.
  const float usual =
      std::max(1.f, 100 - BattlefieldFilter::Get()->SimpleFilter(FilterRequest::BubbleTimer, 0.f));
  // A filter value of 60 leaves 40, and so a wait of 20 to 60 seconds. From 99 upwards the floor
  // of 1 holds, for 0.5 to 1.5 seconds.
  BubbleTimer = usual * Random::Rules().Range(0.5f, 1.5f);
}

void CreatureIslandActor::CheckBubble() {
  if (BubbleTimer > 0) return;
  // The timer stays run out when the pet may not blow, so a bubble comes at the first check after
  // that changes.
  if (!ThePlayer::Get()->SafeGetPetStatus(MyTemplate->PetName)->ShouldBeSpawningBubbles(*MyTemplate)) return;
  ResetBubbleTimer();
  ItemBubble::Blow(*MyTemplate, Object().Position() + Vec3{0, 0, -6}, ItemBubble::VeryOutBack);
}

void CreatureIslandActor::TakeTap(SceneObject&) {
  if (LessonGates::ShouldBlockPetClick() || IsSpecialEphemeral) return;
  if (ThePlayer::Get()->data.ActiveBuffs.Has(BuffIdentifiers::BubbleFrenzyBuffIdentifier)) return;
  PetInspectionGui::Get()->ShowYourselfYouCoward(*MyTemplate);
}

void CreatureIslandActor::HeyDidYouKnowYouAreEligibleForLevelUp() {
  // A repeated call must not start a second bounce on the same marker.
  if (InLevelUpMode) return;
  InLevelUpMode = true;
  // StandStill would put the plain pose over the dance, and a dancer is not walking anyway.
  if (!isDancing_) StandStill();
  LevelUpNotifier->SetActive(true);
  SetLocalY(*LevelUpNotifier, MarkerLow);
  tween::MoveLocalYTo(LevelUpNotifier.Get(), MarkerHigh, 0.6f).Loop(ForEver, LoopKind::BackAndForth);
}

void CreatureIslandActor::LevelUpDone() {
  // Cleared first, because StartWander refuses while it is set.
  InLevelUpMode = false;
  tween::Kill(LevelUpNotifier.Get());
  LevelUpNotifier->SetActive(false);
  ResumeWander();
}

void CreatureIslandActor::GoPartyDance() {
  // This comes before the dance because it sets the plain pose.
  StandStill();
  isDancing_ = true;
  if (DynamicMySprite) DynamicMySprite->PlayDance();
}

// The pet is left standing; ResumeWander sets it walking again.
void CreatureIslandActor::StopPartyDance() {
  isDancing_ = false;
  StandStill();
}

}  // namespace omnira
