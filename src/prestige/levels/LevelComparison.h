#pragma once

#include <string>

#include "engine/ui/Label.h"
#include "engine/ui/Widget.h"
#include "foundation/Prelude.h"

namespace omnira {

struct AdvancementLevelTemplate;

// What an island level allows, on a sheet whose values leap to those of the next one.
class LevelComparison final : public Component {
 public:
  Widget<Label> HeaderText{this, "HeaderText"};

  // `valueBonus` is the percent on item values that all levels up to this one add.
  void Show(const AdvancementLevelTemplate& level, int valueBonus);
  void ShowHeader(const AdvancementLevelTemplate& level);
  Routine LeapHeaderTo(const AdvancementLevelTemplate* level);
  // One after the other, each a little higher in pitch.
  Routine LeapValuesTo(const AdvancementLevelTemplate* level, int valueBonus);

  // The newest biome whose items form combos.
  static std::string BiomeFor(int islandLevel);

 private:
  Widget<Label> Combos{this, "Combos"}, Autoclick{this, "Autoclick"};
  Widget<Label> MaxLaunch{this, "MaxLaunch"}, LaunchSpeed{this, "LaunchSpeed"};

  Routine Leap(Ref<Label> label, std::string text, float pitch);
};

}  // namespace omnira
