#pragma once

#include <array>

#include "engine/ui/Label.h"
#include "events/dormant/LongSoakButton.h"
#include "shell/screens/Screen.h"

namespace omnira {

// Shows how a soak pot, a catch that takes hours, would be put together from a lure, a jig and three
// catalysts. It follows a script, one pick for each press of the developer key ";", and grants nothing.
class LongSoakGui final : public Screen<LongSoakGui, Component> {
 public:
  Widgets<LongSoakButton> OptionButtons{this, "Option"};
  Widget<Label> InstructionText{this, "InstructionText"};
  Widget<Label> SoakName{this, "SoakName"}, SoakDescription{this, "SoakDescription"};
  ButtonWidget DeployButton{this, "DeployButton", &LongSoakGui::DeployClick};
  Callback<> FinishedCallback;

  void ShowYourself();
  // After the fifth nothing happens.
  void MakeNextPick();
  void DeployClick();
  void Punchy();

  void OnFirstRun() override;
  void OnStep() override;

 private:
  void Offer(const char* instruction, const std::array<const char*, 3>& items);
  Routine PlayPick(std::size_t number);

  Widget<SceneObject> Pot{this, "Pot"};
  std::size_t picks_ = 0;
};

}  // namespace omnira
