/*
 * Decides by league whether the idol is in play, and turns the focuses in its sockets into lasting
 * buffs. GetActiveMechanics is the one test behind both the page's visibility and the level-up
 * call, which wakes the idol through FocusLeaguePageController. ForceRefreshFocusBuffs builds the
 * socket buffs from nothing at each call, so it has to run again before a change of socket or
 * island level counts.
 */
#include "focus/idol/LeagueMechanicManager.h"

#include <algorithm>

#include "focus/idol/FocusInventory.h"
#include "focus/idol/FocusLeaguePageController.h"
#include "foundation/Texts.h"
#include "session/hud/BuffBar.h"
#include "state/player/ThePlayer.h"
#include "state/records/Buff.h"
#include "state/stats/BattlefieldFilter.h"

namespace omnira {
namespace {

// The name doubles as the identifier, so callers pass a different one for each buff.
void RegisterLastingBuff(const std::string& name, const std::string& tag, float value) {
  BattlefieldFilter::Get()->RegisterBuff(
      {.FriendlyName = name,
       .BuffSpriteName = "Treasure_Robot",
       .BuffIdentifier = name,
       .ExpiryType = BuffExpiryType::IndefiniteSpecial,
       .ExpiryValue = 999,
       .FilterTag = tag,
       .FilterValue = value,
       .CountsAsPersistentButBewareOnlyRespectedForMultiswithaPersistenceCheck = true});
}

}  // namespace

std::vector<LeagueMechanic> LeagueMechanicManager::GetActiveMechanics() {
  const ThePlayer& player = *ThePlayer::Get();
  const std::string& league = player.data.League;
  if (player.GetOmniras() == 0 || league.empty() || league == "Genesis") return {};
  return {LeagueMechanic::Focus};
}

bool LeagueMechanicManager::IsMechanicActive(LeagueMechanic mechanic) {
  return std::ranges::count(GetActiveMechanics(), mechanic) > 0;
}

int LeagueMechanicManager::GetLevelForForgeOp(ForgeOperation op) {
  using enum ForgeOperation;
  constexpr std::pair<ForgeOperation, int> Levels[] = {
      {Identify, 10}, {Sacrifice, 10}, {Twist, 12}, {Imbue, 14}, {Ascend, 22}, {Excise, 18}, {Sync, 10}};
  constexpr int LevelOfUnknown = 40;
  for (const auto& [operation, level] : Levels)
    if (operation == op) return level;
  return LevelOfUnknown;
}

void LeagueMechanicManager::SyncToActiveLeages() {
  FocusLeaguePageController::Get()->Object().SetActive(IsMechanicActive(LeagueMechanic::Focus));
}

void LeagueMechanicManager::NotifyIslandLevelUp(int level) {
  if (!IsMechanicActive(LeagueMechanic::Focus)) return;
  FocusLeaguePageController& page = *FocusLeaguePageController::Get();
  page.UpdateAvailability();
  // Equality, not "at least": the introduction starts on the one level that unlocks the heart
  // socket, while UpdateAvailability above runs at each level.
  if (level != GetHeartSlotUnlockIdolLevel()) return;
  BuffBar::Get()->SwitchToSmallScale();
  page.IntroduceYourself();
}

double LeagueMechanicManager::ForceRefreshFocusBuffs() {
  constexpr float MultiplierPerQuality = 0.6f;
  // Without this, mods of a focus that has left its socket would stay in force.
  BattlefieldFilter::Get()->ForceExpireFocusBuffs();
  int quality = 0;
  for (const IdolSocket& socket : IdolSockets) {
    const auto focus = FocusInventory::At(int(socket.Key));
    // A socket above the island level adds neither quality nor mods, even if it holds a focus.
    if (!focus || ThePlayer::Get()->data.CurrentAdvancementLevel < socket.UnlockLevel) continue;
    quality += focus->FocusQuality;
    for (int index = 1; const RolledFocusMod& mod : focus->RolledMods)
      RegisterIdolBuff(socket.BuffPrefix, mod, index++);
  }
  // Qualities are added up before they are multiplied: 2 and 1 give 1 + 0.6 * 3 = 2.8. With empty
  // sockets the result is 1.
  const float multiplier = 1 + MultiplierPerQuality * float(quality);
  RegisterLastingBuff("MasterIdolMulti", "GenericItemValueMulti", multiplier);
  return multiplier;
}

void LeagueMechanicManager::RegisterIdolBuff(std::string_view slotName, const RolledFocusMod& mod,
                                             int indexWithinSlot) {
  const std::string slot(slotName), index = PlainText(indexWithinSlot);
  // A prefix P yields P-1 for the first mod and P-S-1 for its secondary value, so the two never
  // share an identifier.
  RegisterLastingBuff(slot + "-" + index, mod.Template.ModFilterTag, mod.RolledPrimaryValue);
  if (!mod.Template.SecondaryFilterTag.empty())
    RegisterLastingBuff(slot + "-S-" + index, mod.Template.SecondaryFilterTag, mod.RolledSecondaryValue);
}

}  // namespace omnira
