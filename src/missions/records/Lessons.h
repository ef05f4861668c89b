#pragma once

// The ids of the lessons and tips that more than one place knows, as the save remembers them.
namespace omnira::Lessons {

inline constexpr char CompletedFirstPetInspection[] = "CompletedFirstPetInspection";
inline constexpr char DoneFirstGoalerInspection[] = "DoneFirstGoalerInspection";
inline constexpr char DoneCattenballInspection[] = "DoneCattenballInspection";
inline constexpr char FirstBuildingLockout[] = "FirstBuildingLockout";
inline constexpr char TipGoHome[] = "PROTIP-GoHome";
inline constexpr char TipMultitouch[] = "PROTIP-Multitouch";
inline constexpr char TipSweeper[] = "PROTIP-Sweeper";
inline constexpr char TipTrailCollector[] = "PROTIP-TrailCollector";
inline constexpr char TipWanderspawn[] = "PROTIP-Wanderspawn";

}  // namespace omnira::Lessons
