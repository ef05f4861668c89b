#pragma once

#include <optional>
#include <string>

#include "engine/scene/Component.h"
#include "engine/ui/Button.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Label.h"
#include "engine/ui/Widget.h"
#include "foundation/Prelude.h"

namespace omnira {

struct PlayerData;

// The screen that a build for testers begins with. The first time it copies the newest save; from then on the
// tester may go back to that copy, after five presses.
class BetaManager : public Component {
 public:
  void OnFirstRun() override;

 private:
  void InitBetaStatus();
  static void CreateBetaSnapshot(const PlayerData& save);
  void DoLatestGameFail();
  void DoLatestGameFailButWeHaveBeta();
  void DoExceptionFail();
  void DoExceptionFailButWeHaveBeta();
  // Without a save there is no way on, only back.
  void ShowProblem(std::string text, bool hasSnapshot);
  void ContinueClick();
  void RevertClick();

  Widget<CanvasGroup> cg{this, "BetaManager"};
  Widget<Label> BetaText{this, "BetaText"};
  Widget<Button> RevertButton{this, "RevertButton"};
  Widget<Label> RevertText{this, "RevertButton"};
  Widget<Button> ContinueButton{this, "ContinueButton"};
  std::size_t revertClicks_ = 0;
};

}  // namespace omnira
