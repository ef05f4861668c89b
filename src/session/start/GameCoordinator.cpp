/*
 * Takes the game up where the player stopped and later brings up, one at a time, the notices that
 * nobody asked for. DoStateLoad chooses between a catch that is still to be opened and the home
 * view, and a player without casts is led from the welcome messages to the cast button. OnStep
 * then waits for a quiet moment before it lets a notice through. Lessons are skipped throughout
 * when LessonGates says so.
 */
#include "session/start/GameCoordinator.h"

#include <optional>
#include <string>
#include <utility>

#include "cast/catch/CatchController.h"
#include "cast/launch/CastButton.h"
#include "cast/launch/UnfinishedCasts.h"
#include "engine/scene/Log.h"
#include "engine/scene/Time.h"
#include "engine/tween/Tween.h"
#include "focus/pages/WorldPageManager.h"
#include "missions/lessons/HomecomingLessons.h"
#include "missions/lessons/LessonGates.h"
#include "missions/lessons/ThirdTutorialScheduler.h"
#include "missions/lessons/TutorialAreaHighligher.h"
#include "missions/lessons/TutorialUI.h"
#include "missions/records/Lessons.h"
#include "pets/eggs/EggHatchAnimator.h"
#include "session/clock/AwayGui.h"
#include "shell/ads/AdManager.h"
#include "shell/bus/EventPublisher.h"
#include "shell/bus/StringEvents.h"
#include "shell/dialogs/MessageBox.h"
#include "shell/input/PlayerActivity.h"
#include "state/player/ThePlayer.h"
#include "state/saves/SaveGameManager.h"

namespace omnira {

void GameCoordinator::DoStateLoad() {
  PlayerData& data = ThePlayer::Get()->data;
  if (SaveGameManager::Get()->UnreadableSaves.empty()) WelcomeNewPlayer();  // or else when that was told
  // A pending catch goes first: unfinished casts and homecoming lessons are taken up only in a
  // start without one.
  if (data.nPendingCatch) {
    PlayerActivity::TransitionTo(GameState::OpeningBooty);
    CatchController::Get()->LoadToDormantCatch(*data.nPendingCatch);
  } else {
    WorldPageManager::Get()->Repage({});
    UnfinishedCasts::GoOn();
    HomecomingLessons::Get()->PointAgain();
  }
}

void GameCoordinator::OnStep() {
  constexpr double BreathSeconds = 0.2;  // a screen that has closed may lead to the next one
  // Pushed on with each busy step, so the player has to be free for the whole 0.2 seconds without
  // a break.
  if (!PlayerActivity::IsFree()) busyUntil_ = Time::Real() + BreathSeconds;
  if (Time::Real() < busyUntil_) return;
  // The chain stops at the first that had something to show, so the others wait for a later step
  // and don't pile up on the screen.
  if (TellOfUnreadableSaves() || AwayGui::Get()->ShowWhatWaits() || EggHatchAnimator::Get()->ShowNext())
    return;
  // News of the disk goes before the question for a review, which is put off if there was any.
  if (PlayerActivity::IsIdle() && !TellOfDisk()) EggHatchAnimator::Get()->MaybeAskForReview();
}

bool GameCoordinator::TellOfUnreadableSaves() {
  // Empties the list while looking at it, so the same saves are told of only once.
  if (std::exchange(SaveGameManager::Get()->UnreadableSaves, {}).empty()) return false;
  const bool isNew = ThePlayer::Get()->data.LifetimeCasts == 0;
  // DoStateLoad leaves out the welcome when there are unreadable saves, and it follows from here.
  // WelcomeNewPlayer checks the casts again, so a player who goes on with an older save isn't
  // welcomed.
  MessageBox::Tell("Damaged save",
                   std::string("A save of your game can't be read any more. It was kept, and ") +
                       (isNew ? "a new game begins." : "you go on with the one before it."),
                   {this, &GameCoordinator::WelcomeNewPlayer});
  return true;
}

bool GameCoordinator::TellOfDisk() {
  // Empty means no news, true that saving works again, and false that it fails.
  const std::optional<bool> works = SaveGameManager::Get()->TakeNewsOfDisk();
  if (!works) return false;
  *works ? MessageBox::Tell("Saved again", "Your island is saved again. Nothing was lost.")
         : MessageBox::Tell("Not saved",
                            "Your island can't be saved. Is the storage full? The game keeps trying.");
  return true;
}

void GameCoordinator::WelcomeNewPlayer() {
  const bool isNew = ThePlayer::Get()->data.LifetimeCasts == 0;
  if (isNew && !LessonGates::KillTutorials()) DoVeryFirstLoad();
}

void GameCoordinator::DoVeryFirstLoad() {
  CastButton::Get()->HideCast();
  tween::Complete(CastButton::Get()->AllGroup.Get());  // nobody sees it go
  AdManager::Get()->SimpleComboEvent("WelcomeToOmniraIsland");
  const TutorialBase welcome{Lessons::Welcome,
                             {{.MessageText = "Welcome to Omnira Island!"},
                              {.MessageText = "Let's find our first Pet!",
                               .OnDisappearAction = {this, &GameCoordinator::LeadPlayerToFirstCast}}}};
  // The lesson is captured by value, because the local one is gone when the delay is over.
  AfterEvenIfHidden(0.15, [welcome] { TutorialUI::Get()->ShowFreshMessage(welcome, true); });
}

void GameCoordinator::LeadPlayerToFirstCast() {
  CastButton& button = *CastButton::Get();
  // DoVeryFirstLoad hid the button for the welcome, so it has to come back before the arrow can
  // point at it.
  button.ShowCastAnew();

  TutorialAreaHighligher& highlighter = *TutorialAreaHighligher::Get();
  highlighter.Object().SetPosition(button.Object().Position());
  highlighter.ShowArrowAndText("1.");
  highlighter.HighlightTap();

  // The arrow stays until a prestretch really begins. Registered for one time only, so later casts
  // don't call it.
  EventPublisher::Get()->RegisterOneshotForStringEvent(StringEvents::PrestretchBegin,
                                                       {&highlighter, &TutorialAreaHighligher::GracefulStop});
}

void GameCoordinator::MaybeSaveAtomicTutorial() {
  ThePlayer& player = *ThePlayer::Get();
  // Saves at 0 to 9 casts; from the tenth on nothing is forced here.
  if (player.data.LifetimeCasts > 9 || LessonGates::KillTutorials()) return;
  Log::Info("doing disrespectful forceflush at ltc " + std::to_string(player.data.LifetimeCasts));
  player.ForceFlush(false);
}

}  // namespace omnira
