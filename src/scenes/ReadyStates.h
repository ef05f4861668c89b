#pragma once

#include <string_view>

#include "state/records/PlayerData.h"

// Players at some points of the game, for tests, benchmarks and pictures. They are made anew from the
// definitions, so they never fall behind the game. Needs a `Database`.
namespace omnira::ReadyStates {

PlayerData NewPlayer();
PlayerData CastTen();          // the first lessons are over
PlayerData BeforeReset();      // the first Omnira reset waits
PlayerData SecondRun();        // the same after one reset, a level before the idol wakes up
PlayerData LateGame();         // owns, has seen and has counted everything there is
PlayerData BeforeAscension();  // of the first league, which no new player joins

// By name: "new", "cast-ten", "before-reset", "second-run", "late-game" or "before-ascension".
PlayerData Get(std::string_view name);

}  // namespace omnira::ReadyStates
