/*
 * Carries a caught box from surfacing to its removal, with one stage that decides what it may do
 * next. A tap makes the first hit and starts a routine that goes on hitting; each hit lowers the
 * hit points, and falling below 1 opens the box and has its guts released. Items report back when
 * they are collected, and the last one finishes the box. Hit points, touches and remaining items
 * are also written to the shared entry in the pending catch, from which a later game can rebuild
 * the box. Delayed calls and the routine can arrive late, so the steps check the stage first.
 */
#include "cast/catch/ActivePullable.h"

#include <algorithm>
#include <utility>

#include "cast/catch/BoxHitPoints.h"
#include "cast/catch/BoxTouches.h"
#include "cast/catch/CatchController.h"
#include "cast/catch/PullableGuts.h"
#include "cast/catch/PullableLook.h"
#include "cast/catch/RaraSpecialPullable.h"
#include "cast/records/AugmentedPullableTemplate.h"
#include "cast/records/PullableTemplate.h"
#include "columns/loot/ActiveLootItem.h"
#include "columns/records/AugmentedWreckTemplate.h"
#include "columns/records/ColumnOccupant.h"
#include "columns/records/WreckTemplate.h"
#include "engine/scene/Log.h"
#include "focus/pages/WorldPageManager.h"
#include "foundation/Rolls.h"
#include "foundation/definitions/Database.h"
#include "missions/lessons/LessonGates.h"
#include "missions/lessons/TutorialUI.h"
#include "missions/mailbox/MessageController.h"
#include "missions/records/Lessons.h"
#include "shell/juice/Ephemerals.h"
#include "shell/juice/Jukebox.h"
#include "shell/juice/Shaker.h"
#include "state/player/ThePlayer.h"
#include "state/records/Counters.h"
#include "state/stats/Stat.h"

namespace omnira {

// The object stays inactive until Appear, and the collider is off because the stage starts as
// Surfacing. The look has to be added before SetToTemplate, which dresses it.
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
  box.guts_ = &object.Add<PullableGuts>();
  if (hinted->PT == RaraSpecialPullable::BoxName) box.merchant_ = &object.Add<RaraSpecialPullable>();
  box.SetToTemplate(hinted->GetPullableTemplate());
  box.ContainedItems = hinted->items;
  box.CurrentHitPoints = hinted->hintedHP;
  // Moved last, since the lines above still read the name, items and hit points through it.
  box.HintedBackreference = std::move(hinted);
  return box;
}

// Only the address of the template is kept, so the template must outlive the box.
void ActivePullable::SetToTemplate(const AugmentedPullableTemplate& pullableTemplate) {
  PullableTemplate = &pullableTemplate;
  WreckHint = Database::Get()->GetWreckByName(pullableTemplate.BaseTemplate->PrimaryTag);
  look_->Dress(*pullableTemplate.BaseTemplate);
}

// Every stage change here goes through this method, so the collider can't disagree with the stage:
// it is on in Closed and StartedTapping and off in the others.
void ActivePullable::Enter(PullableStage stage) {
  stage_ = stage;
  collider_->SetEnabled(CanBeTouched());
}

bool ActivePullable::CanBeTouched() const {
  return stage_ == PullableStage::Closed || stage_ == PullableStage::StartedTapping;
}

// XIndex must be set before the box appears. Index 3, for example, stands at 4.2 + 2 * 3 = 10.2.
void ActivePullable::QuickSetX() {
  constexpr float FirstX = 4.2f, Apart = 2, OutOfSight = -20;
  Object().SetLocalPosition({FirstX + Apart * float(XIndex), OutOfSight});
}

void ActivePullable::Appear() {
  Object().SetActive(true);
  QuickSetX();
  if (!IsMerchantBox()) look_->Tilt();
}

// The splash and glow follow after 0.1 seconds and the box closes after 0.2, so it can't be tapped
// before it has been seen. Fresh hit points replace those that Create took from the entry.
void ActivePullable::Spawn() {
  Appear();
  Jukebox::Get()->PlaySplash();
  CloseSoon();
  if (!IsMerchantBox()) TakeFreshHitPoints();
  look_->Surface();
  AfterEvenIfHidden(0.1, [this] {
    if (!IsMerchantBox()) look_->ShowHitPoints(CurrentHitPoints);
    look_->Splash();
    look_->ActivateRarityParticles(GlowRarity());
    Shaker::Get()->RequestCameraShake({0.1f, 0.4f}, 0.2f, JuicePriority::Important, {.PunchIt = true});
  });
}

// For a box that was caught earlier: it keeps the remembered hit points instead of rolling new
// ones.
void ActivePullable::InstantSpawn() {
  Appear();
  look_->StayAfloat();
  look_->ActivateRarityParticles(GlowRarity());
  if (!IsMerchantBox()) {
    // With nothing left it was already broken. It skips CloseSoon and so can't be touched while it
    // waits for OpenAfter.
    if (CurrentHitPoints <= 0) return Enter(PullableStage::Broken);
    look_->ShowHitPoints(CurrentHitPoints);
  }
  CloseSoon();
}

void ActivePullable::CloseSoon() {
  AfterEvenIfHidden(0.2, [this] {
    // StartPeriodicFromDormant may have moved the box on within these 0.2 seconds. Without the
    // check it would fall back to Closed and could be tapped as if new.
    if (stage_ == PullableStage::Surfacing) Enter(PullableStage::Closed);
  });
}

void ActivePullable::TakeFreshHitPoints() {
  constexpr double HopelessTouches = 250, SecondsBetweenWaysOut = 7200;
  // At least 1, because anything less counts as broken.
  CurrentHitPoints = std::max(1.0, RollHitPoints(*PullableTemplate->BaseTemplate, WreckHint));

  ThePlayer& player = *ThePlayer::Get();
  double& sinceLastWayOut = player.data.PlaytimeSinceLastPoking;
  // The message needs more than 2 omniras, a box beyond 250 touches and more than 7200 seconds
  // since the last one. With a touch power of 10, the box must have over 2500 hit points.
  if (player.GetOmniras() <= 2 || CurrentHitPoints <= HopelessTouches * BoxTouches::Power() ||
      sinceLastWayOut <= SecondsBetweenWaysOut)
    return;
  // This is a reference into the player's data, so the wait starts again there.
  sinceLastWayOut = 0;
  MessageController::Get()->ProcPokingWayOut();
}

// A boost of 2 lifts the glow to Rare at least and a boost of 1 to Uncommon at least. With no
// boost an Uncommon box glows as Common, so that an Uncommon glow points to a boosted node. The
// maximum relies on the rarities being declared in rising order.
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
  // Each tap restarts the count, even on a box that is already being hit. CountOpening therefore
  // judges a single touch from the latest tap.
  TotalTouches = 0;
  MaybeShowOnlyTapOnce();
  if (stage_ >= PullableStage::StartedTapping) return;
  HintedBackreference->didBeginTouch = true;
  if (IsMerchantBox()) {
    Enter(PullableStage::Opened);
    return merchant_->DoAnim();
  }
  // This must come before the hit. The hit may open the box at once, and entering this stage
  // afterwards would undo that.
  Enter(PullableStage::StartedTapping);
  BaseHit(Stat(FilterRequest::OpenUpMultiplier, 1));
  if (!IsOpen()) Start(PeriodicTapper(false));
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

// The interval is settled once, at the start, and a blitz can only come from a fresh tap. The
// first hit comes after a full interval, because the tap has already made its own.
Routine ActivePullable::PeriodicTapper(bool fromDormant) {
  look_->ShowTapping();
  double interval = BoxTouches::SecondsBetween();
  if (!fromDormant && Helpers::Happens(Stat(FilterRequest::BlitzChance))) {
    interval = BoxTouches::BlitzSeconds;
    look_->ShowBlitz();
    ShakeCamera(0.4f, 0.4f);
  }
  while (true) {
    co_await Seconds{interval};
    // Luck or a delayed extra hit may have opened the box during the wait. This is the only way
    // out of the loop.
    if (IsOpen()) co_return;
    BaseHit(1);
  }
}

void ActivePullable::StartPeriodicFromDormant() {
  if (IsMerchantBox()) return;
  // The next BaseHit makes it 2, so a box that this hit opens isn't counted as opened in a single
  // touch.
  TotalTouches = 1;  // at least
  Enter(PullableStage::StartedTapping);
  Start(PeriodicTapper(true));
}

// One call counts as one touch, however many hits it rolls. With 3 hits, the first lands now with
// the full multiplier, and two more follow 0.05 to 0.15 seconds from now with a multiplier of 1.
void ActivePullable::BaseHit(int hitMulti) {
  const int hits = BoxTouches::RollHits();
  CatchController::Get()->SweeperCheck(*this);
  // Counted before the hit, since the hit may open the box and CountOpening reads this number.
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
  // Extra hits still on their way when the box opens end here, so they neither do damage nor
  // count.
  if (IsMerchantBox() || !CanBeTouched()) return;
  const BoxTouches::Hit hit = BoxTouches::RollHit(*PullableTemplate->BaseTemplate, hitMulti);
  CurrentHitPoints -= hit.Damage;
  BoxTouches::Register(hit);
  look_->ShowHit(hit.Tier, hit.Damage, float(BoxTouches::SecondsBetween()));
  DoDynamicShake(hit.Tier);
  DoPostHitCalculations();
}

void ActivePullable::ShakeCamera(float strength, float seconds) {
  if (qzCanvasManager::Get()->IsLive()) return;
  // The qualified name is needed: a plain ShakeCamera would call this method again without end.
  omnira::ShakeCamera(strength, seconds);
}

// The better the player's touches usually are, the less a good one shakes.
void ActivePullable::DoDynamicShake(CritTier tier) const {
  constexpr int Usual = 5;
  constexpr float Strength = 0.1f, ShareOutOfSight = 0.1f;
  int strength = int(tier);
  // A tier of value 3 with a purple chance above 5 leaves a strength of 1, which shakes by 0.1 in
  // view and by 0.01 out of sight. Tiers that drop to 0 or below don't shake.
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

// Fractions below 1 count as broken, so 0.6 left opens the box.
void ActivePullable::DoPostHitCalculations() {
  if (CurrentHitPoints >= 1) {
    Jukebox::Get()->PlayBoxHit();
    look_->ShowHitPoints(CurrentHitPoints);
  } else {
    Jukebox::Get()->PlayBoxBreak();
    CurrentHitPoints = 0;
    Open();
  }
  // The entry remembers the 0 of a broken box too, by which InstantSpawn recognises it in a later
  // game.
  HintedBackreference->hintedHP = CurrentHitPoints;
}

// Only a box that was already tapped loses hit points. If it breaks, it takes the same path as
// after a normal hit; otherwise just the display and the entry are brought up to date, without a
// sound.
void ActivePullable::TakeTimeDamage(float timeAway) {
  if (stage_ != PullableStage::StartedTapping) return;
  CurrentHitPoints = BoxTouches::HitPointsAfter(timeAway, CurrentHitPoints);
  if (CurrentHitPoints < 1) return DoPostHitCalculations();
  look_->ShowHitPoints(CurrentHitPoints);
  HintedBackreference->hintedHP = CurrentHitPoints;
}

void ActivePullable::NotifyMerchantMet() {
  if (!ForgetInPendingCatch())
    Log::Error("Attempted to remove rara backreference but it wasnt available in the pending catch");
  // Flushed after the removal, so that the flushed data no longer holds her entry.
  ThePlayer::Get()->ForceFlush(true);
}

void ActivePullable::OpenAfter(float seconds) {
  AfterEvenIfHidden(seconds, [this] { Open(); });
}

void ActivePullable::Open() {
  if (IsOpen()) return Log::Info("some race has occursed between auto gut spawning and manual. bugging out");
  // One that was opened in an earlier game was counted there.
  if (stage_ != PullableStage::Broken || !HintedBackreference->didBeginTouch) CountOpening();
  // It has to follow the count, which still needs to see Broken. It also turns the collider off
  // before the items come out.
  Enter(PullableStage::Opened);
  look_->Burst();
  ShakeCamera(0.3f, 0.2f);
  guts_->Release();
}

void ActivePullable::CountOpening() {
  HintedBackreference->didBeginTouch = true;  // also where a neighbour's touch did it
  ThePlayer& player = *ThePlayer::Get();
  const auto count = [&](const std::string& counter) {
    player.IncrementSimpleMaximumStat(counter);
    player.IncrementSimpleMaximumStat(Counters::Lifetime(counter));
  };
  const std::string& tribe = PullableTemplate->BaseTemplate->PrimaryTag;
  // Exactly 1: a box opened by luck without a tap has 0 touches and doesn't count here.
  if (TotalTouches == 1) count(tribe + Counters::BoxesOpenedInSingleTouch);
  count(tribe + Counters::BoxesOpened);
  count(Counters::BoxesOpened);
}

// Finish goes straight to Handled, so Open never runs for it: nothing is released and no opening
// is counted. The periodic hits stop as well, since Handled counts as open.
void ActivePullable::BlowUp() {
  look_->GoUpInSmoke();
  ShakeCamera(0.4f, 0.3f);
  Finish(false);
}

void ActivePullable::OpenByLuck() {
  RoboControl = true;
  look_->ShowLuck();
  Open();
}

void ActivePullable::NotifyCollected(ActiveLootItem& item, bool onlyMarkAsDirtyDontProcessCollection) {
  // The exchange clears the mark, so an item reported twice is forgotten only once.
  if (std::exchange(item.IsInPendingCatch, false)) ForgetItem(item);
  // An item whose object is gone counts as handled; otherwise the box would wait for it forever.
  const auto isHandled = [](const Ref<ActiveLootItem>& gut) { return !gut || gut->Handled; };
  if (onlyMarkAsDirtyDontProcessCollection || CountUnreleased() > 0) return;
  if (std::ranges::all_of(Guts, isHandled)) Finish(false);
}

void ActivePullable::ForgetItem(const ActiveLootItem& item) {
  HintedBackreference->Forget(item.BaseTemplate->DisplayName, item.Look());
  if (HintedBackreference->items.empty()) ForgetInPendingCatch();
}

// Compares the shared pointer itself, so a similar box in the catch isn't removed. False means
// there was no pending catch or the entry had already left it.
bool ActivePullable::ForgetInPendingCatch() {
  auto& pending = ThePlayer::Get()->data.nPendingCatch;
  return pending && std::erase(pending->HintedPullables, HintedBackreference) > 0;
}

// Several paths can end a box, and only the first takes effect. The stage changes before the
// controller is told, so a call coming back from there returns at once. The object stays for
// another second.
void ActivePullable::Finish(bool forceReseek) {
  if (IsFinished()) return;
  Enter(PullableStage::Handled);
  ForgetInPendingCatch();
  CatchController::Get()->NotifyBoxComplete(*this, forceReseek);
  DestroyBox(1);
}

void ActivePullable::DestroyBox(float afterTime) {
  DestroyAfter(Object(), afterTime);
}

}  // namespace omnira
