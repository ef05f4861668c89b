#pragma once

#include <memory>
#include <string>
#include <vector>

#include "focus/forge/ForgeAnvil.h"
#include "focus/forge/ForgeInspector.h"
#include "focus/forge/ForgeInventorySlot.h"
#include "focus/forge/ForgeLesson.h"
#include "shell/screens/Screen.h"
#include "shell/screens/WayOut.h"

namespace omnira {

// Where the player works on focuses: the idol's sockets, the inventory, and between them the anvil. A lesson
// leads through it the first time.
class FocusForgeGui final : public Screen<FocusForgeGui>, public IKeepsPlayerIn {
 public:
  static constexpr int InventoryPlaces = 24;

  Widget<ForgeInspector> Inspector{this, "ForgeInspector"};
  Widget<ForgeAnvil> Anvil{this, "ForgeAnvil"};
  Widget<ForgeLesson> Lesson{this, "ForgeLesson"};

  // The places that the player owns, then the open sockets.
  std::vector<Ref<ForgeInventorySlot>> ValidInventorySlots;
  std::shared_ptr<FocusItem> CurrentlyActiveItem;

  void ShowYourselfYouCoward();
  void CloseClick() override;
  bool KeepsPlayerIn() const override { return Lesson->IsUnderWay(); }

  void SyncInventorySlotOwnership();
  void SyncIdolSlots();
  void SyncInventory();
  void SyncInspectorToFocus(const std::shared_ptr<FocusItem>& focus) { Inspector->SyncToFocus(focus.get()); }
  // Makes the idol's buffs anew.
  void RefreshStats();

  // None where it is gone, or out of sight.
  ForgeInventorySlot* SlotOf(const std::shared_ptr<FocusItem>& focus) const;
  const ForgeInventorySlot& HeartSlot() const { return *sockets_.front(); }
  void Select(std::shared_ptr<FocusItem> focus);

  // From the press on a focus to its release.
  void NotifyFingerDown(ForgeInventorySlot& slot);
  void HintSlots();
  void HintReception(const std::string& hintText) { Inspector->Tell(hintText + "\n"); }
  void ReturnToStandardObs() { SyncInspectorToFocus(CurrentlyActiveItem); }
  void HintEndDrag();
  void HintLevelReqFailure() { Inspector->ShakeLevelRequirement(); }

  void OnCreated() override;
  void OnStep() override;

 private:
  void GrantDebugRelic();

  Widget<Label> IncomeMultiText{this, "IncomeMultiText"}, OwnedDustText{this, "OwnedDustText"};
  Widget<SceneObject> SocketParent{this, "SocketParent"}, InventoryParent{this, "InventoryParent"};

  std::vector<Ref<ForgeInventorySlot>> allInventorySlots_, sockets_;
};

}  // namespace omnira
