#pragma once

#include <optional>

namespace omnira {
struct BuildingTemplate;
}

// What it takes to build furniture. A piece is given by its first level.
namespace omnira::Construction {

// With the player's bonuses: gold, and seconds of work.
double PriceOf(const BuildingTemplate& level);
double SecondsFor(const BuildingTemplate& level);
// A newcomer waits half as long, and has no bonuses yet.
double SecondsToWaitFor(const BuildingTemplate& level);
double TimeFactor();
// How long so much work takes at the present build speed.
double AtBuildSpeed(double seconds);
// What is under construction has only this share of its time left.
void Hasten(double shareLeft);
// What takes no longer than this takes no time.
int InstantSeconds();
bool IsInstant(const BuildingTemplate& level);

// From 0 to 1 while it is being built. None where it has no next level.
std::optional<double> ShareDone(const BuildingTemplate& piece);

// Whether there is a next level that is unlocked and affordable, and nothing under way.
bool CanBegin(const BuildingTemplate& piece);
struct Luck {
  bool WasFree = false, WasInstabuilt = false;
};
// Pays for the next level. Afterwards it is under construction, or waits for its claim.
Luck Begin(const BuildingTemplate& piece);
// The finished level counts from now on.
void Claim(const BuildingTemplate& piece);

}  // namespace omnira::Construction
