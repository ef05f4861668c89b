/*
 * Runs the launcher's part of the shop, where gold buys the next rank. A purchase goes through
 * LauncherRules first, then out to the button, the experience bar and the three stat numbers.
 * Level-ups and breakpoint messages don't come from the purchase itself but from the bar's
 * callbacks, as it fills up to the new experience. OnCreated wires those callbacks, SetUp begins a
 * visit, and EndVisit closes it by finishing what still moves.
 */
#include "upgrades/launcher/LauncherPanel.h"

#include <algorithm>
#include <utility>

#include "engine/scene/Log.h"
#include "engine/ui/Layouts.h"
#include "engine/world/Particles.h"
#include "foundation/DelayedCalls.h"
#include "foundation/NumberTexts.h"
#include "foundation/Numbers.h"
#include "foundation/Texts.h"
#include "foundation/definitions/Database.h"
#include "prestige/records/AdvancementLevelTemplate.h"
#include "shell/bus/EventPublisher.h"
#include "shell/juice/Jukebox.h"
#include "shell/juice/Shaker.h"
#include "state/player/ThePlayer.h"
#include "state/stats/Stat.h"
#include "upgrades/cards/CardRules.h"
#include "upgrades/launcher/ExperienceUpgradeNotification.h"
#include "upgrades/launcher/IslandLevelCappedNot.h"
#include "upgrades/launcher/LauncherRules.h"
#include "upgrades/records/CatapultRank.h"
#include "upgrades/records/ExperienceBreakpoint.h"
#include "upgrades/records/UpgradeTemplate.h"
#include "upgrades/shop/UpgradeWatcher.h"

namespace omnira {
namespace {

// Parts of a level that the bar fills in a second: the more is bought in one visit, the faster.
constexpr float SlowestBarRate = 0.08f, FastestBarRate = 0.5f;

// Null means that no rank was bought, as on a level-up, and gets the faintest shake, as do ranks
// up to the familiar tier. Beyond that tier a major rank shakes hardest.
void ShakeFor(const CatapultRank* rank) {
  if (!rank || rank->TargetALvl <= CardRules::FamiliarTier()) return ShakeCamera(0.02f, 0.05f);
  if (rank->IsMajor) return ShakeCamera(0.6f, 0.6f, JuicePriority::CriticallyImportant);
  ShakeCamera(0.1f, 0.15f);
}

}  // namespace

void LauncherPanel::OnCreated() {
  LauncherQualityButton->BuyAgain = {this, &LauncherPanel::UpgradeLauncherRank};
  LauncherQualityButton->PurchaseButton->Clicked.Add({this, &LauncherPanel::UpgradeLauncherRank});
  LauncherQualityButton->PurchaseButton->qzPointerDown.Add({this, &LauncherPanel::BuyDown});
  LauncherQualityButton->PurchaseButton->qzPointerUp.Add({this, &LauncherPanel::BuyUp});
  PowerPanel->appendedToken = "m";
  ValuePanel->appendedToken = "%";
  // The three panels raise one shared flag, which DoBoostSoundCheck reads and clears, so numbers
  // that move together make a single sound.
  for (LauncherStatPanel* panel : {PowerPanel.Get(), ValuePanel.Get(), SpeedPanel.Get()})
    panel->Ticked = {this, [this] { somethingBoosted_ = true; }};

  Log::Info("launcher experience opening at");
  MultilevelProgressBar& bar = *LauncherExperienceBar;
  bar.RequiresActiveLevelup = false;
  bar.FireQualityUpgradeEvents = true;
  // Unlocks are reported with the points that the bar shows, which can trail behind the experience
  // already gained.
  bar.PointsShown.Add({this, [](int points) {
                         UpgradeWatcher::Get()->NotifyUnlockEvent(UpgradeWatcher::ExperienceReached, points,
                                                                  UpgradeWatcher::BreakpointUpgrade);
                       }});
  bar.LevelUpReached.Add({this, &LauncherPanel::LauncherLevelUpReached});
  bar.OnTick.Add({this, &LauncherPanel::LauncherExperienceTick});
}

void LauncherPanel::EndVisit() {
  // Cleared before the animations are finished, so a level-up raised by the bar's jump to its end
  // plays no swell or sound.
  isVisited_ = false;
  FinishAnimations();
}

void LauncherPanel::SetUp() {
  isVisited_ = true;
  const PlayerData& data = ThePlayer::Get()->data;
  MultilevelProgressBar& bar = *LauncherExperienceBar;
  // Each visit starts at the slowest rate again; BoostLauncherExperience raises it from there.
  bar.BoostRateMod = SlowestBarRate;
  bar.InitWithBreakpoints(LauncherRules::LevelThresholds(), data.CurrentLauncherExperience);
  bar.SparkParticles->SetActive(false);
  const bool isComplete = !LauncherRules::NextRank();
  bar.PassiveProgressIndicator->Object().SetActive(!isComplete);
  if (!isComplete)
    Start(Helpers::CallThisMethodInSeconds([&bar] { bar.SparkParticles->SetActive(true); }, 0.2));
  // LauncherExperienceTick compares the bar's values with this and ignores them while it is null.
  currentBreakpoint_ = &LauncherRules::NextBreakpoint();
  LauncherStarPanel->SetQuality(data.CurrentLauncherExperienceLevel);

  SceneObject& button = LauncherQualityButton->PurchaseButton->Object();
  button.SetLocalScale(1);
  button.SetLocalRotation(0);
  SetOverageText();
}

void LauncherPanel::ShowNextRank() {
  RankText->SetText("Rank " + PlainText(ThePlayer::Get()->data.LauncherQuality));
  if (const CatapultRank* next = LauncherRules::NextRank())
    LauncherQualityButton->SyncToCost(CardRules::ReducedCost(next->GoldCost), CurrencyType::Gold);
  else
    LauncherQualityButton->ShowMaxed();
}

// Serves both the click and the repeated purchase of a held button. The rank is looked up anew
// each time, so a hold that goes past the last rank buys nothing.
void LauncherPanel::UpgradeLauncherRank() {
  const CatapultRank* rank = LauncherRules::NextRank();
  if (!rank) return;
  Jukebox::Get()->PlayPurchase();
  // Has to come before SyncBoost, which reads the new rank, experience and stats back from the
  // player.
  LauncherRules::Buy(*rank);
  SyncBoost(*rank);
}

void LauncherPanel::SyncBoost(const CatapultRank& purchasedRank) {
  ShowNextRank();
  BoostLauncherExperience();
  EventPublisher::Get()->FireQualityPurchase(UpgradeCategory::Quality, purchasedRank.Level);
  DoVisualCatchup(purchasedRank.IsMajor, &purchasedRank);
}

void LauncherPanel::BoostLauncherExperience() {
  MultilevelProgressBar& bar = *LauncherExperienceBar;
  // Each call adds 2 percent, so from 0.08 it takes 93 calls to reach the limit of 0.5.
  bar.BoostRateMod = std::clamp(bar.BoostRateMod * 1.02f, SlowestBarRate, FastestBarRate);
  bar.BoostAnimation(ThePlayer::Get()->data.CurrentLauncherExperience);
}

void LauncherPanel::DoVisualCatchup(bool isMajor, const CatapultRank* purchasedRank) {
  SetOverageText();
  // At the last island level the notice is left out, because the cap can't rise any more.
  if (LauncherRules::Distance() == LauncherRules::DistanceCap() && LauncherRules::CanCapRise())
    Layouts::Make<IslandLevelCappedNot>(&Object()).Popper();
  PowerPanel->SyncBoost(LauncherRules::Distance(), isMajor);
  ValuePanel->SyncBoost(LauncherRules::BoxValuePercent(), isMajor);
  SpeedPanel->SyncBoost(LauncherRules::Speed(), isMajor);
  ShakeFor(purchasedRank);
}

void LauncherPanel::SetOverageText() {
  // With a cap of 100 and an uncapped distance of 112 the excess is 12. The text is hidden when
  // nothing is lost to the cap or when no further island level could free it.
  const int excess = LauncherRules::UncappedDistance() - LauncherRules::DistanceCap();
  OverageText->Object().SetActive(excess > 0 && LauncherRules::CanCapRise());
  OverageText->SetText("(+" + Helpers::StringFormatBigNumber(excess) + ")");
}

void LauncherPanel::LauncherLevelUpReached(int newBreakpoint) {
  LauncherStarPanel->SetQuality(newBreakpoint);
  DoLauncherBarSwell();
  ShakeCamera(1, 0.2f, JuicePriority::CriticallyImportant);
  // The boosted numbers are synced here too, as a major change but without a rank, so ShakeFor
  // adds just its faintest shake.
  DoVisualCatchup(true, nullptr);
}

void LauncherPanel::DoLauncherBarSwell() {
  // Levels can still be reached after the visit has ended, and then neither the swell nor its
  // sound should play.
  if (!isVisited_) return;
  Log::Info("doing bar swell");
  Jukebox::Get()->Play("Card_Game_Magic_Glitter_Break_01");
  SceneObject* holder = LauncherBarParent.Get();
  // The delays chain three tweens on the same scale: squashed until 0.1 s, stretched from 0.11 to
  // 0.16 s, and back to normal from 0.2 to 0.7 s.
  tween::ScaleTo(holder, Vec3{1, 0.8f, 1}, 0.1f).With(Ease::OutSine);
  tween::ScaleTo(holder, Vec3{1, 1.5f, 1}, 0.05f).With(Ease::OutSine).Delay(0.11f);
  tween::ScaleTo(holder, 1, 0.5f).With(Ease::InSine).Delay(0.2f);
  tween::JumpLocalTo(holder, {}, 30, 1, 0.2f);
}

void LauncherPanel::LauncherExperienceTick(int newXPValue) {
  if (!currentBreakpoint_ || newXPValue < currentBreakpoint_->BreakpointRequiredNumber) return;
  if (LauncherRules::IsNews(*currentBreakpoint_)) ShowExperienceUnlock(*currentBreakpoint_);
  // Looked up from the experience that the player owns, not from the bar's value, which may still
  // be behind it.
  currentBreakpoint_ = &LauncherRules::NextBreakpoint();
}

void LauncherPanel::ShowExperienceUnlock(const ExperienceBreakpoint& bp) {
  // Fires even for a breakpoint without text; the swell, particles and notice need a text that
  // isn't blank.
  ExperienceUnlocked();
  if (bp.TextToShow.find_first_not_of(" \t\r\n") == std::string::npos) return;
  DoLauncherBarSwell();
  // Holds bp by reference and reads it 0.2 seconds later, so the record must outlive this call.
  // Don't pass a local or temporary one.
  const auto announce = [this, &bp] {
    ExperienceUnlockParticles->Get<Particles>().Emit(30);
    Layouts::Make<ExperienceUpgradeNotification>(&Object()).Popper(bp.TextToShow, bp.SubtextToShow);
  };
  Start(Helpers::CallThisMethodInSeconds(announce, 0.2));
}

// Uses SyncToRank, so numbers at rest change at once without counting up, while running counts are
// steered to the new values.
void LauncherPanel::RefreshPanels() {
  PowerPanel->SyncToRank(LauncherRules::Distance());
  ValuePanel->SyncToRank(LauncherRules::BoxValuePercent());
  SpeedPanel->SyncToRank(LauncherRules::Speed());
  BiomeBonusTag->SetActive(Stat(FilterRequest::BiomeBoxMultiEnabled) != 0);
  const double biomeBonus = BattlefieldFilter::Get()->GetBiomeBoxValueBonus(-1);
  BoxValueBiomeMultiText->SetText("Biome Bonus: <size=150%>" + Helpers::StringFormatBigNumber(biomeBonus) +
                                  "x</size>");
  ShowNextRank();
}

void LauncherPanel::CheckPanelUpgradedByCustomUpgade(const UpgradeRank& rank) {
  // A hybrid card raises all three numbers, the other two kinds one each. The token only has to
  // contain the word, so longer tokens match as well.
  const bool isHybrid = Contains(rank.RankToken, "LauncherHybrid");
  if (isHybrid || Contains(rank.RankToken, "LauncherDistance"))
    PowerPanel->SyncBoost(LauncherRules::Distance(), false);
  if (isHybrid) ValuePanel->SyncBoost(LauncherRules::BoxValuePercent(), false);
  if (isHybrid || Contains(rank.RankToken, "FlightSpeed"))
    SpeedPanel->SyncBoost(LauncherRules::Speed(), false);
  // A card can raise the uncapped distance while the capped one stays put, so the excess is
  // renewed as well.
  SetOverageText();
}

void LauncherPanel::OnStep() {
  GoldText->SetText(Helpers::StringFormatPurseWithExtraPrecision(ThePlayer::Get()->data.BankedGold));
  if (Stat(FilterRequest::CanHoldToPurchaseLauncher) <= 0) LauncherQualityButton->StopRepeating();
  DoBoostSoundCheck();
}

// The ticks rise for as long as any number keeps counting.
void LauncherPanel::DoBoostSoundCheck() {
  if (!PowerPanel->IsBoosting() && !ValuePanel->IsBoosting() && !SpeedPanel->IsBoosting())
    return boostTicks_.Rest();
  // The order matters: the flag is cleared only once a tick is due, so a number that moves between
  // two ticks is still heard at the next one.
  if (boostTicks_.Advance() && std::exchange(somethingBoosted_, false))
    Jukebox::Get()->PlayWithPitch("get3", 1, 1 + 2 * boostTicks_.Tick(4));
}

void LauncherPanel::FinishAnimations() {
  LauncherExperienceBar->ForceFinishAnimation();
  for (LauncherStatPanel* panel : {PowerPanel.Get(), ValuePanel.Get(), SpeedPanel.Get()})
    panel->ForceFinishAnimation();
}

}  // namespace omnira
