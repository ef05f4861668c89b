#pragma once

#include "engine/scene/Callback.h"
#include "engine/ui/ButtonWidget.h"
#include "foundation/Prelude.h"
#include "shell/ICloseable.h"

namespace omnira {

// What nearly every screen is. Besides its layout a new one needs no more than this, and a line in
// `Bossman`:
//
//   class QuizUI final : public BaseUI {
//    public:
//     Widget<Label> QuestionText{this, "QuestionText"};
//     ButtonWidget AnswerButton{this, "AnswerButton", &QuizUI::AnswerClick};
//
//    private:
//     void AnswerClick();
//   };
//
// Who has to know what to show takes it first:
//
//   void ReportCard::ShowYourselfYouCoward(const WreckTemplate& wreck) {
//     NameText->SetText(wreck.WreckName);
//     BaseUI::ShowYourselfYouCoward();
//   }
class BaseUI : public Component, public ICloseable {
 public:
  ButtonWidget CloseButton{this, "CloseButton", &BaseUI::CloseClick};
  // Called once, when the screen hides.
  Callback<> FinishedCallback;

  void ShowYourselfYouCoward();
  virtual void HideYourselfYouBraver();
  virtual void CloseClick() { HideYourselfYouBraver(); }
  void CloseRequest() override;
};

}  // namespace omnira
