#pragma once

#include <string>
#include <vector>

#include "engine/scene/Callback.h"
#include "engine/scene/Manager.h"
#include "engine/ui/ButtonWidget.h"
#include "engine/ui/CanvasGroup.h"
#include "foundation/Prelude.h"
#include "prestige/fight/Fight.h"
#include "prestige/fight/FightBar.h"

namespace omnira {

class FightbarIntermediate;
class FightbarPabJumper;

// Shows a graduation fight: the pets of the island come, jump in their turn, and throw their gold into the
// ring.
class FightbarController final : public Manager<FightbarController> {
 public:
  Widget<FightBar> TheFightbar{this, "TheFightbar"};
  Fight CurrentFight;
  std::vector<Ref<FightbarPabJumper>> JumpingPabs;
  std::vector<Ref<FightbarIntermediate>> LiveIntermediates;
  float SpeedMulti = 4;

  // When the show of its end is over.
  Event<> Won, Lost;

  // For the level after the player's.
  void DoTheFight();
  // In each frame in which the fight is watched. It waits meanwhile.
  void FollowFight();
  void TapClick();
  void BackOutClick();
  void TriggerWin();  // never in play
  void TriggerLoss();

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
  void Describe(int level, float seconds);
  void LoadIntermediates();
  Routine BringPets(std::vector<std::string> pets);
  void ShowRing();

  void LetJump(const std::vector<int>& jumpers);
  Routine DoMoneyGeneration(double amount);
  void OpenPassedPresents();
  void ShowOutcome();
  void ShowWin();
  void LeaveAsWinner();
  void ShowLoss();
  void LeaveAsLoser();
  void DoReset();
};

}  // namespace omnira
