/*
 * Raises SIGTERM on SIGHUP, unless SIGHUP was already ignored, as nohup arranges.
 */
#include "engine/sdl/HangUp.h"

#include <csignal>

namespace engine {

void EndAtHangUp() {
  const auto before = std::signal(SIGHUP, [](int) { std::raise(SIGTERM); });
  if (before == SIG_IGN) std::signal(SIGHUP, SIG_IGN);
}

}  // namespace engine
