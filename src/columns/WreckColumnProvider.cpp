/*
 * Keeps ActiveWreckColumn in step with the player's top map. While a cast is running the switch is
 * put off, and OnLateStep tries again until the reeler is idle.
 */
#include "columns/WreckColumnProvider.h"

#include "cast/FourthReeler.h"
#include "engine/scene/SceneObject.h"
#include "state/ThePlayer.h"

namespace omnira {

void WreckColumnProvider::SyncUp() {
  waitsForEndOfCast_ = FourthReeler::Get()->CurrentPhase != FourthReelerPhase::Idle;
  if (waitsForEndOfCast_) return;

  const std::shared_ptr<TreasureMap> map = ThePlayer::Get()->GetTopMap();
  if (ActiveWreckColumn->ParentMap == map) return;
  // Only a map's column is destroyed; the main one is kept for reuse.
  if (!IsMain()) ActiveWreckColumn->Object().Destroy();
  ActiveWreckColumn = MainWreckColumn;
  if (!map) return;
  ActiveWreckColumn = &SceneObject::Create("MapWreckColumn", &Object()).Add<WreckColumn>();
  ActiveWreckColumn->GenerateFromMap(map);
}

void WreckColumnProvider::OnLateStep() {
  if (waitsForEndOfCast_) SyncUp();
}

}  // namespace omnira
