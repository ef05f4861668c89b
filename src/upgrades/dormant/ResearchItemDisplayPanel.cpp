/*
 * Shows one piece of research as locked, for sale or owned, and handles its purchase. SyncTo
 * chooses among the three states and fills in the texts; OnStep then follows what the player can
 * afford and switches the button. BuyClick marks the research as owned, registers its lasting
 * effect, redraws the panel and pays.
 */
#include "upgrades/dormant/ResearchItemDisplayPanel.h"

#include "foundation/NumberTexts.h"
#include "foundation/Numbers.h"
#include "foundation/Texts.h"
#include "shell/juice/Jukebox.h"
#include "shell/juice/Shaker.h"
#include "state/player/ThePlayer.h"
#include "state/records/Counters.h"
#include "state/stats/BattlefieldFilter.h"
#include "upgrades/records/UpgradeTemplate.h"

namespace omnira {
namespace {

double CostOf(const UpgradeTemplate& research) {
  return research.Ranks.at(0).RankCost;
}

}  // namespace

bool ResearchItemDisplayPanel::IsUnlocked(const UpgradeTemplate& research) {
  // Both parts must hold: a requirement of another kind keeps the research locked at any island
  // level. A required level of 3 is met by a best level of 3.
  return research.UpgradeRequirement == Counters::IslandLevelReached &&
         research.UpgradeRequirementValue <= ThePlayer::Get()->GetBestIslandLevelReached();
}

void ResearchItemDisplayPanel::SyncTo(const UpgradeTemplate& research) {
  SyncedTemplate = &research;
  const bool isOwned = ThePlayer::Get()->OwnsResearchItem(research);
  // Ownership goes before the requirement, so an owned piece is never shown as locked.
  const bool isLocked = !isOwned && !IsUnlocked(research);
  OwnedImage->SetActive(isOwned);
  AlternateImage->SetActive(isLocked);
  BuyButton->Object().SetActive(!isOwned && !isLocked);
  BuyText->SetText("<style=Research>" + Helpers::StringFormatBigNumber(CostOf(research)) + "</style>");
  const std::string level = PlainText(RoundToInt(research.UpgradeRequirementValue));
  DescriptionText->SetText(isLocked ? "Reach <style=Island>Island Level " + level + "</style>"
                                    : research.Rank1Text);
}

void ResearchItemDisplayPanel::BuyClick() {
  // Needs a SyncTo before it. The price isn't tested here, since OnStep keeps the button off while
  // it can't be paid.
  const UpgradeTemplate& research = *SyncedTemplate;
  ThePlayer& player = *ThePlayer::Get();
  Jukebox::Get()->Play("Power Up Potion 4");
  player.SetResearchOwned(research);
  BattlefieldFilter::Get()->RegisterPersistentEffect(
      "RES-" + PlainText(research.UpgradeID), research.Rank1Token, research.Ranks.at(0).RankTokenValue);
  ShakeCamera(0.4f, 0.5f);
  // Has to follow SetResearchOwned, or the panel would still offer the research for sale.
  SyncTo(research);
  player.ConsumeResearch(CostOf(research));
}

void ResearchItemDisplayPanel::OnStep() {
  if (!SyncedTemplate) return;
  const bool canAfford = ThePlayer::Get()->CanAfford(CostOf(*SyncedTemplate), CurrencyType::Research);
  BuyButton->SetInteractable(canAfford);
  BuyText->SetColor(canAfford ? Color() : Color{0, 0, 0, 0.5f});
}

}  // namespace omnira
