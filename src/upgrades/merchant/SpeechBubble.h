#pragma once

#include <string>

#include "engine/tween/Tween.h"
#include "engine/ui/Label.h"
#include "engine/ui/Widget.h"
#include "foundation/Prelude.h"
#include "shell/juice/PerlinWobble.h"

namespace omnira {

// What somebody says, letter by letter. The speaker wobbles for as long as that takes.
class SpeechBubble final : public Component {
 public:
  Widget<Label> Words{this, "Words"};
  Ref<PerlinWobble> Speaker;  // may be none

  void RevealText(std::string txt);

 private:
  Tween WobbleTo(float multiplier, float seconds);

  Tween Revealer, wobbleUp_, wobbleDown_;
};

}  // namespace omnira
