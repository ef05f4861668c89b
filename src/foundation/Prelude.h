#pragma once

// The game's rooms speak of engine types without a prefix.
namespace engine {}
namespace omnira {
using namespace engine;
}
