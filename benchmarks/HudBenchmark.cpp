#include <benchmark/benchmark.h>
#include <filesystem>

#include "engine/input/Input.h"
#include "engine/scene/FrameLoop.h"
#include "engine/scene/Log.h"
#include "engine/scene/Scenes.h"
#include "engine/store/KeyFiles.h"
#include "foundation/Prelude.h"
#include "scenes/AllScenes.h"
#include "shell/Bossman.h"
#include "shell/MessageBox.h"

namespace omnira {
namespace {

constexpr double FrameSeconds = 1.0 / 60;

// The main scene at home, with its buttons and texts.
class HomeView {
 public:
  HomeView() {
    KeyFiles::Open(std::filesystem::temp_directory_path() / "omnira-hud", {"save", "settings"});
    Input::ResizeWindow({750, 1334});
    RegisterAllScenes();
    Scenes::Load("MainScene");
    for (int i = 0; i < 60; ++i) Loop.Step(FrameSeconds);
  }
  ~HomeView() { Log::SetSink(sink_); }

 private:
  Log::Sink sink_ = Log::SetSink([](Log::Level, std::string_view) {});

 public:
  FrameLoop Loop{{.RulesSeed = 1, .LooksSeed = 1, .WallClock = 1.7e9}};
};

// A frame in which nothing changes. All that is stepped has 100 us, drawing apart.
void StepTheHomeView(benchmark::State& state) {
  HomeView home;
  for (auto _ : state) home.Loop.Step(FrameSeconds);
}
BENCHMARK(StepTheHomeView)->Unit(benchmark::kMicrosecond);

// The frame of the press that opens a screen for the first time.
void OpenAScreen(benchmark::State& state) {
  HomeView home;
  for (auto _ : state) {
    auto& box = Bossman::Get()->GenerateUIFromTemplate<MessageBox>();
    box.Show().Execute();
    home.Loop.Step(FrameSeconds);
    state.PauseTiming();
    qzCanvasManager::Get()->UnmanageCanvas(box);
    box.Object().Destroy();
    home.Loop.Step(FrameSeconds);
    state.ResumeTiming();
  }
}
BENCHMARK(OpenAScreen)->Unit(benchmark::kMicrosecond);

}  // namespace
}  // namespace omnira
