#pragma once

#include <vector>

#include "cast/catch/ActivePullable.h"
#include "engine/ui/Image.h"
#include "engine/ui/Widget.h"
#include "foundation/Prelude.h"

namespace omnira {

// A knot in the line of the `ReelController`, with what hangs from it.
class LineNode final : public Component {
 public:
  Widget<Image> NodeImage{this, "NodeImage"};
  std::vector<Ref<ActivePullable>> TheCatch;
  bool Processed = false;

  void SetProcessed() {
    Processed = true;
    NodeImage->SetEnabled(false);
  }
};

}  // namespace omnira
