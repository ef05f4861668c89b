#pragma once

#include <memory>

#include "cast/records/UnfinishedCast.h"

namespace omnira {

// Keeps the cast in the player's record until it is over, so that whoever leaves with the hook out loses
// nothing: what hangs on it is theirs, and one that has neither caught anything nor turned was never thrown.
namespace UnfinishedCasts {

// Notes what a throw may take or change, and when it has, what that was. A cast may go by a map.
UnfinishedCast BeforeThrow();
void Remember(UnfinishedCast cast, const std::shared_ptr<TreasureMap>& map);
void Hook(std::shared_ptr<ColumnOccupant> node);
void Turn();
// For a cast that caught nothing: until one has brought something home.
bool MaybeGiveGoldenMapAgain();

// At the start of the game.
void GoOn();

}  // namespace UnfinishedCasts
}  // namespace omnira
