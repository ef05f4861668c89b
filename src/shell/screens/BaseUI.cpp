/*
 * Opens and closes a screen through the `ScreenStack`, and heeds a request to close only while its
 * close button could be pressed.
 */
#include "shell/screens/BaseUI.h"

#include <utility>

#include "shell/screens/ScreenStack.h"

namespace omnira {

void BaseUI::ShowYourselfYouCoward() {
  ScreenStack::Open(*this);
}

void BaseUI::HideYourselfYouBraver() {
  // Emptied before it is called, so a callback that is set from within the call is kept.
  std::exchange(FinishedCallback, {})();
  ScreenStack::Close(*this);
}

void BaseUI::CloseRequest() {
  if (CouldPress(*CloseButton)) CloseClick();
}

}  // namespace omnira
