#include "columns/wrecks/WreckColumnProvider.h"

#include "cast/launch/FourthReeler.h"
#include "engine/scene/SceneObject.h"
#include "state/player/ThePlayer.h"

namespace omnira {

void WreckColumnProvider::OnFirstRun() {
  MainWreckColumn->LiveOccupants = ThePlayer::Get()->data.SonarBoxes;
  SyncUp();
}

void WreckColumnProvider::SyncUp() {
  // The return home asks again.
  if (FourthReeler::Get()->CurrentPhase > FourthReelerPhase::Prestretch) return;

  const std::shared_ptr<TreasureMap> map = ThePlayer::Get()->GetTopMap();
  if (ActiveWreckColumn->ParentMap == map) return;
  if (!IsMain()) ActiveWreckColumn->Object().Destroy();
  ActiveWreckColumn = MainWreckColumn;
  if (!map) return;
  ActiveWreckColumn = &SceneObject::Create("MapWreckColumn", &Object()).Add<WreckColumn>();
  ActiveWreckColumn->GenerateFromMap(map);
}

}  // namespace omnira
