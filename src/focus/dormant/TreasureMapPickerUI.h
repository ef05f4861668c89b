#pragma once

#include <memory>
#include <vector>

#include "columns/meter/UniversalDistanceIndicator.h"
#include "engine/ui/ScrollView.h"
#include "focus/dormant/ChanceShower.h"
#include "focus/maps/MapOptionDisplay.h"
#include "shell/screens/Screen.h"

namespace omnira {

// An earlier way to a treasure map: a lottery among the wrecks that the last cast passed, then a choice of
// cards. The map that is picked goes to a reel that doesn't keep it.
class TreasureMapPickerUI final : public Screen<TreasureMapPickerUI> {
 public:
  // Those that are offered now.
  std::vector<Ref<MapOptionDisplay>> MapOptions;

  void Open();
  void OptionClick(const MapOptionDisplay& clicked);
  void CloseClicked() { GoDormant(); }
  void GoDormant();

  void CloseClick() override { CloseClicked(); }
  void OnStep() override;

 private:
  Routine FancyRoll();
  Routine DistanceTicker(float timeToTick, int start, int end);
  Routine Explain();
  void RollNewOnes(const ChanceShower::Items& chosen);
  void Offer(std::shared_ptr<TreasureMap> map);
  void ReturnToStore();
  void Leave();

  Widget<SceneObject> DrawMapParticles{this, "DrawMapParticles"};
  Widget<UniversalDistanceIndicator> UniversalDI{this, "UniversalDI"};
  Widget<ChanceShower> TheChanceShower{this, "ChanceShower"};
  Widget<ScrollView> MapRect{this, "MapRect"};
  Widget<LayoutGroup> OptionsLayout{this, "Content"};
};

}  // namespace omnira
