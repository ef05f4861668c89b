#include "engine/device/Links.h"

#include "engine/scene/Log.h"

namespace engine {

void Links::Open(const std::string& address) {
  for (const char* scheme : {"https://", "http://", "mailto:"})
    if (address.starts_with(scheme)) return DoOpen(address);
  Log::Warning("not a link: " + address);
}

}  // namespace engine
