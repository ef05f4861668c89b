#pragma once

#include "engine/scene/Component.h"
#include "engine/scene/Geometry.h"
#include "foundation/Prelude.h"

namespace omnira {

class FingerTappable;
class FloatingText;
class NeoHardpoint;
class PetAnimationBuddy;
struct PetStatus;
struct PetTemplate;

// A pet that walks about on a platform of the island, blows bubbles, shows what it earns and can be tapped.
//
// Its figure is made at the end of the frame in which it arrives, and then takes the pose that is due.
class CreatureIslandActor final : public Component {
 public:
  static CreatureIslandActor& Create(const PetTemplate& pet, SceneObject* parent);

  const PetTemplate* MyTemplate = nullptr;
  bool IsSpecialEphemeral = false;  // only here for a party
  bool InLevelUpMode = false;       // it stands still under its marker
  float BubbleTimer = 60;           // seconds
  Ref<NeoHardpoint> HomeHardpoint;

  Ref<SceneObject> IslandScaleParent, CreatureIKParent, LevelUpNotifier;
  Ref<PetAnimationBuddy> DynamicMySprite;
  Ref<FingerTappable> Invoker;  // in the middle of its body

  void Spawn(NeoHardpoint& platform, PetStatus& status, bool animate);
  void MoveHouse(NeoHardpoint& platform);
  void GoHomeEffects();
  void DoPeriOutfitChange(bool appearEffect);

  // Shows what it has just earned. The gold is banked elsewhere.
  void IncomeProc(double amount);
  void ResetBubbleTimer();

  void HeyDidYouKnowYouAreEligibleForLevelUp();
  void LevelUpDone();
  void GoPartyDance();
  void StopPartyDance();
  void ResumeWander();

  void OnStep() override;
  void OnLateStep() override;

 private:
  struct Span {
    float Min, Max;
  };

  void AddParts();
  void StandOn(NeoHardpoint& platform);
  void MakeRig();
  void ConformToCurve();
  Routine SpawnWithEffects();
  void ShowRig(bool shown);
  void TakeTap(SceneObject& tapped);
  void CheckBubble();

  void StartWander(float delaySeconds);
  void StandStill();
  Routine DoWander(float initialDelay);
  Span RoomToWalk() const;
  float PlanWalk();
  Routine WalkTo(float target);
  void Face(float direction);
  void Step(float progress, float foot);
  void Gesture();

  Ref<SceneObject> appearParticles_;
  Ref<FloatingText> incomeText_;
  RoutineHandle wandering_, appearing_;
  float wanderDirection_ = -1;
  float goalX_ = 0;  // where it stands, or will at the end of this walk
  bool isDancing_ = false, isRigShown_ = true;
};

}  // namespace omnira
