#include "whole/RecordLines.h"

#include <cstdio>
#include <type_traits>

#include "engine/store/Record.h"
#include "state/records/PlayerRecords.h"

namespace omnira {
namespace {

std::string NumberText(double number) {
  char text[40];
  std::snprintf(text, sizeof text, "%.9g", number);
  return text;
}

// Each twin makes its own.
bool IsGuid(const std::string& key) {
  return key.size() == 36 && key[8] == '-' && key[13] == '-';
}

template <class Key>
std::string KeyOf(const Key& key) {
  if constexpr (std::is_convertible_v<Key, std::string>)
    return IsGuid(key) ? "(random)" : key;
  else
    return std::to_string(int(key));
}

template <class T>
void List(const std::string& path, const T& value, RecordLines& lines) {
  if constexpr (engine::TextValue<T>) {
    lines[path] = value.ToText();
  } else if constexpr (std::is_arithmetic_v<T> || std::is_enum_v<T>) {
    lines[path] = NumberText(double(value));
  } else if constexpr (std::is_convertible_v<T, std::string>) {
    lines[path] = value;
  } else if constexpr (engine::Record<T>) {
    T::Fields(value, [&](const char* name, const auto& field) { List(path + '/' + name, field, lines); });
  } else if constexpr (engine::StoredMap<T>) {
    for (const auto& [key, entry] : value) List(path + '/' + KeyOf(key), entry, lines);
  } else if constexpr (requires { *value; }) {
    if (value) List(path, *value, lines);
  } else {
    int place = 0;
    for (const auto& entry : value) List(path + "/#" + std::to_string(place++), entry, lines);
    lines[path + "/count"] = std::to_string(place);
  }
}

}  // namespace

RecordLines ListRecord(const PlayerData& data) {
  RecordLines lines;
  List("", data, lines);
  return lines;
}

}  // namespace omnira
