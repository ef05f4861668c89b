/*
 * Brings a care button into line with the pet's status: its words, whether it can be pressed, its
 * cooldown and its lock. The cooldown's fill moves on by itself; the rest stays as it is until
 * SyncTo is called again.
 */
#include "pets/care/CareButton.h"

#include "foundation/Texts.h"
#include "pets/care/PetCare.h"
#include "pets/records/PetStatus.h"
#include "pets/records/PetTemplate.h"
#include "state/player/ThePlayer.h"

namespace omnira {
namespace {

// It names what the pet likes best, once that is found.
std::string WordsFor(PetAction action, const PetStatus& status) {
  if (action == PetAction::Feed) {
    const std::string food = status.GetPerfectFood();
    return food.empty() ? "Feed" : "<size=60%>Feed\n</size><color=#B9F>" + ReplaceAll(food, "Food:", "");
  }
  if (action == PetAction::Play) {
    const std::string toy = status.GetPerfectToy();
    return toy.empty() ? "Play" : "<size=60%>Play With\n</size><color=#B9F>" + ReplaceAll(toy, "Toy:", "");
  }
  return "Pet";
}

}  // namespace

void CareButton::SyncTo(const PetTemplate& pet, PetAction action) {
  const PetStatus& status = *ThePlayer::Get()->SafeGetPetStatus(pet.PetName);
  const auto cooldown = ThePlayer::Get()->GetPetCooldown(pet.PetName, action);
  const bool isLocked = PetCare::IsLocked(action, status);
  Words->SetText(WordsFor(action, status));
  // An item on its way has not started the cooldown yet, so IsUnderWay blocks the button until it
  // does.
  TheButton->SetInteractable(!cooldown && !PetCare::IsUnderWay(pet, action));
  TheButton->Object().SetActive(!isLocked);
  Cooldown->InitToCooldown(cooldown);
  LockPanel->SetActive(isLocked);
  // The level is named only when the action is known, as in "Feed" with "Lv. 5" below it;
  // otherwise the lock bears the bare word.
  const std::string level = "\n<size=70%>Lv. " + std::to_string(PetCare::LevelNeededFor(action));
  LockText->SetText((action == PetAction::Feed ? "Feed" : "Play") + (PetCare::IsKnown(action) ? level : ""));
}

}  // namespace omnira
