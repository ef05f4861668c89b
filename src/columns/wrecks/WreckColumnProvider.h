#pragma once

#include "columns/wrecks/WreckColumn.h"
#include "engine/scene/Manager.h"
#include "foundation/Prelude.h"

namespace omnira {

// Chooses the column of wrecks that the next cast goes down: the main one or that of a treasure map.
class WreckColumnProvider final : public Manager<WreckColumnProvider> {
 public:
  Ref<WreckColumn> MainWreckColumn, ActiveWreckColumn;
  // Where the column of the last cast began, in metres; -1 before the first one.
  float LastMinGeneration = -1;

  WreckColumn& GetActiveWreckColumn() const { return *ActiveWreckColumn; }
  bool IsMain() const { return ActiveWreckColumn == MainWreckColumn; }
  // After a change of the player's maps. A hook that flies keeps its column until it is home.
  void SyncUp();
  void NotifyReturnHome() { SyncUp(); }

  void OnFirstRun() override;
};

}  // namespace omnira
