/*
 * Sets up the whole game around a test: save folders below the test's own folder, the window size
 * and the scenes, in the constructor and again after each restart. Opening with a ready state
 * takes a first open, an overwrite of the live record and a reopen, so that the second start works
 * from that record.
 */
#include "GameFixture.h"

#include "engine/device/Device.h"
#include "engine/scene/Scenes.h"
#include "engine/scene/Time.h"
#include "engine/store/KeyFiles.h"
#include "events/season/SeasonalEventControllerBase.h"
#include "pets/island/IslandManager.h"
#include "scenes/AllScenes.h"
#include "scenes/ReadyStates.h"
#include "state/saves/SaveGameManager.h"

namespace omnira {

GameFixture::GameFixture() {
  Prepare();
}

GameFixture::~GameFixture() {
  if (SaveGameManager::Get()) SaveGameManager::Get()->FinishSaving();
  Device::Forms() = {};
  SeasonalEventControllerBase::FollowDeviceCalendar();
}

void GameFixture::StartAgain() {
  Restart();
  Prepare();
}

void GameFixture::Open() {
  Scenes::Load("MainScene");
  Frames(1);
}

void GameFixture::Open(std::string_view readyState) {
  if (ThePlayer::Get()) {  // the island of the player before would go on with this one's record
    Loop().Quit();
    KeyFiles::DeleteFolder("save");
    StartAgain();
  }
  Open();
  Data() = ReadyStates::Get(readyState);
  Frames(1);  // or its save would be as old as that of the new player
  Reopen();
}

void GameFixture::Reopen(double secondsLater) {
  Loop().Quit();
  // Taken before the restart, so the new start counts from the moment of leaving: 1000 and 3600
  // later make 4600.
  const double now = WallClock::Now();
  StartAgain();
  WallClock::Fix(now + secondsLater);
  Open();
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

void GameFixture::SendAllHome() {
  IslandManager& island = *IslandManager::Get();
  while (island.LiveActors.Size() > 0) {
    // A copy, because the key goes when GoHomePet takes the pet out of LiveActors, which is also
    // what ends the loop.
    const std::string pet = island.LiveActors.begin()->first;
    island.GoHomePet(pet, *ThePlayer::Get()->SafeGetPetStatus(pet));
  }
  Data().TimeUntilNextWanderingPet = Data().WanderingPetSafetyTimer = 1e9;
}

}  // namespace omnira
