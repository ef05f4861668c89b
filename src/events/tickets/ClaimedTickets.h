#pragma once

#include <string>

namespace omnira {

// What was claimed during one visit to a list of prizes. The tickets are the player's at once, and are seen
// arriving when the list closes.
class ClaimedTickets {
 public:
  static ClaimedTickets FromNowOn();

  std::string WordsToLeave() const;
  // Where there are any, the hub makes way for the show.
  void ShowArrival() const;

 private:
  int Gained() const;

  int bankedBefore_ = 0;
};

}  // namespace omnira
