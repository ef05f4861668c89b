#pragma once

#include <string>

#include "engine/ui/Label.h"
#include "engine/ui/Widget.h"
#include "foundation/Prelude.h"

namespace omnira {

// A short word at the top of the screen: why something can't be done now.
class SmallTopNotification final : public Component {
 public:
  Widget<Label> TheText{this, "TheText"};

  static void SelfInstantiateAndGoWithText(std::string txt, float timeMod = 1);
};

}  // namespace omnira
