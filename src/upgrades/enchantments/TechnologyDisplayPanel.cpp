/*
 * Shows one enchantment as locked, open or complete, and buys its ranks by click or by holding the
 * button. GeneralSync picks the state and remembers the enchantment and its reach; ShowOpen adds
 * the cost. The per-frame step compares that cost with the player's points and turns the beats of
 * a hold into BuyClick. GeneralSync has to come before a purchase or JustRefresh, since both
 * dereference SyncedTech.
 */
#include "upgrades/enchantments/TechnologyDisplayPanel.h"

#include "columns/records/WreckTemplate.h"
#include "foundation/Decoration.h"
#include "foundation/NumberTexts.h"
#include "foundation/Texts.h"
#include "shell/dialogs/Notices.h"
#include "shell/juice/Jukebox.h"
#include "shell/juice/Shaker.h"
#include "state/player/ThePlayer.h"
#include "state/stats/Stat.h"
#include "upgrades/enchantments/TechnologyGui.h"
#include "upgrades/records/UpgradeTemplate.h"

namespace omnira {
namespace {

constexpr float IconAboveBar = 22;

}  // namespace

void TechnologyDisplayPanel::OnCreated() {
  BuyButton->Clicked.Add({this, &TechnologyDisplayPanel::BuyClick});
  BuyButton->qzPointerDown.Add({this, &TechnologyDisplayPanel::BuyDown});
  BuyButton->qzPointerUp.Add({this, &TechnologyDisplayPanel::BuyUp});
}

void TechnologyDisplayPanel::GeneralSync(const UpgradeTemplate& toTech, EnchantmentRules::Reach reach) {
  // A hold must not go on to buy a different enchantment once the panel is given one. A refresh of
  // the same one, as after a purchase, lets the hold continue.
  if (SyncedTech != &toTech) hold_.Stop();
  SyncedTech = &toTech;
  reach_ = reach;
  BiomeIcon->SetPicture("BiomeIcon_" + EnchantmentRules::HomeOf(toTech).WreckName);
  const auto lockedText = EnchantmentRules::LockedText(toTech, reach);
  ActiveParent->SetActive(!lockedText);
  AlternateImage->SetActive(lockedText.has_value());
  // Only an open, unfinished enchantment has the bar, and the icon moves up to make room for it.
  const bool hasBar = !lockedText && !ThePlayer::Get()->HasCompletedTechnology(toTech);
  SceneObject& icon = BiomeIcon->Object();
  icon.SetLocalPosition({icon.LocalPosition().X, hasBar ? IconAboveBar : 0});
  if (!lockedText) return ShowOpen();
  // A missing second line shouldn't push the first one up.
  AlternateText->SetText(
      Helpers::OutlineStyles(lockedText->substr(0, lockedText->find_last_not_of('\n') + 1)));
}

void TechnologyDisplayPanel::ShowOpen() {
  const UpgradeTemplate& tech = *SyncedTech;
  const int rank = ThePlayer::Get()->GetTechnologyRankFor(tech.UpgradeID);
  const bool isComplete = ThePlayer::Get()->HasCompletedTechnology(tech);
  BuyButton->Object().SetActive(!isComplete);
  ProgressDisplay->Object().SetActive(!isComplete);
  CompleteImage->SetActive(isComplete);
  // Without the bar, the words stand in the middle.
  DescriptionText->SetText((isComplete ? "\n" : "") +
                           Helpers::OutlineStyles(EnchantmentRules::Describe(tech)));
  ProgressDisplay->Init(rank, tech.TechnologyRankCount);
  RankText->SetText(PlainText(rank) + " / " + PlainText(tech.TechnologyRankCount));
  cost_ = EnchantmentRules::Cost(tech);
  BuyText->SetText("Buy\n<style=Enchantment>" + Helpers::StringFormatBigNumber(cost_, true) + "</style>");
  SyncAffordability();
}

void TechnologyDisplayPanel::SyncAffordability() {
  const bool canAfford = cost_ <= ThePlayer::Get()->data.TechnologyPoints;
  // Runs every frame, so the button is touched only when the answer changes.
  if (canAfford != BuyButton->Interactable()) BuyButton->SetInteractable(canAfford);
}

void TechnologyDisplayPanel::OnStep() {
  SyncAffordability();
  if (hold_.IsHeld() && Stat(FilterRequest::CanHoldToPurchaseEnchantments) <= 0) hold_.Stop();
  if (!hold_.TakeBeat(BuyButton->Object())) return;
  // Between two beats the points can run out, which ends the hold instead of leaving it waiting.
  if (!CanBuy()) return hold_.Stop();
  BuyClick();
}

void TechnologyDisplayPanel::BuyClick() {
  if (!CanBuy()) return;
  Jukebox::Get()->PlayEnchantmentBuyWithAscendantPitch();
  if (EnchantmentRules::BuyRank(*SyncedTech)) Notices::AnnounceLuck("Free!", 0.3f);
  // Asked after BuyRank, so it is true when this purchase was the last rank.
  if (ThePlayer::Get()->HasCompletedTechnology(*SyncedTech)) {
    ShakeCamera(0.4f, 0.5f);
    Jukebox::Get()->Play("Fantasy_Game_Organic_Magic_Poof_Buff_Hit_6");
    hold_.Stop();
  }
  // Comes last, so that the refreshed rows show the new rank and the next beat is checked against
  // the new cost.
  TechnologyGui::Get()->NotifyPurchase();
}

}  // namespace omnira
