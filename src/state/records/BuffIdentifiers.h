#pragma once

// Of buffs that several rooms give or look for.
namespace omnira::BuffIdentifiers {

inline constexpr char TrailCollector[] = "TrailCollector";
// Lasts as long as the cast that a golden map has led.
inline constexpr char GoldenReminder[] = "GoldenReminder";
inline constexpr char BubbleFrenzyBuffIdentifier[] = "Bubble Frenzy";
// What a pet gives while it is on the island: by its level, its Excel form and its outfit. Its name stands
// before each.
inline constexpr const char* OfVisit[] = {"Primary", "Secondary", "Outfit"};
// The filter tag of what multiplies the love of one pet.
inline constexpr char PetLoveTag[] = "SPECIAL_PETLOVE_MULTI";

}  // namespace omnira::BuffIdentifiers
