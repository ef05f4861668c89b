#pragma once

#include <string>
#include <string_view>

namespace omnira {

struct LootItemTemplate;
struct PetGoalerDefinition;
struct PetStatus;
struct PetTemplate;

// The goal that every pet sets the player. Each one claimed multiplies what the pet earns. Beyond the levels
// that the goals know, the highest one holds.
namespace PetGoals {

const PetGoalerDefinition& RollGoaler(int level);
// What follows a claim: any goal, but Egghog's second one is what the lessons count on.
const PetGoalerDefinition& RollNextGoaler(const PetTemplate& pet, int level);
// The first one is rolled when it is asked for.
const PetGoalerDefinition& CurrentGoaler(PetStatus& status);

std::string RectifyFriendlyText(const PetGoalerDefinition& goal, int level);
bool IsGoalerCompleted(const PetGoalerDefinition& goal, int level);
// The rarest one that can be asked for, if any.
const LootItemTemplate* GetEpicItemForEpicItemGoaler(std::string_view wreckName);

int GetAmountToAddToGoalerLevelAfterCompletingThisLevel(int increments);
bool CanClaim(PetStatus& status);
// The pet earns more from now on, and has its next goal.
void Claim(const PetTemplate& pet, PetStatus& status);

}  // namespace PetGoals
}  // namespace omnira
