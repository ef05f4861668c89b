#pragma once

#include <vector>

#include "engine/ui/Label.h"
#include "events/tickets/ClaimedTickets.h"
#include "foundation/Prelude.h"
#include "prestige/achievements/CheevoSuperscrollController.h"
#include "shell/screens/Screen.h"
#include "shell/screens/WayOut.h"
#include "shell/widgets/TieredRankTrack.h"

namespace omnira {

// The achievements, tier by tier. Their tickets are the player's when they are claimed, and are seen arriving
// when the screen closes.
class CheevoGui final : public Screen<CheevoGui>, public IKeepsPlayerIn {
 public:
  static constexpr int HiddenItemIndex = 5;

  void ShowYourselfYouCoward();
  void CloseClick() override;
  bool KeepsPlayerIn() const override { return !ClaimsThatKeepItOpen().empty(); }
  void HideYourselfYouBraver() override;
  void NotifyClaim(const CheevoTemplate& cheevo, CheevoDisplayPanel& panel);

 private:
  Widget<CheevoSuperscrollController> controller{this, "Cheevos"};
  Widget<Label> CloseText{this, "CloseButton"}, MyLevelText{this, "MyLevelText"};
  Widget<TieredRankTrack> CheevoRankTrack{this, "CheevoRankTrack"};

  void SetCardStatuses() { controller->CompileData(ephemeralClaimList_); }
  void SyncCheevoCount(bool animate);
  void CelebrateLevel();
  void UpdateExitText();
  std::vector<Button*> ClaimsThatKeepItOpen() const;

  ClaimedTickets claimed_;
  std::vector<int> ephemeralClaimList_;  // claimed since it opened
};

}  // namespace omnira
