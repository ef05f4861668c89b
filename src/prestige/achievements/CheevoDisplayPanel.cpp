/*
 * Turns an achievement's status and progress into one of three looks, claimed, ready or under way,
 * with a locked look laid over the last two. The panel keeps only a pointer to the achievement,
 * which a claim click hands to CheevoGui; whether the claim counts is decided there.
 */
#include "prestige/achievements/CheevoDisplayPanel.h"

#include <string>

#include "engine/ui/CanvasGroup.h"
#include "foundation/Transforms.h"
#include "prestige/achievements/CheevoGui.h"

namespace omnira {

void CheevoDisplayPanel::SyncToCheev(const CheevoTemplate& cheevo, CheevStatus status, bool disable) {
  constexpr float AboveTheBar = 26;
  MySyncedCheevo = &cheevo;
  const CheevoTemplate::Completion progress = cheevo.GetCompletionData();
  const bool isClaimed = status == CheevStatus::Claimed;
  // Claimed wins over the rest, so exactly one of the three holds. It overrules isLocked too,
  // which lets GoEphemeralCollect pass disable as true without dimming the panel.
  const bool isReady = !isClaimed && progress.IsComplete, isUnderWay = !isClaimed && !progress.IsComplete;
  const bool isLocked = !isClaimed && disable;

  Object().Get<CanvasGroup>().SetAlpha(isLocked ? 0.6f : 1);
  Medal->SetPicture(isLocked ? "FeatureLockedIcon" : isUnderWay ? "TrophyToWin" : "Trophy");
  CheevoText->SetText(cheevo.DescriptionText);
  SetLocalY(CheevoText->Object(), isUnderWay ? AboveTheBar : 0);
  ClaimedText->SetActive(isClaimed);

  const std::string reward = "<style=Ticket>" + std::to_string(cheevo.RewardValue);
  ClaimButton->Object().SetActive(isReady);
  ClaimButton->Object().SetLocalScale(1);
  // A complete achievement of the next tier shows its button, but it can't be pressed.
  ClaimButton->SetInteractable(!isLocked);
  ClaimText->SetText("Ready!<size=70%>\n" + reward + "</style></size>");

  ProgressBar->Object().SetActive(isUnderWay);
  ProgressBar->SetValue(progress.Fraction);
  ProgressText->SetText(progress.ProgressText);
  RewardText->Object().SetActive(isUnderWay);
  RewardText->SetText(reward);
}

void CheevoDisplayPanel::ClaimClick() {
  CheevoGui::Get()->NotifyClaim(*MySyncedCheevo, *this);
}

}  // namespace omnira
