#include "cast/catch/ActivePullable.h"

#include <algorithm>
#include <cmath>
#include <utility>

#include "cast/catch/BoxHitPoints.h"
#include "cast/catch/CatchController.h"
#include "cast/catch/CritTier.h"
#include "cast/catch/PullableLook.h"
#include "cast/catch/RaraSpecialPullable.h"
#include "cast/records/AugmentedPullableTemplate.h"
#include "cast/records/PullableTemplate.h"
#include "columns/records/AugmentedWreckTemplate.h"
#include "columns/records/WreckTemplate.h"
#include "columns/wrecks/ColumnOccupant.h"
#include "engine/scene/Log.h"
#include "focus/pages/WorldPageManager.h"
#include "foundation/Rolls.h"
#include "foundation/definitions/Database.h"
#include "missions/lessons/LessonGates.h"
#include "missions/lessons/TutorialUI.h"
#include "missions/mailbox/MessageController.h"
#include "missions/records/Lessons.h"
#include "shell/juice/Jukebox.h"
#include "shell/juice/Shaker.h"
#include "state/player/ThePlayer.h"
#include "state/records/Counters.h"
#include "state/stats/Stat.h"

namespace omnira {
namespace {

// Between two touches of a blitz. During an absence nothing is faster.
constexpr double BlitzSeconds = 0.05;

double SecondsBetweenTouches() {
  return BattlefieldFilter::Get()->InverseSimpleFilter(FilterRequest::EchoingTouchInterval, 1);
}

double TouchPower() {
  return BattlefieldFilter::Get()->AdvancedFilterTouchPower(0);
}

int RollHitsOfATouch() {
  constexpr std::pair<FilterRequest, int> Multiples[] = {{FilterRequest::TwelveTouchChance, 12},
                                                         {FilterRequest::FiveTouchChance, 5},
                                                         {FilterRequest::TripleTouchChance, 3},
                                                         {FilterRequest::DoubleTouchChance, 2}};
  const auto rolled = std::ranges::find_if(
      Multiples, [](const auto& multiple) { return Helpers::PercentRoll() <= Stat(multiple.first); });
  const int hits = rolled == std::end(Multiples) ? 1 : rolled->second;
  return hits + Helpers::RollTimes(Stat(FilterRequest::MultihitChance));
}

}  // namespace

ActivePullable& ActivePullable::Create(std::shared_ptr<HintedPullable> hinted) {
  SceneObject& object = SceneObject::Create("Pullable");
  object.SetActive(false);
  auto& box = object.Add<ActivePullable>();
  box.collider_ = &object.Add<Collider>(0.95f);
  box.collider_->SetEnabled(false);
  box.tappable = &object.Add<FingerTappable>();
  box.tappable->reaction = ReactionType::Punch;
  box.tappable->OnTap.Add({&box, [&box](SceneObject&) { box.Tappable_OnTap(); }});
  box.look_ = &object.Add<PullableLook>();
  if (hinted->PT == RaraSpecialPullable::BoxName) box.merchant_ = &object.Add<RaraSpecialPullable>();
  box.SetToTemplate(hinted->GetPullableTemplate());
  box.ContainedItems = hinted->items;
  box.CurrentHitPoints = hinted->hintedHP;
  box.HintedBackreference = std::move(hinted);
  return box;
}

void ActivePullable::SetToTemplate(const AugmentedPullableTemplate& pullableTemplate) {
  PullableTemplate = &pullableTemplate;
  WreckHint = Database::Get()->GetWreckByName(pullableTemplate.BaseTemplate->PrimaryTag);
  look_->Dress(*pullableTemplate.BaseTemplate);
}

void ActivePullable::QuickSetX() {
  constexpr float FirstX = 4.2f, Apart = 2, OutOfSight = -20;
  Object().SetLocalPosition({FirstX + Apart * float(XIndex), OutOfSight});
}

void ActivePullable::Appear() {
  Object().SetActive(true);
  QuickSetX();
  if (!IsMerchantBox()) look_->Tilt();
}

void ActivePullable::Spawn() {
  Appear();
  Jukebox::Get()->PlaySplash();
  EnableColliderSoon();
  if (!IsMerchantBox()) TakeFreshHitPoints();
  look_->Surface();
  AfterEvenIfHidden(0.1, [this] {
    if (!IsMerchantBox()) look_->ShowHitPoints(CurrentHitPoints);
    look_->Splash();
    look_->ActivateRarityParticles(GlowRarity());
    Shaker::Get()->RequestCameraShake({0.1f, 0.4f}, 0.2f, JuicePriority::Important, {.PunchIt = true});
  });
}

void ActivePullable::InstantSpawn() {
  Appear();
  look_->StayAfloat();
  look_->ActivateRarityParticles(GlowRarity());
  wasOpenedBefore_ = IsBroken() && HintedBackreference->didBeginTouch;
  if (IsBroken()) return;
  if (!IsMerchantBox()) look_->ShowHitPoints(CurrentHitPoints);
  EnableColliderSoon();
}

// What breaches isn't tapped by the finger that still holds the cast button.
void ActivePullable::EnableColliderSoon() {
  AfterEvenIfHidden(0.2, [this] { collider_->SetEnabled(!Opened && !IsBroken()); });
}

void ActivePullable::TakeFreshHitPoints() {
  constexpr double HopelessTouches = 250, SecondsBetweenWaysOut = 7200;
  CurrentHitPoints = std::max(1.0, RollHitPoints(*PullableTemplate->BaseTemplate, WreckHint));

  ThePlayer& player = *ThePlayer::Get();
  double& sinceLastWayOut = player.data.PlaytimeSinceLastPoking;
  if (player.GetOmniras() <= 2 || CurrentHitPoints <= HopelessTouches * TouchPower() ||
      sinceLastWayOut <= SecondsBetweenWaysOut)
    return;
  sinceLastWayOut = 0;
  MessageController::Get()->ProcPokingWayOut();
}

RarityClass ActivePullable::GlowRarity() const {
  const RarityClass own = PullableTemplate->BaseTemplate->Rarity;
  const int boost = SourceCOV ? SourceCOV->RarityModifierLevel : 0;
  if (boost == 2) return std::max(own, RarityClass::Rare);
  if (boost == 1) return std::max(own, RarityClass::Uncommon);
  return own == RarityClass::Uncommon ? RarityClass::Common : own;
}

void ActivePullable::SplashAgain() {
  look_->Splash();
  Jukebox::Get()->Play("splash_dive_02");
}

void ActivePullable::Tappable_OnTap() {
  TotalTouches = 0;
  MaybeShowOnlyTapOnce();
  if (StartedTapping || Opened) return;
  BaseHit(Stat(FilterRequest::OpenUpMultiplier, 1));
  HintedBackreference->didBeginTouch = true;
  if (!IsMerchantBox()) Start(PeriodicTapper(false));
}

void ActivePullable::MaybeShowOnlyTapOnce() {
  const bool isGem = WreckHint && WreckHint->BaseWreck->WreckName == "Gem";
  if (!isGem || LessonGates::KillTutorials() || ThePlayer::Get()->HasViewedTutorial(Lessons::OnlyTapOnce))
    return;
  const TutorialBase message{
      Lessons::OnlyTapOnce,
      {{.MessageText = "You only need to tap a box once", .HelperSpriteName = "GemstoneBox1"}}};
  TutorialUI::Get()->ShowFreshMessage(message, true);
}

Routine ActivePullable::PeriodicTapper(bool fromDormant) {
  StartedTapping = true;
  look_->ShowTapping();
  double interval = SecondsBetweenTouches();
  if (!fromDormant && Helpers::PercentRoll() <= Stat(FilterRequest::BlitzChance)) {
    interval = BlitzSeconds;
    look_->ShowBlitz();
    ShakeCamera(0.4f, 0.4f);
  }
  while (true) {
    co_await Seconds{interval};
    if (Opened) co_return;
    BaseHit(1);
  }
}

void ActivePullable::StartPeriodicFromDormant() {
  if (CurrentHitPoints > 0) Start(PeriodicTapper(true));
}

void ActivePullable::BaseHit(int hitMulti) {
  if (IsMerchantBox()) return OpenMerchantBox();
  const int hits = RollHitsOfATouch();
  CatchController::Get()->SweeperCheck(*this);
  ++TotalTouches;
  DoSingleHit(hitMulti);
  for (int i = 1; i < hits; ++i) {
    AfterEvenIfHidden(Random::Looks().Range(0.05, 0.15), [this] {
      DoSingleHit(1);
      CatchController::Get()->SweeperCheck(*this);
    });
  }
}

void ActivePullable::DoSingleHit(int hitMulti) {
  if (IsMerchantBox() || !collider_->Enabled()) return;
  const CritTier tier = RollCritTier();
  double damage = ModifyDamageForCritTier(tier, TouchPower() * Random::Rules().Range(0.7f, 1.3f)) * hitMulti;
  if (PullableTemplate->BaseTemplate->PullableName == "BossChest")
    damage *= Stat(FilterRequest::MasterChestPower, 1);
  CurrentHitPoints -= damage;

  ThePlayer& player = *ThePlayer::Get();
  player.IncrementSimpleMaximumStat(Counters::LifetimeBoxTouches);
  for (const char* counter : {Counters::TouchPowerUsed, "LIFETIME-TouchPowerUsed"})
    player.IncrementSimpleDoubleStat(counter, damage);
  for (const char* counter : {"BestTouchPower", "LIFETIME-BestTouchPower"})
    player.RegisterMaximumDoubleStat(counter, damage);
  if (const int goldCost = Stat(FilterRequest::TouchGoldCostFactor))
    player.RemoveBankedGold(damage * goldCost, false);

  look_->ShowHit(tier, damage, float(SecondsBetweenTouches()));
  DoDynamicShake(tier);
  DoPostHitCalculations();
}

void ActivePullable::ShakeCamera(float strength, float seconds) {
  if (qzCanvasManager::Get()->IsLive()) return;
  omnira::ShakeCamera(strength, seconds);
}

// The better the player's touches usually are, the less a good one shakes.
void ActivePullable::DoDynamicShake(CritTier tier) const {
  constexpr int Usual = 5;
  constexpr float Strength = 0.1f, ShareOutOfSight = 0.1f;
  int strength = int(tier);
  if (Stat(FilterRequest::PurpleCritChance) > Usual) {
    strength -= 2;
  } else if (Stat(FilterRequest::RedCritChance) > Usual) {
    strength -= 1;
  }
  if (strength <= 0) return;
  const float share = WorldPageManager::Get()->AmIVisible(*this) ? 1 : ShareOutOfSight;
  const float magnitude = Strength * float(strength) * share;
  ShakeCamera(magnitude, magnitude);
}

void ActivePullable::DoPostHitCalculations() {
  if (CurrentHitPoints >= 1) {
    Jukebox::Get()->PlayBoxHit();
    look_->ShowHitPoints(CurrentHitPoints);
  } else {
    Jukebox::Get()->PlayBoxBreak();
    CurrentHitPoints = 0;
    collider_->SetEnabled(false);
    Start(SpawnGuts());
  }
  HintedBackreference->hintedHP = CurrentHitPoints;
}

void ActivePullable::TakeTimeDamage(float timeAway) {
  if (IsMerchantBox() || Opened || IsBroken() || !HintedBackreference->didBeginTouch) return;
  const double interval = std::max(SecondsBetweenTouches(), BlitzSeconds);
  const double touchPower = TouchPower();
  for (int hits = int(std::ceil(timeAway / interval)); hits > 0 && CurrentHitPoints >= 0; --hits)
    CurrentHitPoints -= ModifyDamageForCritTier(RollCritTier(), touchPower);
  if (CurrentHitPoints < 1) return DoPostHitCalculations();
  look_->ShowHitPoints(CurrentHitPoints);
  HintedBackreference->hintedHP = CurrentHitPoints;
}

void ActivePullable::OpenMerchantBox() {
  Opened = true;
  collider_->SetEnabled(false);
  merchant_->DoAnim();
}

void ActivePullable::NotifyMerchantMet() {
  if (!ForgetInPendingCatch())
    Log::Error("Attempted to remove rara backreference but it wasnt available in the pending catch");
  ThePlayer::Get()->ForceFlush(true);
}

}  // namespace omnira
