/*
 * Checks the analytics switch anew at each event, so a changed choice counts at once.
 */
#include "engine/device/Attribution.h"

#include "engine/device/Device.h"

namespace engine {

void Attribution::Send(std::string_view event) {
  if (started_ && Device::Analytics().Enabled()) DoSend(event);
}

}  // namespace engine
