#include "GameFixture.h"

#include "engine/device/Device.h"
#include "engine/scene/Scenes.h"
#include "engine/store/KeyFiles.h"
#include "scenes/AllScenes.h"

namespace omnira {

GameFixture::GameFixture() {
  Prepare();
}

GameFixture::~GameFixture() {
  Device::Forms() = {};
}

void GameFixture::StartAgain() {
  Restart();
  Prepare();
}

void GameFixture::LeaveEmpty(const char* scene) {
  Scenes::Register(scene, [] {});
}

void GameFixture::Prepare() {
  KeyFiles::Open(Folder / "saves", {"save", "settings", "cloud"});
  Device::Forms() = {};
  Input::ResizeWindow({750, 1334});
  RegisterAllScenes();
}

}  // namespace omnira
