/*
 * Writes each line to the installed sink, or to the standard error stream with its level in front
 * while none is set.
 */
#include "engine/scene/Log.h"

#include <iostream>
#include <utility>

namespace engine {

namespace {
Log::Sink& CurrentSink() {
  // Built on first use, so logging also works during static initialization.
  static Log::Sink sink;
  return sink;
}
}  // namespace

Log::Sink Log::SetSink(Sink sink) {
  return std::exchange(CurrentSink(), std::move(sink));
}

void Log::Write(Level level, std::string_view line) {
  if (CurrentSink()) return CurrentSink()(level, line);
  static constexpr const char* Names[] = {"info", "warning", "error"};
  std::cerr << Names[int(level)] << ": " << line << '\n';
}

}  // namespace engine
