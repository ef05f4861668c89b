#pragma once

#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "engine/routine/Routine.h"
#include "engine/ui/CanvasGroup.h"
#include "focus/forge/ForgeInspector.h"
#include "focus/forge/ForgeInventorySlot.h"
#include "focus/forge/ForgeOpDropwell.h"
#include "focus/forge/ForgeRules.h"
#include "shell/screens/Screen.h"

namespace omnira {

// Where the player works on focuses: the idol's sockets, the inventory, and wells that offer what can be done
// to the focus that is held. A lesson leads through it the first time.
class FocusForgeGui final : public Screen<FocusForgeGui> {
 public:
  static constexpr int InventoryPlaces = 24;

  // The places that the player owns, then the open sockets.
  std::vector<Ref<ForgeInventorySlot>> ValidInventorySlots;
  std::shared_ptr<FocusItem> CurrentlyActiveItem;

  void ShowYourselfYouCoward();
  void HideYourselfYouBraver() override;
  void CloseClick() override;

  void SyncInventorySlotOwnership();
  void SyncIdolSlots();
  void SyncInventory();
  void SyncInspectorToFocus(const std::shared_ptr<FocusItem>& focus) { Inspector->SyncToFocus(focus.get()); }
  void SyncForgeToFocus(const std::shared_ptr<FocusItem>& focus);
  void SyncToValidOperations(const std::vector<ForgeOperation>& operations,
                             const std::shared_ptr<FocusItem>& focus);
  // Makes the idol's buffs anew.
  void RefreshStats();

  // On the focus that lies in the slot now.
  void DoOperation(const ForgeOpDropwell& well, const ForgeInventorySlot& slot);

  // From the press on a focus to its release.
  void NotifyFingerDown(ForgeInventorySlot& slot);
  void HintDropwells();
  void HintSlots();
  void HintReception(const std::string& hintText) { Inspector->Tell(hintText + "\n"); }
  void ReturnToStandardObs() { SyncInspectorToFocus(CurrentlyActiveItem); }
  void HintEndDrag();
  void HintLevelReqFailure() { Inspector->ShakeLevelRequirement(); }
  std::vector<Ref<ForgeOpDropwell>> ShownDropwells() const;

  // The lesson: a ghost of a focus shows the one move that is allowed.
  bool LessonLetsDrag(const ForgeInventorySlot& slot) const;
  bool LessonLetsDropOn(const SceneObject& wellOrSlot) const;
  // Goes on to the next move once the player has made this one.
  void GhostCheck();

  void OnCreated() override;
  void OnStep() override;

 private:
  struct Ghost {
    std::shared_ptr<FocusItem> Focus;
    Ref<SceneObject> Target;
    bool GlidesToWell;
  };

  void Select(std::shared_ptr<FocusItem> focus);
  void GrantDebugRelic();

  void Sacrifice(const ForgeInventorySlot& slot, int dust);
  void ShowOutcome(ForgeOperation op, const std::shared_ptr<FocusItem>& focus, Forge::Outcome outcome);
  void ShowShattered(const std::shared_ptr<FocusItem>& focus);
  void ShowGone(const std::shared_ptr<FocusItem>& focus);
  ForgeInventorySlot* SlotOf(const std::shared_ptr<FocusItem>& focus) const;

  Routine Stage1Tute();
  void TutorialHintIdentify() { HintNextMove(0.5f); }
  void HintNextMove(float initialDelay);
  Routine ExplainSockets();
  Routine DoGhost(Ref<ForgeInventorySlot> source, Ghost ghost, float initialDelay);
  void StopGhost();
  void FinishLesson();

  Widget<ForgeInspector> Inspector{this, "ForgeInspector"};
  Widget<Label> IncomeMultiText{this, "IncomeMultiText"}, OwnedDustText{this, "OwnedDustText"};
  Widget<SceneObject> SocketParent{this, "SocketParent"}, InventoryParent{this, "InventoryParent"};
  Widget<CanvasGroup> ForgeFocusGroup{this, "ForgeFocusGroup"};
  Widget<CanvasGroup> IdleForge{this, "IdleForge"};  // seen while the wells aren't
  Widgets<ForgeOpDropwell> ForgeDropwells{this, "ForgeOpDropwell"};
  Widget<Image> GhostImage{this, "GhostImage"};

  std::vector<Ref<ForgeInventorySlot>> allInventorySlots_, sockets_;
  std::optional<Ghost> activeGhost_;
  bool doBlessingOnDismiss_ = false;
};

}  // namespace omnira
