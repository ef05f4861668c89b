#include "shell/screens/BaseUI.h"

#include <utility>

#include "shell/juice/Jukebox.h"
#include "shell/screens/qzCanvasEffects.h"
#include "shell/screens/qzCanvasManager.h"

namespace omnira {

void BaseUI::ShowYourselfYouCoward() {
  Object().SetActive(true);
  Jukebox::Get()->Play("soft_whoosh06");
  Object().Find<qzCanvasEffects>()->DoFancyAppear();
  qzCanvasManager::Get()->ManageCanvas(*this, true);
}

void BaseUI::HideYourselfYouBraver() {
  std::exchange(FinishedCallback, {})();
  Object().Find<qzCanvasEffects>()->DoFancyDisappearInactivateAndUnmanage();
}

void BaseUI::CloseRequest() {
  if (CouldPress(*CloseButton)) CloseClick();
}

}  // namespace omnira
