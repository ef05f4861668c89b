#pragma once

#include <nlohmann/json.hpp>

#include "Atlas.h"

// Puts all letters of Latin writing into the atlas, each plain and as the dark shape that stands behind it
// over busy ground. Answers their places and measures.
nlohmann::ordered_json BakeLetters(Atlas& atlas);
