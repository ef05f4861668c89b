/*
 * Listens on the string event bus from its creation on, and has the passive rate recalculated in
 * full for events that contain the generator-changed text.
 */
#include "state/stats/RecalculationWatcher.h"

#include "engine/scene/Log.h"
#include "foundation/Texts.h"
#include "shell/bus/EventPublisher.h"
#include "shell/bus/StringEvents.h"
#include "state/stats/PassiveIncome.h"

namespace omnira {

void RecalculationWatcher::OnCreated() {
  EventPublisher::Get()->SimpleStringEvent.Add({this, &RecalculationWatcher::OnSimpleStringEvent});
}

void RecalculationWatcher::OnSimpleStringEvent(std::string_view event) {
  // Containing the marker is enough, so an event may carry more text.
  if (!Contains(event, StringEvents::GeneratorChanged)) return;
  Log::Info("Watcher! recalculating");
  PassiveIncome::Get()->HardRecalculatePassiveRate();
}

}  // namespace omnira
