#pragma once

#include <string>

namespace omnira {

// A permanent bonus bought with Omnira points. The cards of a tree come in the order of their ids.
struct OmniraCardTemplate {
  int CardID = 0;
  std::string CardName;
  double CardCost = 0;
  std::string CardText;
  std::string CardFilterTag;
  int CardFilterValue = 0;
  int TreeGroup = 0;
  int AvailableAtOrAfterLeague = 0;  // 1 Genesis, 2 Focus

  template <class Self, class Visit>
  static void Fields(Self& self, Visit&& visit) {
    visit("CardID", self.CardID);
    visit("CardName", self.CardName);
    visit("CardCost", self.CardCost);
    visit("CardText", self.CardText);
    visit("CardFilterTag", self.CardFilterTag);
    visit("CardFilterValue", self.CardFilterValue);
    visit("TreeGroup", self.TreeGroup);
    visit("AvailableAtOrAfterLeague", self.AvailableAtOrAfterLeague);
  }
};

}  // namespace omnira
