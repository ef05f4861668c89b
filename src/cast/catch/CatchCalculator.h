#pragma once

#include <memory>
#include <optional>
#include <span>
#include <string>
#include <string_view>
#include <vector>

#include "cast/catch/ActivePullable.h"
#include "cast/records/HintedCatch.h"
#include "engine/scene/Manager.h"
#include "foundation/Prelude.h"

namespace omnira {

struct Buff;
struct ColumnOccupant;
struct FragmentCollectionTemplate;
struct LootItemTemplate;
struct PullableTemplate;
struct PulledMessageTemplate;

// Works out which boxes a cast brings home, and what is in them. Counters in the player's record pace what is
// special: the longer ago the last one, the likelier the next.
class CatchCalculator final : public Manager<CatchCalculator> {
 public:
  using Boxes = std::vector<Ref<ActivePullable>>;
  using Node = std::shared_ptr<ColumnOccupant>;
  using Kind = const AugmentedPullableTemplate*;

  // Everything that a cast brings home, in the order in which it is shown.
  Boxes GenerateCatch(const std::vector<Node>& hookedNodes);
  // The boxes of one node, forced ones beside what it rolls.
  Boxes GeneratePullables(const Node& node, std::span<const Kind> forcedPullables = {});
  void PopulatePullable(ActivePullable& box, const Node& node);
  // The boxes of a scripted catch, and those of an earlier game.
  Boxes GeneratePullablesFromHint(std::span<const std::shared_ptr<HintedPullable>> tutorialPullables);
  Boxes GeneratePullablesFromHintedCatch(const HintedCatch& pendingCatch);

  // No box is ever given one of these.
  static constexpr bool ShouldAddFragment() { return false; }
  static constexpr bool ShouldAddBottle() { return false; }
  static constexpr bool ShouldAddResearchPaper() { return false; }
  static constexpr bool ShouldAddGoldshop() { return false; }
  // One of this island level that the player hasn't begun, if there is one.
  static const FragmentCollectionTemplate* GetUnstartedFragmentCollection();
  // The first unread message that the player has cast deep and often enough for, if there is one.
  static const PulledMessageTemplate* GetScheduledBottle(double currentDepth);

 private:
  // What there is only one of in a catch.
  struct Found {
    bool Hook, Rara, Boss, ReportCard, Focus, Catalog, RecoveryCard, EventShop;
  };

  void BeginPullableBatch();
  static void CountCast();
  static void CheckBiomeStatusForCOV(const ColumnOccupant& node);
  static std::vector<Buff> RegisterDeferredBuffs(const ColumnOccupant& node);
  void AddToWholeCatch(const Boxes& boxes) const;

  bool IsRaraDue(const ColumnOccupant& node) const;
  ActivePullable& BuildFancyRara();
  void MaybeAddMasterChest(const ColumnOccupant& node, Boxes& boxes);
  ActivePullable& BuildMasterChest() const;

  // Boxes and items that a node's level 1 or 2 adds.
  static int BonusOfLevel(int level);
  void AddRolledItem(ActivePullable& box, int rarityLevel);
  bool Accepts(ActivePullable& box, const LootItemTemplate& item, int rarityLevel) const;
  bool AcceptsEgg(ActivePullable& box, const LootItemTemplate& egg, int rarityLevel) const;
  void AddAnyEgg(ActivePullable& box) const;
  void AddSpecialItems(ActivePullable& box);
  void AddForcedItems(ActivePullable& box);
  void ForceCatalog(ActivePullable& box);
  bool ShouldAddHook(const PullableTemplate& kind) const;
  bool ShouldAddRecoveryCard(const PullableTemplate& kind) const;
  bool ShouldAddReportCard(const PullableTemplate& kind) const;
  bool ShouldAddEventGui(const PullableTemplate& kind) const;
  bool ShouldAddFocus(const PullableTemplate& kind) const;
  std::optional<std::string> GetCatalogToAdd(const PullableTemplate& kind);

  Found found_{};
  std::vector<const LootItemTemplate*> RepetitionRetardeds;  // rolled once in this catch
  // Each is forced once at most until the scene is loaded again.
  bool doneEggForce = false, doneCatalogForce = false, doneIceForce = false, doneMagicForce = false;
};

}  // namespace omnira
