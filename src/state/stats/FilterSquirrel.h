#pragma once

#include <string>
#include <utility>
#include <vector>

namespace omnira {

enum class FilterStageType : int {
  PreMulti = 0,
  Flat = 1,
  Additive = 2,
  SecondaryAdditive = 3,
  Multiplicative = 4,
  None = 5
};

// One step on the way to a value.
struct FilterNuts {
  std::string StageLabel;   // who contributed
  std::string StageEffect;  // the contribution as text: "+15", "+10%", "x 1.5"
  double StageValue = 0;    // after the stage
  FilterStageType StageType{};
};

// Handed to a calculation, it collects how the value came about.
class FilterSquirrel {
 public:
  std::vector<FilterNuts> Nuts;
  // Prepared by the caller of a three-tier calculation, which puts them behind its base percentages. Their
  // values are the percentages that they add.
  std::vector<FilterNuts> PendingCheekyNuts;

  void AddStage(std::string label, std::string effect, double value, FilterStageType type) {
    Nuts.push_back({std::move(label), std::move(effect), value, type});
  }
  // The value was multiplied.
  void AddFactor(std::string label, double factor, double value);
  // Throws where nothing was recorded.
  double GetFinalValue() const { return Nuts.at(Nuts.size() - 1).StageValue; }
};

}  // namespace omnira
