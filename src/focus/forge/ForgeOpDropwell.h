#pragma once

#include <memory>
#include <string>

#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/ui/Widget.h"
#include "focus/records/FocusItem.h"
#include "focus/records/ForgeOperation.h"
#include "foundation/Prelude.h"

namespace omnira {

// A well of the forge: the focus that is dropped into it undergoes its operation.
class ForgeOpDropwell final : public Component {
 public:
  ForgeOperation SyncedOp{};
  int SyncedCost = 0;  // dust; a sacrifice gives it
  std::shared_ptr<FocusItem> SyncedHintedItem;

  // Locked while the island is too small for the operation.
  void SyncToOp(ForgeOperation op, int opCost, std::shared_ptr<FocusItem> hintedItem);
  bool IsAcceptingDrops() const { return acceptingDrops_; }
  bool IsAffordable() const;

  // While a focus is held, over it, beside it again, and let go.
  void BasicPrepareToReceive();
  void HintReception();
  void CalmDown();
  void ReturnToNormal();

 private:
  std::string HintText() const;
  void Dim(float alpha);
  void Become(float wellScale, float pictureScale, float pictureAlpha, float seconds);

  Widget<SceneObject> ButtonParent{this, "ButtonParent"};
  Widget<Image> OpImage{this, "OpImage"};
  Widget<Label> OpName{this, "OpName"}, OpCost{this, "OpCost"};
  bool acceptingDrops_ = false;
};

}  // namespace omnira
