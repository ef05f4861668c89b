#pragma once

#include <memory>

#include "engine/store/Record.h"

namespace engine {

// Gives a record its own copies of the records that it shares with others.
template <class T>
void Unshare(T& value) {
  if constexpr (Record<T>) {
    T::Fields(value, [](const char*, auto& field) { Unshare(field); });
  } else if constexpr (StoredMap<T>) {
    for (auto& [key, item] : value) Unshare(item);
  } else if constexpr (StoredList<T>) {
    for (auto& item : value) Unshare(item);
  } else if constexpr (requires { *value; }) {
    if (!value) return;
    if constexpr (requires { value.use_count(); }) value = std::make_shared<typename T::element_type>(*value);
    Unshare(*value);
  }
}

// A copy that shares nothing with the original. Plain copying shares what is held by `std::shared_ptr`.
template <Record T>
T DeepCopy(T record) {
  Unshare(record);
  return record;
}

}  // namespace engine
