#pragma once

#include <vector>

#include "columns/combos/ComboBatch.h"
#include "columns/combos/ComboGroupDisplay.h"
#include "engine/scene/Manager.h"
#include "engine/tween/Curve.h"
#include "engine/ui/Image.h"
#include "foundation/Prelude.h"
#include "state/player/PendingGains.h"

namespace omnira {

class ActiveLootItem;

// All that lives for one combo batch. The next one begins anew.
struct LiveBatch {
  bool InBatch = false;                          // until it has paid
  ComboBatch::Items LiveItems;                   // in the order added
  std::vector<Ref<ComboGroupDisplay>> LiveCGDs;  // the single items first

 protected:
  enum class Stage { Open, Owed, FlyingOut };

  Stage stage_ = Stage::Open;
  bool hasNewItems_ = false;
  ComboBatch made_;                           // as it is shown
  std::vector<PendingGains::Gain> payments_;  // one for each row
  PendingGains::Gain show_;                   // over when the last of them has arrived
  RoutineHandle hiding_;
};

// The combo batch in progress: the items that were put together, and what they make. It pays once the player
// is home again.
class CombinedLootDisplay final : public Manager<CombinedLootDisplay>, public LiveBatch {
 public:
  // How things fly out of it. Others let theirs fly the same way.
  static inline const Curve ItemEaseCurve{{0, 0}, {0.35f, 0.12f}, {1, 1}};
  static inline const Curve ItemScaleCurve{{0, 1}, {0.3f, 1.35f}, {1, 0.4f}};

  // Until everything flies out of it.
  bool ShowsPanel() const { return InBatch && stage_ != Stage::FlyingOut; }
  void StartBatch();
  // A collected item flies in.
  void ConsumeMe(ActiveLootItem& item);
  // What comes while a batch pays opens the next one.
  void AddLootItem(const LootItemTemplate& item);
  // Pays for what was put together. Unless forced, a lesson may still hold it back.
  void DoBatchFinish(bool force);

  void OnLateStep() override { JigTheRecipes(); }

 private:
  Widget<SceneObject> Panel{this, "Panel"};
  Widget<Image> BackgroundImage{this, "BackgroundImage"};
  Widget<Label> TreasureHeader{this, "TreasureHeader"}, CombosHeader{this, "CombosHeader"};

  void PunchPanel();
  void JigTheRecipes();
  Ref<ComboGroupDisplay> TakeRowFor(const ComboTemplate& combo, std::vector<Ref<ComboGroupDisplay>>& from);
  void ArrangeRows();
  void DoBackerScaleForComboCount();
  static void ZoomHomeView(float size);

  void OweBatch();
  Routine DoPreBFDelay();
  void CompleteBatch();
  Routine HideAll();
  void FlyOut(const std::vector<Vec3>& places);
  void ShowUpgradesLesson();
  void PointAtShop();
  void StopPointing();
  void GoDormant();

  std::vector<PendingGains::Gain> arrivals_;  // of the items that still fly in
  ComboBatch::Items nextItems_;               // they came while it paid
};

}  // namespace omnira
