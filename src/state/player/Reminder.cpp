/*
 * Keeps one shared entry in the player's OwedGains and removes it by pointer, so ending twice does
 * no harm.
 */
#include "state/player/Reminder.h"

#include <utility>

#include "state/player/ThePlayer.h"

namespace omnira {

Reminder::Reminder(OwedGain again) : record_(std::make_shared<OwedGain>(std::move(again))) {
  ThePlayer::Get()->data.OwedGains.push_back(record_);
}

void Reminder::End() const {
  if (record_) std::erase(ThePlayer::Get()->data.OwedGains, record_);
}

}  // namespace omnira
