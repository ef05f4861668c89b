#pragma once

#include <string>
#include <string_view>

#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/ui/Widget.h"
#include "foundation/Prelude.h"

namespace omnira {

// Something that the player gets or could get: its picture on a soft light, and below it how many or what.
class RewardTile final : public Component {
 public:
  Widget<Image> Glow{this, "Glow"}, Icon{this, "Icon"};
  Widget<Label> Amount{this, "Amount"};

  void Show(std::string_view picture, std::string amount);
};

}  // namespace omnira
