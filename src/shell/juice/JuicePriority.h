#pragma once

namespace omnira {

// How much a shake, flash or slow motion matters when another one is under way.
enum class JuicePriority : int {
  Important = 0,
  VeryImportant = 1,
  CriticallyImportant = 2,
  OutragouslyImportant = 3,
  MostImportant = 4
};

}  // namespace omnira
