/*
 * Stores each ready state as the save, starts the game from it and checks that syncing
 * achievements and prestige resets leave the lifetime casts alone.
 */
#include "engine/store/Json.h"
#include "engine/store/KeyFiles.h"
#include "scenes/ReadyStates.h"
#include "state/PlayerFixture.h"

namespace omnira {

class ReadyStatesTest : public PlayerFixture {};

TEST_F(ReadyStatesTest, TheGameGoesOnFromEachOfThem) {
  Begin(DataSets::Read());
  for (const char* name : {"new", "cast-ten", "before-reset", "late-game"}) {
    PlayerData state = ReadyStates::Get(name);
    state.LastSaveTime = DateTime::Now() + 1;
    KeyFiles::Store("save/state.sav", ToJson(state));
    BeginAgain(DataSets::Read());
    // Equal ids show that the stored state was loaded, not a fresh one.
    EXPECT_EQ(Data().id, state.id);
    Player().SyncCheevStatus();
    Player().DoPrestigeResets();
    EXPECT_EQ(Data().LifetimeCasts, state.LifetimeCasts);
  }
}

}  // namespace omnira
