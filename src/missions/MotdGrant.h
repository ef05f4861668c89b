#pragma once

#include <string>

namespace omnira {

// A gift from the game's operator. Each id is applied once, and only if the signature holds.
struct MotdGrant {
  std::string id;
  std::string message;
  int GT = 0;  // 1 tickets, 2 levels of the ticket machine
  int GV = 0;
  std::string signingkey;

  template <class Self, class Visit>
  static void Fields(Self& self, Visit&& visit) {
    visit("id", self.id);
    visit("message", self.message);
    visit("GT", self.GT);
    visit("GV", self.GV);
    visit("signingkey", self.signingkey);
  }
};

}  // namespace omnira
