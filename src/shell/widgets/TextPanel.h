#pragma once

#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/ui/Widget.h"
#include "foundation/Prelude.h"

namespace omnira {

// A framed text, one of a row of them. The screen that shows it dresses it.
class TextPanel final : public Component {
 public:
  Widget<Label> MainText{this, "MainText"};
  Widget<Image> BackerGlow{this, "BackerGlow"}, Backer{this, "Backer"}, ContrastBack{this, "ContrastBack"};
};

}  // namespace omnira
