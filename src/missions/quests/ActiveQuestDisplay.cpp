/*
 * Keeps a label in step with the player's ActiveQuest, of which no copy is held here. ForceSync
 * does the work, from the KeepWatch loop and when a quest is accepted: it writes the text, tests
 * the goal and hands over to Complete, which clears ActiveQuest and has the reward letter made.
 * With no quest left ForceSync leaves the label alone, so the finished text stays until other text
 * is set.
 */
#include "missions/quests/ActiveQuestDisplay.h"

#include <utility>

#include "engine/tween/Tween.h"
#include "missions/mailbox/MessageController.h"
#include "missions/mailbox/MissionGenerator.h"
#include "missions/records/MessageBase.h"
#include "missions/records/PerformanceGoal.h"
#include "shell/juice/Entrances.h"
#include "shell/screens/Floating.h"
#include "state/player/ThePlayer.h"
#include "state/records/Buff.h"
#include "state/stats/Stat.h"

namespace omnira {
namespace {

constexpr char NoQuest[] = "No Active Quest";

// Rerav may take his time. Until he makes his offer, the sign says what brings him.
std::string TextFor(const MessageDefiner& line) {
  // A letter from him, or a ReravButtonEnabled other than 0, brings back the goal's usual text.
  if (line.ObservationCategory == PerformanceMissionObservationTarget::ReravSummoned &&
      !MessageController::HasLetterOf(MessageIdentity::ReravPrestige) &&
      Stat(FilterRequest::ReravButtonEnabled) == 0)
    return "Spend Gold until Rerav writes";
  const PerformanceGoal& goal = PerformanceGoal::Of(line.ObservationCategory);
  return goal.GetFormattedPerformanceTextForDefiner(line, false, false, false);
}

void MaybeStartVictoryRush() {
  // Zero means no buff; 3 minutes give an expiry of 180 seconds.
  const int minutes = Stat(FilterRequest::VictoryRushDuration);
  if (minutes == 0) return;
  BattlefieldFilter::Get()->RegisterBuff({.IsVisibleBuff = true,
                                          .FriendlyName = "Victory Rush",
                                          .BuffSpriteName = "QuestIcon",
                                          .BuffIdentifier = "VictoryRush",
                                          .ExpiryType = BuffExpiryType::Time,
                                          .ExpiryValue = 60.f * float(minutes),
                                          .FilterTag = "GeneratorOutputMulti",
                                          .FilterValue = 2});
}

}  // namespace

void ActiveQuestDisplay::OnFirstRun() {
  // Has to come before the first SetQuestText, which writes this size back to the label; until now
  // it is 0.
  usualLetterSize_ = QuestText->Block.Look.Size;
  QuestText->Object().Get<Floating>().SetEnabled(false);
  PendingCompletionCollected();
  Start(KeepWatch());
}

Routine ActiveQuestDisplay::KeepWatch() {
  for (;;) {
    ForceSync();
    co_await Seconds{1};
  }
}

void ActiveQuestDisplay::SetQuestText(std::string text) {
  QuestText->Block.Look.Size = usualLetterSize_;
  Sign->SetAlpha(text == NoQuest ? 0 : 1);
  QuestText->SetText(std::move(text));
}

void ActiveQuestDisplay::PendingCompletionCollected() {
  SetQuestText(NoQuest);
}

void ActiveQuestDisplay::ReceiveNewQuest(std::shared_ptr<MessageBase> acceptedQuest) {
  ThePlayer::Get()->data.ActiveQuest = std::move(acceptedQuest);
  // A goal that is already met completes within this call, and the entrance below then plays on
  // the finished text.
  ForceSync();
  SceneObject& words = QuestText->Object();
  words.Get<Floating>().SetEnabled(true);
  words.SetLocalScale(10);
  tween::ScaleTo(&words, 1, 0.8f).OnEnd({this, [&words] { words.Get<Floating>().SetEnabled(false); }});
  FadeIn(*QuestText, 0.4f);
}

void ActiveQuestDisplay::ForceSync() {
  MessageBase* quest = ThePlayer::Get()->data.ActiveQuest.get();
  if (!quest || quest->definers.empty()) return;
  SetQuestText(TextFor(quest->definers.front()));
  // Has to stay last: Complete may release the quest, and this raw pointer would then dangle.
  if (quest->CheckPerformanceValidity()) Complete();
}

void ActiveQuestDisplay::Complete() {
  SetQuestText("<color=#55FF55>Quest Complete!");
  // Set after SetQuestText, which restores the usual size.
  QuestText->Block.Look.Size = 32;
  // Emptied first, so the next look finds no quest to reward again. The local pointer keeps it
  // alive for the letter.
  const auto quest = std::exchange(ThePlayer::Get()->data.ActiveQuest, nullptr);
  MissionGenerator::Get()->GenerateRewardMessageForCompletedQuest(*quest);
  MaybeStartVictoryRush();
}

}  // namespace omnira
