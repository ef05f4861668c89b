/*
 * Collects what the player is owed before a run ends: the boxes and combos of a pending catch,
 * drops and letters. Pack walks the stored lists and hands each entry to a helper for its kind,
 * which pays the player or, for eggs, rolls them for the next start.
 */
#include "prestige/reset/Luggage.h"

#include "cast/records/AugmentedPullableTemplate.h"
#include "cast/records/HintedCatch.h"
#include "cast/records/PullableTemplate.h"
#include "columns/combos/ComboBatch.h"
#include "columns/loot/FoundItem.h"
#include "columns/loot/LootCollecting.h"
#include "columns/records/AugmentedWreckTemplate.h"
#include "columns/records/ComboTemplate.h"
#include "engine/scene/Guard.h"
#include "missions/mailbox/LetterRewards.h"
#include "missions/records/MessageBase.h"
#include "missions/records/MotdGrant.h"
#include "pets/eggs/EggHatchAnimator.h"
#include "state/player/FindOwned.h"
#include "state/player/ThePlayer.h"
#include "state/records/GainKind.h"

namespace omnira {
namespace {

PlayerData& Data() {
  return ThePlayer::Get()->data;
}

void PackBox(const HintedPullable& box) {
  const Database& database = *Database::Get();
  const auto* kind = FindOwned(database.AugmentedPullables, box.PT);
  // A box without a known wreck still gives its items, with WreckOfBox null; names without a
  // template are skipped.
  const auto* wreck = kind ? database.GetWreckByName(kind->BaseTemplate->PrimaryTag) : nullptr;
  for (std::size_t i = 0; i < box.items.size(); ++i)
    if (const auto* item = FindOwned(database.LootItemTemplates, box.items[i]))
      LootCollecting::Keep({.Item = *item,
                            .WreckOfBox = wreck ? wreck->BaseWreck : nullptr,
                            .IsShiny = box.LookOf(i) == ItemLook::Shiny,
                            .TrinketLevel = box.LookOf(i) == ItemLook::BronzeTrinket ? 1 : 0});
}

// They enter the collection. Of what they pay, only the percentages can last.
void PackCombos(const HintedCatch& pendingCatch) {
  for (const OwedGain& gain : ComboBatch::CountUnseen(pendingCatch.ComboItemsClaimedThisCatch))
    if (gain.Kind == GainKind::Accumulator)
      ThePlayer::Get()->RegisterAccumulator(ComboTemplate::ComboEffectType(gain.Type), gain.Amount);
}

void PackLetter(const MessageBase& letter) {
  if (letter.ViewedState == MessageViewedState::Final || !LetterRewards::AreFree(letter)) return;
  LetterRewards rewards = LetterRewards::In(letter);
  // Gold has to be zeroed before Pay, as it would otherwise be paid out with the rest.
  rewards.Gold = 0;
  rewards.Pay();
  if (rewards.Egg) EggHatchAnimator::RollForNextStart(*rewards.Egg);
}

void PackDrop(const OwedGain& owed) {
  if (owed.Kind != GainKind::LiveDrop || owed.Name.empty()) return;
  const auto* item = FindOwned(Database::Get()->LootItemTemplates, owed.Name);
  if (!item) return;
  // Eggs go to the hatching instead of the inventory, so the return here keeps them from being
  // added as well.
  if (item->HasIdentityTag("Egg")) return EggHatchAnimator::RollForNextStart(*item);
  ThePlayer::Get()->AddInventoryItem(*item, 1);
}

}  // namespace

void Luggage::Pack() {
  if (auto& pendingCatch = Data().nPendingCatch) {
    // Guarded one by one, so a box that fails doesn't keep the others, the combos or the letters
    // from being packed. Pack doesn't empty the lists itself, so it is meant for one call per run.
    for (const auto& box : pendingCatch->HintedPullables) RunGuarded([&] { PackBox(*box); });
    RunGuarded([&] { PackCombos(*pendingCatch); });
  }
  for (const auto& owed : Data().OwedGains) RunGuarded([&] { PackDrop(*owed); });
  for (const auto& letter : Data().ActiveMessages)
    if (!MotdGrant::IsIn(*letter)) RunGuarded([&] { PackLetter(*letter); });
}

}  // namespace omnira
