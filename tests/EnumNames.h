#pragma once

#include <array>
#include <ostream>
#include <string_view>
#include <type_traits>
#include <utility>

namespace engine {

// The compiler's own spelling: "omnira::GameState::ViewingHome", or "(omnira::GameState)99" where none has
// it.
template <auto Value>
constexpr std::string_view NameOfValue() {
  const std::string_view function = __PRETTY_FUNCTION__;
  const std::size_t start = function.find("Value = ") + 8;
  return function.substr(start, function.find_first_of(";]", start) - start);
}

// A failed test tells the name of an enum's value.
template <class Enum>
  requires std::is_enum_v<Enum> && (!std::is_convertible_v<Enum, int>)
void PrintTo(const Enum& value, std::ostream* out) {
  static constexpr auto Names = []<int... Values>(std::integer_sequence<int, Values...>) {
    return std::array{NameOfValue<Enum(Values)>()...};
  }(std::make_integer_sequence<int, 100>());
  const int number = int(value);
  if (number >= 0 && number < int(Names.size()))
    *out << Names[number];
  else
    *out << number;
}

}  // namespace engine

namespace omnira {
using engine::PrintTo;
}
