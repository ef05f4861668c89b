/*
 * Builds the service forms at the first call and keeps them for the whole run.
 */
#include "engine/device/Device.h"

namespace engine {

DeviceForms& Device::Forms() {
  static DeviceForms forms;
  return forms;
}

}  // namespace engine
