/*
 * Holds the output in use and, beside it, one that is still to come, which `Current` takes over
 * once it is ready.
 */
#include "engine/audio/SoundOutput.h"

#include <chrono>
#include <utility>

#include "engine/scene/Log.h"

namespace engine {
namespace {
std::unique_ptr<SoundOutput> current;
std::future<std::unique_ptr<SoundOutput>> awaited;
}  // namespace

SoundOutput* SoundOutput::Current() {
  if (awaited.valid() && !IsAwaited()) {
    // Taking the result leaves `awaited` invalid, so the change and its warning happen once.
    current = awaited.get();
    if (!current) Log::Warning("no sound device: the game is silent");
  }
  return current.get();
}

std::unique_ptr<SoundOutput> SoundOutput::Connect(std::unique_ptr<SoundOutput> output) {
  return std::exchange(current, std::move(output));
}

void SoundOutput::ConnectLater(std::future<std::unique_ptr<SoundOutput>> output) {
  awaited = std::move(output);
}

bool SoundOutput::IsAwaited() {
  // Waiting for zero seconds only asks for the state and holds up no frame.
  return awaited.valid() && awaited.wait_for(std::chrono::seconds(0)) != std::future_status::ready;
}

}  // namespace engine
