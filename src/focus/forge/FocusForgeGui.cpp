#include "focus/forge/FocusForgeGui.h"

#include <utility>

#include "engine/scene/Log.h"
#include "engine/scene/Random.h"
#include "engine/ui/LayoutGroup.h"
#include "engine/ui/Layouts.h"
#include "focus/forge/ForgeDragDrop.h"
#include "focus/forge/ForgeRules.h"
#include "focus/idol/FocusGenerator.h"
#include "focus/idol/FocusInventory.h"
#include "focus/idol/FocusLeaguePageController.h"
#include "focus/idol/LeagueMechanicManager.h"
#include "foundation/Numbers.h"
#include "foundation/Texts.h"
#include "shell/input/DeveloperKeys.h"
#include "shell/input/qzInputModule.h"
#include "shell/juice/Shaker.h"
#include "shell/start/Markers.h"
#include "state/player/ThePlayer.h"
#include "state/stats/BattlefieldFilter.h"

namespace omnira {
namespace {

constexpr float FadeSeconds = 0.1f;

}  // namespace

void FocusForgeGui::OnCreated() {
  LayoutClass::Know<ForgeDragDrop>();
  for (int key = 1; key <= InventoryPlaces; ++key) {
    allInventorySlots_.push_back(&Layouts::Make<ForgeInventorySlot>(InventoryParent.Get()));
    allInventorySlots_.back()->BecomeInventoryPlace(key);
  }
  for (const IdolSocket& socket : IdolSockets) {
    sockets_.push_back(Layouts::Make("ForgeSocket", SocketParent.Get()).Find<ForgeInventorySlot>());
    sockets_.back()->BecomeSocket(socket);
  }
}

void FocusForgeGui::OnStep() {
  OwnedDustText->SetText("<style=Dust>" + PlainText(ThePlayer::Get()->data.BankedDust) + "</style>");
  IdleForge->SetAlpha(ShownDropwells().empty() ? 1 : 1 - ForgeFocusGroup->Alpha());
  if (DeveloperKeys::Pressed(Key{'k'})) GrantDebugRelic();
}

void FocusForgeGui::ShowYourselfYouCoward() {
  BaseUI::ShowYourselfYouCoward();
  RefreshStats();
  SyncInventorySlotOwnership();
  SyncInventory();
  Select(nullptr);
  for (const auto& slot : allInventorySlots_) slot->Object().SetLocalScale(1);
  for (const auto& socket : sockets_) socket->ReturnToStandardSize();
  if (Markers::Take(Markers::FocusStage1)) Start(Stage1Tute());
}

void FocusForgeGui::HideYourselfYouBraver() {
  tween::Kill(ForgeFocusGroup.Get());
  ForgeFocusGroup->SetAlpha(1);
  BaseUI::HideYourselfYouBraver();
}

void FocusForgeGui::CloseClick() {
  if (activeGhost_) return ShakeCamera(0.5f, 0.2f, JuicePriority::VeryImportant);
  RefreshStats();
  if (std::exchange(doBlessingOnDismiss_, false)) {
    Log::Info("blessing dismiss");
    qzInputModule::Get()->SetFullBlock(true);
    AfterEvenIfHidden(1, [] { FocusLeaguePageController::Get()->ExplainBlessings(); });
  }
  HideYourselfYouBraver();
}

void FocusForgeGui::SyncInventorySlotOwnership() {
  const BattlefieldFilter& stats = *BattlefieldFilter::Get();
  const int owned = stats.AdvancedFilterTotalInventorySlots();
  Log::Info("totalExtra is " + PlainText(stats.AdvancedFilterBonusFocusInventorySlots()));
  ValidInventorySlots.clear();
  for (const auto& slot : allInventorySlots_) {
    if (slot->InventoryIndexOfObservedItem <= owned)
      ValidInventorySlots.push_back(slot);
    else
      slot->ShowLocked();
  }
  SyncIdolSlots();
}

void FocusForgeGui::SyncIdolSlots() {
  std::erase_if(ValidInventorySlots, [](const auto& slot) { return slot->Socket != nullptr; });
  for (const auto& slot : sockets_) {
    if (ThePlayer::Get()->data.CurrentAdvancementLevel >= slot->Socket->UnlockLevel)
      ValidInventorySlots.push_back(slot);
    else
      slot->ShowLocked();
  }
}

void FocusForgeGui::SyncInventory() {
  for (const auto& slot : ValidInventorySlots) slot->Resync();
}

void FocusForgeGui::SyncForgeToFocus(const std::shared_ptr<FocusItem>& focus) {
  if (!focus) return SyncToValidOperations({}, nullptr);
  tween::Kill(ForgeFocusGroup.Get());
  tween::FadeTo(ForgeFocusGroup.Get(), 1, FadeSeconds);
  SyncToValidOperations(Forge::ValidOperations(*focus), focus);
}

void FocusForgeGui::SyncToValidOperations(const std::vector<ForgeOperation>& operations,
                                          const std::shared_ptr<FocusItem>& focus) {
  for (std::size_t i = 0; i < ForgeDropwells.size(); ++i) {
    ForgeDropwells[i]->Object().SetActive(i < operations.size());
    if (i < operations.size())
      ForgeDropwells[i]->SyncToOp(operations[i], Forge::EvaluateOpCost(operations[i], *focus), focus);
  }
  ForgeFocusGroup->Object().Find<LayoutGroup>()->Rearrange();
}

void FocusForgeGui::RefreshStats() {
  const double multiplier = LeagueMechanicManager::Get()->ForceRefreshFocusBuffs();
  IncomeMultiText->SetText("<style=GoldRate>" + PlainText(RoundToPlaces(multiplier, 1)) + "x</style>");
}

void FocusForgeGui::NotifyFingerDown(ForgeInventorySlot& slot) {
  for (const auto& each : ValidInventorySlots) {
    tween::Kill(&each->Object());
    each->Object().SetLocalScale(0.95f);
  }
  Select(slot.ObservedItem);
  HintDropwells();
  HintSlots();
  if (!slot.Socket) tween::ScaleTo(&slot.Object(), 1, FadeSeconds);
}

void FocusForgeGui::HintDropwells() {
  for (const auto& well : ShownDropwells()) well->BasicPrepareToReceive();
}

void FocusForgeGui::HintSlots() {
  const bool lessonWantsWell = activeGhost_ && activeGhost_->GlidesToWell;
  for (const auto& slot : sockets_) {
    if (!lessonWantsWell && slot->Socket->Takes == CurrentlyActiveItem->Slot)
      slot->PrepareForIdolDrop();
    else
      slot->DontAcceptThisDrop();
  }
}

void FocusForgeGui::HintEndDrag() {
  for (const auto& well : ForgeDropwells) well->ReturnToNormal();
  for (const auto& socket : sockets_) socket->ReturnToStandardSize();
  tween::Kill(ForgeFocusGroup.Get());
  tween::FadeTo(ForgeFocusGroup.Get(), 0, FadeSeconds);
  RefreshStats();
}

std::vector<Ref<ForgeOpDropwell>> FocusForgeGui::ShownDropwells() const {
  std::vector<Ref<ForgeOpDropwell>> shown;
  for (const auto& well : ForgeDropwells)
    if (well->Object().ActiveSelf()) shown.push_back(well);
  return shown;
}

void FocusForgeGui::Select(std::shared_ptr<FocusItem> focus) {
  CurrentlyActiveItem = std::move(focus);
  SyncInspectorToFocus(CurrentlyActiveItem);
  SyncForgeToFocus(CurrentlyActiveItem);
}

void FocusForgeGui::GrantDebugRelic() {
  FocusInventory::Put(Random::Rules().Range(1, 11),
                      FocusGenerator::GenerateNewFocusItem(28, RarityClass::Relic));
  ThePlayer::Get()->data.TicketMachineLevel = 15;
  ThePlayer::Get()->data.BankedTickets = 50'000;
  SyncInventory();
}

}  // namespace omnira
