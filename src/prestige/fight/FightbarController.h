#pragma once

#include <string>
#include <vector>

#include "engine/scene/Manager.h"
#include "engine/ui/ButtonWidget.h"
#include "engine/ui/CanvasGroup.h"
#include "foundation/Prelude.h"
#include "prestige/fight/FightBar.h"

namespace omnira {

class FightbarIntermediate;
class FightbarPabJumper;
struct AdvancementLevelTemplate;

// The graduation fight, a race against a drain that grows. Every tap lets one of the island's pets jump and
// pour its income into the ring, until that overflows or the jumps run out.
class FightbarController final : public Manager<FightbarController> {
 public:
  Widget<FightBar> TheFightbar{this, "TheFightbar"};
  int GenerationEventsRemaining = 0;  // jumps
  std::vector<Ref<FightbarPabJumper>> JumpingPabs;
  std::vector<Ref<FightbarIntermediate>> LiveIntermediates;
  // A pet that has jumped waits for about so many taps.
  float MinCooldown = 10, MaxCooldown = 14;
  float SpeedMulti = 4;

  // For the level after the player's. The level-up's screen is told how it ended.
  void DoTheFight();
  void TapClick();
  void BackOutClick();
  void TriggerWin();
  void TriggerLoss();

  void OnCreated() override;
  void OnStep() override;

 private:
  Widget<CanvasGroup> FightBarCG{this, "FightBarCG"}, JumpButtonGroup{this, "JumpButtonGroup"};
  Widget<CanvasGroup> JumpsGroup{this, "JumpsGroup"}, DescriberGroup{this, "DescriberGroup"};
  Widget<CanvasGroup> BackOutButtonGroup{this, "BackOutButtonGroup"}, Stage{this, "Stage"};
  Widget<Label> FightTimerText{this, "FightTimerText"}, DescriberText{this, "DescriberText"};
  Widget<SceneObject> SpeedBoostText{this, "SpeedBoostText"}, PabSpacerParent{this, "PabSpacerParent"};
  ButtonWidget TapButton{this, "TapButton", &FightbarController::TapClick};
  ButtonWidget BackOutButton{this, "BackOutButton", &FightbarController::BackOutClick};

  Routine Begin();
  void Describe(const AdvancementLevelTemplate& target, float seconds);
  void LoadIntermediates();
  Routine BringPets(std::vector<std::string> pets);

  void ArmRing(const AdvancementLevelTemplate& target);
  bool IsWaitingForFirstJump() const;
  Routine RunClock(double baseDecrement);

  void DoTapClick();
  FightbarPabJumper* TakeTurn();
  Routine DoMoneyGeneration(double amount);
  void OpenPassedPresents();
  void Halt();
  void LeaveAsWinner();
  void LeaveAsLoser();
  void DoReset();

  bool hasJumped_ = false;  // in this fight
};

}  // namespace omnira
