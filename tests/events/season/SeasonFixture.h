/*
 * Gives the season tests a player with known stocks, short ways to the quests and a calendar they
 * can move. Quests are named by day and index, both from 0, or by the card of their rarity on the
 * pass.
 */
#pragma once

#include "GameFixture.h"
#include "events/season/EventControllerForJinglesTwentyOne.h"
#include "events/season/QuestSlots.h"
#include "events/season/pass/EventBattlepassGui.h"
#include "foundation/NumberTexts.h"
#include "missions/records/MessageBase.h"
#include "state/stats/Stat.h"

namespace omnira {

// A player who has done an Omnira reset, on the eve of the season.
class SeasonFixture : public GameFixture {
 protected:
  using enum RarityClass;

  SeasonFixture() {
    Open("before-reset");
    ThePlayer::Get()->SetSimpleStat("LIFETIME-OmnirasPerformed", 1);
    Data().BankedTickets = 10;
    Data().BankedDust = 100;
  }

  static EventControllerForJinglesTwentyOne& Season() { return *EventControllerForJinglesTwentyOne::Get(); }
  static EventBattlepassGui& Pass() { return *EventBattlepassGui::Get(); }
  static EventQuestDisplay& Card(RarityClass rarity) {
    // Rarities on the cards start at 1, the displays at 0.
    return *Pass().EventQuestDisplays[std::size_t(rarity) - 1];
  }
  static EventQuestDefinition& Quest(int day, int index) {
    return *Data().EventQuestLookup[day][std::size_t(index)];
  }
  static MessageDefiner& Line(EventQuestDefinition& quest) { return quest.BaseMessage->definers[0]; }
  static std::pair<int, int> Slot(RarityClass rarity) {
    // An empty slot reads as (-1, -1), which no quest has.
    const QuestPointer slot = QuestSlots::Of(rarity).value_or(QuestPointer{-1, -1});
    return {slot.Day, slot.Index};
  }
  static int Jingle(int plain) { return Stat(FilterRequest::JingleValue, plain); }

  // In the afternoon. Only the season's calendar has moved.
  void ComeBackOnDay(int day) {
    // The calendar moves first, so that the return from the absence already finds the new day.
    Season().StartCalendarAt(DateTime::Local(2021, 12, 14, 15) + day * Helpers::OneDay);
    StayAway(1);
  }
  void OpenPass() {
    Pass().ShowYourselfYouCoward();
    Seconds(1.3);
  }
  void ClosePass() {
    Pass().CloseClick();
    Seconds(0.3);
  }
};

}  // namespace omnira
