#pragma once

#include <span>
#include <string_view>

namespace omnira {

struct PlayerData;

// What the data has given another name. Saves hold such things by name: whatever a loaded one still calls by
// its old name goes on under the new one.
namespace OldNames {

enum class Kind { Item, Card, OmniraCard, Combo, Potion, Pet };
struct Renamed {
  Kind What;
  std::string_view Old, New;
};

// A thing that is renamed again gets another row, below.
inline constexpr Renamed Table[] = {
    {Kind::Pet, "Puffy", "Pokey"},
};

void Replace(PlayerData& player, std::span<const Renamed> table = Table);

}  // namespace OldNames

}  // namespace omnira
