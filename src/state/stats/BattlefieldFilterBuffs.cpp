// Buffs: how they come, count and go.

#include <algorithm>
#include <string>
#include <utility>
#include <vector>

#include "engine/scene/Log.h"
#include "foundation/Texts.h"
#include "foundation/definitions/PotionTemplate.h"
#include "shell/bus/EventPublisher.h"
#include "shell/bus/StringEvents.h"
#include "state/player/ThePlayer.h"
#include "state/records/Buff.h"
#include "state/records/BuffIdentifiers.h"
#include "state/stats/BattlefieldFilter.h"
#include "state/stats/RunningBuff.h"

namespace omnira {

void BattlefieldFilter::RegisterBuff(Buff buff) {
  const auto added = std::make_shared<Buff>(std::move(buff));
  // The old buff under this identifier, or null. Holding it here keeps it alive while the
  // listeners of BuffRegistered look at it.
  const auto replaced = std::exchange(ThePlayer::Get()->data.ActiveBuffs[added->BuffIdentifier], added);
  // Before the events, so that whoever asks for a value in answer to them gets it with the new
  // buff.
  UpdateBuffEffectLookup();
  BuffRegistered(added, replaced.get());
  DoEventChecks(added->FilterTag);
  UpdateMaximums(added->FilterTag);
}

void BattlefieldFilter::UpdateBuffEffectLookup() {
  ++changes_;
  // Only tags that had buffs last time need clearing. One with two buffs is listed twice, and
  // clearing it again changes nothing.
  for (StatTag* tag : buffedTags_) {
    tag->Buffs.clear();
    tag->BuffSum = 0;
  }
  buffedTags_.clear();
  for (const auto& [identifier, buff] : ThePlayer::Get()->data.ActiveBuffs) {
    StatTag& tag = tags_[buff->FilterTag];
    tag.Buffs.push_back(buff);
    // Buffs on the same tag add up: 10 and 25 make 35.
    tag.BuffSum += buff->FilterValue;
    buffedTags_.push_back(&tag);
  }
}

void BattlefieldFilter::NotifyCastLifecycleComplete() {
  // Gathered first, so every buff that runs by casts has been counted down before anybody hears
  // that one has ended. The pointers also keep the buffs alive once they are off the player's
  // record.
  std::vector<std::shared_ptr<Buff>> expired;
  for (const auto& [identifier, buff] : ThePlayer::Get()->data.ActiveBuffs) {
    if (buff->ExpiryType != BuffExpiryType::Casts) continue;
    buff->ExpiryValue -= 1;
    // The count is a float, so a small remainder passes for zero. A buff for 3 casts goes 2, 1, 0
    // and ends with the third.
    if (buff->ExpiryValue <= 0.1f) expired.push_back(buff);
  }
  for (const auto& buff : expired) {
    Log::Info("expiring " + buff->DebugString());
    Expire(*buff);
  }
}

void BattlefieldFilter::Expire(const Buff& buff) {
  // Removed before anybody is told. The buff is read again afterwards, so the caller must hold a
  // pointer of its own to it.
  ThePlayer::Get()->RemoveBuff(buff.BuffIdentifier);
  NotifyBuffTimeExpired(buff);
}

void BattlefieldFilter::NotifyBuffTimeExpired(const Buff& buff) {
  DoEventChecks(buff.FilterTag);
  BuffEnded(buff);
}

// What it ate and its fevers go on.
void BattlefieldFilter::ForceExpireBuffsForPet(std::string_view petName) {
  ThePlayer& player = *ThePlayer::Get();
  for (const char* kind : BuffIdentifiers::OfVisit) {
    const auto* held = player.data.ActiveBuffs.Find(std::string(petName) + kind);
    // A copy of the pointer, because the entry that held points to goes away in Expire. Kinds that
    // aren't running are passed over.
    if (const std::shared_ptr<Buff> buff = held ? *held : nullptr) Expire(*buff);
  }
  player.Flush();
}

void BattlefieldFilter::ForceExpireFocusBuffs() {
  constexpr std::string_view slots[] = {"HeartFocus", "FirstActionFocus", "SecondActionFocus", "SoulFocus",
                                        "MindFocus"};
  ThePlayer& player = *ThePlayer::Get();
  for (const auto& [identifier, buff] : player.data.ActiveBuffs) {
    if (std::ranges::none_of(slots, [&](std::string_view slot) { return Contains(identifier, slot); }))
      continue;
    // Not by way of Expire, whose tag checks could fire the events below for each buff.
    player.RemoveBuff(identifier);
    BuffEnded(*buff);
  }
  // Once for all of them.
  EventPublisher::Get()->FireUpgradeCostsChanged();
  EventPublisher::Get()->FireGeneratorChanged();
  player.Flush();
}

void BattlefieldFilter::ProcessPotion(const PotionTemplate& potion) {
  // Duration is in minutes: 10 become 600 seconds before the bonuses.
  const auto seconds = float(SimpleFilter(FilterRequest::PotionDuration, potion.Duration * 60));
  // Drinking again doesn't add up, the longer time wins: with 400 seconds left a potion of 600
  // runs for 600, with 900 left it stays at 900.
  Buff buff{.IsVisibleBuff = true,
            .FriendlyName = potion.PotionName,
            .BuffSpriteName = potion.PotionSpriteName,
            .BuffIdentifier = potion.PotionName,
            .ExpiryType = BuffExpiryType::Time,
            .ExpiryValue = std::max(seconds, LeftOfBuff(potion.PotionName)),
            .FilterTag = potion.TagProvided,
            .FilterValue = float(potion.TagValue)};
  RegisterBuff(buff);
  if (potion.SecondaryTag.empty()) return;
  // The second effect needs an identifier of its own, or it would replace the first. It keeps the
  // same time and stays hidden, so the player sees one buff for one potion.
  buff.IsVisibleBuff = false;
  buff.FriendlyName = buff.BuffIdentifier = potion.PotionName + "Secondary";
  buff.FilterTag = potion.SecondaryTag;
  buff.FilterValue = float(potion.SecondaryValue);
  RegisterBuff(buff);
}

void BattlefieldFilter::ProlongTrailCollector(int seconds) {
  // Unlike a potion this adds to the time left: 120 seconds and 300 more make 420. The value of 1
  // on its tag is what MasterTrailEnabled looks for.
  RegisterBuff({.IsVisibleBuff = true,
                .FriendlyName = "Trail Collector",
                .BuffSpriteName = "Treasure_PerkSpecial",
                .BuffIdentifier = BuffIdentifiers::TrailCollector,
                .ExpiryType = BuffExpiryType::Time,
                .ExpiryValue = LeftOfBuff(BuffIdentifiers::TrailCollector) + float(seconds),
                .FilterTag = "MasterTrailEnabledFlat",
                .FilterValue = 1});
}

void BattlefieldFilter::UpdateTrailCollector(int seconds) {
  ProlongTrailCollector(SimpleFilter(FilterRequest::TrailBonusTime, seconds));
  EventPublisher::Get()->FireSimpleStringEvent(StringEvents::GotTrailCollector);
}

}  // namespace omnira
