#include "engine/device/Links.h"

#include <string_view>

#include "engine/scene/Log.h"

namespace engine {
namespace {

// What a link can't hold is spelt as its bytes: a space becomes "%20".
std::string Escaped(const std::string& address) {
  constexpr std::string_view Unsafe = "\"<>\\^`{|}", Digits = "0123456789ABCDEF";
  std::string link;
  for (const unsigned char c : address) {
    if (c > ' ' && c < 0x7F && Unsafe.find(char(c)) == Unsafe.npos)
      link += char(c);
    else
      link += {'%', Digits[c >> 4], Digits[c & 15]};
  }
  return link;
}

}  // namespace

void Links::Open(const std::string& address) {
  for (const char* scheme : {"https://", "http://", "mailto:"})
    if (address.starts_with(scheme)) return DoOpen(Escaped(address));
  Log::Warning("not a link: " + address);
}

}  // namespace engine
