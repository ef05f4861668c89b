#include "engine/sdl/HangUp.h"

#include <csignal>

namespace engine {

void EndAtHangUp() {
  struct sigaction atEnd, atHangUp;
  if (sigaction(SIGTERM, nullptr, &atEnd) != 0 || sigaction(SIGHUP, nullptr, &atHangUp) != 0) return;
  if (atHangUp.sa_handler != SIG_IGN) sigaction(SIGHUP, &atEnd, nullptr);
}

}  // namespace engine
