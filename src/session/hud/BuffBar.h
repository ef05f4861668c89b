#pragma once

#include <array>
#include <memory>
#include <string>

#include "engine/scene/Manager.h"
#include "engine/store/OrderedMap.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/LayoutGroup.h"
#include "engine/ui/Widget.h"
#include "foundation/Prelude.h"
#include "session/hud/BuffViz.h"
#include "state/records/Buff.h"

namespace omnira {

// Shows the player's buffs: a column of pictures, and beside it their names with what is left of them. They
// wait while something else needs the room.
class BuffBar final : public Manager<BuffBar> {
 public:
  bool ShowAllBuffs = false;  // also those that aren't meant to be seen

  void PotentiallyRegister(const std::shared_ptr<Buff>& buff);
  // The new one has the old one's identifier.
  void PotentiallyReplace(const std::shared_ptr<Buff>& newBuff, const Buff& oldBuff);
  void PotentiallyUnregisterBuff(const Buff& buff);
  // Makes room for what comes with the later island levels.
  void SwitchToSmallScale();

  bool NamesNewBuff() const;

  void OnCreated() override;
  void OnFirstRun() override { InitIfRequired(); }
  void OnStep() override;

 private:
  // A buff's picture and its words.
  using Tiles = std::array<Ref<BuffViz>, 2>;

  Widget<CanvasGroup> Group{this, "BuffBar"};
  Widget<LayoutGroup> Icons{this, "Icons"}, Companion{this, "CompanionBuffbar"};

  void InitIfRequired();
  void SyncTick();
  // Of the combo batch, or of the boxes when there are many.
  bool IsInTheWay() const;
  // Of the idol's buttons, or of the house once that has a loft. There a new buff is named for a moment.
  bool AreNamesInTheWay() const;
  void Arrange();
  Ref<BuffViz> MakeTile(LayoutGroup& column);
  // The words beside a picture come and go with it.
  Ref<BuffViz> ReplicateNew();
  void KillCompanion(const std::string& identifier);
  // For the lesson that explains the buffs.
  void DoBuffyPinch();

  OrderedMap<std::string, Tiles> runningBuffs_;
  float buffScale_ = 1;
  float spacing_ = -10;
  double lastSyncTime_ = 0, namedUntil_ = 0;
  bool inited_ = false;
  bool isHidden_ = false;
  bool doneTutorialPing_ = false;
};

}  // namespace omnira
