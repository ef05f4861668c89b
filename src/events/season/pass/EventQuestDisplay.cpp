/*
 * Shows one quest as a card, with either its progress or the button to collect it. SyncToQuest
 * sets the content and has QuestSlots check the goal; a press hands the card to the pass, which
 * pays and lets it vanish. A null quest stands for nothing to offer. Content and movement are
 * separate, and each movement first stops the one before, so that two never pull at the same
 * scale, tilt or alpha.
 */
#include "events/season/pass/EventQuestDisplay.h"

#include <utility>

#include "engine/tween/Tween.h"
#include "events/season/QuestSlots.h"
#include "events/season/pass/EventBattlepassGui.h"
#include "foundation/Decoration.h"
#include "foundation/Texts.h"
#include "missions/records/MessageBase.h"
#include "shell/juice/Entrances.h"
#include "shell/juice/Pulse.h"

namespace omnira {
namespace {

constexpr float ScaleAtRest = 1.06f;

// The cards are numbered from 1, so the three tilt by -5, 0 and 5.
float TiltOf(int idx) {
  return float(idx) * 5 - 10;
}

}  // namespace

void EventQuestDisplay::SyncToQuest(std::shared_ptr<EventQuestDefinition> quest) {
  SyncedQuest = std::move(quest);
  if (!SyncedQuest) return Object().SetActive(false);
  cg->SetAlpha(1);
  MainText->SetText(Helpers::OutlineStyles(SyncedQuest->BaseMessage->UpperText));
  // SyncToCheckBackLater hides this text. The progress and the button need no such line, as
  // UpdateCollectAvailability sets both.
  EXptText->Object().SetActive(true);
  EXptText->SetText(PlainText(SyncedQuest->eXPProvided) + " <size=70%>e</size>XP");
  UpdateCollectAvailability();
}

void EventQuestDisplay::SyncToCheckBackLater() {
  SyncedQuest = nullptr;
  Object().SetActive(true);
  for (SceneObject* part : {&ProgressText->Object(), &CollectButton->Object(), &EXptText->Object()})
    part->SetActive(false);
  MainText->SetText("\n\n\n<size=80%>Check back later for more quests!</size>");
}

void EventQuestDisplay::Resync() {
  if (!SyncedQuest) return SyncToCheckBackLater();
  // A completed quest is left alone: its card is vanishing, and SyncToQuest would make it fully
  // visible again.
  if (SyncedQuest->status != EventQuestStatus::Completed) SyncToQuest(SyncedQuest);
}

void EventQuestDisplay::UpdateCollectAvailability() {
  if (!SyncedQuest) return;
  const bool isDone = QuestSlots::CheckIfDone(*SyncedQuest);
  CollectButton->Object().SetActive(isDone);
  CollectButton->SetInteractable(isDone);
  ProgressText->Object().SetActive(!isDone);
  if (isDone) return Pulse{.Peak = 1.06f, .Seconds = 0.5f}.Start(CollectButton->Object());
  ProgressText->SetText(Helpers::OutlineStyles(QuestSlots::ProgressTextOf(*SyncedQuest)));
}

void EventQuestDisplay::CollectClick() {
  // Locked until UpdateCollectAvailability next finds a finished quest, so a vanishing card takes
  // no second press.
  CollectButton->SetInteractable(false);
  EventBattlepassGui::Get()->NotifyQuestCollect(*this);
}

void EventQuestDisplay::StopMoving() {
  tween::Kill(cg.Get());
  tween::Kill(&Object());
}

void EventQuestDisplay::QuickAppear(int idx) {
  StopMoving();
  Object().SetActive(true);
  cg->SetAlpha(1);
  Object().SetLocalRotation(TiltOf(idx));
  Object().SetLocalScale(ScaleAtRest);
}

void EventQuestDisplay::Appear(int idx) {
  // The cards enter one after another, at 0.2, 0.4 and 0.6 seconds.
  const float delay = float(idx) * 0.2f;
  StopMoving();
  Object().SetActive(true);
  Object().SetLocalRotation(0);
  Object().SetLocalScale(2.4f);
  FadeIn(*cg, 0.3f).Delay(delay);
  tween::TurnTo(&Object(), TiltOf(idx), 0.6f).With(Ease::Linear).Delay(delay);
  // While it is large and unseen it would take the presses that are meant for its neighbours.
  cg->CatchesRays = false;
  tween::ScaleTo(&Object(), ScaleAtRest, 0.6f).Delay(delay);
  // Presses count again once the fade is over: for card 2 after 0.4 + 0.3 = 0.7 seconds. It must
  // run even if the pass is closed by then, or the card would stay deaf to presses.
  AfterEvenIfHidden(delay + 0.3f, [this] { cg->CatchesRays = true; });
}

void EventQuestDisplay::Vanish() {
  StopMoving();
  // The alpha stays at 0 until SyncToQuest or QuickAppear sets it back to 1.
  tween::FadeTo(cg.Get(), 0, 0.2f);
  tween::ScaleTo(&Object(), 1, 0.3f);
  ClaimParticles->SetActive(true);
  AfterEvenIfHidden(1, [this] { ClaimParticles->SetActive(false); });
}

}  // namespace omnira
