#include <algorithm>
#include <tuple>

#include "FingerPlayer.h"
#include "engine/input/Input.h"
#include "focus/forge/FocusForgeGui.h"
#include "focus/forge/ForgeInventorySlot.h"
#include "focus/forge/ForgeOpDropwell.h"
#include "focus/records/FocusItem.h"

// The player at the forge: identifies all, sockets the best, improves those and gives up the rest.
namespace omnira {
namespace {

auto Worth(const FocusItem& focus) {
  return std::tuple(focus.RolledMods.size(), focus.ItemLevel);
}

}  // namespace

bool FingerPlayer::Forge(SceneObject& screen) {
  constexpr int FocusesKept = 4, MostInstability = 15;
  const std::vector<Ref<ForgeInventorySlot>> slots = FocusForgeGui::Get()->ValidInventorySlots;
  const int round = presses_[screen.Name + "/tries to leave"];  // the lesson keeps it here
  const auto isUntried = [&](const ForgeInventorySlot& slot, const char* work) {
    return presses_[slot.Object().Name + work + std::to_string(round)]++ == 0;
  };
  for (const auto& slot : slots) {
    if (slot->ObservedItem && !slot->ObservedItem->IsIdentified && isUntried(*slot, "identify")) {
      DropIntoWell(*slot, ForgeOperation::Identify);
      return true;
    }
  }
  for (const auto& slot : slots) {
    if (slot->ObservedItem && !slot->Socket && slot->ObservedItem->IsIdentified &&
        isUntried(*slot, "socket") && DropOntoSocket(*slot))
      return true;
  }
  for (int spare = 0; const auto& slot : slots) {
    if (!slot->ObservedItem) continue;
    if (!slot->Socket && ++spare > FocusesKept && isUntried(*slot, "sacrifice")) {
      DropIntoWell(*slot, ForgeOperation::Sacrifice);
      return true;
    }
    if (slot->Socket && slot->ObservedItem->Instability <= MostInstability && isUntried(*slot, "improve")) {
      DropIntoWell(*slot, whims_.Chance(0.7) ? ForgeOperation::Imbue : ForgeOperation::Ascend);
      return true;
    }
  }
  return false;
}

// Where no well offers that, it lets go again.
void FingerPlayer::DropIntoWell(ForgeInventorySlot& slot, ForgeOperation operation) {
  if (!finger_.Reaches(slot.Fronter->Object())) return;
  const Vec2 start = Input::Pointer();
  Input::PressPointer();
  finger_.Wait(0.3);
  for (const Ref<ForgeOpDropwell>& well : FocusForgeGui::Get()->ShownDropwells())
    if (well->SyncedOp == operation && well->IsAcceptingDrops() && well->IsAffordable())
      MoveTo(well->Object());
  finger_.Release();
  Idle(Input::Pointer() == start ? 0.3 : 2);
}

bool FingerPlayer::DropOntoSocket(ForgeInventorySlot& slot) {
  const FocusItem& focus = *slot.ObservedItem;
  const auto& slots = FocusForgeGui::Get()->ValidInventorySlots;
  const auto socket = std::ranges::find_if(slots, [&](const Ref<ForgeInventorySlot>& each) {
    return each->Socket && each->CanAccept(focus) &&
           (!each->ObservedItem || Worth(*each->ObservedItem) < Worth(focus));
  });
  if (socket == slots.end() || !finger_.Reaches(slot.Fronter->Object())) return false;
  const SceneObject& target = (*socket)->Object();
  Input::PressPointer();
  finger_.Wait(0.2);
  MoveTo(target);
  finger_.Release();
  Idle(0.6);
  return true;
}

}  // namespace omnira
