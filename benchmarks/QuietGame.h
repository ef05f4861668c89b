#pragma once

#include <filesystem>

#include "engine/frame/FrameLoop.h"
#include "engine/input/Input.h"
#include "engine/scene/Log.h"
#include "engine/scene/Scenes.h"
#include "engine/store/KeyFiles.h"
#include "foundation/Prelude.h"
#include "scenes/AllScenes.h"
#include "state/player/ThePlayer.h"
#include "state/saves/SaveGameManager.h"

namespace omnira {

// The main scene with a new player on a small phone. It logs nothing and leaves no saves behind.
class QuietGame {
 public:
  QuietGame() {
    KeyFiles::Open(folder_, {"save", "settings"});
    Input::ResizeWindow({750, 1334});
    RegisterAllScenes();
    Scenes::Load("MainScene");
    Frame();
  }
  ~QuietGame() {
    SaveGameManager::Get()->FinishSaving();
    Log::SetSink(sink_);
    std::filesystem::remove_all(folder_);
  }
  QuietGame(const QuietGame&) = delete;
  QuietGame& operator=(const QuietGame&) = delete;

  void Frame() { Loop.Step(1.0 / 60); }
  // The scene starts again with another player.
  void Become(PlayerData player) {
    ThePlayer::Get()->data = std::move(player);
    ThePlayer::Get()->ForceFlush(false);
    Scenes::Load("MainScene");
    Frame();
    Frame();
  }

 private:
  const std::filesystem::path folder_ = std::filesystem::temp_directory_path() / "omnira-benchmark";
  const Log::Sink sink_ = Log::SetSink([](Log::Level, std::string_view) {});

 public:
  FrameLoop Loop{{.RulesSeed = 1, .LooksSeed = 1, .WallClock = 1.7e9}};
};

}  // namespace omnira
