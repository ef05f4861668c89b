#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "engine/scene/Manager.h"
#include "engine/store/OrderedMap.h"
#include "foundation/Prelude.h"

namespace omnira {

class UpgradeUnlockedNotification;
struct UpgradeTemplate;
struct WreckTemplate;

// Unlocks upgrade cards when the counter that each of them watches gets far enough, and tells the player.
class UpgradeWatcher : public Manager<UpgradeWatcher> {
 public:
  static constexpr std::string_view ExperienceReached = "ExperienceReached";
  // The hint of the launcher's experience bar. The shop shows these cards itself.
  static constexpr std::string_view BreakpointUpgrade = "BreakpointUpgrade";

  // Begins to watch, and silently unlocks what the saved counters have earned.
  void DoInit();
  // The hint says where the change comes from; a silent unlock shows no pop-up.
  void NotifyUnlockEvent(std::string_view eventName, double newValue,
                         std::string_view notifierSourceHint = {}, bool silent = false);
  // The first catch from a milestone is celebrated with coins.
  void DoBiomeCoinBoost(const WreckTemplate& wreck);

  void OnStep() override;

 private:
  using Waiting = std::vector<const UpgradeTemplate*>;  // the lowest requirement first

  void LoadUpgrades();
  void SafetyCheckAdvancementLevelBasedUpgrades();
  void SafetyCheckUpgrades();
  void OnCounterChanged(std::string_view counter, double newValue) { NotifyUnlockEvent(counter, newValue); }
  void DoUnlock(const UpgradeTemplate& watch, std::string_view notifierSourceHint, bool silent);
  void Tell(const UpgradeTemplate& card);
  Routine SuperSplosion(int wreckID);

  OrderedMap<std::string, Waiting> TheGreatEye;  // by the counter that they wait for
  float runningNotificationDelay_ = 0;
  Ref<UpgradeUnlockedNotification> lastInRow_;
};

}  // namespace omnira
