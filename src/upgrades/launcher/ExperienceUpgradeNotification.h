#pragma once

#include <string>

#include "engine/ui/Label.h"
#include "engine/ui/Widget.h"
#include "foundation/Prelude.h"

namespace omnira {

// Announces what the launcher's experience has brought.
class ExperienceUpgradeNotification final : public Component {
 public:
  Widget<Label> FirstLine{this, "FirstLine"}, SecondLine{this, "SecondLine"};

  // It is gone afterwards.
  void Popper(std::string firstText, std::string secondText);
};

}  // namespace omnira
