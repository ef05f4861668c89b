/*
 * Declares the quiz screen and the state that its steps hand on to each other. Question, Prize and
 * the correct button are filled while the quiz is shown and read again once the player has
 * answered.
 */
#pragma once

#include <string>
#include <vector>

#include "engine/ui/ScrollView.h"
#include "engine/world/Particles.h"
#include "pets/island/PetView.h"
#include "service/quiz/QuizAnswerButton.h"
#include "service/quiz/QuizPrize.h"
#include "shell/screens/Screen.h"
#include "state/player/PendingGains.h"

namespace omnira {

// One question about the player's own game, three answers and a prize, once a run. The only way out is to
// answer.
class QuizUI final : public Screen<QuizUI, Component>, public ICloseable {
 public:
  // Called once, when the screen hides.
  Callback<> FinishedCallback;
  // Its first answer is the right one; ShowAnswers and ChangeToCollect both count on that.
  QuizQuestion Question;
  QuizPrize Prize;
  // Set by ShowAnswers and compared with the pressed button in AnswerClick.
  Ref<QuizAnswerButton> CorrectAnswerThisTimeButton;

  static bool WasPlayedThisRun();
  void ShowYourselfYouCoward();
  void RollInstance();
  void AnswerClick(int answerIndex);
  void ExitClick();
  void HideYourselfYouBraver();
  // A request to close is swallowed, so the screen stays until ExitClick hides it.
  void CloseRequest() override {}
  void OnCreated() override;

 private:
  std::vector<SceneObject*> QuestionParts() const;
  void ClearStage();
  Routine RevealRoutine();
  void ShowPrize();
  void ShowQuestion();
  void ShowAnswers();

  Routine AnswerRevealer(bool isRight);
  Routine SquirrelRevealer();
  void ShowCalculation(const std::string& earlierLines, const CalculationLine& line);
  Routine ChangeToCollect(bool isRight);

  Widget<Label> WelcomeText{this, "WelcomeText"}, PrizeText{this, "PrizeText"};
  Widget<Label> QuestionWithImagesText{this, "QuestionWithImagesText"};
  Widget<Label> SimpleQuestionText{this, "SimpleQuestionText"};
  Widget<SimpleImageSet> QuestionImageSet{this, "QuestionImageSet"};
  Widget<PetView> PabParent{this, "PabParent"};
  Widget<Particles> WhoIsThisPetParticles{this, "WhoIsThisPetParticles"};
  Widget<Label> HeadText{this, "HeadText"}, BigCalculationText{this, "BigCalculationText"};
  Widget<ScrollView> CalculationParent{this, "CalculationParent"};
  Widget<SceneObject> AnswerRow{this, "AnswerRow"};
  Widgets<QuizAnswerButton> AnswerButtons{this, "AnswerButton"};
  ButtonWidget ExitButton{this, "ExitButton", &QuizUI::ExitClick};
  // ExitButtonText has the same name as the button, since it is the label on it.
  Widget<Label> ExitButtonText{this, "ExitButton"}, VerdictText{this, "VerdictText"};

  // Filled in AnswerClick for a right answer only, and paid in ExitClick.
  PendingGains::Gain winnings_;
};

}  // namespace omnira
