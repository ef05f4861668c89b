/*
 * Steps the loop once per frame until it has an exit code; signals only set a flag, read after
 * each step.
 */
#include "engine/sdl/Headless.h"

#include <csignal>

#include "engine/sdl/FramePace.h"
#include "engine/sdl/HangUp.h"

namespace engine {

namespace {

volatile std::sig_atomic_t toldToEnd = 0;

}  // namespace

int RunHeadless(FrameLoop& loop) {
  toldToEnd = 0;
  for (const int signal : {SIGINT, SIGTERM}) std::signal(signal, [](int) { toldToEnd = 1; });
  // A hang-up raises SIGTERM, so the handler for that is set first.
  EndAtHangUp();
  FramePace pace;
  while (!loop.ExitCode()) {
    loop.Step(pace.WaitForFrame());
    if (toldToEnd) loop.Quit();
  }
  return *loop.ExitCode();
}

}  // namespace engine
