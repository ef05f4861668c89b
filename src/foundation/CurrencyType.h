#pragma once

namespace omnira {

// What a price or a reward is counted in. Stored as its number. The two special ones are prices without an
// amount: "Free" and "Get".
enum class CurrencyType {
  Gold = 0,
  Love = 1,
  Ticket = 2,
  Special_Free = 3,
  Special_More = 4,
  IslandPoints = 5,
  OmniraPoints = 6,
  TechnoPoints = 7,
  Dust = 8,
  Research = 9,
  Jingle = 10
};

}  // namespace omnira
