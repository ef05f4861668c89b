#include <algorithm>
#include <benchmark/benchmark.h>
#include <chrono>
#include <string>
#include <thread>

#include "QuietGame.h"
#include "engine/play/StandIn.h"
#include "engine/store/FileWriter.h"
#include "engine/ui/Button.h"
#include "engine/ui/CanvasGroup.h"
#include "scenes/ReadyStates.h"
#include "scenes/samples/ScreenSamples.h"
#include "shell/screens/qzCanvasManager.h"
#include "upgrades/records/UpgradeStatus.h"

namespace omnira {
namespace {

// On a disk that takes its time.
class SlowDisk {
 public:
  SlowDisk() {
    FileWriter::Disk.Flush = [works = works_](int file) {
      std::this_thread::sleep_for(std::chrono::milliseconds(10));
      return works.Flush(file);
    };
  }
  ~SlowDisk() {
    SaveGameManager::Get()->FinishSaving();
    FileWriter::Disk = works_;
  }
  SlowDisk(const SlowDisk&) = delete;
  SlowDisk& operator=(const SlowDisk&) = delete;

 private:
  const FileWriter::DiskCalls works_ = FileWriter::Disk;
};

// How often the player was saved.
int CountSaves() {
  const std::string& id = ThePlayer::Get()->data.id;
  const auto save = KeyFiles::Load("save/" + id + ".sav");
  return save ? SaveStamp::Read("", *save).SaveNumbers.Get(id) : 0;
}

// Finds the frame of which saving took most: as long as the same saves take at its end.
class SavingWatch {
 public:
  void Begin() { savesBefore_ = CountSaves(); }
  void EndFrame() {
    const int saves = CountSaves() - savesBefore_;
    if (saves > 0) {
      SlowestSeconds = std::max(SlowestSeconds, saves * MeasureSave());
      MostSaves = std::max(MostSaves, saves);
      ++Frames;
    }
    Begin();
  }

  double SlowestSeconds = 0;
  int MostSaves = 0, Frames = 0;

 private:
  // The shortest of several, as the machine may be busy with other things.
  static double MeasureSave() {
    double seconds = 1;
    for (int i = 0; i < 5; ++i) {
      const auto began = std::chrono::steady_clock::now();
      ThePlayer::Get()->ForceFlush(false);
      const std::chrono::duration<double> took = std::chrono::steady_clock::now() - began;
      seconds = std::min(seconds, took.count());
    }
    return seconds;
  }

  int savesBefore_ = 0;
};

PlayerData RichPlayer() {
  PlayerData player = ReadyStates::LateGame();
  player.BankedTickets = 1'000'000'000;
  int card = 0;
  for (auto& [name, status] : player.UpgradeStatus)
    if (++card % 3 == 0) status = UpgradeStatus::DiscoveredAndInUpgradeDeck;
  return player;
}

std::vector<const SceneObject*> FindPressables() {
  std::vector<const SceneObject*> found;
  for (const Button* button : qzCanvasManager::Get()->CanvasStack.back()->Object().AllBelow<Button>())
    if (button->Object().Name != "CloseButton" && CanvasGroup::LetPress(button->Object()))
      found.push_back(&button->Object());
  return found;
}

// Whatever is offered, one after the other, and further down the list where nothing is.
void PressButtons(StandIn& finger, int count) {
  for (int press = 0; press < count && qzCanvasManager::Get()->IsLive(); ++press) {
    const auto buttons = FindPressables();
    if (qzCanvasManager::Get()->CanvasStack.size() > 1 && press % 3 == 0) {
      finger.Strike(Key::Escape);
    } else if (buttons.empty()) {
      Input::MovePointer(Input::WindowSize() * 0.5f);
      Input::TurnWheel(-5);
    } else {
      finger.Tap(*buttons[press % buttons.size()]);
    }
    finger.Wait(0.4);
  }
}

// What the saves of any frame take while a late player shops. It has 4 ms.
void SaveWhileShopping(benchmark::State& state) {
  QuietGame game;
  StandIn finger(game.Loop);
  SavingWatch watch;
  for (auto _ : state) {
    for (const char* screen :
         {"RaraGui:dadozudaz", "CardCollectionGui", "SimpleShop", "SimpleShop:projects"}) {
      game.Become(RichPlayer());
      ScreenSamples::Named(screen).Open();
      finger.Wait(2);

      const SlowDisk disk;
      watch.Begin();
      game.Loop.Draw.push_back([&watch] { watch.EndFrame(); });
      PressButtons(finger, 60);
      game.Loop.Draw.clear();
    }
    state.SetIterationTime(watch.SlowestSeconds);
    state.counters["saves"] = watch.MostSaves;
    state.counters["frames"] = watch.Frames;
  }
}
BENCHMARK(SaveWhileShopping)->Iterations(1)->UseManualTime()->Unit(benchmark::kMillisecond);

}  // namespace
}  // namespace omnira
