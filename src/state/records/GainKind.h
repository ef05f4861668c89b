#pragma once

namespace omnira {

// What an `OwedGain` gives, and what its fields say about that. The numbers are stored.
enum class GainKind : int {
  Gold = 1,          // `Amount`
  BoxItem = 2,       // `Amount` for the item `Name`, from a box; 0: what it is worth when it is paid
  ShinyItem = 3,     // the same, for one that shines
  BubbleItem = 4,    // the same, from a bubble; with `Type` 1 for one that shines
  Item = 5,          // the item itself, `Amount` times
  Food = 6,          // `Pet` eats the item
  Toy = 7,           // `Pet` plays with the item
  SeasonXp = 8,      // `Amount`
  QuizPrize = 9,     // as a `QuizPrize`
  ComboBatch = 10,   // all that the items of the `CurrentCombiner` make (older saves only)
  Accumulator = 11,  // `Amount` percent more for the `ComboEffectType`
  Tickets = 12,      // `Amount`, and the share of the ticket machine
  Perk = 13,         // `Amount` of the `PossiblePerk`
  Potion = 14,       // the effect of the potion `Name`
  PotionOffer = 15,  // a letter that offers it for an ad
  PerkOffer = 16,    // the master chest's second round
  AwayOffer = 17,    // `Amount` once more, for a time away of `Type` seconds
  LiveDrop = 18      // what the piece of furniture `Type` has made: the item `Name`, or `Amount`
};

}  // namespace omnira
