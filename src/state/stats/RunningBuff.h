#pragma once

#include <string_view>

#include "state/player/ThePlayer.h"
#include "state/records/Buff.h"

namespace omnira {

// Casts or seconds that a buff will still last, or 0 if it doesn't run. Whoever gives one again asks, so that
// a gift never takes time away.
inline float LeftOfBuff(std::string_view identifier) {
  const auto* running = ThePlayer::Get()->data.ActiveBuffs.Find(identifier);
  return running ? (*running)->ExpiryValue : 0;
}

}  // namespace omnira
