#pragma once

#include <string>

namespace omnira {

// A bonus for all pets of a biome, for a while. Their inspection screens list it.
struct PetFever {
  std::string Name, Identifier;
  std::string Tag;  // follows the name of the biome
  int Value = 0, Minutes = 0;

  // Not where no card or enchantment gives it a value.
  void StartIn(const std::string& biome) const;
};

}  // namespace omnira
