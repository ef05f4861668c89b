/*
 * Directs the player's next press by pulsing a button, placing an arrow or limiting input to one
 * object. It keeps no state of its own and works through the singletons of the highlighter, the
 * cast and level buttons and the input module. The two workflow functions only build callbacks,
 * which act when a lesson page runs them.
 */
#include "missions/lessons/Pointing.h"

#include "cast/launch/CastButton.h"
#include "engine/world/Particles.h"
#include "missions/lessons/TutorialAreaHighligher.h"
#include "pets/island/IslandManager.h"
#include "prestige/levels/PrestigeButton.h"
#include "session/input/InputManager.h"
#include "shell/bus/EventPublisher.h"
#include "shell/input/FingerTappable.h"
#include "shell/input/qzInputModule.h"
#include "shell/juice/Pulse.h"
#include "shell/start/Markers.h"
#include "state/player/ThePlayer.h"
#include "state/records/Counters.h"

namespace omnira {

void Pointing::PulseCastButton() {
  Pulse{}.Start(InputManager::Get()->TheCastButton->Object());
}

bool Pointing::AtPet(std::string_view petName) {
  CreatureIslandActor* actor = IslandManager::Get()->GetActorFor(petName);
  // Leaves before anything is highlighted or blocked, so a missing pet can't leave the player with
  // clicks disabled and no target.
  if (!actor) return false;
  TutorialAreaHighligher::Get()->HighlightTap();
  TutorialAreaHighligher::Get()->TrackTargetAndDisableUIClicks(actor->Invoker->Object());
  return true;
}

bool Pointing::AtStep(const SceneObject& place, std::string number, std::string_view until) {
  TutorialAreaHighligher& highlighter = *TutorialAreaHighligher::Get();
  if (highlighter.demo) return false;
  highlighter.Object().SetPosition(place.Position());
  highlighter.ShowArrowAndText(std::move(number));
  CastButton::Get()->CastbuttonHintParticles->Object().SetActive(true);
  const auto goOn = [] {
    TutorialAreaHighligher::Get()->GracefulStop();
    CastButton::Get()->CastbuttonHintParticles->Object().SetActive(false);
  };
  // This event is what takes down the arrow and the particles here, so the name has to be one that
  // is really sent after this call.
  EventPublisher::Get()->RegisterOneshotForStringEvent(until, {&highlighter, goOn});
  return true;
}

void Pointing::UnlockProfile() {
  // Sets the counter instead of raising it, so repeating the call changes nothing.
  // LessonGates::ShouldAllowPrestigeButtonPress asks for a value above 0.
  ThePlayer::Get()->SetSimpleStat(Counters::LifetimeProfileButtonUnlocked, 1);
}

void Pointing::AtProfile(std::string_view marker) {
  Pulse{}.Start(PrestigeButton::Get()->CircleImage->Object());
  Markers::Set(marker);
}

void Pointing::LeadToProfile(std::string_view marker) {
  AtProfile(marker);
  qzInputModule::Get()->SetTutorialExclusive(PrestigeButton::Get()->TheButton->Object(), true, true);
}

Callback<> Pointing::ProfileWorkflow(Referable* owner, const char* marker) {
  // The callback keeps only the pointer, so the marker's text must outlive it, as a constant does.
  return {owner, [marker] { LeadToProfile(marker); }};
}

Callback<> Pointing::UnlockingProfileWorkflow(Referable* owner, const char* marker) {
  return {owner, [marker] {
            // Unlocking comes first because LeadToProfile leaves only the level button to press,
            // and before cast 15 that button may still be refused.
            UnlockProfile();
            LeadToProfile(marker);
          }};
}

}  // namespace omnira
