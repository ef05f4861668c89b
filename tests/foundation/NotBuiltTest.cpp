/*
 * Checks that NotBuilt converts to an empty value of the wanted type and counts its calls by name.
 */
#include <gtest/gtest.h>
#include <string>

#include "foundation/NotBuilt.h"

namespace omnira {

TEST(NotBuilt, AnswersNeutralAndCounts) {
  const int number = NotBuilt("Test::Number");
  const std::string text = NotBuilt("Test::Number");
  EXPECT_EQ(number, 0);
  EXPECT_EQ(text, "");
  EXPECT_EQ(NotBuiltCalls().Get("Test::Number"), 2);
}

}  // namespace omnira
