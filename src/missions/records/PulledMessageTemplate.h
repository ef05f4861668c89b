#pragma once

#include <string>
#include <vector>

namespace omnira {

// A short text of one to six pages that a catch can carry.
struct PulledMessageTemplate {
  int MessageID = 0;
  int MessageDepthRequirement = 0;       // metres
  int MessageTotalPullsRequirement = 0;  // lifetime casts
  std::string Message1Text, Message2Text, Message3Text, Message4Text, Message5Text, Message6Text;

  std::vector<std::string> MessagePages;  // the texts that aren't empty
  void Compile();

  template <class Self, class Visit>
  static void Fields(Self& self, Visit&& visit) {
    visit("MessageID", self.MessageID);
    visit("MessageDepthRequirement", self.MessageDepthRequirement);
    visit("MessageTotalPullsRequirement", self.MessageTotalPullsRequirement);
    visit("Message1Text", self.Message1Text);
    visit("Message2Text", self.Message2Text);
    visit("Message3Text", self.Message3Text);
    visit("Message4Text", self.Message4Text);
    visit("Message5Text", self.Message5Text);
    visit("Message6Text", self.Message6Text);
  }
};

}  // namespace omnira
