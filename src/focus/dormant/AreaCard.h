#pragma once

#include <optional>

#include "engine/ui/ButtonWidget.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "focus/records/TargetAreaTemplate.h"
#include "foundation/Prelude.h"

namespace omnira {

struct PetTemplate;

// An area to cast into, with its two biomes and the pet that knows the way.
class AreaCard final : public Component {
 public:
  std::optional<TargetAreaTemplate> SyncedTarget;
  ButtonWidget MainButton{this, "MainButton", &AreaCard::Click};
  Widget<CanvasGroup> Group{this, "AreaCard"};

  void SyncToBackShow();
  // The provider may be none.
  void SyncToActualShow(const TargetAreaTemplate& area, const PetTemplate* provider);

 private:
  void Click();

  Widget<Image> OwnerImage{this, "OwnerImage"};
  Widgets<Image> TreasureImages{this, "TreasureImage"};
  Widget<Label> AreaName{this, "AreaName"};
  Widget<SceneObject> BackImage{this, "BackImage"}, TickIcon{this, "TickIcon"};
};

}  // namespace omnira
