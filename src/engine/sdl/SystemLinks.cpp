/*
 * Hands an address to the system through SDL_OpenURL; a failure is only logged as a warning, so
 * the caller doesn't learn of it.
 */
#include "engine/sdl/SystemLinks.h"

#include <SDL2/SDL_error.h>
#include <SDL2/SDL_misc.h>

#include "engine/scene/Log.h"

namespace engine {
namespace {

class Opener final : public Links {
  void DoOpen(const std::string& address) override {
    if (SDL_OpenURL(address.c_str()) != 0) Log::Warning(std::string("link not opened: ") + SDL_GetError());
  }
};

}  // namespace

std::unique_ptr<Links> SystemLinks() {
  return std::make_unique<Opener>();
}

}  // namespace engine
