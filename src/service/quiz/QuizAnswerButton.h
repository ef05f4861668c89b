/*
 * Declares the button for a quiz answer, whose owner sets its place in the row and then calls it
 * step by step as the round goes on.
 */
#pragma once

#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "service/quiz/QuizQuestion.h"
#include "service/quiz/SimpleImageSet.h"

namespace omnira {

// One of the quiz's three answers.
class QuizAnswerButton final : public Component {
 public:
  Widget<Button> TheButton{this, "TheButton"};
  int DisplayIndex = 0;  // later ones unfold later

  void HideButton();
  void RevealAnswer(const QuizAnswer& answer);
  void FinalAnswered();
  void ShowPicked();
  void FlashCorrect() { Start(CorrectFlash()); }

 private:
  Routine CorrectFlash();

  // Looked up under the same name as TheButton, so the tint lands on the object that is pressed.
  Widget<Image> BackerImage{this, "TheButton"};
  Widget<Label> AnswerText{this, "AnswerText"};
  Widget<SimpleImageSet> OptionImages{this, "OptionImages"};
};

}  // namespace omnira
