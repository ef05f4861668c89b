#pragma once

#include "engine/ui/ButtonWidget.h"
#include "engine/ui/Label.h"
#include "foundation/Prelude.h"
#include "upgrades/records/SUFFlavour.h"

namespace omnira {

struct UpgradeTemplate;

// A row of the engineering board: it takes points of one kind, and says what it would give for them.
class SUFPanel final : public Component {
 public:
  SUFFlavour MyFlavour{};
  const UpgradeTemplate* SyncedTemplate = nullptr;
  ButtonWidget IncrementButton{this, "IncrementButton", &SUFPanel::IncrementClick};
  ButtonWidget DecrementButton{this, "DecrementButton", &SUFPanel::DecrementClick};

  // Those that are on no row.
  static int FreePoints(SUFFlavour flavour);

  void SyncTo(const UpgradeTemplate& row);
  void UpdateAffordability();
  void IncrementClick() { Allocate(1); }
  void DecrementClick() { Allocate(-1); }

 private:
  int& Allocated();
  void Allocate(int points);

  Widget<Label> AllocatedMesh{this, "AllocatedMesh"}, MainText{this, "MainText"};
  Widget<Label> IncrementButtonText{this, "IncrementButton"}, DecrementButtonText{this, "DecrementButton"};
};

}  // namespace omnira
