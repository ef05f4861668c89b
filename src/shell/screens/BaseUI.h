#pragma once

#include "engine/scene/Callback.h"
#include "engine/ui/ButtonWidget.h"
#include "foundation/Prelude.h"
#include "shell/screens/ICloseable.h"

namespace omnira {

// What nearly every screen is; data/screens/README.md shows how to make one. Who has to know what to show
// takes it first:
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
