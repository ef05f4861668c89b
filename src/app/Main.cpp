/*
 * Turns the command line into one run of the game. Answer settles --help and --version by itself;
 * anything else goes to Run, which opens the saves, builds the loop, loads the first scene and
 * then gives control to the steps, the headless loop or the window. Errors climb as exceptions up
 * to Answer, which writes them to standard error and makes the exit code 1.
 */
#include <cstdlib>
#include <fstream>
#include <iostream>

#include "app/Options.h"
#include "app/Steps.h"
#include "engine/device/Device.h"
#include "engine/frame/FrameLoop.h"
#include "engine/play/StandIn.h"
#include "engine/scene/Log.h"
#include "engine/scene/Scenes.h"
#include "engine/sdl/Headless.h"
#include "engine/sdl/Speakers.h"
#include "engine/sdl/SystemLinks.h"
#include "engine/sdl/Window.h"
#include "engine/store/Folders.h"
#include "engine/store/KeyFiles.h"
#include "engine/store/ReadFile.h"
#include "engine/world/SceneDrawer.h"
#include "events/season/SeasonalEventControllerBase.h"
#include "scenes/AllScenes.h"
#include "shell/input/DeveloperKeys.h"
#include "state/records/VersionRecord.h"

namespace omnira {
namespace {

constexpr const char* Title = "Omnira Island";

// Stands in as the log's sink when --log isn't given, so that warnings and errors still reach the
// terminal. Each line is flushed at once and isn't lost if the program dies right after.
void TellProblems(Log::Level level, std::string_view line) {
  if (level == Log::Level::Info) return;
  std::cerr << (level == Log::Level::Error ? "error: " : "warning: ") << line << std::endl;
}

int Play(FrameLoop& loop, const std::string& steps) {
  std::ifstream file;
  if (steps != "-") file.open(steps);
  // For "-" nothing was opened, and a stream that never tried to open a file isn't in a failed
  // state, so this throws only for a file that wouldn't open.
  if (!file) throw std::runtime_error("The steps in " + steps + " can't be read.");
  StandIn player(loop);
  Steps::Play(steps == "-" ? std::cin : file, player);
  loop.Quit();
  // Read only after Quit, as the code is dereferenced and has to be there.
  return *loop.ExitCode();
}

int Run(const Options& options) {
  if (!options.Log) Log::SetSink(TellProblems);
  KeyFiles::Open(options.Saves, {"save", "settings", "cloud"});
  // One seed serves both the rules and the looks, so --seed fixes the two together.
  FrameLoop loop({.RulesSeed = options.Seed, .LooksSeed = options.Seed});
  DeveloperKeys::Enable(options.DeveloperKeys);
  if (options.Calendar) SeasonalEventControllerBase::StartCalendarAt(*options.Calendar);
  RegisterAllScenes();
  Scenes::Load("PregameScene");
  // Steps win if --headless is given as well.
  if (!options.Steps.empty()) return Play(loop, options.Steps);
  if (options.Headless) return RunHeadless(loop);

  Window window({.Title = Title,
                 .Icon = "AppIcon",
                 .WithoutGraphicsCard = options.WithoutGraphicsCard,
                 .DrawScene = SceneDrawer::Draw});
  // Runs by steps and headless ones have returned by now, so speakers, links and the network are
  // connected only for a game in a window.
  if (!options.Silent) SoundOutput::ConnectLater(OpenSpeakers());
  Device::Forms().Links = SystemLinks();
  Device::Forms().Http = OnlineHttp();
  const int exitCode = window.Run(loop);
  if (!loop.Refusal().empty()) Window::Tell(Title, loop.Refusal());
  return exitCode;
}

// Who starts the game by a click reads no terminal.
int RunAndExplain(const Options& options) try { return Run(options); } catch (const std::exception& error) {
  // The window comes on top of the line in the terminal: the rethrown error still reaches Answer.
  if (options.Steps.empty() && !options.Headless) Window::Tell(Title, error.what());
  throw;
}

int Answer(int count, char** words) try {
  const auto options = Options::Read(count, words);
  if (!options.Help && !options.Version) return RunAndExplain(options);
  std::cout << (options.Help ? ReadFile(Folders::Data() + "/help.txt") : VersionRecord().Text() + "\n");
  return 0;
} catch (const std::exception& error) {
  std::cerr << error.what() << '\n';
  return 1;
}

}  // namespace
}  // namespace omnira

int main(int count, char** words) {
  const int exitCode = omnira::Answer(count, words);
  if (!engine::SoundOutput::IsAwaited()) return exitCode;
  // A thread still waits in the sound library, which can't be taken down under it.
  engine::KeyFiles::Close();
  // Skips destructors and exit handlers, which is why the saves are closed by hand just before.
  std::_Exit(exitCode);
}
