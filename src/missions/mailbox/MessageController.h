#pragma once

#include <memory>
#include <string_view>
#include <vector>

#include "engine/scene/Manager.h"
#include "engine/ui/ButtonWidget.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Image.h"
#include "foundation/Prelude.h"
#include "missions/records/MessageIdentity.h"

namespace omnira {

struct AttractorData;
struct MessageBase;

// The mailbox: its button on the home view, which is there while letters wait, the letters' coming and going,
// and which of them is read. What a letter shows and does is up to `MessageTickerMessage`.
class MessageController final : public Manager<MessageController> {
 public:
  using Letter = std::shared_ptr<MessageBase>;

  Widget<CanvasGroup> MainButtonGroup{this, "MainButtonGroup"};
  ButtonWidget MainButton{this, "MainButton", &MessageController::MainButtonClick};
  int CurrentlyViewedMessageIndex = 0;

  bool IsExpanded() const { return mailbox_ == Mailbox::Read; }
  // Newest first.
  static std::vector<Letter>& ActiveMessages();
  static bool HasLetterOf(MessageIdentity kind);
  static std::vector<Letter> GetPendingPetMessages();  // never in play
  // The first that is new or can be answered; -1 if there is none.
  static int GetNextUnreadIndex();
  // The letter after the first level-up is answered before the next cast.
  static bool ComesBeforeCast();

  void DoStartInit();

  // In front, or behind the letter that is open. None is fine.
  void AddMessage(Letter message);
  // A letter from Zazudevod. One with an id is sent once in a lifetime.
  void SendTip(std::string_view text);
  void SendTipOnce(std::string_view id, std::string_view text);
  void DoGenerationOpportunity();
  // Rerav writes every so many casts.
  void CheckScheduledMessages();
  // Before the first Omnira reset he writes every third cast to who has come far enough.
  void MaybeDoOmniraPester();
  // Some box can hardly be opened: a letter offers a potion for it.
  void ProcPokingWayOut();
  // The first milestone. Nothing else can be pressed until it is looked at.
  void DoInitialMessageBehaviour();
  void GoNextMilestone();
  // A pet that the attractor can lure announces itself. Play never calls this.
  void DoPetArrival(const AttractorData& chosen);

  // The button.
  void ShowMailbox();
  void HideMailbox();
  void DoJuicyMailboxAppear(bool tooJuicy);
  // It pulses until it is pressed.
  void CallForReader();
  // Meanwhile nothing else can be pressed.
  void LeadToMailbox();
  // Looks again which letters have got what they ask for.
  void CheckPerformances();
  // The dot says that a letter is new or can be answered.
  void SyncNotificationButton(int bounces);
  void MainButtonClick();

  // Reading.
  void ShowYourselfYouCoward();
  // The next letter that wants attention, unless the player has something else to do.
  void ReadOn();
  void HideYourselfYouBraver();
  void LoadMessageAtIndex(int index);
  void NextMessage() { LoadMessageAtIndex(CurrentlyViewedMessageIndex + 1); }
  void PreviousMessage() { LoadMessageAtIndex(CurrentlyViewedMessageIndex - 1); }
  // Throws the open letter away and goes on to the next that wants attention.
  void ForceCloseViewedMessage();
  void ConsumeThisMessageAndBugOutFromTheMailbox();
  // Throws away what is done with.
  void FlushReads();

  void OnFirstRun() override;
  void OnStep() override;

 private:
  void OnSimpleStringEvent(std::string_view event);
  void FadeButton(float alpha);
  void BounceDot(int bounces);
  void OpenAt(int index);
  void RemoveViewedMessage();

  Widget<SceneObject> ButtonPanel{this, "ButtonPanel"};
  Widget<Image> NotificationDot{this, "NotificationDot"};
  enum class Mailbox {
    ThereSinceStart,  // letters that come don't pop it up anew
    There,
    PutAway,  // by a screen that wants no mailbox beside it
    Read,     // a letter is open
  };
  Mailbox mailbox_ = Mailbox::There;
  float secondsToNextLetter_ = 0;
};

}  // namespace omnira
