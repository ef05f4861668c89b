#pragma once

#include <string>
#include <string_view>

namespace omnira {

// What a player calls the giver of a bonus that the stats know by its key: "TECH-8012" is the "Pocket Charm".
// A name stays as it is.
std::string NameOfBonus(std::string_view source);

}  // namespace omnira
