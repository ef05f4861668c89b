#pragma once

#include <string>
#include <string_view>

#include "engine/store/Json.h"

namespace engine {

// The bytes of a BSON document with the members of a JSON object.
std::string JsonToBson(std::string_view json);

template <Record T>
std::string ToBson(const T& record) {
  return JsonToBson(ToJson(record));
}

}  // namespace engine
