#pragma once

#include <string>
#include <vector>

#include "engine/scene/Callback.h"
#include "foundation/Prelude.h"

namespace omnira {

// A page of an explanation.
struct TutorialMessage {
  std::string MessageText;
  Callback<> OnAppearAction;
  Callback<> OnDisappearAction;  // also when the window closes
  std::string HelperSpriteName;
};

// An explanation that the player sees once.
struct TutorialBase {
  std::string ID;
  std::vector<TutorialMessage> TutorialStrings;
};

}  // namespace omnira
