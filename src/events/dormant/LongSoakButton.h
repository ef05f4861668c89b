#pragma once

#include "engine/ui/Image.h"
#include "engine/ui/Widget.h"
#include "foundation/Prelude.h"

namespace omnira {

struct LootItemTemplate;

// One of the three items that could go into the soak pot next.
class LongSoakButton final : public Component {
 public:
  Widget<Image> LitSprite{this, "LitSprite"};
  const LootItemTemplate* SyncedLit = nullptr;

  void BeginHidden();
  void DisplayWithLit(const LootItemTemplate& lit, float delay);
  void DisappearUnselected();
  // Its item flies into the pot.
  void DisappearChosen(Vec3 pot);
};

}  // namespace omnira
