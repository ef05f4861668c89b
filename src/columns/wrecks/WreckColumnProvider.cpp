/*
 * Keeps the active column in step with the player's top map, and falls back to the main column
 * when there is none.
 */
#include "columns/wrecks/WreckColumnProvider.h"

#include "engine/scene/SceneObject.h"
#include "shell/input/PlayerActivity.h"
#include "state/player/ThePlayer.h"

namespace omnira {

void WreckColumnProvider::OnFirstRun() {
  MainWreckColumn->LiveOccupants = ThePlayer::Get()->data.SonarBoxes;
  SyncUp();
}

void WreckColumnProvider::SyncUp() {
  // The return home asks again.
  if (PlayerActivity::IsHookOut()) return;

  const std::shared_ptr<TreasureMap> map = ThePlayer::Get()->GetTopMap();
  // An unchanged map keeps its column, so repeated calls don't generate it anew.
  if (ActiveWreckColumn->ParentMap == map) return;
  // Only a map's column is destroyed; the main one must outlive it.
  if (!IsMain()) ActiveWreckColumn->Object().Destroy();
  ActiveWreckColumn = MainWreckColumn;
  if (!map) return;
  ActiveWreckColumn = &SceneObject::Create("MapWreckColumn", &Object()).Add<WreckColumn>();
  ActiveWreckColumn->GenerateFromMap(map);
}

}  // namespace omnira
