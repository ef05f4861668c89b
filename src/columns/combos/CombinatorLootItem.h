#pragma once

#include "engine/ui/Image.h"
#include "engine/ui/Widget.h"
#include "foundation/Prelude.h"

namespace omnira {

// The icon of one item in the combo batch.
class CombinatorLootItem final : public Component {
 public:
  Widget<Image> MyImage{this, "MyImage"};
};

}  // namespace omnira
