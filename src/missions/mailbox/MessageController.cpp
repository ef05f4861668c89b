/*
 * Keeps the player's letters and the mailbox button in step. Letters enter through AddMessage,
 * whether from the timer, a game event or another part of the game, and live in the player's data;
 * they leave after an answer or when the mailbox is closed. What is open is told by mailbox_ and
 * by CurrentlyViewedMessageIndex, a position in that same list, so whoever inserts or erases
 * letters has to mind the index. The notification dot is worked out anew from the letters' states
 * after they change. Opening marks the mailbox as read before anything else, because many of the
 * methods here branch on IsExpanded.
 */
#include "missions/mailbox/MessageController.h"

#include <algorithm>

#include "engine/scene/Log.h"
#include "engine/scene/Random.h"
#include "engine/tween/Tween.h"
#include "foundation/definitions/Database.h"
#include "missions/dormant/VisitorLetters.h"
#include "missions/lessons/LessonGates.h"
#include "missions/mailbox/GiftLetters.h"
#include "missions/mailbox/MessageTickerMessage.h"
#include "missions/mailbox/MissionGenerator.h"
#include "missions/mailbox/ReravLetters.h"
#include "missions/quests/MilestoneMissionGenerator.h"
#include "missions/records/Lessons.h"
#include "missions/records/MessageBase.h"
#include "pets/island/IslandManager.h"
#include "prestige/records/AdvancementLevelTemplate.h"
#include "shell/ads/AdManager.h"
#include "shell/bus/EventPublisher.h"
#include "shell/input/DeveloperKeys.h"
#include "shell/input/PlayerActivity.h"
#include "shell/input/qzInputModule.h"
#include "shell/juice/Jukebox.h"
#include "shell/juice/Pulse.h"
#include "state/player/ThePlayer.h"
#include "state/records/AttractorData.h"
#include "state/records/Counters.h"
#include "state/stats/Stat.h"

namespace omnira {
namespace {

using Letter = MessageController::Letter;

constexpr int FewestCastsForLetters = 9;
constexpr int UsualBounces = 2;

// A milestone wants an answer: without it there is no first Omnira reset.
bool WantsAttention(const Letter& letter) {
  // Final outranks the rest: even a milestone is left alone once it is answered.
  if (letter->ViewedState == MessageViewedState::Final) return false;
  return letter->ViewedState == MessageViewedState::FreshUnviewed || letter->HasCompletedPerformanceGoal ||
         (letter->IsQuest && letter->IsMilestone());
}

// A persistent letter stays until it is answered for good; any other is done with as soon as it
// has been looked at.
bool IsDoneWith(const Letter& letter) {
  return letter->IsPersistent() ? letter->ViewedState == MessageViewedState::Final
                                : letter->ViewedState != MessageViewedState::FreshUnviewed;
}

bool HasBecomeAnswerable(const Letter& letter) {
  // Relies on the order of MessageViewedState: only states before Completed count.
  // LoadMessageAtIndex sets Completed, so a met letter that has been opened no longer counts here.
  return letter->HasCompletedPerformanceGoal && letter->ViewedState < MessageViewedState::Completed;
}

// Out to the peak and back within 0.6 s.
void Swell(SceneObject& object, float peak) {
  tween::ScaleTo(&object, peak, 0.3f).With(Ease::OutSine);
  // The way back waits exactly as long as the way out takes; change both durations together.
  tween::ScaleTo(&object, 1, 0.3f).With(Ease::InSine).Delay(0.3f);
}

}  // namespace

// This is the saved list itself, not a copy. Changes to it need a Flush, and iterators into it
// don't survive AddMessage.
std::vector<Letter>& MessageController::ActiveMessages() {
  return ThePlayer::Get()->data.ActiveMessages;
}

bool MessageController::HasLetterOf(MessageIdentity kind) {
  return std::ranges::any_of(ActiveMessages(),
                             [kind](const Letter& letter) { return letter->identity == kind; });
}

std::vector<Letter> MessageController::GetPendingPetMessages() {
  // Works on a copy, so that erasing the other kinds leaves the mailbox as it is.
  std::vector<Letter> letters = ActiveMessages();
  std::erase_if(letters, [](const Letter& letter) {
    return letter->identity != MessageIdentity::NovelPet && letter->identity != MessageIdentity::ReturningPet;
  });
  return letters;
}

int MessageController::GetNextUnreadIndex() {
  // The search runs from the front, so of several letters that want attention the newest wins.
  const auto unread = std::ranges::find_if(ActiveMessages(), WantsAttention);
  return unread == ActiveMessages().end() ? -1 : int(unread - ActiveMessages().begin());
}

bool MessageController::ComesBeforeCast() {
  return LessonGates::HaveJustDoneFirstIslandLevelUp() && !ActiveMessages().empty();
}

void MessageController::DoStartInit() {
  const bool hasLetters = !ActiveMessages().empty();
  // With letters left from before, later ones don't make the button pop up until the mailbox has
  // been opened or put away once.
  mailbox_ = hasLetters ? Mailbox::ThereSinceStart : Mailbox::There;
  ButtonPanel->SetActive(hasLetters);
  SyncNotificationButton(UsualBounces);
  const auto notice = [this](std::string_view) {
    // This reads the flag that a letter already carries and doesn't check its goal again;
    // CheckPerformances does that.
    if (std::ranges::any_of(ActiveMessages(), HasBecomeAnswerable)) SyncNotificationButton(UsualBounces);
  };
  EventPublisher::Get()->AllOneshots.Add({this, notice});
  EventPublisher::Get()->SimpleStringEvent.Add({this, &MessageController::OnSimpleStringEvent});
}

void MessageController::OnSimpleStringEvent(std::string_view event) {
  if (event == StringEvents::GotTrailCollector)
    SendTipOnce(
        Lessons::TipTrailCollector,
        "You got a <i>Trail Collector</i>. Drag your finger on a treasure to start a Collection Trail!");
}

void MessageController::OnFirstRun() {
  secondsToNextLetter_ = Random::Rules().Range(80.f, 150.f);
}

void MessageController::OnStep() {
  // Until the ninth cast the countdown stands still, so the first wait of 80 to 150 seconds is
  // counted from there and not from the first run.
  if (ThePlayer::Get()->data.LifetimeCasts < FewestCastsForLetters) return;
  if (DeveloperKeys::Pressed(Key{'i'})) AddMessage(ReravLetters::GenerateReravPrestige());
  secondsToNextLetter_ -= Time::Delta();
  if (secondsToNextLetter_ >= 0) return;
  secondsToNextLetter_ = Random::Rules().Range(100.f, 180.f);
  DoGenerationOpportunity();
}

// Generators may have nothing to offer, so null is dropped before any sound or save.
void MessageController::AddMessage(Letter message) {
  if (!message) return;
  Jukebox::Get()->Play("EraserErase");
  std::vector<Letter>& letters = ActiveMessages();
  if (IsExpanded()) {
    // Behind the open letter, whose index thus stays right: with index 2 of 5 the new one goes to
    // 3. After the last of three letters was removed, the index is still 2 with two letters left;
    // the minimum then gives 2, the end of the list, instead of a place beyond it.
    letters.insert(letters.begin() + std::min(CurrentlyViewedMessageIndex + 1, int(letters.size())),
                   std::move(message));
    MessageTickerMessage::Get()->ShowPlace(CurrentlyViewedMessageIndex, int(letters.size()));
  } else {
    letters.insert(letters.begin(), std::move(message));
    // All letters moved back by one, so the index moves along to stay on the same letter.
    ++CurrentlyViewedMessageIndex;
  }
  ThePlayer::Get()->Flush();
  // This call itself declines while a letter is open or the mailbox is put away.
  if (mailbox_ != Mailbox::ThereSinceStart) DoJuicyMailboxAppear(false);
  SyncNotificationButton(UsualBounces);
}

void MessageController::SendTip(std::string_view text) {
  AddMessage(GiftLetters::GenerateZazudevodProtip(text));
}

void MessageController::SendTipOnce(std::string_view id, std::string_view text) {
  if (ThePlayer::Get()->HasViewedTutorial(id)) return;
  // Marked before sending, so a second call with the same id stops above.
  ThePlayer::Get()->SetTutorialViewed(id);
  SendTip(text);
}

void MessageController::DoGenerationOpportunity() {
  AddMessage(MissionGenerator::Get()->GenerateMessage());
}

void MessageController::CheckScheduledMessages() {
  if (ReravLetters::IsDue()) AddMessage(ReravLetters::GenerateReravPrestige());
}

void MessageController::MaybeDoOmniraPester() {
  if (ReravLetters::IsPesterDue()) AddMessage(ReravLetters::GenerateReravPrestige());
}

void MessageController::ProcPokingWayOut() {
  // The potion is paid for by watching an ad, so without one ready there is no letter.
  if (!AdManager::Get()->IsRewardedAdReady(AdPlacements::ZivodezPotion)) return;
  const bool isLegendary = Stat(FilterRequest::LegendaryPotionsEnabled) > 0;
  const PotionTemplate* potion = Database::Get()->PotionTemplateLookup.At(
      isLegendary ? "Legendary Potion of Poking" : "Potion of Poking");
  AddMessage(GiftLetters::GenerateZivodezAdForcedPotion(*potion));
}

void MessageController::DoInitialMessageBehaviour() {
  // The letter has to be in the list before the button is shown, as ShowMailbox refuses an empty
  // mailbox. The generator must return at least one message, since front() on an empty list is
  // undefined.
  AddMessage(MissionGenerator::Get()->GenerateFirstTutorialMessages().front());
  LeadToMailbox();
}

void MessageController::GoNextMilestone() {
  const int index = ++ThePlayer::Get()->data.CurrentMilestoneQuestIndex;
  if (Letter milestone = MilestoneMissionGenerator::GetNextMilestone())
    AddMessage(std::move(milestone));
  else
    Log::Warning("Couldnt gen a milestone pdms is " + std::to_string(index));
  // AddMessage has saved already where there was a milestone; this saves the raised index where
  // there was none.
  ThePlayer::Get()->Flush();
}

void MessageController::DoPetArrival(const AttractorData& chosen) {
  AddMessage(VisitorLetters::GeneratePetArrival(chosen));
}

void MessageController::ShowMailbox() {
  // Done before the check for mail: even an empty mailbox must stop being put away, or the next
  // letter couldn't make the button appear.
  if (mailbox_ == Mailbox::PutAway) mailbox_ = Mailbox::There;
  if (ActiveMessages().empty())
    return Log::Info("Ignoring your request to showmailbox because there is no mail");
  if (!IsExpanded()) FadeButton(1);
}

void MessageController::HideMailbox() {
  // While a letter is open the state stays Read; closing the letter then brings the button back if
  // mail is left.
  if (!IsExpanded()) mailbox_ = Mailbox::PutAway;
  FadeButton(0);
}

// Fading out leaves the panel active but deaf to presses; fading in activates it first. An earlier
// fade is killed so that two don't pull at the same alpha, and the fade runs in real time,
// whatever the game's time scale.
void MessageController::FadeButton(float alpha) {
  const bool isThere = alpha > 0;
  if (isThere) ButtonPanel->SetActive(true);
  MainButtonGroup->Interactable = MainButtonGroup->CatchesRays = isThere;
  tween::Kill(MainButtonGroup.Get());
  tween::FadeTo(MainButtonGroup.Get(), alpha, 0.1f).RealTime();
}

void MessageController::DoJuicyMailboxAppear(bool tooJuicy) {
  // Goals are checked even if the button then stays hidden, so the dot is right when it comes
  // back.
  CheckPerformances();
  if (IsExpanded() || mailbox_ == Mailbox::PutAway) return;
  MainButtonGroup->SetAlpha(0);
  FadeButton(1);
  SceneObject& group = MainButtonGroup->Object();
  // A jump cut off halfway would leave the button off its place, hence the reset to the origin
  // before the new one starts.
  tween::Kill(&group);
  group.SetLocalPosition({});
  Swell(group, tooJuicy ? 7.5f : 1.5f);
  tween::JumpLocalTo(&group, {}, tooJuicy ? 800 : 100, 1, 1).With(Ease::OutBounce);
  // The check above may have given the dot its usual two bounces; these 99 replace them.
  if (tooJuicy && NotificationDot->Object().ActiveSelf()) BounceDot(99);
}

void MessageController::CallForReader() {
  ShowMailbox();
  Pulse{}.Start(*ButtonPanel);
}

void MessageController::LeadToMailbox() {
  CallForReader();
  // OpenAt lifts this again, whichever way the mailbox gets opened.
  qzInputModule::Get()->SetTutorialExclusive(MainButton->Object(), true, true);
}

void MessageController::CheckPerformances() {
  for (const Letter& letter : ActiveMessages()) letter->CheckPerformanceValidity();
  SyncNotificationButton(UsualBounces);
}

void MessageController::SyncNotificationButton(int bounces) {
  const bool isWanted = GetNextUnreadIndex() >= 0;
  SceneObject& dot = NotificationDot->Object();
  // A dot that is already right is left alone, so frequent calls don't restart its bounce.
  if (isWanted == dot.ActiveSelf()) return;
  dot.SetActive(isWanted);
  if (isWanted) BounceDot(bounces);
}

void MessageController::BounceDot(int bounces) {
  SceneObject& dot = NotificationDot->Object();
  tween::Kill(&dot);
  dot.SetLocalPosition({});
  NotificationDot->SetAlpha(0);
  // Captures the dot and the count, not the parameters by reference, because it runs after this
  // method has returned.
  const auto bounce = [&dot, bounces] {
    Swell(dot, 2);
    tween::JumpLocalTo(&dot, {}, 100, 1, 1).With(Ease::OutBounce).Loop(bounces);
  };
  // A fade still waiting for its delay would start a bounce of its own, which killing the dot's
  // tweens above doesn't prevent.
  tween::Kill(NotificationDot.Get());
  tween::FadeTo(NotificationDot.Get(), 1, 0.1f).Delay(0.1f).OnStart({&dot, bounce});
}

void MessageController::MainButtonClick() {
  if (!IsExpanded()) ShowYourselfYouCoward();
}

void MessageController::ShowYourselfYouCoward() {
  if (ActiveMessages().empty()) return Log::Error("Cant show myself becuse I've got no messages");
  // Opens the newest letter, read or not; ReadOn is the one that looks for a letter wanting
  // attention.
  OpenAt(0);
}

void MessageController::ReadOn() {
  const int next = GetNextUnreadIndex();
  if (next >= 0 && PlayerActivity::IsIdle()) OpenAt(next);
}

void MessageController::OpenAt(int index) {
  // Set first, so that a letter added from here on goes behind the open one.
  mailbox_ = Mailbox::Read;
  Pulse::Stop(*ButtonPanel);
  // The profile opens it too, and the button goes with the last letter.
  qzInputModule::Get()->ReleaseTutorialExclusiveOf(MainButton->Object());
  FadeButton(0);
  MessageTickerMessage::Get()->ShowYourselfYouCoward();
  // Has to follow the state change and precede the loading, so that the letter is judged by its
  // current progress.
  CheckPerformances();
  LoadMessageAtIndex(index);
}

void MessageController::HideYourselfYouBraver() {
  if (!IsExpanded()) return;
  mailbox_ = Mailbox::There;
  if (LessonGates::HaveJustDoneFirstIslandLevelUp()) qzInputModule::Get()->ReleaseTutorialExclusive();
  // Before the fade, which depends on whether any letter is left.
  FlushReads();
  FadeButton(ActiveMessages().empty() ? 0 : 1);
  SyncNotificationButton(1);
  MessageTickerMessage::Get()->HideYourselfYouBraver();
}

void MessageController::LoadMessageAtIndex(int index) {
  // Out of range is quietly ignored, so NextMessage and PreviousMessage needn't check for the
  // ends.
  if (index < 0 || index >= std::ssize(ActiveMessages())) return;
  Jukebox::Get()->Play("mod-paper_art_crumple_02");
  CurrentlyViewedMessageIndex = index;
  // A shared pointer of its own keeps the letter alive even if the list changes meanwhile.
  const Letter letter = ActiveMessages()[index];
  MessageTickerMessage& view = *MessageTickerMessage::Get();
  view.GenericDefinerBasedSync(letter);
  view.ShowPlace(index, int(ActiveMessages().size()));
  // Read only after the view was synced, since that checks the goal once more.
  const bool isMet = letter->HasCompletedPerformanceGoal;
  // A letter seen before its goal is met becomes Viewed and wants attention again once the goal is
  // met.
  letter->ViewedState = isMet ? MessageViewedState::Completed : MessageViewedState::Viewed;
  SyncNotificationButton(UsualBounces);
  if (isMet && letter->TutorialHelperID == MilestoneMissionGenerator::FirstID)
    qzInputModule::Get()->SetTutorialExclusive(view.MessageActionButton->Object(), true, true);
}

// Leaves the index where it was, now on the following letter or just past the end. Callers must
// load another letter or close the mailbox right after.
void MessageController::RemoveViewedMessage() {
  if (!IsExpanded()) return;
  const auto viewed = ActiveMessages().begin() + CurrentlyViewedMessageIndex;
  (*viewed)->ViewedState = MessageViewedState::Final;
  ActiveMessages().erase(viewed);
  ThePlayer::Get()->Flush();
}

void MessageController::ForceCloseViewedMessage() {
  if (!IsExpanded()) return;
  RemoveViewedMessage();
  // Searches from the front again, so the next letter may be a newer one than that just removed.
  const int next = GetNextUnreadIndex();
  if (next < 0) return HideYourselfYouBraver();
  MessageTickerMessage::Get()->TurnOver();
  LoadMessageAtIndex(next);
}

// Unlike ForceCloseViewedMessage it closes even if other letters want attention.
void MessageController::ConsumeThisMessageAndBugOutFromTheMailbox() {
  RemoveViewedMessage();
  HideYourselfYouBraver();
}

void MessageController::FlushReads() {
  // Saves only if something was really erased.
  if (std::erase_if(ActiveMessages(), IsDoneWith) > 0) ThePlayer::Get()->Flush();
}

}  // namespace omnira
