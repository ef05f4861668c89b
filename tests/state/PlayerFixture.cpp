/*
 * Builds the smallest set of managers a player needs and can start it a second time over the same
 * saves. Begin adds them in a fixed order, with the database filled before the player is
 * initialised and the filter registered last. SmallWorld supplies the records, which a test may
 * extend before handing them over.
 */
#include "state/PlayerFixture.h"

#include "engine/scene/SceneObject.h"
#include "engine/store/KeyFiles.h"
#include "foundation/definitions/Database.h"
#include "shell/bus/EventPublisher.h"
#include "state/player/PendingGains.h"
#include "state/stats/BattlefieldFilter.h"

namespace omnira {

namespace {

template <class Part>
Part& Add() {
  return SceneObject::Create("part").Add<Part>();
}

}  // namespace

PlayerFixture::PlayerFixture() {
  OpenSaves();
}

void PlayerFixture::OpenSaves() const {
  // The folder belongs to the fixture, so what was saved before a restart is found again after it.
  KeyFiles::Open(Folder / "saves", {"save", "settings"});
}

DataSets PlayerFixture::SmallWorld() {
  DataSets data;
  data.Wrecks = {{.WreckID = 1, .WreckName = "Home", .IsProperWreck = true}};
  for (const char* pet : {"Egghog", "Cattenball", "Bluesky", "Ancient"})
    data.PetDefinitions.push_back({.PetName = pet, .HomeWreckName = "Home"});
  // Each id is the size of the list before the entry is added, so they run from 0 for Candy1 to 7
  // for CoinClutch.
  for (const char* mod : {"Candy1", "Space1", "Instabuild", "basic lovegen", "distance", "touch power",
                          "touch power 2", "CoinClutch"})
    data.FocusMods.push_back({.ModID = static_cast<int>(data.FocusMods.size()), .ModName = mod});
  data.ExperienceLevels = {{.LevelNumber = 1, .RequiredExperience = 20},
                           {.LevelNumber = 2, .RequiredExperience = 40}};
  data.AdvancementLevelsText = {{.AdvancementLevel = 1, .MaxLaunch = 300}};
  return data;
}

void PlayerFixture::Begin(DataSets data) {
  Add<EventPublisher>();
  Add<PendingGains>();
  Add<Database>().Init(std::move(data));
  Add<SaveGameManager>();
  Add<ThePlayer>().Init();
  Add<BattlefieldFilter>().DoInitialRegistration();
}

void PlayerFixture::BeginAgain(DataSets data) {
  // The old objects go first, then the files are opened anew, and only then are new managers made
  // to read them.
  Restart();
  OpenSaves();
  Begin(std::move(data));
}

}  // namespace omnira
