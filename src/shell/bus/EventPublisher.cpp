#include "shell/bus/EventPublisher.h"

#include <utility>

#include "engine/scene/Log.h"

namespace omnira {

void EventPublisher::FireUpgradeCostsChanged() {
  Log::Info("Upgrade Costs Changed, check yourself before you wreck yourself");
  UpgradeCostsChanged();
}

void EventPublisher::RegisterOneshotForStringEvent(std::string_view event, Callback<> action) {
  oneshots_[event].push_back(std::move(action));
}

void EventPublisher::FireStringEvent(std::string_view event) {
  AllOneshots(event);
  // Taken out first: an action that registers for the same event waits for the next one.
  for (const Callback<>& action : std::exchange(oneshots_[event], {})) RunGuarded(action.Owner(), action);
}

}  // namespace omnira
