#pragma once

#include <string>
#include <vector>

namespace omnira {

struct Buff;
struct PetStatus;
struct PetTemplate;

// What the inspection screen says about a pet.
namespace PetTexts {

// With the minutes and seconds that it still stays.
std::string VisitLabel(const PetTemplate& pet, const PetStatus& status);
// The passing bonuses of the pet itself and of its biome.
std::vector<const Buff*> EffectsOn(const PetTemplate& pet);
// Two a line, and a heading while there is room for it.
std::string EffectList(const std::vector<const Buff*>& effects);
// Why its generators can't be used yet; empty if they can.
std::string GeneratorNotice(const PetTemplate& pet);

}  // namespace PetTexts
}  // namespace omnira
