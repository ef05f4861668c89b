#pragma once

#include <string>
#include <utility>

#include "engine/ui/Label.h"
#include "engine/ui/Widget.h"
#include "foundation/Prelude.h"

namespace omnira {

// A short word in the middle of the screen: what was achieved. Lies above all screens; any number of them
// can be seen at once.
class GenericCentralNotification final : public Component {
 public:
  Widget<Label> TheText{this, "TheText"};

  // `timeMod` makes it stay longer, `bonusDisplayTimeMod` lets it also fade more slowly.
  static GenericCentralNotification& SelfInstantiateAndGoWithText(std::string txt, float timeMod = 1,
                                                                  float bonusDisplayTimeMod = 1);
};

// The same notice for who only chooses how long it stays.
struct UIGenericCentralNotification {
  static void SelfInstantiateAndGoWithText(std::string txt, float timeMod) {
    GenericCentralNotification::SelfInstantiateAndGoWithText(std::move(txt), timeMod);
  }
};

}  // namespace omnira
