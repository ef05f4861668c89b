/*
 * Holds what the home view shows against what the player's record calls for, and names the signs
 * that stay wrong. WrongNow judges a single moment; FindLies carries the seconds from look to look
 * and reports a sign once it has been wrong for twenty. The sentence about a sign is also its key
 * between looks, so one that turns from missing to shown for nothing starts again at zero.
 */
#include "whole/Signs.h"

#include "FingerPlayer.h"
#include "foundation/definitions/Database.h"
#include "missions/mailbox/MessageController.h"
#include "pets/island/CreatureIslandActor.h"
#include "pets/island/IslandManager.h"
#include "pets/records/PetStatus.h"
#include "pets/records/PetTemplate.h"
#include "prestige/levels/PrestigeButton.h"
#include "prestige/records/AdvancementLevelTemplate.h"
#include "shell/input/qzInputModule.h"
#include "state/player/ThePlayer.h"
#include "state/records/Counters.h"

namespace omnira {
namespace {

// Where no further level is defined the answer is no, and a button that is shown there counts as
// wrong.
bool HasEarnedNextLevel() {
  const ThePlayer& player = *ThePlayer::Get();
  const auto* next = Database::Get()->AdvancementLevels.Get(player.data.CurrentAdvancementLevel + 1);
  return next &&
         player.GetDoubleStat(Counters::IslandPointsGainedThisPrestige) >= next->MassagedEarningRequired;
}

std::vector<std::string> WrongNow() {
  ThePlayer& player = *ThePlayer::Get();
  std::vector<std::string> wrong;
  const auto hold = [&wrong](const std::string& sign, bool isShown, bool isDue) {
    if (isShown != isDue) wrong.push_back(sign + (isShown ? " is shown for nothing" : " is missing"));
  };
  SceneObject& island = PrestigeButton::Get()->Object();
  // The comparison itself stands in for "is shown", so a wrong number is reported as a missing
  // level.
  hold("the island's level",
       Eyes::AmountOn(island, "PrestigeLevelText") == player.data.CurrentAdvancementLevel, true);
  hold("the button to level up", Eyes::Find(island, "BigIslandLevelupButton"), HasEarnedNextLevel());
  hold("the season's button", Eyes::Find(island, "SupplementalEventButton"),
       !player.data.ActiveEvent.empty());
  SceneObject& mailbox = MessageController::Get()->Object();
  hold("the mailbox", Eyes::Find(mailbox, "MainButton"), !player.data.ActiveMessages.empty());
  hold("the mailbox's dot", Eyes::Find(mailbox, "NotificationDot"),
       MessageController::GetNextUnreadIndex() >= 0);
  for (const auto& [name, pet] : IslandManager::Get()->LiveActors) {
    hold("the marker over " + name, Eyes::Find(pet->Object(), "LevelUpNotifier"),
         player.SafeGetPetStatus(name)->CanLevelUp(*pet->MyTemplate));
  }
  return wrong;
}

}  // namespace

// Only the time from one look at home to the next counts.
std::vector<std::string> Signs::FindLies(double seconds) {
  constexpr double PatienceSeconds = 20;
  const bool isInView =
      FingerPlayer::IsHome() && !FingerPlayer::FrontScreen() && !qzInputModule::Get()->IsLocked();
  // Away from home the last look is forgotten but secondsWrong_ is kept. A sign wrong at 10, 15,
  // 40 and 46 seconds, with a look elsewhere at 20, has 0, 5, 5 and then 11 seconds.
  const auto lastLook = std::exchange(lastLook_, isInView ? std::optional(seconds) : std::nullopt);
  if (!isInView) return {};
  const auto before = std::exchange(secondsWrong_, {});
  std::vector<std::string> lies;
  for (const std::string& sign : WrongNow()) {
    // Only signs wrong at the look before are in `before`, so one that was right in between starts
    // anew.
    secondsWrong_[sign] = before.contains(sign) ? before.at(sign) + seconds - lastLook.value_or(seconds) : 0;
    if (secondsWrong_[sign] >= PatienceSeconds) lies.push_back(sign);
  }
  return lies;
}

}  // namespace omnira
