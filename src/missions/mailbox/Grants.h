#pragma once

#include <cstddef>
#include <string_view>

// Gifts from the game's operator, as they come at the start or by a recovery code.
namespace omnira::Grants {

// Of a list of gifts. A longer one isn't read.
inline constexpr std::size_t MostBytes = 64 << 10;

// Writes a letter for each one of the list that is new and truly the operator's, and answers how many. Throws
// where the text is no such list.
int Apply(std::string_view document);

}  // namespace omnira::Grants
