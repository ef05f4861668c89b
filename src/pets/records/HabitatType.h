/*
 * Numbers the kinds of rooms and pairs each with its text name; a new kind needs both an
 * enumerator and a row in the table.
 */
#pragma once

#include <string_view>
#include <utility>

namespace omnira {

// The kind of a room on the island.
enum class HabitatType : int {
  None = 0,
  Island = 1,
  Park = 2,
  Lava = 3,
  Snow = 4,
  Digital = 5,
  Spooky = 6,
  Toy = 7,
  Mesa = 8,
  Cake = 9,
  Ick = 10,
  Mechanical = 11
};

inline constexpr std::pair<HabitatType, std::string_view> HabitatTypeNames[] = {
    {HabitatType::None, "None"},     {HabitatType::Island, "Island"}, {HabitatType::Park, "Park"},
    {HabitatType::Lava, "Lava"},     {HabitatType::Snow, "Snow"},     {HabitatType::Digital, "Digital"},
    {HabitatType::Spooky, "Spooky"}, {HabitatType::Toy, "Toy"},       {HabitatType::Mesa, "Mesa"},
    {HabitatType::Cake, "Cake"},     {HabitatType::Ick, "Ick"},       {HabitatType::Mechanical, "Mechanical"},
};
// The argument only selects the overload by its type; its value is not read, and the table comes
// back by reference.
constexpr auto& NamesOf(HabitatType) {
  return HabitatTypeNames;
}

}  // namespace omnira
