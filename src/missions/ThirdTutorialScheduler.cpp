#include "missions/ThirdTutorialScheduler.h"

#include "state/ThePlayer.h"

namespace omnira {

bool ThirdTutorialScheduler::KillTutorials() const {
  return DebugForceNoTutorials || ThePlayer::Get()->data.timesAscended > 0;
}

}  // namespace omnira
