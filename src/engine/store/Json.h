#pragma once

#include <cmath>
#include <exception>
#include <limits>
#include <memory>
#include <string>
#include <string_view>
#include <type_traits>
#include <utility>

#include "engine/store/JsonReader.h"
#include "engine/store/JsonWriter.h"
#include "engine/store/KeyText.h"
#include "engine/store/Record.h"

namespace engine {

// Any stored value (see Record.h) to text and back. Numbers are written so that reading gives the same bits;
// numbers that aren't finite are written as text, which reads like a missing member.
template <class T>
std::string ToJson(const T& value);
// Numbers may be given as text, truth values as numbers, and texts as either. What doesn't fit throws
// BadJson.
template <class T>
T FromJson(std::string_view text);
// Reads over what `value` holds already: members that the text lacks keep their value, and so do numbers,
// truth values and records given as null. Lists and maps are replaced; null entries of theirs are left out.
template <class T>
void ReadJson(std::string_view text, T& value);

template <class T>
void WriteValue(JsonWriter& out, const T& value);
template <class T>
void ReadValue(JsonReader& in, T& value);

template <Record T>
void WriteRecord(JsonWriter& out, const T& record) {
  out.Open('{');
  T::Fields(record, [&](std::string_view name, const auto& field) {
    out.PlainName(name);
    WriteValue(out, field);
  });
  out.Close('}');
}

// Members usually come in the order of the fields: then one walk over the fields takes them all.
template <Record T>
void ReadRecord(JsonReader& in, T& record) {
  in.OpenObject();
  std::string_view name;
  bool more = in.NextMember(name);
  while (more) {
    bool taken = false;
    T::Fields(record, [&](std::string_view field, auto& value) {
      if (!more || name != field) return;
      ReadValue(in, value);
      more = in.NextMember(name);
      taken = true;
    });
    if (taken) continue;
    in.Skip();
    more = in.NextMember(name);
  }
}

template <StoredMap T>
void ReadMap(JsonReader& in, T& map) {
  in.OpenObject();
  std::string_view name;
  while (in.NextMember(name)) {
    const auto key = KeyFromText<typename T::key_type>(name);
    if (key) {
      if (!in.Null()) ReadValue(in, map[*key]);
    } else if constexpr (NamedEnum<typename T::key_type>) {
      in.PassOver(name);
    } else {
      in.Fail("a key of another kind expected");
    }
  }
}

template <StoredList T>
void ReadList(JsonReader& in, T& list) {
  in.OpenList();
  while (in.NextItem())
    if (!in.Null()) ReadValue(in, list.emplace_back());
}

template <TextValue T>
void ReadText(JsonReader& in, T& value) {
  try {
    value = T::FromText(in.Text());
  } catch (const BadJson&) {
    throw;
  } catch (const std::exception& error) {
    in.Fail(error.what());
  }
}

template <class T>
void WriteValue(JsonWriter& out, const T& value) {
  if constexpr (Record<T>) {
    WriteRecord(out, value);
  } else if constexpr (TextValue<T>) {
    out.Text(value.ToText());
  } else if constexpr (std::is_same_v<T, std::string>) {
    out.Text(value);
  } else if constexpr (std::is_same_v<T, bool>) {
    out.Truth(value);
  } else if constexpr (std::is_floating_point_v<T>) {
    out.Number(value);
  } else if constexpr (std::is_integral_v<T> || std::is_enum_v<T>) {
    out.Number(static_cast<long long>(value));
  } else if constexpr (StoredMap<T>) {
    out.Open('{');
    for (const auto& [key, item] : value) {
      out.Name(KeyText(key));
      WriteValue(out, item);
    }
    out.Close('}');
  } else if constexpr (StoredList<T>) {
    out.Open('[');
    for (const auto& item : value) WriteValue(out, item);
    out.Close(']');
  } else if (value) {
    WriteValue(out, *value);
  } else {
    out.Null();
  }
}

template <class T>
void ReadValue(JsonReader& in, T& value) {
  if constexpr (StoredMap<T> || StoredList<T>) value = {};
  if (in.Null()) {
    if constexpr (!Record<T> && !std::is_arithmetic_v<T> && !std::is_enum_v<T>) value = {};
  } else if constexpr (Record<T>) {
    ReadRecord(in, value);
  } else if constexpr (TextValue<T>) {
    ReadText(in, value);
  } else if constexpr (std::is_same_v<T, std::string>) {
    value = in.Text();
  } else if constexpr (std::is_same_v<T, bool>) {
    in.Truth(value);
  } else if constexpr (std::is_floating_point_v<T>) {
    T number = value;
    in.Number(number);
    if (std::isfinite(number)) value = number;
  } else if constexpr (std::is_enum_v<T>) {
    auto number = static_cast<std::underlying_type_t<T>>(value);
    ReadValue(in, number);
    value = static_cast<T>(number);
  } else if constexpr (std::is_integral_v<T>) {
    using Limits = std::numeric_limits<T>;
    static_assert(std::in_range<long long>(Limits::max()));
    value = static_cast<T>(in.Number(Limits::min(), Limits::max()));
  } else if constexpr (StoredMap<T>) {
    ReadMap(in, value);
  } else if constexpr (StoredList<T>) {
    ReadList(in, value);
  } else {
    if constexpr (requires { value.emplace(); })
      value.emplace();
    else
      value = std::make_shared<typename T::element_type>();
    ReadValue(in, *value);
  }
}

// A save is about as long as the one before it: room made once costs less than a growing text.
template <class T>
inline thread_local std::size_t LastLength = 0;

template <class T>
std::string ToJson(const T& value) {
  JsonWriter out(LastLength<T> + LastLength<T> / 8);
  WriteValue(out, value);
  std::string text = std::move(out).Finish();
  LastLength<T> = text.size();
  return text;
}

template <class T>
void ReadJson(std::string_view text, T& value) {
  JsonReader in(text);
  ReadValue(in, value);
  in.Finish();
  LastLength<T> = text.size();
}

template <class T>
T FromJson(std::string_view text) {
  T value{};
  ReadJson(text, value);
  return value;
}

}  // namespace engine
