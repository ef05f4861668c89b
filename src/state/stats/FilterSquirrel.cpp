/*
 * Records a multiplication as a stage, with the factor as text beside the value already
 * multiplied.
 */
#include "state/stats/FilterSquirrel.h"

#include "foundation/NumberTexts.h"

namespace omnira {

void FilterSquirrel::AddFactor(std::string label, double factor, double value) {
  AddStage(std::move(label), "x " + Helpers::StringFormatBigNumber(factor, true), value,
           FilterStageType::Multiplicative);
}

}  // namespace omnira
