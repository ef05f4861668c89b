#pragma once

#include <vector>

namespace omnira {

struct PetTemplate;

// How things stood at a point of an absence.
struct AwayCheckpoint {
  double CheckpointSeconds = 0;  // into the absence
  double CurrentGoldGenerated = 0;
  std::vector<const PetTemplate*> PetsArrivedThisCheckpoint;
  int totalPetsDeperted = 0;
};

// What happened while the player was away, for the screen that tells it.
struct AwaySummary {
  double AwayTime = 0;  // seconds, up to what counts in full
  std::vector<const PetTemplate*> PetsDeparted;
  std::vector<const PetTemplate*> PetsVisitedAndRemaining;
  std::vector<const PetTemplate*> DynamicPetsVisited;  // arrived since the last checkpoint
  std::vector<AwayCheckpoint> SummaryCheckpoints;
  double TotalGoldGenerated = 0;
};

}  // namespace omnira
