#include "prestige/achievements/CheevoGui.h"

#include <string>

#include "engine/scene/CopyLooks.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/ListView.h"
#include "engine/world/Particles.h"
#include "events/tickets/OverlayMachineAnimator.h"
#include "service/ProfileViewGui.h"
#include "shell/juice/Jukebox.h"
#include "shell/juice/Shaker.h"
#include "shell/screens/qzCanvasEffects.h"
#include "shell/start/Markers.h"
#include "state/player/ThePlayer.h"
#include "state/stats/Stat.h"

namespace omnira {

void CheevoGui::ShowYourselfYouCoward() {
  ticketsAtOpening_ = ThePlayer::Get()->data.BankedTickets;
  ephemeralClaimList_.clear();
  BaseUI::ShowYourselfYouCoward();
  SetCardStatuses();
  controller->Object().Find<ListView>()->ScrollToTop();
  SyncCheevoCount(false);
  UpdateExitText();
}

void CheevoGui::SyncCheevoCount(bool animate) {
  CheevoRankTrack->SetAmount(Cheevos::Points(), animate);
  MyLevelText->SetText("Current Level : " + std::to_string(Cheevos::Level()));
}

void CheevoGui::NotifyClaim(const CheevoTemplate& cheevo, CheevoDisplayPanel& panel) {
  if (!Cheevos::CanClaim(cheevo)) return;
  const int levelBefore = Cheevos::Level();
  Cheevos::Claim(cheevo);
  Jukebox::Get()->PlayCheevoGetWithAscendantPitch();
  panel.GoEphemeralCollect();
  SendOff(panel);
  SyncCheevoCount(true);
  UpdateExitText();
  if (Cheevos::Level() == levelBefore) return ephemeralClaimList_.push_back(cheevo.ID);
  CelebrateLevel();
  SetCardStatuses();
}

void CheevoGui::CelebrateLevel() {
  Shaker::Get()->RequestCameraShake({0.3f, 0.3f, 0.3f}, 0.5f, JuicePriority::Important);
  tween::PunchScale(&MyLevelText->Object(), {1.4f, 1.4f, 1.4f}, 1, 10, 0);
}

void CheevoGui::SendOff(const CheevoDisplayPanel& panel) {
  SceneObject& copy = CopyLooks(panel.Object(), &Object());
  copy.SetPosition(panel.Object().Position());
  Particles::Create("CheevoClaimParticles", &copy);
  auto* group = copy.Find<CanvasGroup>();
  group->CatchesRays = false;
  tween::PunchScale(&copy, {0.2f, 0.2f, 0.2f}, 0.5f);
  tween::FadeTo(group, 0, 1.5f);
  tween::MoveTo(&copy, copy.Position() + Vec3{0, 1}, 1.8f).OnEnd({&copy, [&copy] { copy.Destroy(); }});
}

int CheevoGui::TicketsGained() const {
  return ThePlayer::Get()->data.BankedTickets - ticketsAtOpening_;
}

void CheevoGui::UpdateExitText() {
  const int gained = TicketsGained();
  CloseText->SetText(gained == 0 ? "Back" : "Collect <style=Ticket>" + std::to_string(gained));
}

void CheevoGui::CloseClick() {
  ThePlayer::Get()->SyncCheevStatus();
  HideYourselfYouBraver();
}

// Answers whether there is any in sight.
bool CheevoGui::PointAtUnclaimed() {
  bool found = false;
  for (const CheevoDisplayPanel* panel : controller->Object().AllBelow<CheevoDisplayPanel>()) {
    Button& button = *panel->ClaimButton;
    if (!button.Object().Active() || !button.Interactable()) continue;
    tween::PunchScale(&button.Object(), {1.1f, 1.1f, 1.1f}, 0.2f);
    found = true;
  }
  return found;
}

// The lesson about achievements lets nobody go who has something left to claim.
void CheevoGui::HideYourselfYouBraver() {
  if (Markers::Exists(Markers::CheevWorkflow2) && PointAtUnclaimed()) return;
  Markers::Take(Markers::CheevWorkflow2);
  const int gained = TicketsGained();
  BaseUI::HideYourselfYouBraver();
  if (gained == 0) return;

  if (ProfileViewGui::IsShown()) ProfileViewGui::Get()->HideYourselfYouBraver();
  OverlayMachineAnimator::Get()->GoWith(
      ticketsAtOpening_, gained,
      Stat(FilterRequest::MachineTicketBoost, Cheevos::MachineTicketsPerTicket * gained));
}

}  // namespace omnira
