#pragma once

#include <optional>
#include <string>

namespace omnira {

struct HintedPullable;
struct PullableTemplate;

// What a box may hold besides what it rolls: maps, cards and catalogs, and what the lessons force. The longer
// ago the last one, the likelier the next.
class SpecialItems {
 public:
  // A catch holds one of each at most.
  void BeginPullableBatch() { found_ = {}; }
  void AddTo(HintedPullable& box);

  // Whether they are due in a box of that kind. Only what they roll differs from one time to the next.
  static bool ShouldAddHook(const PullableTemplate& kind);
  static bool ShouldAddRecoveryCard(const PullableTemplate& kind);
  static bool ShouldAddReportCard(const PullableTemplate& kind);
  static bool ShouldAddEventGui(const PullableTemplate& kind);
  static bool ShouldAddFocus(const PullableTemplate& kind);
  // By name, if one is due. Rather one with something to claim or to build.
  static std::optional<std::string> GetCatalogToAdd(const PullableTemplate& kind);

  // False where the player's level has none.
  static bool AddFocus(HintedPullable& box);
  static void AddAnyEgg(HintedPullable& box);

 private:
  void AddDueItems(HintedPullable& box, const PullableTemplate& kind);
  void AddForcedItems(HintedPullable& box, const PullableTemplate& kind);
  void ForceCatalog(HintedPullable& box);

  struct {
    bool Hook, ReportCard, Focus, Catalog, RecoveryCard, EventShop;
  } found_{};
  // Each is forced once at most until the scene is loaded again.
  bool doneEggForce = false, doneCatalogForce = false, doneIceForce = false, doneMagicForce = false;
};

}  // namespace omnira
