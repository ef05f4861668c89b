#pragma once

#include <stdexcept>
#include <string>
#include <string_view>

#include "engine/store/Record.h"

namespace engine {

// Says which member could not be read, and where: "[12].GoldValue: a number expected".
struct BadJson : std::runtime_error {
  using std::runtime_error::runtime_error;
};

// Any stored value (see Record.h) to text and back. Numbers are written so that reading gives the same bits;
// numbers that aren't finite are written as text that the reader takes again.
template <class T>
std::string ToJson(const T& value);
template <class T>
T FromJson(std::string_view text);
// Reads over what `value` holds already: members that the text lacks keep their value.
template <class T>
void ReadJson(std::string_view text, T& value);

}  // namespace engine
