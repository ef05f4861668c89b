/*
 * Keeps the treehouse's furniture and acts when its timers run out. DoInitialSync collects the
 * displays, after which pieces are found by the id of their first level. A finished build becomes
 * claimable; a finished active time is wound up again and leads to a drop, if the piece has a
 * display that can act. Gold gatherers also listen to banked gold and save up their share in
 * DoubleRegister until their next proc.
 */
#include "pets/treehouse/TreehouseManager.h"

#include "columns/loot/ItemBubble.h"
#include "engine/scene/Log.h"
#include "foundation/Collections.h"
#include "foundation/Texts.h"
#include "foundation/definitions/Database.h"
#include "pets/island/IslandManager.h"
#include "pets/records/BuildingTemplate.h"
#include "pets/treehouse/FurnitureDrops.h"
#include "pets/treehouse/FurnitureGui.h"
#include "pets/treehouse/IslandFurnitureDisplay.h"
#include "shell/bus/EventPublisher.h"
#include "state/player/ThePlayer.h"
#include "state/records/Buff.h"
#include "state/records/OwedGain.h"
#include "state/stats/BattlefieldFilter.h"

namespace omnira {
namespace {

// About three million years, so the timer of a piece that does nothing won't run out.
constexpr double NeverSeconds = 99'999'999'999'999;

}  // namespace

void TreehouseManager::InitYourself() {
  EventPublisher::Get()->GoldBanked.Add({this, &TreehouseManager::TreehouseManager_GoldBanked});
  DoInitialSync();
}

void TreehouseManager::DoInitialSync() {
  for (IslandFurnitureDisplay* display : Object().AllBelow<IslandFurnitureDisplay>(true)) {
    // Comes first, because it sets MyBT, which the lines below and DisplayOf read.
    display->Init();
    IFDs.emplace_back(display);
    if (Contains(display->MyBT->BuildingActiveBehaviour, GoldGatherer)) gatherers_.emplace_back(display);
  }
}

// Compares with the first level, so the id of a later level finds nothing. Displays that are gone
// are passed over.
IslandFurnitureDisplay* TreehouseManager::DisplayOf(int furnitureBaseId) const {
  for (const Ref<IslandFurnitureDisplay>& display : IFDs)
    if (display && display->MyBT->BuildingID == furnitureBaseId) return display.Get();
  return nullptr;
}

void TreehouseManager::TreehouseManager_GoldBanked(double amount) {
  for (const Ref<IslandFurnitureDisplay>& display : gatherers_) {
    FurnitureStatus& status = display->Status();
    // A piece at level value 5 saves 100 of 2,000 banked gold. Dividing by 100.0 keeps fractions,
    // so 30 gold still add 1.5. A piece under construction gathers too.
    if (status.MyState != FurnitureState::Unbuilt)
      status.DoubleRegister += display->MyUpgradeAwareBT->BuildingActiveValue / 100.0 * amount;
  }
}

void TreehouseManager::ProcessBuildTimerCompletion(int slotKey, FurnitureStatus& status,
                                                   bool /*shouldBeSilent*/) {
  // A timer that ends in any other state changes nothing, so a piece can't become claimable twice.
  if (status.MyState == FurnitureState::UnderConstruction) ProcessFurnitureBuildComplete(slotKey, status);
}

void TreehouseManager::ProcessFurnitureBuildComplete(int slotIndex, FurnitureStatus& status) {
  // The display on the island notices this by itself at its next step; only the open catalogue has
  // to be told.
  status.MyState = FurnitureState::ConstructedNotClaimed;
  RefreshActiveTime(slotIndex, status);
  if (FurnitureGui::IsShown() && FurnitureGui::Get()->IsInspecting(slotIndex))
    FurnitureGui::Get()->RefreshSyncedItem();
}

// Goes by the first level. An unknown id is treated like a piece without a behaviour and gets the
// endless time.
void TreehouseManager::RefreshActiveTime(int furnitureBaseId, FurnitureStatus& status) {
  const BuildingTemplate* first = Database::Get()->BuildingLookup.Get(furnitureBaseId);
  const bool acts = first && !first->BuildingActiveBehaviour.empty();
  status.FurnitureProcTimeRegister = acts ? first->BuildingActiveTime : NeverSeconds;
}

void TreehouseManager::ProcessActiveTimeCompletion(int slotKey, FurnitureStatus& status,
                                                   bool shouldBeSilent) {
  // Wound up before acting and whatever comes of it, so a piece that can't drop anything now still
  // tries again after the next full time.
  RefreshActiveTime(slotKey, status);
  ProcessActiveTimeProc(slotKey, shouldBeSilent);
}

// Asks for three things: a display for the piece, an active object and a behaviour at the first
// level. Callers simply do nothing on null.
IslandFurnitureDisplay* TreehouseManager::ActingDisplayOf(int furnitureBaseId) const {
  IslandFurnitureDisplay* display = DisplayOf(furnitureBaseId);
  const bool acts = display && display->Object().Active() && !display->MyBT->BuildingActiveBehaviour.empty();
  return acts ? display : nullptr;
}

void TreehouseManager::ProcessActiveTimeProc(int furnitureBaseId, bool proccedDuringAway) {
  if (IslandFurnitureDisplay* display = ActingDisplayOf(furnitureBaseId))
    ReallyProcessFurnitureProc(*display, ThePlayer::Get()->GetUpgradeAwareBT(*display->MyBT),
                               proccedDuringAway);
}

// Type holds the id of the piece's first level. The present level is looked up now, so an upgrade
// made in the meantime counts.
void TreehouseManager::DropAgain(const OwedGain& made) const {
  if (IslandFurnitureDisplay* display = ActingDisplayOf(made.Type))
    FurnitureDrops::DropAgain(*display, ThePlayer::Get()->GetUpgradeAwareBT(*display->MyBT), made);
}

void TreehouseManager::ReallyProcessFurnitureProc(IslandFurnitureDisplay& buildingViz,
                                                  const BuildingTemplate& uabt, bool proccedDuringAway) {
  // Time away makes no drops at all. A gatherer also loses its savings, so its next coin holds
  // only what is banked from then on.
  if (proccedDuringAway) {
    // Nobody was there to pick the coin up.
    if (Contains(uabt.BuildingActiveBehaviour, GoldGatherer)) buildingViz.Status().DoubleRegister = 0;
    return;
  }
  Log::Info("proc on BS - " + buildingViz.MyBT->BuildingActiveBehaviour + " bid is " +
            PlainText(buildingViz.MyBT->BuildingID));
  FurnitureDrops::Drop(buildingViz, uabt);
}

// The length is in seconds, as the buff expires by time, and the name serves as its identifier
// too.
void TreehouseManager::ThrowParty(int seconds) {
  BattlefieldFilter::Get()->RegisterBuff({.IsVisibleBuff = true,
                                          .FriendlyName = IslandManager::PartyBuffName,
                                          .BuffSpriteName = "PartyInvitation",
                                          .BuffIdentifier = IslandManager::PartyBuffName,
                                          .ExpiryType = BuffExpiryType::Time,
                                          .ExpiryValue = float(seconds),
                                          .FilterTag = "PetGenerationSpeedMulti",
                                          .FilterValue = 5});
}

// The position is taken by value, since the routine is suspended between bubbles and the caller's
// own may be gone by then.
Routine TreehouseManager::BubbleThingy(Vec3 sourcePos) {
  Random& looks = Random::Looks();
  // The count comes from the generator for rules, but offsets and pauses from the one for looks,
  // so decoration uses up no rolls of the rules.
  for (int left = Random::Rules().Range(10, 15); left > 0; --left) {
    const Vec3 aside{looks.Range(-0.2f, 0.2f), looks.Range(-0.2f, 0.2f)};
    // Drawn anew for each bubble, so the same pet may appear more than once.
    ItemBubble::Blow(Database::Get()->GetPetByName(GetRandom(ThePlayer::Get()->GetPetDiscoveredNames())),
                     sourcePos + aside, ItemBubble::OutBack);
    co_await Seconds{looks.Range(0.05, 0.2)};
  }
}

}  // namespace omnira
