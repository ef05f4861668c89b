#pragma once

#include "engine/ui/Image.h"
#include "engine/ui/Widget.h"
#include "foundation/Prelude.h"

namespace omnira {

struct FocusItem;

// A focus in the light of its rarity, with a question mark until it is identified. Fits its rectangle.
class FocusView final : public Component {
 public:
  void Show(const FocusItem& focus);

 private:
  Widget<Image> Glow{this, "Glow"}, Icon{this, "Icon"};
  Widget<SceneObject> Unknown{this, "Unknown"};
};

}  // namespace omnira
