/*
 * Spends and refills the charges in the player's record and keeps the row of pips in step with
 * them. The methods here that change the count sync the row themselves; charges gained elsewhere
 * reach it by the string event. What the row shows is worked out afresh at each sync, so no copy
 * of the count is kept here.
 */
#include "shell/widgets/OverchargeController.h"

#include <algorithm>

#include "columns/records/AugmentedWreckTemplate.h"
#include "columns/records/WreckTemplate.h"
#include "focus/records/TreasureMap.h"
#include "foundation/Colors.h"
#include "foundation/Rolls.h"
#include "shell/bus/EventPublisher.h"
#include "shell/bus/StringEvents.h"
#include "state/player/ThePlayer.h"
#include "state/stats/BattlefieldFilter.h"

namespace omnira {

void OverchargeController::OnFirstRun() {
  OverchargeTrack->Object().SetActive(true);
  SyncUp(false);
  EventPublisher::Get()->SimpleStringEvent.Add({this, &OverchargeController::OnSimpleStringEvent});
}

void OverchargeController::OnSimpleStringEvent(std::string_view event) {
  if (event == StringEvents::GainedPowerCharge) SyncUp(true);
}

bool OverchargeController::HasChargeReady() const {
  return ThePlayer::Get()->data.PowerCharges > 0;
}

bool OverchargeController::ConsumeCharge() {
  PlayerData& data = ThePlayer::Get()->data;
  const int freePercent = BattlefieldFilter::Get()->SimpleFilter(FilterRequest::OverchargerFreeChance, 0);
  const bool free = Helpers::Happens(freePercent);
  // The check keeps the count from going below 0 when a cast comes without a charge.
  if (!free && data.PowerCharges > 0) --data.PowerCharges;
  // Looks at what is left, not at what was paid: a free cast at 0 charges refills the row too, as
  // long as the player has no omniras.
  const bool isRefilled = data.PowerCharges == 0 && ThePlayer::Get()->GetOmniras() == 0;
  if (isRefilled) data.PowerCharges = MostCharges;
  SyncUp(true);
  return isRefilled;
}

void OverchargeController::Recharge() {
  int& charges = ThePlayer::Get()->data.PowerCharges;
  // Raises but never lowers: 2 charges become 5, while 7 stay 7.
  charges = std::max(charges, MostCharges);
  SyncUp(true);
}

// A map on top goes before the player's own charges. These may change meanwhile without being
// seen, and show again at the first sync without a map.
void OverchargeController::SyncUp(bool animate) {
  if (const std::shared_ptr<TreasureMap> map = ThePlayer::Get()->GetTopMap()) {
    const AugmentedWreckTemplate* wreck = map->GetMapType();
    OverchargeTrack->SetColors(Helpers::GetSimpleColorForWreck(wreck ? wreck->BaseWreck->WreckName : ""));
    OverchargeTrack->SetAmount(map->ChargesRemaining, map->TotalCharges);
  } else {
    constexpr Color green{0.17f, 1, 0.27f};
    OverchargeTrack->SetColors(green);
    OverchargeTrack->SetAmount(ThePlayer::Get()->data.PowerCharges, MostCharges, animate);
  }
}

}  // namespace omnira
