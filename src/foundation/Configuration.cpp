/*
 * Loads the configuration on the first call to Get and returns the same changeable object to every
 * caller after that.
 */
#include "foundation/Configuration.h"

#include "engine/store/Folders.h"
#include "engine/store/Json.h"
#include "engine/store/ReadFile.h"

namespace omnira {

Configuration& Configuration::Get() {
  static Configuration configuration =
      engine::FromJson<Configuration>(engine::ReadFile(engine::Folders::Data() + "/configuration.json"));
  return configuration;
}

}  // namespace omnira
