#pragma once

#include <future>
#include <memory>

#include "engine/audio/SoundOutput.h"

namespace engine {

// The speakers of this computer; none where it has none. They connect on a thread of their own, which a sound
// server that never answers holds for ever.
std::future<std::unique_ptr<SoundOutput>> OpenSpeakers();

}  // namespace engine
