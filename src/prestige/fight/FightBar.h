#pragma once

#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/ui/Widget.h"
#include "foundation/Prelude.h"

namespace omnira {

struct Fight;

// The ring of a graduation fight.
class FightBar final : public Component {
 public:
  // A new fight, with its music.
  void GoWith(const Fight& fight);
  void Show(const Fight& fight);
  // Swells a little, and calms down by itself.
  void MiniSizeProc();

  void OnStep() override;

 private:
  Widget<Image> SimpleFillerFront{this, "SimpleFillerFront"}, Shine{this, "Shine"};
  Widget<Label> SimpleFillerText{this, "SimpleFillerText"}, TargetText{this, "TargetText"};

  float dynamicScale_ = 1;
};

}  // namespace omnira
