/*
 * Fills a record with values drawn from a running count, so that a field lost on the way shows up.
 * Fill picks a branch by type and calls itself for whatever lies inside, and the count moves on
 * with each call.
 */
#pragma once

#include <memory>
#include <string>
#include <type_traits>

#include "engine/store/Json.h"
#include "foundation/DateTime.h"
#include "foundation/Prelude.h"

namespace omnira {

// Gives every field of a record, and of all that it holds, a value of its own.
class Filler {
 public:
  template <class T>
  void Fill(T& value) {
    ++count_;
    if constexpr (Record<T>) {
      T::Fields(value, [this](const char*, auto& field) { this->Fill(field); });
    } else if constexpr (std::is_same_v<T, DateTime>) {
      value = DateTime(1.7e9 + count_ + 0.125);
    } else if constexpr (std::is_same_v<T, std::string>) {
      // The quotes and the line break make the store escape its text.
      value = "text \"" + std::to_string(count_) + "\"\n";
    } else if constexpr (std::is_same_v<T, bool>) {
      // A bool is an integral type too, so this branch has to come before that one.
      value = !value;
    } else if constexpr (std::is_floating_point_v<T>) {
      value = static_cast<T>(count_ + 0.1);
    } else if constexpr (std::is_enum_v<T>) {
      // The result stays within 1 to 3: a count of 7 gives 2.
      value = static_cast<T>(1 + count_ % 3);
    } else if constexpr (std::is_integral_v<T>) {
      value = -count_;
    } else if constexpr (StoredMap<T>) {
      for (int entry = 0; entry < 2; ++entry) {
        typename T::key_type key{};
        Fill(key);
        Fill(value[key]);
      }
    } else if constexpr (StoredList<T>) {
      Fill(value.emplace_back());
      Fill(value.emplace_back());
    } else if constexpr (requires { value.emplace(); }) {
      Fill(value.emplace());
    } else {
      value = std::make_shared<typename T::element_type>();
      Fill(*value);
    }
  }

 private:
  int count_ = 0;
};

}  // namespace omnira
