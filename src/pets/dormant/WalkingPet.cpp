/*
 * Gives an object Egghog's tap, which opens the inspection screen, and its bubbles, which come at
 * random intervals.
 */
#include "pets/dormant/WalkingPet.h"

#include "columns/loot/ItemBubble.h"
#include "engine/scene/Random.h"
#include "engine/scene/Time.h"
#include "foundation/definitions/Database.h"
#include "pets/care/PetInspectionGui.h"
#include "pets/records/PetStatus.h"
#include "pets/records/PetTemplate.h"
#include "shell/input/FingerTappable.h"
#include "state/player/ThePlayer.h"

namespace omnira {

void WalkingPet::OnFirstRun() {
  MyTemplate = &Database::Get()->GetPetByName("Egghog");
  Invoker->OnTap.Add(
      {this, [this](SceneObject&) { PetInspectionGui::Get()->ShowYourselfYouCoward(*MyTemplate); }});
  // The first bubble comes after 1 to 3 s, the later ones 5 to 10 s apart.
  BubbleTimer = Random::Rules().Range(1.f, 3.f);
}

void WalkingPet::OnStep() {
  // The timer stands still while the pet shouldn't blow bubbles, and goes on from there.
  if (!ThePlayer::Get()->SafeGetPetStatus(MyTemplate->PetName)->ShouldBeSpawningBubbles(*MyTemplate)) return;
  if ((BubbleTimer -= Time::Delta()) > 0) return;
  BubbleTimer = Random::Rules().Range(5.f, 10.f);
  ItemBubble::Blow(*MyTemplate, Object().Position(), ItemBubble::VeryOutBack);
}

}  // namespace omnira
