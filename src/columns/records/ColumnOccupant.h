#pragma once

#include <optional>
#include <string>

#include "columns/records/StattacoDefinition.h"
#include "engine/store/OrderedMap.h"
#include "foundation/Prelude.h"

namespace omnira {

struct AugmentedWreckTemplate;
struct WaiterDefinition;
struct WreckTemplate;

enum class ColumnOccupantIdentity : int {
  NothingSpecial = 0,
  Sonar = 1,
  GoldShop = 2,
  ProjectShop = 3,
  PetInspector = 4,
  Recharge = 5,
  Stattaco = 6
};

// One node of a wreck column. Treasure maps keep theirs in the save.
struct ColumnOccupant {
  int HomeDepth = 0;
  float PerlinMagnitude = 0, PerlinSpeed = 0;  // of the node's bobbing
  float PerlinSeed = 0;
  float CurrentPerlinValue = 0;
  bool PerlinFreeze = false;
  float IdealYSize = 40;
  int LifetimeRemaining = 0;  // casts
  bool IsMilestone = false;
  bool Clutched = false;  // rides on the hook
  float LifecycleAscent = 0;
  double AscentTarget = 0;
  OrderedMap<std::string, float> DeferredTags;  // stat tags that act when the node is caught
  ColumnOccupantIdentity SpecialIdentity{};
  bool fromWaiter = false;
  int RarityModifierLevel = 0;
  int SizeModifierLevel = 0;
  int SpeedLevel = 0;
  int ValueLevel = 0;
  int HeavyLevel = 0;
  std::string Hint;
  bool SpecialClaimed = false;
  std::string WreckName;
  bool ShouldShowIdentity = false;
  std::optional<StattacoDefinition> SyncedStattaco;

  // Where it is now, in metres.
  float GetDepth() const;
  void DoFrameUpdate();
  // None for a node without a wreck.
  const WreckTemplate* GetWreckTemplate() const;

  // What a new node becomes. Levels go from 0 to 2.
  void InitToDepthBasedRandom(float depth);
  void InitWreckAndDepthOnly(const AugmentedWreckTemplate& wreck, int depth);
  void InitExplicit(const AugmentedWreckTemplate& wreck, int depth, int perlinLevel, int rarityLevel,
                    int sizeLevel, bool showIdentity, bool isMilestone);
  void InitToMilestone(const AugmentedWreckTemplate& wreck);
  void InitToWaiter(const WaiterDefinition& waiter, float depth);
  void InitToJingles(int depth);
  void InitToSonar(int depth);
  void InitToRecharge(int depth);
  void InitToGoldShop(int depth);
  void InitToStattaco(const StattacoDefinition& stattaco);
  // Nothing special about it, and nobody knows what it is.
  void Neuter();

  template <class Self, class Visit>
  static void Fields(Self& self, Visit&& visit) {
    visit("HomeDepth", self.HomeDepth);
    visit("PerlinSeed", self.PerlinSeed);
    visit("CurrentPerlinValue", self.CurrentPerlinValue);
    visit("PerlinFreeze", self.PerlinFreeze);
    visit("IdealYSize", self.IdealYSize);
    visit("LifetimeRemaining", self.LifetimeRemaining);
    visit("IsMilestone", self.IsMilestone);
    visit("Clutched", self.Clutched);
    visit("LifecycleAscent", self.LifecycleAscent);
    visit("AscentTarget", self.AscentTarget);
    visit("DeferredTags", self.DeferredTags);
    visit("SpecialIdentity", self.SpecialIdentity);
    visit("fromWaiter", self.fromWaiter);
    visit("RarityModifierLevel", self.RarityModifierLevel);
    visit("SizeModifierLevel", self.SizeModifierLevel);
    visit("SpeedLevel", self.SpeedLevel);
    visit("ValueLevel", self.ValueLevel);
    visit("HeavyLevel", self.HeavyLevel);
    visit("Hint", self.Hint);
    visit("SpecialClaimed", self.SpecialClaimed);
    visit("WreckName", self.WreckName);
    visit("ShouldShowIdentity", self.ShouldShowIdentity);
    visit("SyncedStattaco", self.SyncedStattaco);
  }
};

}  // namespace omnira
