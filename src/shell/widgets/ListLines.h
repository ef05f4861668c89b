#pragma once

#include <string>
#include <string_view>
#include <vector>

// What stands between the things of a long list. The `SpecialIdentity` of a cell is empty for a thing, else
// `Spacer` or a text to show.
namespace omnira::ListLines {

inline constexpr char Spacer[] = "Spacer";

inline bool IsText(std::string_view identity) {
  return !identity.empty() && identity != Spacer;
}

template <class Cell>
void AddSpacers(std::vector<Cell>& list, std::size_t count) {
  list.insert(list.end(), count, {.SpecialIdentity = Spacer});
}

// Ends a list of what the player discovers bit by bit.
inline std::string LastWords(bool hasAll) {
  return hasAll ? "You have\nfound them all!" : "Keep going to\ndiscover more!";
}

// In the middle of a row of its own.
template <class Cell>
void AddSpacedTextLine(std::vector<Cell>& list, std::size_t columns, std::string text) {
  AddSpacers(list, (columns - list.size() % columns) % columns + columns / 2);
  list.push_back({.SpecialIdentity = std::move(text)});
  AddSpacers(list, columns / 2);
}

}  // namespace omnira::ListLines
