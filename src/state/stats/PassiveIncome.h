#pragma once

#include <functional>
#include <string_view>

#include "engine/scene/Manager.h"
#include "engine/ui/Label.h"
#include "foundation/Prelude.h"

namespace omnira {

class FilterSquirrel;

// What the pets on the island earn, in gold a second. Whoever changes what it depends on has it worked out
// anew.
class PassiveIncome final : public Manager<PassiveIncome> {
 public:
  double PetGenerationRate = 0;
  Ref<Label> PassiveRateText;

  void HardRecalculatePassiveRate();
  // Once for everything that the change changes, when it is done.
  void RecalculateOnceAfter(const std::function<void()>& change);
  static double GetIncomeRateForSinglePet(std::string_view petName, FilterSquirrel* squirrel = nullptr);

 private:
  bool isRateHeld_ = false;
};

}  // namespace omnira
