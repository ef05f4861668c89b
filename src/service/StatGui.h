#pragma once

#include "engine/ui/Label.h"
#include "engine/ui/ScrollView.h"
#include "shell/screens/Screen.h"

namespace omnira {

// The player's figures as one long text, as they were when it was opened. Eight presses on its header switch
// the debug mode on.
class StatGui final : public Screen<StatGui> {
 public:
  void ShowYourselfYouCoward();
  void SyncText();
  void DebugClick();

 private:
  Widget<Label> BigMesh{this, "BigMesh"};
  Widget<ScrollView> Page{this, "Page"};
  ButtonWidget DebugButton{this, "DebugButton", &StatGui::DebugClick};

  int DebugAccumulator = 0;
};

}  // namespace omnira
