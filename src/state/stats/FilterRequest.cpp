/*
 * Translates between requests and their names without a second, handwritten list. The compiler's
 * spelling of each enumerator is cut out at compile time into a table indexed by the request's
 * number, and the lookup by name is built from that table on first use.
 */
#include "state/stats/FilterRequest.h"

#include <array>
#include <unordered_map>
#include <utility>

namespace omnira {

namespace {

// The compiler's own spelling of the request, which ends in its name.
template <FilterRequest Request>
constexpr std::string_view Spelling() {
  constexpr std::string_view function = __PRETTY_FUNCTION__;
  constexpr std::string_view before = "Request = omnira::FilterRequest::";
  // The name ends at the first ";" or "]", whichever the compiler puts behind it.
  constexpr auto start = function.find(before) + before.size();
  return function.substr(start, function.find_first_of(";]", start) - start);
}

template <int... Numbers>
constexpr std::array<std::string_view, sizeof...(Numbers)> Spellings(std::integer_sequence<int, Numbers...>) {
  return {Spelling<static_cast<FilterRequest>(Numbers)>()...};
}

constexpr auto Names = Spellings(std::make_integer_sequence<int, FilterRequestCount>());
// Stops the build if the compiler spells requests differently.
static_assert(Names[0] == "LauncherDistance");

}  // namespace

std::string_view NameOf(FilterRequest request) {
  return Names.at(static_cast<int>(request));
}

std::optional<FilterRequest> FilterRequestNamed(std::string_view name) {
  static const auto requests = [] {
    std::unordered_map<std::string_view, FilterRequest> all;
    for (int i = 0; i < FilterRequestCount; ++i) all.emplace(Names[i], static_cast<FilterRequest>(i));
    return all;
  }();
  const auto found = requests.find(name);
  return found == requests.end() ? std::nullopt : std::optional(found->second);
}

}  // namespace omnira
