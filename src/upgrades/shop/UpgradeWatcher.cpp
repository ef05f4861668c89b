/*
 * Unlocks upgrade cards once the player's counters reach what the cards ask for. DoInit files the
 * undiscovered cards in TheGreatEye by counter, sorted by the value required, and replays the
 * saved counters silently to catch up. NotifyUnlockEvent takes the cards that a new value reaches
 * off their list, and DoUnlock records the status, announces the card where that is wanted and
 * fires the event that the shop listens to. Apart from this, DoBiomeCoinBoost pays out gold in
 * bursts for a wreck.
 */
#include "upgrades/shop/UpgradeWatcher.h"

#include <algorithm>
#include <cmath>
#include <utility>

#include "cast/records/AugmentedPullableTemplate.h"
#include "columns/loot/Coinsplosion.h"
#include "columns/records/AugmentedWreckTemplate.h"
#include "columns/records/LootItemTemplate.h"
#include "columns/records/WreckTemplate.h"
#include "engine/scene/Log.h"
#include "engine/scene/Random.h"
#include "engine/scene/Time.h"
#include "foundation/Texts.h"
#include "foundation/definitions/Database.h"
#include "prestige/records/AdvancementLevelTemplate.h"
#include "shell/bus/EventPublisher.h"
#include "shell/input/DeveloperKeys.h"
#include "shell/screens/Bossman.h"
#include "state/player/PendingGains.h"
#include "state/player/ThePlayer.h"
#include "state/records/Counters.h"
#include "upgrades/cards/UpgradeUnlockedNotification.h"
#include "upgrades/records/UpgradeStatus.h"
#include "upgrades/records/UpgradeTemplate.h"

namespace omnira {
namespace {

bool WaitsForLess(const UpgradeTemplate* a, const UpgradeTemplate* b) {
  const double first = a->UpgradeRequirementValue, second = b->UpgradeRequirementValue;
  // NaN goes to the front and counts as equal to itself, because a plain comparison with it would
  // give the sort no valid order.
  return first < second || (std::isnan(first) && !std::isnan(second));
}

// Cards leave the list before they unlock, since an unlock may write counters in its turn.
const UpgradeTemplate* TakeReached(std::vector<const UpgradeTemplate*>& waiting, double value) {
  // Relies on the sorting, as only the front is looked at. With 5, 10 and 20 waiting, a value of
  // 12 gives out 5, then 10, then nothing. A requirement of NaN isn't greater than any value, so
  // it is taken at once.
  if (waiting.empty() || waiting.front()->UpgradeRequirementValue > value) return nullptr;
  const UpgradeTemplate* card = waiting.front();
  waiting.erase(waiting.begin());
  return card;
}

const UpgradeTemplate* TakeEqual(std::vector<const UpgradeTemplate*>& waiting, double value) {
  // Searches the whole list for the very number; a requirement of NaN equals nothing and is never
  // found.
  const auto found = std::ranges::find(waiting, value, &UpgradeTemplate::UpgradeRequirementValue);
  if (found == waiting.end()) return nullptr;
  const UpgradeTemplate* card = *found;
  waiting.erase(found);
  return card;
}

constexpr int CoinsOfBurst = 10;

PendingGains::Gain PromiseGold(double amount) {
  return PendingGains::Get()->Promise({.Kind = GainKind::Gold, .Amount = amount});
}

double RollDoubledItem(int wreckID) {
  const auto* box = Database::Get()->GetWreckByIndex(wreckID).RollPrimaryPullable(-1, false);
  // An item worth 30 gives 60. Without a box the amount is 0, and the burst still has its coins.
  return box ? 2 * box->RollLootItem().GetSingleValue() : 0;
}

}  // namespace

void UpgradeWatcher::DoInit() {
  auto& changes = ThePlayer::Get()->CounterChanged;
  // Keeps a second DoInit from subscribing twice.
  changes.Remove(this);
  changes.Add({this, &UpgradeWatcher::OnCounterChanged});
  LoadUpgrades();
  // Runs before the general check, so that cards it marks as purchased are among the statuses
  // replayed there.
  SafetyCheckAdvancementLevelBasedUpgrades();
  SafetyCheckUpgrades();
}

void UpgradeWatcher::LoadUpgrades() {
  TheGreatEye.Clear();
  for (const auto& [name, card] : Database::Get()->UpgradeTemplates)
    if (!ThePlayer::Get()->HasDiscoveredUpgrade(*card)) TheGreatEye[card->UpgradeRequirement].push_back(card);
  for (auto& [counter, waiting] : TheGreatEye) std::ranges::stable_sort(waiting, WaitsForLess);
}

void UpgradeWatcher::SafetyCheckAdvancementLevelBasedUpgrades() {
  ThePlayer& player = *ThePlayer::Get();
  for (const auto& [number, level] : Database::Get()->AdvancementLevels) {
    if (level->AdvancementLevel > player.data.CurrentAdvancementLevel || level->RewardType != "Card")
      continue;
    if (player.HasFullyClaimedUpgrade(level->RewardString)) continue;
    Log::Info("AL Safety Unlock on " + level->RewardString);
    player.UpdateUpgradeStatus(Database::Get()->GetUpgradeByName(level->RewardString),
                               UpgradeStatus::Purchased);
  }
}

void UpgradeWatcher::SafetyCheckUpgrades() {
  const PlayerData& data = ThePlayer::Get()->data;
  const auto replay = [this](std::string_view counter, double value) {
    NotifyUnlockEvent(counter, value, {}, true);
  };
  replay(Counters::LifetimeCasts, data.LifetimeCasts);
  replay(ExperienceReached, data.CurrentLauncherExperience);
  for (const auto& [counter, value] : data.SimpleStatCounters) replay(counter, value);
  for (const auto& [counter, value] : data.SimpleDoubleCounters) replay(counter, value);
  // Loops over a copy, because the unlocks set off by the replay write to the statuses themselves.
  for (const auto statuses = data.UpgradeStatus; const auto& [name, status] : statuses) {
    if (status != UpgradeStatus::Purchased) continue;
    if (const UpgradeTemplate* card = Database::Get()->UpgradeTemplates.Get(name))
      replay(Counters::OwnedUpgrade, card->UpgradeID);
    else
      Log::Error("Failed to safefy enable " + name + " ignoring...");
  }
  // What counts is how many strings are held: three of them replay as 3.
  for (const auto& [counter, values] : data.StringStatCounters) replay(counter, double(values.Size()));
}

void UpgradeWatcher::NotifyUnlockEvent(std::string_view eventName, double newValue,
                                       std::string_view notifierSourceHint, bool silent) {
  Waiting* waiting = TheGreatEye.Find(eventName);
  // NaN has to stop here, since TakeReached would find no requirement greater than it and give out
  // every card on the list.
  if (!waiting || waiting->empty() || std::isnan(newValue)) return;
  // The first pet unlocks nothing; at the second, cards that ask for 1 and those that ask for 2
  // come together.
  if (eventName == Counters::LifetimePetsHatched && newValue == 1) return;
  // These events carry the number of a thing and not an amount: wreck 7 must not unlock the cards
  // of wrecks 1 to 6.
  const bool isExact =
      Contains(eventName, Counters::WreckDiscovered) || Contains(eventName, Counters::OwnedUpgrade);
  const auto take = isExact ? TakeEqual : TakeReached;
  while (const UpgradeTemplate* card = take(*waiting, newValue)) DoUnlock(*card, notifierSourceHint, silent);
}

void UpgradeWatcher::DoUnlock(const UpgradeTemplate& watch, std::string_view notifierSourceHint,
                              bool silent) {
  ThePlayer& player = *ThePlayer::Get();
  const bool isMerchants = watch.UpgradeCardType == CardType::Rara;
  // A card may have been discovered since LoadUpgrades filed it, for instance by the check of
  // advancement levels. Its status is then left alone, so that Purchased doesn't fall back.
  if (player.HasDiscoveredUpgrade(watch))
    Log::Error("Im supposed to unlock this upgrade but AFAICS, its alredy unlocked");
  else
    player.UpdateUpgradeStatus(
        watch, isMerchants ? UpgradeStatus::RaraUnlocked : UpgradeStatus::DiscoveredAndPendingDeckAdd);

  if (isMerchants || silent || notifierSourceHint == BreakpointUpgrade)
    Log::Info("Silently unlocking " + watch.UpgradeName);
  else
    Tell(watch);
  // Fired for silent unlocks too; only the notification is left out for those.
  EventPublisher::Get()->FireUpgradeUnlocked(watch, notifierSourceHint);
}

// A deep throw unlocks cards by the dozen. Who would be heard too late speaks for all that follow.
void UpgradeWatcher::Tell(const UpgradeTemplate& card) {
  constexpr float LongestDelay = 1.5f;
  // With a spacing of 0.5, say, cards wait 0, 0.5, 1, 1.5 and 2 seconds. The fifth is the first
  // beyond the limit, so the sixth is added to it for as long as it accepts more.
  if (lastInRow_ && lastInRow_->SpeakForOneMore()) return;
  auto& news = UpgradeUnlockedNotification::Announce(card, runningNotificationDelay_);
  lastInRow_ = runningNotificationDelay_ > LongestDelay ? &news : nullptr;
  runningNotificationDelay_ += UpgradeUnlockedNotification::SpacingSeconds;
}

void UpgradeWatcher::OnStep() {
  // The queue drains in real time and stops at zero, so after a pause the next notification comes
  // at once.
  runningNotificationDelay_ = std::max(0.f, runningNotificationDelay_ - Time::RealDelta());
  if (!DeveloperKeys::Pressed(Key{'u'})) return;
  const Waiting* waiting = TheGreatEye.Find(Counters::CatapultDistanceReached);
  if (waiting && !waiting->empty()) DoUnlock(*waiting->front(), {}, false);
}

void UpgradeWatcher::DoBiomeCoinBoost(const WreckTemplate& wreck) {
  if (wreck.IsProperWreck && !wreck.IsPhantomWreck) Start(SuperSplosion(wreck.WreckID));
}

// The deeper the biome, the more bursts.
Routine UpgradeWatcher::SuperSplosion(int wreckID) {
  std::vector<std::pair<PendingGains::Gain, PendingGains::Gain>> bursts;
  // One burst for each number: wreck 3 gives three, wreck 0 none. Items are rolled and gains
  // promised before the first wait, so the amounts are settled before anything is seen.
  for (int i = 0; i < wreckID; ++i)
    bursts.emplace_back(PromiseGold(CoinsOfBurst), PromiseGold(RollDoubledItem(wreckID)));
  for (const auto& [coins, item] : bursts) {
    Coinsplosion::CreateOnScreen(Bossman::Get()->Screens->EphemeralOverlayParent->Position())
        .Go(CoinsOfBurst, coins);
    co_await Seconds{Random::Looks().Range(0.05, 0.12)};
    // The coins go along with their burst, while the gold of the item is paid a moment later.
    item.Pay();
  }
}

}  // namespace omnira
