#pragma once

#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/ui/Widget.h"
#include "foundation/Prelude.h"

namespace omnira {

struct LootItemTemplate;

// One item to pick, with how many the player has. Without any it is a shadow.
class ItemButton final : public Component {
 public:
  const LootItemTemplate* MyLit = nullptr;
  Widget<SceneObject> ChosenRim{this, "ChosenRim"};

  Button& TheButton() const { return Object().Get<Button>(); }
  void SyncTo(const LootItemTemplate& item, int count);

 private:
  Widget<Image> MainImage{this, "MainImage"};
  Widget<Label> CountText{this, "CountText"};
};

}  // namespace omnira
