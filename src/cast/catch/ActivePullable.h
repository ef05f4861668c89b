#pragma once

#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "cast/catch/CritTier.h"
#include "cast/records/HintedCatch.h"
#include "engine/routine/Routine.h"
#include "engine/scene/Component.h"
#include "engine/world/Collider.h"
#include "foundation/Constants.h"
#include "foundation/Helpers.h"
#include "foundation/Prelude.h"
#include "foundation/RarityClass.h"
#include "shell/input/FingerTappable.h"

namespace omnira {

class ActiveLootItem;
class PullableGuts;
class PullableLook;
class RaraSpecialPullable;
struct AugmentedPullableTemplate;
struct AugmentedWreckTemplate;
struct ColumnOccupant;
struct Fragment;
struct PulledMessageTemplate;

// What a caught box goes through, in this order.
enum class PullableStage : int {
  Surfacing,  // the finger that still holds the cast button doesn't tap it
  Closed,
  StartedTapping,  // it goes on being hit by itself
  Broken,          // only one from an earlier game: it opens again in a moment
  Opened,
  Handled  // it has nothing more to give
};

// A caught box: once tapped it goes on being hit until it breaks and releases its items. It is finished when
// all of them are collected.
class ActivePullable final : public Component {
 public:
  std::shared_ptr<HintedPullable> HintedBackreference;  // its entry in the pending catch
  const AugmentedPullableTemplate* PullableTemplate = nullptr;
  const AugmentedWreckTemplate* WreckHint = nullptr;  // where it comes from, if it comes from a wreck
  std::shared_ptr<const ColumnOccupant> SourceCOV;    // the node that it was filled for, if any
  int XIndex = 0;                                     // its place in the catch
  std::vector<std::string> ContainedItems;            // not released yet, by display name
  std::vector<Ref<ActiveLootItem>> Guts;              // released
  // They would come out after the items, but no catch holds any.
  std::vector<const Fragment*> ContainedFragments;
  const PulledMessageTemplate* ContainedMessage = nullptr;

  double CurrentHitPoints = 0;
  int TotalTouches = 0;      // since the last tap
  bool RoboControl = false;  // it leaves its items to whoever plays
  Ref<FingerTappable> tappable;

  // What it asks of the camera once it is open.
  float DueToGutsMyDesiredYPosIs = Constants::YCameraHeight;
  float DueToGutsMyDesiredOrtho = Helpers::HomeOrthoSize;

  // A box that isn't there until it is spawned. The merchant sits in one of her own.
  static ActivePullable& Create(std::shared_ptr<HintedPullable> hinted);
  bool IsMerchantBox() const { return bool(merchant_); }

  PullableStage Stage() const { return stage_; }
  bool IsOpen() const { return stage_ >= PullableStage::Opened; }
  bool IsFinished() const { return stage_ == PullableStage::Handled; }

  void SetToTemplate(const AugmentedPullableTemplate& pullableTemplate);
  // No catch holds these.
  void AddFragment(const Fragment& fragment) { ContainedFragments.push_back(&fragment); }
  void AddMessage(const PulledMessageTemplate& message) { ContainedMessage = &message; }
  int CountUnreleased() const {
    return int(ContainedItems.size() + ContainedFragments.size()) + (ContainedMessage ? 1 : 0);
  }
  // To its place in the catch; then it surfaces, or is simply there.
  void QuickSetX();
  void Spawn();
  void InstantSpawn();
  void StartPeriodicFromDormant();
  // For one that was broken in an earlier game.
  void OpenAfter(float seconds);

  void Tappable_OnTap();
  void DoSingleHit(int hitMulti);
  void DoPostHitCalculations();
  // The touches that a tapped box went on taking while the player was away.
  void TakeTimeDamage(float timeAway);
  // An item was collected. One that is only marked is no longer remembered, but the box isn't finished by it.
  void NotifyCollected(ActiveLootItem& item, bool onlyMarkAsDirtyDontProcessCollection);
  // Only from now on a restarted game doesn't bring her again.
  void NotifyMerchantMet();
  // It has nothing more to give.
  void Finish(bool forceReseek);
  void DestroyBox(float afterTime);
  // A trail of the finger taps it too.
  bool EligibleForCollector() const { return !IsMerchantBox(); }
  void SplashAgain();
  // What a bomb does, which play never brings: its items are lost, or wait to be tapped one by one.
  void BlowUp();
  void OpenByLuck();

 private:
  void Enter(PullableStage stage);
  bool CanBeTouched() const;
  void Appear();
  void TakeFreshHitPoints();
  RarityClass GlowRarity() const;
  void CloseSoon();
  void MaybeShowOnlyTapOnce();

  void BaseHit(int hitMulti);
  Routine PeriodicTapper(bool fromDormant);
  static void ShakeCamera(float strength, float seconds);
  void DoDynamicShake(CritTier tier) const;

  void Open();
  void CountOpening();
  void ForgetItem(const ActiveLootItem& item);
  bool ForgetInPendingCatch();

  PullableStage stage_{};
  Ref<PullableLook> look_;
  Ref<PullableGuts> guts_;
  Ref<RaraSpecialPullable> merchant_;
  Ref<Collider> collider_;
};

}  // namespace omnira
