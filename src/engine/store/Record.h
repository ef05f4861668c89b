#pragma once

#include <concepts>
#include <optional>
#include <string>
#include <string_view>
#include <type_traits>

namespace engine {

// A record is a plain struct that lists its stored fields once:
//
//   struct PotionTemplate {
//     std::string PotionName;
//     double Duration = 0;
//     template <class Self, class Visit>
//     static void Fields(Self& self, Visit&& visit) {
//       visit("PotionName", self.PotionName);
//       visit("Duration", self.Duration);
//     }
//   };
//
// Reading and writing (Json.h, Bson.h) and copying (DeepCopy.h) follow from the list, in its order. A field
// may be a number, a truth value, a text, an enum (stored as its number), a record, a `std::optional` or
// `std::shared_ptr` of one of these (none is null), a `std::vector`, an `OrderedMap`, or a `std::map`, which
// ascends by key. Maps have texts, whole numbers or enums as keys.
//
// A member that is missing in a text, or is no finite number, keeps the value it has; unknown members are
// skipped. Null reads as an empty text, list or map.
struct AnyVisitor {
  template <class Field>
  void operator()(const char*, Field&&) const {}
};
// A record that is only declared would pass for something else: whoever asks includes its header.
template <class T>
inline constexpr bool IsDefined = sizeof(T) > 0;
template <class T>
concept Record = IsDefined<T> && requires(T& record) { T::Fields(record, AnyVisitor{}); };

// In `Fields`, for a text, list or map that is written as null while it is empty.
template <class Visit, class Field>
void VisitOrNull(Visit& visit, const char* name, Field& field) {
  if constexpr (std::is_const_v<Field>) {
    constexpr std::optional<int> None;
    if (field.begin() == field.end()) return visit(name, None);
  }
  visit(name, field);
}

// A value stored as one text, such as a date. `FromText` throws for a text that it can't read.
template <class T>
concept TextValue = requires(const T& value, std::string_view text) {
  { value.ToText() } -> std::convertible_to<std::string>;
  { T::FromText(text) } -> std::same_as<T>;
};

// An enum with names beside it is stored by name where it is the key of a map, by number everywhere else:
//
//   constexpr std::pair<HabitatType, std::string_view> HabitatTypeNames[] = {{HabitatType::Park, "Park"},
//   ...}; constexpr auto& NamesOf(HabitatType) { return HabitatTypeNames; }
template <class T>
concept NamedEnum = std::is_enum_v<T> && requires(T value) { NamesOf(value); };

template <class T>
concept StoredMap = requires { typename T::mapped_type; };
template <class T>
concept StoredList = requires(T& list) { list.emplace_back(); };

}  // namespace engine
