#pragma once

#include <memory>

#include "engine/audio/SoundOutput.h"

namespace engine {

// The speakers of this computer. None, and one log line, where it has none.
std::unique_ptr<SoundOutput> OpenSpeakers();

}  // namespace engine
