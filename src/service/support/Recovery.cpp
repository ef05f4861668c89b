#include "service/support/Recovery.h"

#include <algorithm>
#include <utility>

#include "engine/store/Json.h"
#include "foundation/Configuration.h"
#include "foundation/Guid.h"
#include "state/player/PendingGains.h"
#include "state/player/ThePlayer.h"
#include "state/saves/SaveGameManager.h"

namespace omnira {
namespace {

// Any object at all can be read as a player, with nothing in it. A real one has these.
struct SaveMarks {
  std::optional<std::string> id;
  std::optional<int> LifetimeCasts, SerializationVersion;

  template <class Self, class Visit>
  static void Fields(Self& self, Visit&& visit) {
    visit("id", self.id);
    visit("LifetimeCasts", self.LifetimeCasts);
    visit("SerializationVersion", self.SerializationVersion);
  }
};

bool BelongsInCode(char c) {
  return (c >= 'a' && c <= 'z') || (c >= 'A' && c <= 'Z') || (c >= '0' && c <= '9') || c == '-' || c == '_';
}

}  // namespace

std::optional<std::string> Recovery::AddressOf(std::string_view code) {
  const std::string& store = Configuration::Get().MotdStoreBaseUrl;
  if (store.empty() || code.empty() || !std::ranges::all_of(code, BelongsInCode)) return std::nullopt;
  return store + '/' + std::string(code) + ".json";
}

std::optional<PlayerData> Recovery::ReadSave(std::string_view text) {
  try {
    const auto marks = FromJson<SaveMarks>(text);
    if (!marks.id || !marks.LifetimeCasts ||
        !SaveGameManager::CanUpdate(marks.SerializationVersion.value_or(0)))
      return std::nullopt;
    return SaveGameManager::ReadSave(text);
  } catch (const BadJson&) {
    return std::nullopt;
  }
}

void Recovery::SaveOwnPlayer() {
  PendingGains::Get()->PayAll();
  ThePlayer::Get()->ForceFlush(true);
}

bool Recovery::MakeLive(PlayerData save, std::string_view idEnding) {
  save.id = NewGuid() + std::string(idEnding);
  return SaveGameManager::Get()->BeginAgainWith(std::move(save));
}

}  // namespace omnira
