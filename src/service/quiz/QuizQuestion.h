#pragma once

#include <array>
#include <optional>
#include <string>
#include <vector>

#include "state/stats/FilterSquirrel.h"

namespace omnira {

enum class QuizType : int {
  WhatItemsDoYouNeedToMakeThisCombo = 0,
  WhatComboDoTheseItemsMake = 1,
  WhatIsThisItemValue = 2,
  WhatIsYourTouchPower = 3,
  WhatIsYourBuildSpeed = 4,
  HowMuchDoesThisPetDropInTimeWindow = 5,
  WhoIsThisPet = 6
};

struct QuizAnswer {
  std::string Text;
  std::vector<std::string> Images;
};

// One line of the sum behind a right answer, and the value that it has come to.
struct CalculationLine {
  std::string Text;
  double Head = 0;
};

// A question about the player's own game, with three answers that all differ.
struct QuizQuestion {
  QuizType Type{};
  std::string Subject;  // the name of a combo, an item or a pet
  std::string Text;
  std::vector<std::string> Images;
  std::array<QuizAnswer, 3> Answers;  // the right one first
  FilterSquirrel AnswerSquirrel;      // how a right number comes about

  static QuizQuestion RollQuestion();
  // None where there is nothing to ask about, or the answers came out alike.
  static std::optional<QuizQuestion> Roll(QuizType type);

  bool ShowsPet() const {
    return Type == QuizType::WhoIsThisPet || Type == QuizType::HowMuchDoesThisPetDropInTimeWindow;
  }
  std::vector<CalculationLine> GetCalculation() const;
};

}  // namespace omnira
