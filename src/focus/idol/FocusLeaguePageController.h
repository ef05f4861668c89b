#pragma once

#include "engine/routine/Routine.h"
#include "engine/scene/Manager.h"
#include "foundation/Prelude.h"
#include "shell/input/WorldSpaceButton.h"

namespace omnira {

// The page left of the island, where the idol stands. Its buttons lead to the forge and to a blessing, which
// is free every three days and costs ever more tickets in between.
class FocusLeaguePageController final : public Manager<FocusLeaguePageController> {
 public:
  static constexpr int BaseBlessingCost = 250;  // tickets
  static constexpr int BlessingCooldownHours = 72;
  static constexpr float BlessingButtonScale = 0.9f;

  Ref<WorldSpaceButton> BlessingButton, FocusesButton;
  // The idol asleep and awake.
  Ref<SceneObject> MainLockPanel, AwakeIdol;

  void InitIfRequired();
  void UpdateAvailability();
  void SyncButtons();

  static int GetBlessingCost();
  static void ResetBlessingCost();
  void InvokeBlessing();

  // Once in a player's life the idol wakes up, brings the first three focuses, and explains the forge and its
  // blessings. Who leaves the game meanwhile goes on with what is left.
  void IntroduceYourself();
  // Lessons point at a button, and nothing else can be pressed until they stop.
  void PulseSocketButton();
  void ExplainBlessings();
  void PulseBlessingButton();
  void StopPointing();

  void OnFirstRun() override;
  void OnStep() override;

 private:
  void PlaceFocusTap();
  void BuyBlessing();
  Routine ReallyIntroduceYourself();
  Routine GoOnWithLessons();

  RoutineHandle waking_;
  bool inited_ = false;
};

}  // namespace omnira
