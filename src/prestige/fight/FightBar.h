#pragma once

#include "engine/scene/Callback.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/ui/Widget.h"
#include "foundation/Prelude.h"

namespace omnira {

// The ring of a graduation fight. Gold is poured in and drains away; it must hold more than is required, if
// only for a moment.
class FightBar final : public Component {
 public:
  double WinRequirement = 0;
  double Decrement = 0;     // a second
  double CurrentValue = 0;  // may fall below 0
  // What it drains to, and what it holds at most: short of the requirement, the fight can't be won.
  double Ebb = 0, Brim = 0;
  // Otherwise it neither drains nor takes gold.
  bool Fighting = false;
  Callback<> Overflowed;

  // With neither an ebb nor a brim.
  void GoWith(double winRequirement, double decrement);
  void NotifyGoldAdded(double amount);
  void MiniSizeProc();
  // From 0 to 1.
  float Progress() const;

  void OnStep() override;

 private:
  Widget<Image> SimpleFillerFront{this, "SimpleFillerFront"}, Shine{this, "Shine"};
  Widget<Label> SimpleFillerText{this, "SimpleFillerText"}, TargetText{this, "TargetText"};

  void ShowValue();

  float dynamicScale_ = 1;
};

}  // namespace omnira
