#include "state/stats/RecalculationWatcher.h"

#include "engine/scene/Log.h"
#include "foundation/Texts.h"
#include "shell/clock/EventPublisher.h"
#include "shell/clock/StringEvents.h"
#include "shell/clock/TimedEventController.h"

namespace omnira {

void RecalculationWatcher::OnCreated() {
  EventPublisher::Get()->SimpleStringEvent.Add({this, &RecalculationWatcher::OnSimpleStringEvent});
}

void RecalculationWatcher::OnSimpleStringEvent(std::string_view event) {
  if (!Contains(event, StringEvents::GeneratorChanged)) return;
  Log::Info("Watcher! recalculating");
  TimedEventController::Get()->HardRecalculatePassiveRate();
}

}  // namespace omnira
