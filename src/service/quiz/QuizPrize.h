#pragma once

#include <string>

namespace omnira {

enum class QuizPrizeType : int {
  FlatGold = 0,
  IncomeBuff = 1,
  TrailCollectorBuff = 2,
  ToyItems = 3,
  FoodItems = 4
};

// What a right answer wins.
struct QuizPrize {
  QuizPrizeType Type{};
  std::string Item;
  double Amount = 0;  // gold, minutes or items

  static QuizPrize RollPrize();
  std::string GetPrizeString() const;
  void Pay();
};

}  // namespace omnira
