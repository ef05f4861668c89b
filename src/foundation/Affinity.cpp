/*
 * Looks up the love multiplier and the coloured label of an affinity level in one table, which
 * both share through Find. A level outside the table makes the multiplier throw, while the label
 * falls back to a filler text.
 */
#include "foundation/Affinity.h"

#include <stdexcept>
#include <string>

namespace omnira::Helpers {

namespace {

struct Liking {
  float LoveMultiplier;
  std::string_view Label;
};
// The position is the level's number, so the rows must keep the order of AffinityLevel: level 1
// gives 0.8 and "OK".
constexpr Liking Likings[] = {
    {1, "<#cccccc>Unknown</color>"},  {0.8f, "<#f2eb36>OK</color>"},   {1, "<#bbf236>Good</color>"},
    {1.2f, "<#74f236>Great</color>"}, {1.5f, "<#e3e>Perfect</color>"},
};

const Liking* Find(AffinityLevel level) {
  // A negative level turns into a huge unsigned number, so the one comparison below rejects it
  // too.
  const auto place = std::size_t(level);
  return place < std::size(Likings) ? &Likings[place] : nullptr;
}

}  // namespace

float GetMultiplierForAffinityLevel(AffinityLevel petCurrentLoveLevel) {
  if (const Liking* liking = Find(petCurrentLoveLevel)) return liking->LoveMultiplier;
  throw std::out_of_range("petCurrentLoveLevel: " + std::to_string(int(petCurrentLoveLevel)));
}

float GetMultiplierForAffinityLevel(const OrderedMap<std::string, AffinityLevel>& levels,
                                    std::string_view itemName) {
  const AffinityLevel* level = levels.Find(itemName);
  return level ? GetMultiplierForAffinityLevel(*level) : 1;
}

std::string_view GetDecoratedLoveLevel(AffinityLevel level) {
  const Liking* liking = Find(level);
  return liking ? liking->Label : "hmm";
}

}  // namespace omnira::Helpers
