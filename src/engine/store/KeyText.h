#pragma once

#include <charconv>
#include <optional>
#include <string>
#include <string_view>
#include <type_traits>

#include "engine/store/Record.h"

namespace engine {

// The key of a map as text: itself, a whole number in digits, an enum by name if it has names (NamedEnum).
template <class Key>
std::string KeyText(const Key& key) {
  if constexpr (NamedEnum<Key>)
    for (const auto& [member, name] : NamesOf(key))
      if (member == key) return std::string(name);
  if constexpr (std::is_enum_v<Key> || std::is_integral_v<Key>)
    return std::to_string(static_cast<long long>(key));
  else
    return std::string(key);
}

// None where the text is no such key.
template <class Key>
std::optional<Key> KeyFromText(std::string_view text) {
  if constexpr (NamedEnum<Key>)
    for (const auto& [member, name] : NamesOf(Key()))
      if (name == text) return member;
  if constexpr (std::is_enum_v<Key>) {
    const auto number = KeyFromText<std::underlying_type_t<Key>>(text);
    return number ? std::optional(static_cast<Key>(*number)) : std::nullopt;
  } else if constexpr (std::is_integral_v<Key>) {
    Key number = 0;
    const char* end = text.data() + text.size();
    const auto [stop, error] = std::from_chars(text.data(), end, number);
    return error == std::errc() && stop == end ? std::optional(number) : std::nullopt;
  } else {
    return Key(text);
  }
}

}  // namespace engine
