#pragma once

#include "engine/frame/FrameLoop.h"

namespace engine {

// Runs the program without a window until it ends by itself or is told to. Answers its exit code.
int RunHeadless(FrameLoop& loop);

}  // namespace engine
