/*
 * Looks after what the player has collected, from items and maps to focus slots and the contents
 * of the ticket machine. The amounts lie in data, and BattlefieldFilter supplies the limits and
 * boosts that apply to them. Combo percentages are summed in data and handed to the filter as
 * buffs, by RegisterAccumulator when one grows and by SyncAccumulators for the totals above zero.
 */
#include <algorithm>
#include <array>

#include "columns/records/ComboTemplate.h"
#include "columns/records/LootItemTemplate.h"
#include "columns/records/StattacoDefinition.h"
#include "engine/scene/Log.h"
#include "foundation/Rolls.h"
#include "foundation/definitions/Database.h"
#include "prestige/records/AdvancementLevelTemplate.h"
#include "shell/widgets/OverchargeController.h"
#include "state/player/FindOwned.h"
#include "state/player/ThePlayer.h"
#include "state/records/Buff.h"
#include "state/stats/BattlefieldFilter.h"

// What the player has collected.
namespace omnira {

namespace {

// A percentage that combos add up, shown as a buff that never ends.
struct Accumulator {
  ComboTemplate::ComboEffectType Type;
  // Points at the field of PlayerData that holds the sum, so one table row serves both for adding
  // to it and for building the buff.
  double PlayerData::* Total;
  const char *BuffIdentifier, *BuffSpriteName, *FilterTag, *FriendlyName;

  Buff MakeBuff(const PlayerData& player) const {
    return {.IsVisibleBuff = true,
            .FriendlyName = FriendlyName,
            .BuffSpriteName = BuffSpriteName,
            .BuffIdentifier = BuffIdentifier,
            .ExpiryType = BuffExpiryType::IndefiniteSpecial,
            .ExpiryValue = -1,
            .FilterTag = FilterTag,
            .FilterValue = static_cast<float>(player.*Total)};
  }
};

constexpr Accumulator Accumulators[] = {
    {ComboTemplate::BuildSpeed, &PlayerData::AccumulatorBuildSpeed, "BuildSpeedAccumulator", "UpgradeIcon",
     "CatalogBuildSpeedPercent", "Build Speed"},
    {ComboTemplate::ItemValue, &PlayerData::AccumulatorItemValue, "ItemValueAccumulator", "GoldIcon",
     "GenericItemValuePercent", "Income"},
    {ComboTemplate::TouchPower, &PlayerData::AccumulatorTouchPower, "TouchPowerAccumulator", "TouchPowerIcon",
     "TouchPowerPercent", "Touch Power"},
};

// From each of these island levels on, the launcher gains less distance.
struct DistanceModifier {
  int FromIslandLevel;
  double Value;
};
// Highest level first, because GetSlidingCastDistanceModifier takes the first row that is reached:
// level 25 misses 27 and gets 0.6. In rising order, level 27 would already stop at 0.8.
constexpr DistanceModifier SlidingDistanceModifiers[] = {{27, 0.4}, {24, 0.6}, {21, 0.7}, {18, 0.8}};

std::vector<int> EmptyFocusSlots(const PlayerData& player) {
  std::vector<int> empty;
  const int slots = BattlefieldFilter::Get()->AdvancedFilterTotalInventorySlots();
  // Slots count from 1 up to and including the total. A slot is empty when it has no entry or a
  // null one, and the rising order makes the front of the list the lowest empty slot.
  for (int slot = 1; slot <= slots; ++slot) {
    const auto* focus = player.FocusInventorySlots.Find(slot);
    if (!focus || !*focus) empty.push_back(slot);
  }
  return empty;
}

}  // namespace

int ThePlayer::GetInventoryCount(const LootItemTemplate& item) const {
  return data.Inventory.Get(item.DisplayName);
}

void ThePlayer::AddInventoryItem(const LootItemTemplate& item, int amount) {
  data.Inventory[item.DisplayName] += amount;
}

void ThePlayer::RemoveInventory(const LootItemTemplate& item, int amount) {
  const int held = GetInventoryCount(item);
  const std::string request =
      "Asked to remove " + std::to_string(amount) + " " + item.DisplayName + "s from inventory but ";
  if (held == 0) {
    Log::Warning(request + "have 0");
    return;
  }
  if (held < amount) Log::Warning(request + "only have " + std::to_string(held) + " setting to 0");
  // With 3 held and 5 asked for, 0 remain; the caller learns of the shortfall from the log alone.
  data.Inventory.Set(item.DisplayName, std::max(held - amount, 0));
}

void ThePlayer::AddComboInventory(const ComboTemplate& combo) {
  ++data.ComboInventory[combo.ComboName];
  Flush();
}

int ThePlayer::GetComboCount(std::string_view comboName) const {
  return data.ComboInventory.Get(comboName);
}

bool ThePlayer::ReceiveCombiner() {
  // There is room for one current combiner. A further one goes to the inventory, and false tells
  // the caller so.
  if (data.CurrentCombiner) {
    AddInventoryItem(Database::Get()->GetLootItemByName("Combiner"), 1);
    return false;
  }
  data.CurrentCombiner.emplace();
  return true;
}

void ThePlayer::RegisterAccumulator(ComboTemplate::ComboEffectType type, double value) {
  const auto accumulator = std::ranges::find(Accumulators, type, &Accumulator::Type);
  if (accumulator == std::end(Accumulators)) return;
  data.*accumulator->Total += value;
  // Built after the addition, so it carries the whole sum: from a total of 0, adding 5 and then 3
  // ends with a buff of 8, not of 3.
  Buff buff = accumulator->MakeBuff(data);
  buff.CountsAsPersistentButBewareOnlyRespectedForMultiswithaPersistenceCheck =
      type == ComboTemplate::ItemValue;
  BattlefieldFilter::Get()->RegisterBuff(buff);
}

void ThePlayer::SyncAccumulators() {
  for (const Accumulator& accumulator : Accumulators)
    if (data.*accumulator.Total > 0) BattlefieldFilter::Get()->RegisterBuff(accumulator.MakeBuff(data));
}

void ThePlayer::AddTicketMachineContents(int tickets) {
  BattlefieldFilter& filter = *BattlefieldFilter::Get();
  // The boost applies to the new tickets alone, before the cap. With 90 inside, 20 after the boost
  // and a capacity of 100, the machine holds 100 and the other 10 are lost.
  const long long contents =
      0LL + data.TicketMachineContents + filter.AdvancedFilterMachineTicketBoost(tickets);
  const long long capacity = filter.AdvancedFilterPiggyCapacity(-1);
  data.TicketMachineContents = static_cast<int>(std::min(contents, capacity));
  Flush();
}

bool ThePlayer::IsTicketMachineFull() const {
  return data.TicketMachineContents >= BattlefieldFilter::Get()->AdvancedFilterPiggyCapacity(-1);
}

void ThePlayer::PushHook(std::shared_ptr<TreasureMap> map) {
  // The front is the top of the stack, where GetTopMap looks. SyncUp follows the insertion, and is
  // left out while there is no controller.
  data.MapStack.insert(data.MapStack.begin(), std::move(map));
  if (const auto& charges = OverchargeController::Get()) charges->SyncUp(false);
}

std::shared_ptr<TreasureMap> ThePlayer::GetTopMap() const {
  return data.MapStack.empty() ? nullptr : data.MapStack.front();
}

int ThePlayer::GetEmptySlotForIncomingFocus() const {
  const std::vector<int> empty = EmptyFocusSlots(data);
  return empty.empty() ? -1 : empty.front();
}

int ThePlayer::GetEmptySlotCount() const {
  return static_cast<int>(EmptyFocusSlots(data).size());
}

std::vector<const StattacoDefinition*> ThePlayer::GetUnlockedButUnclaimedStattacos() const {
  const int head = GetAdvancementLevel().HeadStattaco;
  Log::Info("bx0 head stattaco is " + std::to_string(head));
  std::vector<const StattacoDefinition*> stattacos;
  // Ids run from 1, and those that the database doesn't know are passed over. With a head of 4 and
  // id 2 claimed, the answer is 1, 3 and 4 in that order.
  for (int id = 1; id <= head; ++id)
    if (!data.ClaimedStattacos.Has(id))
      if (const auto* stattaco = FindOwned(Database::Get()->StattacoLookup, id))
        stattacos.push_back(stattaco);
  return stattacos;
}

const AdvancementLevelTemplate& ThePlayer::GetAdvancementLevel() const {
  return Database::Get()->GetAdvancementLevelByIndex(data.CurrentAdvancementLevel);
}

double ThePlayer::GetSlidingCastDistanceModifier() const {
  for (const auto& [fromIslandLevel, value] : SlidingDistanceModifiers)
    if (data.CurrentAdvancementLevel >= fromIslandLevel) return value;
  return 1;
}

bool ThePlayer::ShouldSpawnRecharge() const {
  // Tested from left to right, so nothing is rolled while two or more charges are left.
  return data.PowerCharges <= 1 && Helpers::Happens(10) && GetOmniras() > 0;
}

void ThePlayer::SetLauncherRank(int rank) {
  data.LauncherQuality = rank;
  Flush();
}

void ThePlayer::SetLastCastDistance(int distance) {
  data.LastCastDistance = distance;
  Flush();
}

void ThePlayer::RemoveBuff(std::string_view buffIdentifier) {
  // A buff that isn't active throws here, so the lookup is updated just after a real removal.
  if (!data.ActiveBuffs.Remove(buffIdentifier)) throw KeyNotFound(std::string(buffIdentifier));
  BattlefieldFilter::Get()->UpdateBuffEffectLookup();
}

}  // namespace omnira
