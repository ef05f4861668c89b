/*
 * Holds one love project as plain data and lists its members by name for a visitor.
 */
#pragma once

#include <string>

namespace omnira {

// A permanent bonus that the island's pets build with their love.
struct LoveProjectTemplate {
  int CardID = 0;
  std::string CardName;
  int CardType = 0;
  double CardCost = 0;  // love
  std::string CardText;
  std::string CardFilterTag;
  int CardFilterValue = 0;
  int TreeGroup = 0;  // 0 to 9
  std::string CardSprite;

  // Self is deduced, so the one list serves const and mutable objects alike. A member left out
  // here is not visited.
  template <class Self, class Visit>
  static void Fields(Self& self, Visit&& visit) {
    visit("CardID", self.CardID);
    visit("CardName", self.CardName);
    visit("CardType", self.CardType);
    visit("CardCost", self.CardCost);
    visit("CardText", self.CardText);
    visit("CardFilterTag", self.CardFilterTag);
    visit("CardFilterValue", self.CardFilterValue);
    visit("TreeGroup", self.TreeGroup);
    visit("CardSprite", self.CardSprite);
  }
};

}  // namespace omnira
