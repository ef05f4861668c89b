#include "state/saves/ReceivedSave.h"

#include <string>

#include "engine/store/Json.h"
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

}  // namespace

std::optional<PlayerData> ReadReceivedSave(std::string_view text) {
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

}  // namespace omnira
