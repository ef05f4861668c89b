/*
 * Runs one season for the player: it starts it, deals a month of quests from a fixed seed, grants
 * the pass and takes the season's buffs away at the end. The rising edge sends a tip and goes
 * through ForcefulActivateSeasonOfJingles, which resets the season's part of the player's record
 * before it deals and grants anew. Quests live in a lookup by day and index, and the slots of each
 * rarity only point into it. The hiding places come from a separate seed and aren't stored in the
 * record.
 */
#include "events/season/EventControllerForJinglesTwentyOne.h"

#include <string>

#include "engine/scene/Log.h"
#include "events/season/EventQuest.h"
#include "events/season/QuestSlots.h"
#include "events/season/shop/JingleShoppe.h"
#include "foundation/SeededRandom.h"
#include "foundation/Texts.h"
#include "missions/mailbox/MessageController.h"
#include "missions/records/MessageBase.h"
#include "shell/juice/Jukebox.h"
#include "state/player/ThePlayer.h"
#include "state/records/Buff.h"
#include "state/stats/BattlefieldFilter.h"

namespace omnira {
namespace {

using Quests = std::vector<std::shared_ptr<EventQuestDefinition>>;

// The mark is part of the buff's identifier, as in "JingleEventPass-EVENTBOUND". A buff without it
// neither ends with the season nor is carried over an ascension by it.
bool IsSeasonBound(std::string_view buffIdentifier) {
  return Contains(buffIdentifier, "EVENTBOUND");
}

// Seven quests a day. Each one's index must equal its place in the list, since slots find it by
// that: the login quest is 0, the search 1, and the dealt ones 2 to 6.
Quests DealDay(SeededRandom& random, int day) {
  using enum RarityClass;
  const auto search = EventQuest::GenerateQuestForcedObjective(
      random, Common, day, 1, PerformanceMissionObservationTarget::HiddenItemsFound);
  search->eXPProvided = 50;
  search->IsRecoverable = false;

  Quests quests{EventQuest::GenerateLoginQuest(day, 0), search};
  // A day is worth 50 + 50 + 30 + 30 + 60 + 60 + 200 = 480 points.
  for (const RarityClass rarity : {Common, Common, Uncommon, Uncommon, Rare})
    quests.push_back(EventQuest::GenerateEventQuest(random, rarity, day, int(quests.size())));
  return quests;
}

}  // namespace

void EventControllerForJinglesTwentyOne::InitState() {
  CreateBattlepassTiers();
  if (JingleShoppeOptions.empty()) CreateShoppeDefinitions();
}

void EventControllerForJinglesTwentyOne::DoRisingEdge() {
  MessageController::Get()->SendTip("The Riduzo vu Zizoziv has begun!");
  ForcefulActivateSeasonOfJingles();
}

void EventControllerForJinglesTwentyOne::ForcefulActivateSeasonOfJingles() {
  PlayerData& data = ThePlayer::Get()->data;
  data.ActiveEvent = Key;
  // A slot holds only a day and an index, so it is emptied before the lookup behind it is dealt
  // again.
  for (const RarityClass rarity : QuestSlots::Rarities) QuestSlots::Of(rarity).reset();
  data.CurrentEventXP = 260;
  data.hasEventPassForThisEvent = true;
  data.LastEventTierClaimed = 0;
  GenerateQuestLookupAndCopyToPlayerData();
  Jukebox::Get()->Play("sleighbells_shake_04");
  DoSeasonInit();
  GrantSeasonPass();
  ThePlayer::Get()->Flush();
}

void EventControllerForJinglesTwentyOne::GrantSeasonPass() {
  PlayerData& data = ThePlayer::Get()->data;
  ThePlayer::Get()->AddTickets(5000);
  ThePlayer::Get()->AddDust(1000);
  ++data.TrinketInventory["Fruit Bowl-BronzeTrinket"];
  BattlefieldFilter::Get()->RefreshTrinkets();
  BattlefieldFilter::Get()->RegisterBuff({.BuffIdentifier = "JingleEventPass-EVENTBOUND",
                                          .ExpiryType = BuffExpiryType::IndefiniteSpecial,
                                          .FilterTag = "JingleValueMulti",
                                          .FilterValue = 2,
                                          .PersistThroughOmnira = true});
  ThePlayer::Get()->ForceFlush(true);
}

void EventControllerForJinglesTwentyOne::DoSeasonInit() {
  Log::Info("si.. season init");
  CreateBattlepassTiers();
  for (const RarityClass rarity : QuestSlots::Rarities) MaybeForcePushTodaysToTopOfStack(rarity);
  Log::Info("si..done");
}

void EventControllerForJinglesTwentyOne::DoFallingEdge() {
  MessageController::Get()->SendTip("The Riduzo vu Zizoziv has finished");
  // The identifiers are copied first, so that no buff is removed while the loop is still going
  // through them.
  std::vector<std::string> bound;
  for (const auto& [identifier, buff] : ThePlayer::Get()->data.ActiveBuffs)
    if (IsSeasonBound(identifier)) bound.push_back(identifier);
  for (const std::string& identifier : bound) ThePlayer::Get()->RemoveBuff(identifier);
}

// `fresh` must already hold the quests of each day that a slot points to, because `at` throws when
// the index isn't there. Only quests now in a slot are replaced, by versions fit for counters that
// start from nothing.
void EventControllerForJinglesTwentyOne::CarryIntoNewLifetime(const PlayerData& live, PlayerData& fresh) {
  for (const auto& [identifier, buff] : live.ActiveBuffs)
    if (IsSeasonBound(identifier)) fresh.ActiveBuffs.Set(identifier, buff);
  JingleShoppe::KeepCards(live, fresh);
  // The others begin to count when they come into their slots.
  for (const RarityClass rarity : QuestSlots::Rarities)
    if (const auto quest = QuestSlots::QuestIn(rarity))
      fresh.EventQuestLookup[quest->MyDay].at(std::size_t(quest->MyIndex)) =
          QuestSlots::ForEmptyCounters(*quest);
}

std::vector<HiddenLocation> EventControllerForJinglesTwentyOne::CreateHiddenLocations() {
  constexpr int Days = 28, Screens = 15, Spot = 5;
  SeededRandom random(20211225);
  // This draw is thrown away, but it shifts all that follow; without it every day's place would
  // change.
  random.Next(0, 5);
  std::vector<HiddenLocation> locations;
  for (int day = 0; day < Days; ++day) locations.push_back({random.Next(1, Screens + 1), Spot});
  return locations;
}

std::optional<HiddenLocation> EventControllerForJinglesTwentyOne::GetCurrentHiddenLocation() const {
  static const std::vector<HiddenLocation> locations = CreateHiddenLocations();
  const int day = GetDaysIntoEvent();
  // The list has 28 days, numbered 0 to 27; before and after them nothing is hidden.
  if (day < 0 || day >= std::ssize(locations)) return {};
  return locations[std::size_t(day)];
}

void EventControllerForJinglesTwentyOne::GenerateQuestLookupAndCopyToPlayerData() {
  constexpr int Days = 30;
  // One generator runs through all days, so an extra draw on one day changes the quests of every
  // later day. The fixed seed makes each call deal the same ones.
  SeededRandom random(202112257);
  auto& lookup = ThePlayer::Get()->data.EventQuestLookup;
  lookup.Clear();
  for (int day = 0; day < Days; ++day) {
    lookup.Set(day, DealDay(random, day));
    Log::Info("DAY " + PlainText(day));
    for (const auto& quest : lookup.At(day))
      Log::Info(PlainText(quest->eXPProvided) + " for " + quest->BaseMessage->UpperText);
  }
}

std::shared_ptr<EventQuestDefinition> EventControllerForJinglesTwentyOne::GetTodaysUncompletedQuest(
    int currentQuestDay, RarityClass rc) {
  const auto quest = QuestSlots::FindNext(currentQuestDay, rc);
  // FindNext may answer with a quest of another day, which counts as none here.
  return quest && quest->MyDay == currentQuestDay ? quest : nullptr;
}

void EventControllerForJinglesTwentyOne::MaybeForcePushTodaysToTopOfStack(RarityClass rc) const {
  const auto current = QuestSlots::QuestIn(rc);
  const auto today = GetTodaysUncompletedQuest(GetDaysIntoEvent(), rc);
  // Nothing is moved when the slot is empty, when today has no open quest, or when today's is
  // already in the slot.
  if (!current || !today || current == today) return;
  current->status = EventQuestStatus::Backgrounded;
  current->QuestProgressWhenBackground = QuestSlots::ProgressOf(*current);
  QuestSlots::CountFromNow(*today);
  // The slot is switched last, after the old quest has stored its progress and today's has been
  // set to count from now.
  QuestSlots::Of(rc) = QuestPointer{today->MyDay, today->MyIndex};
}

}  // namespace omnira
