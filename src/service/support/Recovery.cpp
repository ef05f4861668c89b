/*
 * Builds the address for a support code, secures the present player's progress, and puts another
 * save in its place.
 */
#include "service/support/Recovery.h"

#include <algorithm>
#include <utility>

#include "foundation/Configuration.h"
#include "foundation/Guid.h"
#include "state/player/PendingGains.h"
#include "state/player/ThePlayer.h"
#include "state/saves/SaveGameManager.h"

namespace omnira {
namespace {

// With no slash or dot allowed, a code can only name one file directly under the store: "ab-12"
// becomes "/ab-12.json" there.
bool BelongsInCode(char c) {
  return (c >= 'a' && c <= 'z') || (c >= 'A' && c <= 'Z') || (c >= '0' && c <= '9') || c == '-' || c == '_';
}

}  // namespace

std::optional<std::string> Recovery::AddressOf(std::string_view code) {
  const std::string& store = Configuration::Get().MotdStoreBaseUrl;
  if (store.empty() || code.empty() || !std::ranges::all_of(code, BelongsInCode)) return std::nullopt;
  return store + '/' + std::string(code) + ".json";
}

void Recovery::SaveOwnPlayer() {
  // Paid first, so that the gains are part of the save written next.
  PendingGains::Get()->PayAll();
  ThePlayer::Get()->ForceFlush(true);
}

bool Recovery::MakeLive(PlayerData save, std::string_view idEnding) {
  save.id = NewGuid() + std::string(idEnding);
  return SaveGameManager::Get()->BeginAgainWith(std::move(save));
}

}  // namespace omnira
