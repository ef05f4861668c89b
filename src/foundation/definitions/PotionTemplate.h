#pragma once

#include <string>

namespace omnira {

// A potion that letters and rewards may offer. Drinking it gives a timed buff of the same name.
struct PotionTemplate {
  std::string PotionName;
  std::string PotionEffectText;
  int StartAtWreck = 0;  // it is offered beyond this wreck
  std::string TagProvided;
  int TagValue = 0;
  std::string SecondaryTag;  // may be empty
  int SecondaryValue = 0;
  int Duration = 0;  // minutes
  std::string PotionSpriteName;
  int WreckIdealPoint = -1;  // it is offered near this wreck; -1: anywhere
  bool IsLegendary = false;

  template <class Self, class Visit>
  static void Fields(Self& self, Visit&& visit) {
    visit("PotionName", self.PotionName);
    visit("PotionEffectText", self.PotionEffectText);
    visit("StartAtWreck", self.StartAtWreck);
    visit("TagProvided", self.TagProvided);
    visit("TagValue", self.TagValue);
    visit("SecondaryTag", self.SecondaryTag);
    visit("SecondaryValue", self.SecondaryValue);
    visit("Duration", self.Duration);
    visit("PotionSpriteName", self.PotionSpriteName);
    visit("WreckIdealPoint", self.WreckIdealPoint);
    visit("IsLegendary", self.IsLegendary);
  }
};

}  // namespace omnira
