#pragma once

#include <span>
#include <string>

#include "engine/ui/Image.h"
#include "engine/ui/Widget.h"
#include "foundation/Prelude.h"

namespace omnira {

// A few pictures side by side.
class SimpleImageSet final : public Component {
 public:
  void SetEmpty();
  void SetToImages(std::span<const std::string> names);

 private:
  Widgets<Image> MyImageBases{this, "Slot"};
};

}  // namespace omnira
