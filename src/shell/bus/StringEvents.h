#pragma once

// The names of the `EventPublisher`'s string events that more than one place knows.
namespace omnira::StringEvents {

inline constexpr char FullExtensionBegin[] = "FullExtensionBegin";
inline constexpr char GainedPowerCharge[] = "GainedPowerCharge";
inline constexpr char GeneratorChanged[] = "GeneratorChanged";
inline constexpr char GotTrailCollector[] = "GotTrailCollector";
inline constexpr char PetCapacityChanged[] = "PetCapacityChanged";
inline constexpr char PrestretchAborted[] = "PrestretchAborted";
inline constexpr char PrestretchBegin[] = "PrestretchBegin";
inline constexpr char RetractionBegin[] = "RetractionBegin";

}  // namespace omnira::StringEvents
