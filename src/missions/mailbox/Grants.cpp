/*
 * Turns a list of gifts into letters, skipping those already processed or not from the operator.
 * The whole list is parsed first, so a malformed one throws before any gift is applied.
 */
#include "missions/mailbox/Grants.h"

#include <stdexcept>
#include <vector>

#include "engine/scene/Log.h"
#include "engine/store/Json.h"
#include "missions/mailbox/MissionGenerator.h"
#include "missions/records/MotdGrant.h"
#include "state/player/ThePlayer.h"

namespace omnira {

int Grants::Apply(std::string_view document) {
  if (document.size() > MostBytes) throw std::length_error("too long for a list of gifts");
  JsonReader(document).OpenList();  // or "null" would pass for an empty one
  ThePlayer& player = *ThePlayer::Get();
  int applied = 0;
  for (const MotdGrant& grant : FromJson<std::vector<MotdGrant>>(document)) {
    if (player.HasProcessedMotd(grant.id)) continue;
    if (!grant.IsFromOperator(player.data.id)) {
      Log::Warning("a gift that isn't from the game's operator was left out");
      continue;
    }
    // Noted before the letter is made, so a second entry with the same id is skipped.
    player.SetMotdProcessed(grant.id);
    MissionGenerator::Get()->GenerateMotd(grant);
    ++applied;
  }
  return applied;
}

}  // namespace omnira
