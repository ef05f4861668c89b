/*
 * Reads all effects from their JSON file at the first request and answers from that map
 * afterwards.
 */
#include "engine/world/ParticleEffect.h"

#include <map>

#include "engine/scene/Log.h"
#include "engine/store/Folders.h"
#include "engine/store/Json.h"
#include "engine/store/ReadFile.h"

namespace engine {

const ParticleEffect& ParticleEffect::Get(std::string_view name) {
  static auto effects = FromJson<std::map<std::string, ParticleEffect, std::less<>>>(
      ReadFile(Folders::Data() + "/look/particles.json"));
  const auto found = effects.find(name);
  if (found != effects.end()) return found->second;
  Log::Warning("There are no particles called \"" + std::string(name) + '"');
  // Stored under its name, so the next request finds it without a warning. Entries of a map don't
  // move, which keeps earlier references valid.
  return effects.emplace(name, ParticleEffect()).first->second;
}

}  // namespace engine
