/*
 * Gathers the four reagent columns into one map, skipping blank names and clearing first so
 * Compile can run again.
 */
#include "upgrades/records/JobTemplate.h"

namespace omnira {

void JobTemplate::Compile() {
  Reagents.Clear();
  const auto add = [this](const std::string& name, int amount) {
    if (!name.empty()) Reagents.Add(name, amount);
  };
  add(Reagent1, Reagent1Amount);
  add(Reagent2, Reagent2Amount);
  add(Reagent3, Reagent3Amount);
  add(Reagent4, Reagent4Amount);
}

}  // namespace omnira
