/*
 * Drives one answer of the quiz through its round: folded away, unfolded with its text and images,
 * locked, then coloured by the outcome. The colour calls overwrite one another, so on the same
 * button the last one made is what shows.
 */
#include "service/quiz/QuizAnswerButton.h"

#include "engine/tween/Tween.h"

namespace omnira {
namespace {

constexpr Color White{1, 1, 1}, Green{0.5f, 1, 0.5f}, Grey{0.78f, 0.78f, 0.78f}, Gold{1, 0.88f, 0.5f};

}  // namespace

void QuizAnswerButton::HideButton() {
  // A delayed unfolding may still be waiting and would undo the zero height set below.
  tween::Kill(&Object());
  Object().SetActive(false);
  Object().SetLocalScale({1, 0, 1});
}

void QuizAnswerButton::RevealAnswer(const QuizAnswer& answer) {
  const bool hasImages = !answer.Images.empty();
  Object().SetActive(true);
  // Undoes the lock and the grey that FinalAnswered left from the round before.
  TheButton->SetInteractable(true);
  BackerImage->SetColor(White);
  OptionImages->SetToImages(answer.Images);
  TextLook& look = AnswerText->Block.Look;
  look.Wrap = !hasImages;
  look.Upright = hasImages ? VerticalAlign::Bottom : VerticalAlign::Middle;
  look.Size = hasImages ? 40 : 64;
  AnswerText->SetText(answer.Text);
  // Grows from the zero height left by HideButton; index 2 starts 0.2 seconds after index 0.
  tween::ScaleTo(&Object(), 1, 0.3f).Delay(float(DisplayIndex) * 0.1f);
}

void QuizAnswerButton::FinalAnswered() {
  TheButton->SetInteractable(false);
  BackerImage->SetColor(Grey);
}

void QuizAnswerButton::ShowPicked() {
  BackerImage->SetColor(Gold);
}

// Six rounds of 0.2 seconds, 1.2 in all, with green last so that the button stays green.
Routine QuizAnswerButton::CorrectFlash() {
  for (int flash = 0; flash < 6; ++flash) {
    BackerImage->SetColor(White);
    co_await Seconds{0.1};
    BackerImage->SetColor(Green);
    co_await Seconds{0.1};
  }
}

}  // namespace omnira
