#pragma once

#include <string>
#include <vector>

#include "engine/store/OrderedMap.h"
#include "foundation/Prelude.h"

namespace omnira {

// A project of the launcher shop: items go in, and after a while something comes of it. For an egg it lists
// the pets that can hatch.
struct JobTemplate {
  std::string JobFriendlyName;
  std::string JobFlavourText;
  std::string HintSprite;
  std::string Reagent1;  // display names, may be empty
  int Reagent1Amount = 0;
  std::string Reagent2;
  int Reagent2Amount = 0;
  std::string Reagent3;
  int Reagent3Amount = 0;
  std::string Reagent4;
  int Reagent4Amount = 0;
  int JobTimeInSeconds = 0;
  std::vector<std::string> JobOutputParameters;
  OrderedMap<std::string, int> Reagents;  // item name to amount, built by Compile

  void Compile();

  template <class Self, class Visit>
  static void Fields(Self& self, Visit&& visit) {
    visit("JobFriendlyName", self.JobFriendlyName);
    visit("JobFlavourText", self.JobFlavourText);
    visit("HintSprite", self.HintSprite);
    visit("Reagent1", self.Reagent1);
    visit("Reagent1Amount", self.Reagent1Amount);
    visit("Reagent2", self.Reagent2);
    visit("Reagent2Amount", self.Reagent2Amount);
    visit("Reagent3", self.Reagent3);
    visit("Reagent3Amount", self.Reagent3Amount);
    visit("Reagent4", self.Reagent4);
    visit("Reagent4Amount", self.Reagent4Amount);
    visit("JobTimeInSeconds", self.JobTimeInSeconds);
    visit("JobOutputParameters", self.JobOutputParameters);
  }
};

}  // namespace omnira
