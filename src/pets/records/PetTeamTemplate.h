#pragma once

#include <string>
#include <vector>

namespace omnira {

struct PetTemplate;

enum class PetTeamStatus : int { InProgress = 0, CompletedNotClaimed = 1, Claimed = 2 };

// Up to four pets that belong together, and the tickets for having met them all.
struct PetTeamTemplate {
  int TeamID = 0;
  std::string TeamName;
  std::string Member1, Member2, Member3, Member4;  // may be empty
  std::string FlavourText;
  int TicketReward = 0;

  std::vector<const PetTemplate*> GetMembers() const;

  template <class Self, class Visit>
  static void Fields(Self& self, Visit&& visit) {
    visit("TeamID", self.TeamID);
    visit("TeamName", self.TeamName);
    visit("Member1", self.Member1);
    visit("Member2", self.Member2);
    visit("Member3", self.Member3);
    visit("Member4", self.Member4);
    visit("FlavourText", self.FlavourText);
    visit("TicketReward", self.TicketReward);
  }
};

}  // namespace omnira
