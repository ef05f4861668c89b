#pragma once

#include <memory>
#include <vector>

#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Widget.h"
#include "focus/forge/ForgeOpDropwell.h"
#include "focus/forge/ForgeRules.h"

namespace omnira {

class ForgeInventorySlot;

// Where the forge works: its wells offer what can be done to the focus that is held, and it shows what became
// of one that was dropped.
class ForgeAnvil final : public Component {
 public:
  Widgets<ForgeOpDropwell> ForgeDropwells{this, "ForgeOpDropwell"};

  // Without a focus there are no wells.
  void SyncForgeToFocus(const std::shared_ptr<FocusItem>& focus);
  void SyncToValidOperations(const std::vector<ForgeOperation>& operations,
                             const std::shared_ptr<FocusItem>& focus);
  std::vector<Ref<ForgeOpDropwell>> ShownDropwells() const;

  // From the press on a focus to its release.
  void HintDropwells();
  void HintEndDrag();

  // On the focus that lies in the slot now.
  void DoOperation(const ForgeOpDropwell& well, const ForgeInventorySlot& slot);

  void OnStep() override;

 private:
  void ShowOutcome(ForgeOperation op, const std::shared_ptr<FocusItem>& focus, Forge::Result result);

  Widget<CanvasGroup> ForgeFocusGroup{this, "ForgeFocusGroup"};
  Widget<CanvasGroup> IdleForge{this, "IdleForge"};  // seen while the wells aren't
};

}  // namespace omnira
