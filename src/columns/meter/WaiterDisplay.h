#pragma once

#include <memory>

#include "columns/records/WaiterDefinition.h"
#include "engine/scene/Component.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/ui/Widget.h"
#include "engine/world/Particles.h"
#include "foundation/Prelude.h"

namespace omnira {

// One icon of the row of waiters: what is to come, and after how many metres. Free while it is inactive.
class WaiterDisplay final : public Component {
 public:
  std::shared_ptr<WaiterDefinition> SyncedDef;

  // At its place in the row.
  void SyncToDefinition(std::shared_ptr<WaiterDefinition> waiter, int displayIndex);
  void Appear();
  void UpdateMeters();
  // It has to wait for the next cast.
  void ShowReady();
  // To another place in the row, after a moment.
  void MoveHome(int displayIndex);
  // Through the air to the meter, where it calls and is free again.
  void FlyToMeter(float meterX, Callback<> arrived);

 private:
  Widget<Image> GlowImage{this, "GlowImage"}, IconImage{this, "IconImage"};
  Widget<Label> MeterText{this, "MeterText"};
  Widget<Particles> TrailParticles{this, "TrailParticles"}, ScanParticles{this, "ScanParticles"};
};

}  // namespace omnira
