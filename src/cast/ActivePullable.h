#pragma once

#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "cast/AugmentedPullableTemplate.h"
#include "cast/HintedCatch.h"
#include "columns/AugmentedWreckTemplate.h"
#include "columns/ColumnOccupant.h"
#include "engine/scene/Component.h"
#include "foundation/Constants.h"
#include "foundation/Helpers.h"
#include "foundation/Prelude.h"
#include "shell/FingerTappable.h"

namespace omnira {

class ActiveLootItem;

// A caught box: tapped until it breaks, it releases its items and is finished once all of them are collected.
class ActivePullable final : public Component {
 public:
  const AugmentedPullableTemplate* PullableTemplate = nullptr;
  const AugmentedWreckTemplate* WreckHint = nullptr;    // where it comes from, if it comes from a wreck
  std::shared_ptr<ColumnOccupant> SourceCOV;            // the node that it was filled for, if any
  std::shared_ptr<HintedPullable> HintedBackreference;  // its entry in the pending catch
  int XIndex = 0;                                       // its place in the catch
  std::vector<std::string> ContainedItems;              // not released yet, by display name
  std::vector<Ref<ActiveLootItem>> Guts;                // released
  double CurrentHitPoints = 0;
  bool StartedTapping = false;  // it goes on being hit by itself
  bool Opened = false;
  bool Handled = false;      // it is finished
  bool RoboControl = false;  // it leaves its items to whoever plays
  Ref<FingerTappable> tappable;

  // What it asks of the camera once it is open.
  float DueToGutsMyDesiredYPosIs = Constants::YCameraHeight;
  float DueToGutsMyDesiredOrtho = Helpers::HomeOrthoSize;

  // A box out of sight, until it is spawned. The merchant sits in one of her own.
  static ActivePullable& Create(const AugmentedPullableTemplate& pullableTemplate);
  static ActivePullable& CreateMerchantBox();

  void AddLootItem(std::string_view itemName);
  // To its place in the catch; then it surfaces, or is simply there.
  void QuickSetX();
  void Spawn();
  void InstantSpawn();
  void StartPeriodicFromDormant();

  void Tap();
  void DoSingleHit(int hitMulti);
  void DoPostHitCalculations();
  // The taps that an opened lid went on taking while the player was away.
  void TakeTimeDamage(float timeAway);
  // An item was collected. One that is only marked is no longer remembered, but the box isn't finished by it.
  void NotifyCollected(ActiveLootItem& item, bool onlyMarkAsDirtyDontProcessCollection);
  // A trail of the finger taps it too.
  bool EligibleForCollector() const;
  void SplashAgain();
};

}  // namespace omnira
