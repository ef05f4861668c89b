#pragma once

#include <limits>
#include <string>

#include "engine/ui/Label.h"
#include "engine/ui/Widget.h"
#include "foundation/Prelude.h"

namespace omnira {

// Lets a box grow and shrink with the text in it: a speech bubble, a hint. The text fills the box but for its
// margins, which stay as they are.
class TextSizer final : public Component {
 public:
  enum class Mode { None = 0, Horizontal = 1, Vertical = 2, Both = 3 };

  OptionalWidget<Label> text{this, "Text"};
  Vec2 minSize;  // of the text
  Vec2 maxSize{1000, std::numeric_limits<float>::infinity()};
  Mode controlAxes = Mode::Both;  // the box keeps its length along the other

  void OnStep() override;
  // Measures again, even if nothing changed.
  void Refresh() { forceRefresh_ = true; }

 private:
  bool Controls(Mode axis) const { return (int(controlAxes) & int(axis)) != 0; }

  std::string lastText_;
  Vec2 lastSize_;
  bool forceRefresh_ = false;
};

}  // namespace omnira
