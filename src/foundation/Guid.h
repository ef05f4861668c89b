#pragma once

#include <string>
#include <string_view>

namespace omnira {

// A new identifier that nobody else has: 36 characters like "0f8fad5b-d9cb-469f-a165-70867728950e".
std::string NewGuid();
bool IsGuid(std::string_view text);

}  // namespace omnira
