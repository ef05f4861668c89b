/*
 * Runs the achievements screen: opening it rebuilds the list, a panel's click comes back through
 * NotifyClaim, and closing it shows the claimed tickets arriving. The IDs in ephemeralClaimList_
 * hold freshly claimed rows in place until the screen is opened again. Closing is refused while
 * the lesson's marker exists and a claim button in the list can be pressed.
 */
#include "prestige/achievements/CheevoGui.h"

#include <string>

#include "engine/ui/CanvasGroup.h"
#include "engine/ui/ListView.h"
#include "engine/world/Particles.h"
#include "shell/juice/Ephemerals.h"
#include "shell/juice/Jukebox.h"
#include "shell/juice/Shaker.h"
#include "shell/screens/qzCanvasEffects.h"
#include "shell/start/Markers.h"
#include "state/player/ThePlayer.h"

namespace omnira {

void CheevoGui::ShowYourselfYouCoward() {
  claimed_ = ClaimedTickets::FromNowOn();
  // Cleared before the rows are built, so claims of the last visit now sit in the claimed section
  // at the end.
  ephemeralClaimList_.clear();
  BaseUI::ShowYourselfYouCoward();
  SetCardStatuses();
  controller->Object().Get<ListView>().ScrollToTop();
  SyncCheevoCount(false);
  UpdateExitText();
}

void CheevoGui::SyncCheevoCount(bool animate) {
  CheevoRankTrack->SetAmount(Cheevos::Points(), animate);
  CheevoRankTrack->Object().SetActive(!Cheevos::AreAllClaimed());  // no level follows
  MyLevelText->SetText("Current Level: " + std::to_string(Cheevos::Level()));
}

void CheevoGui::NotifyClaim(const CheevoTemplate& cheevo, CheevoDisplayPanel& panel) {
  if (!Cheevos::CanClaim(cheevo)) return;
  // Read before Claim, since the level is worked out from claimed points: at 5 points, a claim
  // worth 1 lifts level 1 to 2.
  const int levelBefore = Cheevos::Level();
  Cheevos::Claim(cheevo);
  Jukebox::Get()->PlayCheevoGetWithAscendantPitch();
  panel.GoEphemeralCollect();
  SendOffClaimed(panel.Object(), Object(), {.Punch = 0.5f, .FadeDelay = 0, .Fade = 1.5f, .Rise = 1.8f});
  SyncCheevoCount(true);
  UpdateExitText();
  // A claim that raises the level isn't remembered, so its row moves to the claimed section at the
  // reload below; earlier ones keep their place.
  if (Cheevos::Level() == levelBefore)
    ephemeralClaimList_.push_back(cheevo.ID);
  else
    CelebrateLevel();
  SetCardStatuses();
}

void CheevoGui::CelebrateLevel() {
  ShakeCamera(0.3f, 0.5f);
  tween::PunchScale(&MyLevelText->Object(), {1.4f, 1.4f, 1.4f}, 1, 10, 0);
}

void CheevoGui::UpdateExitText() {
  CloseText->SetText(claimed_.WordsToLeave());
}

void CheevoGui::CloseClick() {
  ThePlayer::Get()->SyncCheevStatus();
  HideYourselfYouBraver();
}

// The lesson about achievements lets nobody go who has something left to claim in sight.
std::vector<Button*> CheevoGui::ClaimsThatKeepItOpen() const {
  std::vector<Button*> claims;
  if (!Markers::Exists(Markers::CheevWorkflow2)) return claims;
  for (const CheevoDisplayPanel* panel : controller->Object().AllBelow<CheevoDisplayPanel>()) {
    Button* button = panel->ClaimButton.Get();
    // A locked row's button can be active without being interactable, and then holds nobody back.
    if (button->Object().Active() && button->Interactable()) claims.push_back(button);
  }
  return claims;
}

void CheevoGui::HideYourselfYouBraver() {
  const std::vector<Button*> toClaim = ClaimsThatKeepItOpen();
  for (Button* button : toClaim) tween::PunchScale(&button->Object(), {1.1f, 1.1f, 1.1f}, 0.2f);
  if (!toClaim.empty()) return;
  Markers::Take(Markers::CheevWorkflow2);
  BaseUI::HideYourselfYouBraver();
  claimed_.ShowArrival();
}

}  // namespace omnira
