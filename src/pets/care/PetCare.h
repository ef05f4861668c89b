#pragma once

#include <string>
#include <vector>

#include "pets/records/AffinityLevel.h"
#include "pets/records/PetAction.h"
#include "state/player/PendingGains.h"

namespace omnira {

struct LootItemTemplate;
struct PetStatus;
struct PetTemplate;

// What looking after a pet does to it and to the player, whether or not a screen shows it.
namespace PetCare {

// The love level from which a pet takes part.
int LevelNeededFor(PetAction action);
// Whether the player has learnt it at all.
bool IsKnown(PetAction action);
bool IsLocked(PetAction action, const PetStatus& status);

// Of a food or a toy; unknown until the pet has tried it.
AffinityLevel KnownAffinity(const PetStatus& status, PetAction action, const LootItemTemplate& item);
// Rolled the first time, so that of six items one is OK, two are good, two great and one perfect.
AffinityLevel GetOrGenerateAffinity(PetStatus& status, PetAction action, const LootItemTemplate& item);

void AddLove(const PetTemplate& pet, int amount);
// While it runs, the pet's love grows faster.
void StartCooldown(const PetTemplate& pet, PetAction action);
int CountRunningCooldowns(const PetStatus& status);

void Stroke(const PetTemplate& pet);

// A food or a toy for a pet. It takes a moment to get there, wherever the player is by then.
struct Treat {
  const PetTemplate* Pet;
  PetAction Action;
  const LootItemTemplate* Item;
};
// It sets out. Paying the gain gives it to the pet.
PendingGains::Gain Serve(const Treat& treat);
bool IsUnderWay(const PetTemplate& pet, PetAction action);
// How many the player has that aren't on their way to a pet.
int CountUnserved(const LootItemTemplate& item);
// Before the player's eyes a special item works first, and the love comes on top. Answers how the pet likes
// it.
AffinityLevel GiveWatched(const Treat& treat);
void GiveUnwatched(const Treat& treat);

// The love that ends each level, up to the highest one that the pet can have now.
std::vector<double> LoveThresholds(const PetTemplate& pet, const PetStatus& status);
void RaiseLevel(const PetTemplate& pet);
// Items of its two generators, shuffled; so many more or fewer of each than for a level.
std::vector<const LootItemTemplate*> RollBonusItems(const PetTemplate& pet, int primaryMassage,
                                                    int secondaryMassage);

// How a pet that is on the island takes on its new form. One that isn't there comes.
enum class Change { Quietly, InSparkles };
void MakeExcel(const PetTemplate& pet, Change change);

}  // namespace PetCare
}  // namespace omnira
