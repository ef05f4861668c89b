#pragma once

#include "engine/scene/Manager.h"
#include "engine/ui/Label.h"
#include "engine/ui/Slider.h"
#include "engine/ui/Widget.h"
#include "foundation/Prelude.h"

namespace omnira {

// The earlier reel's bar of the gold that one cast has brought.
class MasterQuestTracker final : public Manager<MasterQuestTracker> {
 public:
  Widget<Label> CurrentGoldText{this, "Text"};
  Widget<Slider> CurrentGoldSlider{this, "CurrentGoldSlider"};
  int GoldRequired = 200;
  int CurrentAmount = 0;

  void SetTo(int newAmount);
  void AddGoldToQuest(int amount) { SetTo(CurrentAmount += amount); }
  void DoReset() { SetTo(CurrentAmount = 0); }

  void OnFirstRun() override { SetTo(CurrentAmount); }
};

}  // namespace omnira
