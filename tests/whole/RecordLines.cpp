/*
 * Flattens a player's record into a sorted map of path and text, so that two records can be
 * compared line by line. ListRecord starts List at the root with an empty path, and List calls
 * itself by the static type of each value, adding "/name" for a field, "/key" for a map's entry
 * and "/#name0" for a list's entry. Numbers and texts end the descent and write a line; empty
 * containers and unset pointers write none.
 */
#include "whole/RecordLines.h"

#include <algorithm>
#include <cstdio>
#include <type_traits>

#include "engine/store/Record.h"
#include "state/records/PlayerRecords.h"

namespace omnira {
namespace {

std::string NumberText(double number) {
  char text[40];
  // Nine significant digits hide the noise of floating point: 0.1 + 0.2 and 0.3 both give "0.3".
  std::snprintf(text, sizeof text, "%.9g", number);
  return text;
}

// Some names go over two lines.
std::string OneLine(std::string text) {
  std::ranges::replace(text, '\n', ' ');
  return text;
}

// Each twin makes its own.
bool IsGuid(const std::string& key) {
  // The size is checked first, so a short key is not read past its end.
  return key.size() == 36 && key[8] == '-' && key[13] == '-';
}

template <class Key>
std::string KeyOf(const Key& key) {
  if constexpr (std::is_convertible_v<Key, std::string>)
    return IsGuid(key) ? "(random)" : OneLine(key);
  else
    return std::to_string(int(key));
}

// The first text in it: what it is called, or what kind it is of.
template <class T>
std::string NameOf(const T& entry) {
  std::string name;
  if constexpr (std::is_convertible_v<T, std::string>) {
    name = OneLine(entry);
  } else if constexpr (engine::Record<T>) {
    // Later texts are passed over once a name is found, and a GUID becomes "(random)" here too.
    T::Fields(entry, [&](const char*, const auto& field) {
      if constexpr (std::is_convertible_v<decltype(field), std::string>)
        if (name.empty()) name = KeyOf(std::string(field));
    });
  } else if constexpr (requires { *entry; }) {
    if (entry) name = NameOf(*entry);
  }
  return name;
}

template <class T>
void List(const std::string& path, const T& value, RecordLines& lines) {
  if constexpr (engine::TextValue<T>) {
    lines[path] = value.ToText();
  } else if constexpr (std::is_arithmetic_v<T> || std::is_enum_v<T>) {
    lines[path] = NumberText(double(value));
  } else if constexpr (std::is_convertible_v<T, std::string>) {
    // Has to come before the last branch: a string is a range as well and would be listed letter
    // by letter.
    lines[path] = OneLine(value);
  } else if constexpr (engine::Record<T>) {
    T::Fields(value, [&](const char* name, const auto& field) { List(path + '/' + name, field, lines); });
  } else if constexpr (engine::StoredMap<T>) {
    for (const auto& [key, entry] : value) List(path + '/' + KeyOf(key), entry, lines);
  } else if constexpr (requires { *value; }) {
    if (value) List(path, *value, lines);
  } else {
    // One more or less moves no other.
    std::map<std::string, int> places;
    for (const auto& entry : value) {
      const std::string name = NameOf(entry);
      // Entries of the same name are numbered among themselves: two called "Stick" become
      // "#Stick0" and "#Stick1", and an entry of another name before them shifts neither.
      List(path + "/#" + name + std::to_string(places[name]++), entry, lines);
    }
  }
}

}  // namespace

RecordLines ListRecord(const PlayerData& data) {
  RecordLines lines;
  List("", data, lines);
  return lines;
}

}  // namespace omnira
