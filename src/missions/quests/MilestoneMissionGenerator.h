#pragma once

#include <memory>
#include <string>
#include <string_view>

namespace omnira {

struct MessageBase;

// Zazudevod's three quests that lead a new player to the first Omnira reset. They count what was done before
// they were accepted, too.
class MilestoneMissionGenerator {
 public:
  static constexpr std::string_view FirstID = "Milestone-0", SecondID = "Milestone-1", LastID = "Milestone-2";
  static constexpr int LastIndex = 2;

  // From 0; none beyond the last.
  static std::shared_ptr<MessageBase> GetMilestone(int index);
  // The second or third, if the player has come to it.
  static std::shared_ptr<MessageBase> GetNextMilestone();
  static std::string CreateNiceFormat(std::string_view blurb, std::string directive);
};

}  // namespace omnira
