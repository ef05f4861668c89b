#pragma once

#include <functional>
#include <string>
#include <string_view>

namespace engine {

// The game's log: plain lines of three levels. An error line fails a test that didn't expect it.
class Log {
 public:
  enum class Level { Info, Warning, Error };
  using Sink = std::function<void(Level, std::string_view)>;

  static void Info(std::string_view line) { Write(Level::Info, line); }
  static void Warning(std::string_view line) { Write(Level::Warning, line); }
  static void Error(std::string_view line) { Write(Level::Error, line); }

  // Lines go to the standard error stream unless a sink takes them. Answers the sink that was there before.
  static Sink SetSink(Sink sink);

 private:
  static void Write(Level level, std::string_view line);
};

}  // namespace engine
