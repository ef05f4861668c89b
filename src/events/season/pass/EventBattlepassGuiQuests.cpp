/*
 * Deals quests to the cards of the pass and trades a finished one for eXP. A deal notes the
 * season's day, lets the season push that day's quests forward, shows what the slots hold and then
 * fills the empty ones. Collecting empties a slot, starts the eXP and calls for the same filling a
 * moment later. Cards and QuestSlots::Rarities are matched by position, so their orders must
 * agree.
 */
#include "engine/tween/Tween.h"
#include "engine/ui/Layouts.h"
#include "events/season/EventControllerForJinglesTwentyOne.h"
#include "events/season/HiddenButton.h"
#include "events/season/QuestSlots.h"
#include "events/season/pass/EventBattlepassGui.h"
#include "foundation/DelayedCalls.h"
#include "foundation/Texts.h"
#include "shell/juice/Entrances.h"
#include "shell/juice/Jukebox.h"

namespace omnira {

void EventBattlepassGui::DealTodaysQuests() {
  openQuestDay_ = EventControllerForJinglesTwentyOne::Get()->GetDaysIntoEvent();
  MaybeForceDailyQuestsToTopOfStack();
  SyncToQuestStatus();
  RefreshQuests();
}

void EventBattlepassGui::MaybeForceDailyQuestsToTopOfStack() {
  for (const RarityClass rarity : QuestSlots::Rarities)
    EventControllerForJinglesTwentyOne::Get()->MaybeForcePushTodaysToTopOfStack(rarity);
}

void EventBattlepassGui::SyncToQuestStatus() {
  for (int slot = 0; const auto& card : EventQuestDisplays) {
    // Switches the card on, so it has to come before SyncToQuest, which switches it off again for
    // an empty slot.
    card->QuickAppear(slot + 1);
    card->SyncToQuest(QuestSlots::QuestIn(QuestSlots::Rarities[slot++]));
  }
}

void EventBattlepassGui::RefreshQuests() {
  for (int slot = 0; const auto& card : EventQuestDisplays) {
    // The slot is raised here already, so the calls below number the cards from 1, as
    // SyncToQuestStatus does.
    const RarityClass rarity = QuestSlots::Rarities[slot++];
    if (QuestSlots::QuestIn(rarity)) continue;
    if (const auto quest = GetReplacementQuest(openQuestDay_, rarity)) {
      // Taking the quest up sets where its count starts, which the card needs for the progress it
      // shows next.
      QuestSlots::TakeUp(*quest);
      card->SyncToQuest(quest);
      card->Appear(slot);
    } else {
      card->SyncToCheckBackLater();
      card->QuickAppear(slot);
    }
  }
  // The search may just have begun, and on some days it ends right here.
  qzCanvasManager& screens = *qzCanvasManager::Get();
  if (screens.IsLive()) HiddenButton::Get()->HiddenItemCheck(*screens.CanvasStack.back());
}

std::shared_ptr<EventQuestDefinition> EventBattlepassGui::GetReplacementQuest(int currentQuestDay,
                                                                              RarityClass rc) {
  return QuestSlots::FindNext(currentQuestDay, rc);
}

void EventBattlepassGui::NotifyQuestCollect(EventQuestDisplay& eqd) {
  // The card keeps its quest after collecting, so a second call finds it completed and pays
  // nothing.
  if (!eqd.SyncedQuest || eqd.SyncedQuest->status == EventQuestStatus::Completed) return;
  EventQuestDefinition& quest = *eqd.SyncedQuest;
  Jukebox::Get()->Play("Level_Select_1");
  ShowXpToast(eqd, quest.eXPProvided);
  eqd.Vanish();
  // Frees the slot before the delayed refresh, which would pass over it as filled.
  QuestSlots::Complete(quest);
  Start(XPBump(quest.eXPProvided));
  // As long as the scaling in Vanish takes, so the old card is gone before its place is dealt
  // again.
  Start(Helpers::CallThisMethodInSeconds([this] { RefreshQuests(); }, 0.3));
}

void EventBattlepassGui::ShowXpToast(const EventQuestDisplay& card, int xp) {
  SceneObject& toast = Layouts::Make("XpToast", &Object());
  Label* text = &toast.Get<Label>();
  text->SetText("+" + PlainText(xp) + "<size=50%>eXP</size>");
  toast.SetPosition(card.Object().Position());
  toast.SetLocalScale(0.3f);
  tween::ScaleTo(&toast, 1, 0.2f).With(Ease::OutBack);
  Glimpse(*text, {.In = 0.1f, .GoesAt = 1, .Out = 0.3f});
  // The text fades from 1 to 1.3 seconds, so the toast is destroyed just as it has become
  // invisible.
  tween::MoveLocalBy(&toast, {0, 100}, 1.3f).OnEnd({&toast, &SceneObject::Destroy});
}

}  // namespace omnira
