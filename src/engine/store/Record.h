#pragma once

#include <concepts>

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
// Reading and writing follow from the list, in its order. A field may be a number, a truth value, a text, an
// enum (stored as its number), a record, a `std::optional` or `std::shared_ptr` of one (none is null), a
// `std::vector`, a `std::set`, or an `OrderedMap`. A member missing in a text keeps the value it has; unknown
// members are skipped.
struct AnyVisitor {
  template <class Field>
  void operator()(const char*, Field&&) const {}
};
template <class T>
concept Record = requires(T& record) { T::Fields(record, AnyVisitor{}); };

}  // namespace engine
