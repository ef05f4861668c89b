/*
 * Lists the steps of a simulated game and puts the launches among them straight to the
 * CatchCalculator, gathering the items of the boxes. BuildSchedule makes the list that Run takes;
 * Run acts on launches alone.
 */
#include "cast/dormant/PlayerSimulator.h"

#include <algorithm>

#include "cast/catch/CatchCalculator.h"
#include "columns/records/ColumnOccupant.h"
#include "columns/records/WreckTemplate.h"
#include "foundation/definitions/Database.h"

namespace omnira {

std::vector<SimulationStep> PlayerSimulator::BuildSchedule(int steps, PlayerSimulatorStrategy strategy) {
  std::vector<SimulationStep> schedule;
  for (int number = 1; number <= steps; ++number) {
    SimulationStep& step = schedule.emplace_back(SimulationStep{{"Launch"}});
    // Counting from 1, an interval of 5 over 12 steps gives shops at 5 and 10. The interval must
    // not be zero, as it divides.
    if (number % strategy.ShopInterval == 0) step.Activities.push_back("Shop");
  }
  return schedule;
}

std::vector<std::string> PlayerSimulator::Run(const std::vector<SimulationStep>& schedule) {
  std::vector<std::string> items;
  for (const SimulationStep& step : schedule) {
    if (std::ranges::count(step.Activities, "Launch") == 0) continue;
    const auto node = std::make_shared<ColumnOccupant>();
    node->WreckName = Database::Get()->GetLauncherBasedHeadwreck(true).WreckName;
    for (const auto& box : CatchCalculator::Get()->GeneratePullables(node))
      items.insert(items.end(), box->items.begin(), box->items.end());
  }
  return items;
}

}  // namespace omnira
