#pragma once

#include "engine/ui/ButtonWidget.h"
#include "engine/ui/Image.h"
#include "foundation/Prelude.h"

namespace omnira {

struct OutfitDefinition;

// One outfit to put on; a shadow while the player doesn't own it.
class OutfitDisplayButton final : public Component {
 public:
  const OutfitDefinition* SyncedDef = nullptr;
  Widget<SceneObject> WornMark{this, "WornMark"};

  void SyncToOutfit(const OutfitDefinition& outfit, bool owned);
  void ButtonClick();

 private:
  ButtonWidget TheButton{this, "TheButton", &OutfitDisplayButton::ButtonClick};
  Widget<Image> HintImage{this, "HintImage"};
  Widget<SceneObject> Lock{this, "Lock"};
};

}  // namespace omnira
