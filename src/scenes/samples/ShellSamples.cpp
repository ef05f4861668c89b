/*
 * Opens the general dialogs with sample texts, a tutorial message and the screen for a returning
 * player. The dialogs are built by chained calls that take effect with Execute, while the return
 * is staged by moving the last save back in time.
 */
#include "foundation/NumberTexts.h"
#include "missions/lessons/TutorialUI.h"
#include "scenes/samples/ScreenSamples.h"
#include "session/clock/AwayGui.h"
#include "session/clock/TimedEventController.h"
#include "shell/dialogs/MessageBox.h"
#include "shell/dialogs/SingleOptionBox.h"
#include "shell/dialogs/YesNoBox.h"
#include "state/player/ThePlayer.h"

namespace omnira {
namespace {

void Tell() {
  MessageBox::Get()->Show().WithHeader("Notice").WithMessage("Your island was saved.").Execute();
}

void Ask() {
  YesNoBox::Get()->Show().WithMessage("Load the island from the cloud?").Execute();
  // Done after Execute, on the box that has just been opened.
  qzCanvasManager::Get()->ManageCanvas(*YesNoBox::Get(), true);
}

void Offer() {
  SingleOptionBox& box = SingleOptionBox::Get()->Show();
  box.WithHeader("A visitor")
      .WithMessage("Somebody waits at the shore.")
      .WithOptionText("Have a look")
      .Execute();
}

void Explain() {
  const TutorialBase lesson{"Sample", {{.MessageText = "Hold the button to cast, and let go on the mark."}}};
  TutorialUI::Get()->ShowFreshMessage(lesson, true);
}

void ComeBack() {
  // Makes the last save three hours old. It has to come before OnFocus, which handles the return
  // to the game.
  ThePlayer::Get()->data.LastSaveTime = DateTime::Now() - 3 * Helpers::OneHour;
  TimedEventController::Get()->OnFocus(true);
}

}  // namespace

std::vector<ScreenSample> ScreenSamples::OfShell() {
  return {
      {"MessageBox", "cast-ten", Tell},       {"YesNoBox", "cast-ten", Ask},
      {"SingleOptionBox", "cast-ten", Offer}, {"TutorialUI", "cast-ten", Explain},
      {"AwayGui", "late-game", ComeBack},
  };
}

}  // namespace omnira
