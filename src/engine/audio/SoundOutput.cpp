#include "engine/audio/SoundOutput.h"

#include <utility>

namespace engine {
namespace {
std::unique_ptr<SoundOutput> current;
}

SoundOutput* SoundOutput::Current() {
  return current.get();
}

std::unique_ptr<SoundOutput> SoundOutput::Connect(std::unique_ptr<SoundOutput> output) {
  return std::exchange(current, std::move(output));
}

}  // namespace engine
