/*
 * Keeps the members in their order; broken text or a top level that isn't an object throws.
 */
#include "engine/store/Bson.h"

#include <nlohmann/json.hpp>

namespace engine {

std::string JsonToBson(std::string_view json) {
  std::string bytes;
  nlohmann::ordered_json::to_bson(nlohmann::ordered_json::parse(json), bytes);
  return bytes;
}

}  // namespace engine
