#pragma once

#include "engine/EngineFixture.h"
#include "foundation/Prelude.h"
#include "foundation/definitions/DataSets.h"
#include "state/player/ThePlayer.h"
#include "state/saves/SaveGameManager.h"

namespace omnira {

// A player in a game of few records and no screens, with an empty save folder.
class PlayerFixture : public EngineFixture {
 protected:
  // The least that a player can live in. A test adds to it what it needs.
  static DataSets SmallWorld();

  PlayerFixture();
  // What the start of the main scene does for the player.
  void Begin(DataSets data = SmallWorld());
  // The program ends, and is started again.
  void BeginAgain(DataSets data = SmallWorld());

  ThePlayer& Player() const { return *ThePlayer::Get(); }
  PlayerData& Data() const { return Player().data; }
  SaveGameManager& Saves() const { return *SaveGameManager::Get(); }
  void OpenSaves() const;
};

}  // namespace omnira
