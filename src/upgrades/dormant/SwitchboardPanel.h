/*
 * Shows one choice with its active option; a click stores the neighbouring option and then syncs
 * the panel again from the save.
 */
#pragma once

#include "engine/ui/ButtonWidget.h"
#include "engine/ui/Label.h"
#include "foundation/Prelude.h"

namespace omnira {

struct SwitchboardDefinition;

// One choice of the switchboard. Its buttons go round the options.
class SwitchboardPanel final : public Component {
 public:
  // Null until SyncTo. StepBy reads the id from it, so a sync must precede the first click.
  const SwitchboardDefinition* SyncedDefinition = nullptr;
  ButtonWidget NextButton{this, "NextButton", &SwitchboardPanel::NextClick};
  ButtonWidget PreviousButton{this, "PreviousButton", &SwitchboardPanel::PrevClick};

  void SyncTo(int id);
  void NextClick() { StepBy(1); }
  void PrevClick() { StepBy(-1); }

 private:
  void StepBy(int options);

  Widget<Label> HeaderText{this, "HeaderText"}, ActiveText{this, "ActiveText"};
};

}  // namespace omnira
