#pragma once

#include <map>
#include <memory>
#include <span>
#include <vector>

#include "cast/catch/SpecialItems.h"
#include "cast/records/HintedCatch.h"
#include "engine/scene/Manager.h"
#include "foundation/Prelude.h"

namespace omnira {

struct Buff;
struct ColumnOccupant;
struct FragmentCollectionTemplate;
struct LootItemTemplate;
struct PulledMessageTemplate;

// Works out which boxes a cast brings home, and what is in them. Counters in the player's record pace what is
// special: the longer ago the last one, the likelier the next.
class CatchCalculator final : public Manager<CatchCalculator> {
 public:
  using Box = std::shared_ptr<HintedPullable>;
  using Boxes = std::vector<Box>;
  using Node = std::shared_ptr<ColumnOccupant>;
  using Kind = const AugmentedPullableTemplate*;

  // Everything that a cast brings home, in the order in which it is shown.
  Boxes GenerateCatch(const std::vector<Node>& hookedNodes);
  // The boxes of one node, forced ones beside what it rolls.
  Boxes GeneratePullables(const Node& node, std::span<const Kind> forcedPullables = {});
  void PopulatePullable(const Box& box, const Node& node);
  // The node that a box of the latest catch was filled for, if any.
  std::shared_ptr<const ColumnOccupant> SourceCOV(const Box& box) const;
  // The boxes of a scripted catch, and those of an earlier game.
  static Boxes GeneratePullablesFromHint(const Boxes& tutorialPullables);
  static Boxes GeneratePullablesFromHintedCatch(const HintedCatch& pendingCatch);

  // Play never calls these: no box is ever given one.
  static constexpr bool ShouldAddFragment() { return false; }
  static constexpr bool ShouldAddBottle() { return false; }
  static constexpr bool ShouldAddResearchPaper() { return false; }
  static constexpr bool ShouldAddGoldshop() { return false; }
  // One of this island level that the player hasn't begun, if there is one.
  static const FragmentCollectionTemplate* GetUnstartedFragmentCollection();
  // The first unread message that the player has cast deep and often enough for, if there is one.
  static const PulledMessageTemplate* GetScheduledBottle(double currentDepth);

 private:
  void BeginPullableBatch();
  static void CountCast();
  static void CheckBiomeStatusForCOV(const ColumnOccupant& node);
  static std::vector<Buff> RegisterDeferredBuffs(const ColumnOccupant& node);
  static void AddToWholeCatch(const Boxes& boxes);

  bool IsRaraDue(const ColumnOccupant& node) const;
  Box BuildFancyRara();
  void MaybeAddMasterChest(const ColumnOccupant& node, Boxes& boxes);
  void AddRolledItem(HintedPullable& box, int rarityLevel);

  bool hasRara_ = false, hasBoss_ = false;                   // one of each in a catch
  std::vector<const LootItemTemplate*> RepetitionRetardeds;  // rolled once in this catch
  SpecialItems specialItems_;
  std::map<Box, Node> sources_;
};

}  // namespace omnira
