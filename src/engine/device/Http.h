#pragma once

#include <cstddef>
#include <string>

#include "engine/scene/Callback.h"

namespace engine {

struct HttpAnswer {
  // No connection, no such name, too slow, too long. Empty for every answer of a server, errors included.
  std::string NetworkError = {};
  int Status = 0;
  std::string Body = {};
};

struct HttpLimits {
  double Seconds = 20;
  std::size_t Bytes = 8 << 20;
};

// A text as one piece of an address: "a b/c" becomes "a%20b%2Fc".
std::string EscapeForAddress(const std::string& text);

// Downloads of texts. Only HTTPS addresses are asked.
class Http {
 public:
  virtual ~Http() = default;
  virtual void Get(const std::string& address, const HttpLimits& limits, Callback<HttpAnswer> answer) = 0;
};

}  // namespace engine
