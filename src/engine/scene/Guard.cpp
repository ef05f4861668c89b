/*
 * Turns the exception being handled into a log line that names its owner, and counts repeats of
 * messages from code that runs every frame until LogRepeatedErrors sums them up.
 */
#include "engine/scene/Guard.h"

#include <exception>
#include <map>
#include <string>

#include "engine/scene/ClassName.h"
#include "engine/scene/Log.h"
#include "engine/scene/SceneObject.h"

namespace engine {

namespace {

std::map<std::string, int> repeats;

std::string Describe(const Referable* owner) {
  if (const auto* component = dynamic_cast<const Component*>(owner))
    return ClassName(typeid(*component)) + " of \"" + component->Object().Name + "\"";
  if (const auto* object = dynamic_cast<const SceneObject*>(owner)) return '"' + object->Name + '"';
  return "engine";
}

std::string CaughtMessage(const Referable* owner) {
  try {
    // Rethrows the current exception to learn its type, so this may only be called while one is
    // being handled.
    throw;
  } catch (const std::exception& error) {
    return Describe(owner) + ": " + error.what();
  } catch (...) {
    return Describe(owner) + ": an unknown error";
  }
}

}  // namespace

void LogCaught(const Referable* owner) {
  Log::Error(CaughtMessage(owner));
}

void LogCaughtOnce(const Referable* owner) {
  const std::string message = CaughtMessage(owner);
  // Three equal failures log one error now and "3 times" later.
  if (repeats[message]++ == 0) Log::Error(message);
}

void LogRepeatedErrors() {
  for (const auto& [message, count] : repeats)
    if (count > 1) Log::Info(std::to_string(count) + " times: " + message);
  repeats.clear();
}

}  // namespace engine
