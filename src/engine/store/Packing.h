#pragma once

#include <string>
#include <string_view>

namespace engine {

// With "+", "/" and padding.
std::string ToBase64(std::string_view bytes);
// With "-" and "_" and without padding, so that it can stand in a link.
std::string ToLinkBase64(std::string_view bytes);
// One gzip member.
std::string Gzip(std::string_view bytes);

}  // namespace engine
