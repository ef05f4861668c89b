#pragma once

#include "columns/WreckColumn.h"
#include "engine/scene/Manager.h"
#include "foundation/Prelude.h"

namespace omnira {

// Chooses the column of wrecks that the next cast goes down: the main one or that of a treasure map.
class WreckColumnProvider final : public Manager<WreckColumnProvider> {
 public:
  Ref<WreckColumn> MainWreckColumn, ActiveWreckColumn;

  WreckColumn& GetActiveWreckColumn() const { return *ActiveWreckColumn; }
  bool IsMain() const { return ActiveWreckColumn == MainWreckColumn; }
  void SyncUp();
  void NotifyReturnHome() { SyncUp(); }
};

}  // namespace omnira
