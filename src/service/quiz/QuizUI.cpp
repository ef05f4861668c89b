/*
 * Runs a quiz from the first greeting to the payout. ShowYourselfYouCoward counts the play, rolls
 * a question and a prize, and starts RevealRoutine, which brings the parts on one by one and ends
 * with the answer buttons. A press lands in AnswerClick, which promises the prize if the answer is
 * right and starts AnswerRevealer; that leads through ChangeToCollect to the exit button.
 * ExitClick hides the screen and pays. The steps share Question, Prize and the button that holds
 * the right answer, so these must be set before the routines read them.
 */
#include "service/quiz/QuizUI.h"

#include <algorithm>
#include <limits>
#include <utility>

#include "columns/loot/Coinsplosion.h"
#include "engine/tween/Tween.h"
#include "foundation/Collections.h"
#include "foundation/NumberTexts.h"
#include "shell/juice/Entrances.h"
#include "shell/juice/Jukebox.h"
#include "shell/screens/ScreenStack.h"
#include "state/player/ThePlayer.h"

namespace omnira {
namespace {

constexpr char QuizzesThisOmnira[] = "QuizzesThisOmnira";

void Announce(Label& label, float seconds, Ease ease) {
  FadeIn(label, 0.1f);
  label.Object().SetLocalScale(0.5f);
  tween::ScaleTo(&label.Object(), 1, seconds).With(ease);
}

}  // namespace

bool QuizUI::WasPlayedThisRun() {
  return ThePlayer::Get()->GetSimpleStat(QuizzesThisOmnira) > 0;
}

void QuizUI::OnCreated() {
  // Each handler captures its own copy of index, the button's place in AnswerButtons, which is how
  // AnswerClick finds it again.
  for (int index = 0; const Ref<QuizAnswerButton>& button : AnswerButtons) {
    button->DisplayIndex = index;
    button->TheButton->Clicked.Add({this, [this, index] { AnswerClick(index); }});
    ++index;
  }
}

void QuizUI::ShowYourselfYouCoward() {
  // Counted and flushed before anything is shown, so a player who quits in the middle of a
  // question has still used up this run's quiz.
  ThePlayer::Get()->IncrementSimpleMaximumStat(QuizzesThisOmnira);
  ThePlayer::Get()->Flush();
  ScreenStack::Open(*this);
  RollInstance();
  // A reveal left over from an earlier showing would move the same widgets, so it is stopped
  // before the new one starts.
  StopRoutines();
  Start(RevealRoutine());
}

void QuizUI::RollInstance() {
  Question = QuizQuestion::RollQuestion();
  Prize = QuizPrize::RollPrize();
}

std::vector<SceneObject*> QuizUI::QuestionParts() const {
  return {&PrizeText->Object(), &QuestionWithImagesText->Object(), &SimpleQuestionText->Object(),
          &PabParent->Object(), &QuestionImageSet->Object()};
}

// Undoes what the last quiz left behind. SquirrelRevealer shrinks the question parts to 0 and
// ChangeToCollect does the same to the answer row and switches it off, so the scales must go back
// to 1 here or the next question would stay invisible.
void QuizUI::ClearStage() {
  for (SceneObject* part : QuestionParts()) {
    part->SetActive(false);
    part->SetLocalScale(1);
  }
  for (SceneObject* part : {&WhoIsThisPetParticles->Object(), &ExitButton->Object(), &HeadText->Object(),
                            &CalculationParent->Object(), &VerdictText->Object()})
    part->SetActive(false);
  PabParent->Clear();
  AnswerRow->SetActive(true);
  AnswerRow->SetLocalScale(1);
  for (const Ref<QuizAnswerButton>& button : AnswerButtons) button->HideButton();
}

// The waits add up to 1 + 0.3 + 0.5 + 0.6 + 1 = 3.4 seconds before the answers appear. The tweens
// run beside the routine, so each wait also gives the tween before it time to finish.
Routine QuizUI::RevealRoutine() {
  ClearStage();
  Announce(*WelcomeText, 0.3f, Ease::OutElastic);
  co_await Seconds{1};
  tween::FadeTo(WelcomeText.Get(), 0, 0.3f);
  co_await Seconds{0.3};
  ShowPrize();
  co_await Seconds{0.5};
  tween::MoveAnchoredTo(&PrizeText->Frame(), {0, 500}, 0.4f);
  co_await Seconds{0.6};
  ShowQuestion();
  co_await Seconds{1};
  ShowAnswers();
}

void QuizUI::ShowPrize() {
  PrizeText->Object().SetActive(true);
  PrizeText->SetText("For a prize of: " + Prize.GetPrizeString() + "...");
  PrizeText->Frame().SetAnchoredPosition({0, 300});
  TypeOut(*PrizeText, 1).With(Ease::Linear);
}

void QuizUI::ShowQuestion() {
  const bool hasImages = !Question.Images.empty();
  // Pictures and a pet need room beside the text, so either one selects the label laid out for
  // that. ClearStage has switched off both labels, and only the chosen one is announced.
  Label& text = hasImages || Question.ShowsPet() ? *QuestionWithImagesText : *SimpleQuestionText;
  text.SetText(Question.Text);
  Announce(text, 0.2f, Ease::OutBack);
  // Called for an empty list too, which clears the slots of the last question's pictures.
  QuestionImageSet->SetToImages(Question.Images);
  if (hasImages) PopUp(QuestionImageSet->Object(), 0.2f);
  if (Question.ShowsPet()) {
    PopUp(PabParent->Object(), 0.2f);
    PabParent->Show(Question.Subject);
  }
  if (Question.Type == QuizType::WhoIsThisPet) {
    // Set anew each time, because AnswerRevealer leaves the particles fast and no longer emitting.
    WhoIsThisPetParticles->Pace = 0.4f;
    WhoIsThisPetParticles->Emits = true;
    PopUp(WhoIsThisPetParticles->Object(), 0.2f);
  }
}

void QuizUI::ShowAnswers() {
  // The buttons are shuffled and not the answers: Answers[0] is the right one and goes to
  // whichever button comes first. With the order 2, 0, 1, button 2 shows Answers[0] and becomes
  // the correct one. There must be at least as many answers as buttons.
  const auto buttons = Shuffle<Ref<QuizAnswerButton>>(AnswerButtons);
  CorrectAnswerThisTimeButton = buttons.front();
  for (std::size_t i = 0; i < buttons.size(); ++i) buttons[i]->RevealAnswer(Question.Answers[i]);
}

void QuizUI::AnswerClick(int answerIndex) {
  // All buttons are told that the choice is final before the picked one is marked.
  for (const Ref<QuizAnswerButton>& button : AnswerButtons) button->FinalAnswered();
  AnswerButtons[answerIndex]->ShowPicked();
  const bool isRight = AnswerButtons[answerIndex] == CorrectAnswerThisTimeButton;
  // The prize is promised at the press, before the reveal plays, and is paid in ExitClick.
  if (isRight)
    winnings_ = PendingGains::Get()->Promise(
        {.Kind = GainKind::QuizPrize, .Name = Prize.Item, .Amount = Prize.Amount, .Type = int(Prize.Type)});
  Start(AnswerRevealer(isRight));
}

Routine QuizUI::AnswerRevealer(bool isRight) {
  using enum QuizType;
  const QuizType type = Question.Type;
  if (type == WhoIsThisPet) {
    WhoIsThisPetParticles->Pace = 4;
    WhoIsThisPetParticles->Emits = false;
    co_await Seconds{0.6};
  } else if (type == WhatComboDoTheseItemsMake || type == WhatItemsDoYouNeedToMakeThisCombo) {
    co_await Seconds{0.1};
  } else if (type == WhatIsThisItemValue) {
    co_await SquirrelRevealer();
  } else {
    // Types without a reveal of their own go straight to the verdict, without the flash on the
    // correct button.
    co_return co_await ChangeToCollect(isRight);
  }
  CorrectAnswerThisTimeButton->FlashCorrect();
  co_await Seconds{1.2};
  co_await ChangeToCollect(isRight);
}

// Each line comes a little faster than the one before.
Routine QuizUI::SquirrelRevealer() {
  for (SceneObject* part : QuestionParts()) tween::ScaleTo(part, 0, 0.1f);
  HeadText->SetText("");
  HeadText->Object().SetActive(true);
  co_await Seconds{0.2};
  CalculationParent->Object().SetActive(true);
  BigCalculationText->SetText("");

  std::string earlierLines;
  // The waits shrink by 2% each, so together they stay below 0.03 / 0.02 = 1.5 seconds however
  // long the calculation is.
  double waitTimer = 0.03;
  for (const CalculationLine& line : Question.GetCalculation()) {
    ShowCalculation(earlierLines, line);
    earlierLines += '\n' + line.Text;
    co_await Seconds{waitTimer};
    waitTimer *= 0.98;
  }
}

void QuizUI::ShowCalculation(const std::string& earlierLines, const CalculationLine& line) {
  HeadText->SetText("<style=Gold>" + Helpers::StringFormatBigNumber(line.Head, true) + "</style>");
  BigCalculationText->SetText("<font=TitilliumWeb-Regular SDF>" + earlierLines + "\n</font><size=120%>" +
                              line.Text + "</font></size>\n\n");

  const Vec2 window = CalculationParent->Object().Get<Rectangle>().Size();
  // Width is fixed and height unbounded, so the text reports how tall it gets when wrapped.
  const Vec2 room{BigCalculationText->Frame().Size().X, std::numeric_limits<float>::infinity()};
  const float height = BigCalculationText->Block.PreferredSize(room).Y;
  CalculationParent->Stop();
  CalculationParent->Content->SetSize({CalculationParent->Content->Size().X, height});
  // Keeps the newest line in view: a text 900 high in a window of 600 is moved by 300, while one
  // of 400 stays at 0.
  CalculationParent->Content->SetAnchoredPosition({0, std::max(height - window.Y, 0.f)});
}

Routine QuizUI::ChangeToCollect(bool isRight) {
  co_await Seconds{0.4};
  tween::ScaleTo(AnswerRow.Get(), 0, 0.3f).With(Ease::OutBack).OnEnd({this, [this] {
                                                                        AnswerRow->SetActive(false);
                                                                      }});
  co_await Seconds{0.2};
  // Answers.front() is the right answer whichever button was pressed, so the player also learns it
  // after a wrong one.
  VerdictText->SetText((isRight ? "<color=#77FF77>That's right!</color>\n<size=70%>"
                                : "<color=coral>Not quite...</color>\n<size=70%>") +
                       Question.Answers.front().Text);
  ExitButtonText->SetText(isRight ? "Collect" : "Close");
  PopUp(VerdictText->Object(), 0.3f);
  PopUp(ExitButton->Object(), 0.3f);
}

void QuizUI::ExitClick() {
  if (!winnings_.IsPaid()) {
    Jukebox::Get()->PlayPurchase();
    if (Prize.Type == QuizPrizeType::FlatGold)
      Coinsplosion::CreateOnScreen(ExitButton->Object().Position()).Go(10);
  }
  // Hiding comes first, so FinishedCallback has already run when the prize is paid.
  HideYourselfYouBraver();
  winnings_.Pay();
}

void QuizUI::HideYourselfYouBraver() {
  // The member is emptied before the call, so a callback that sets a new one while it runs doesn't
  // lose it.
  std::exchange(FinishedCallback, {})();
  ScreenStack::Close(*this);
}

}  // namespace omnira
