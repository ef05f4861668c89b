/*
 * Checks that a grant passes as the operator's only for the player and with the content it was
 * signed for.
 */
#include <gtest/gtest.h>

#include "missions/Operator.h"
#include "missions/records/MotdGrant.h"

namespace omnira {

TEST(MotdGrantTest, IsTheOperatorsOnlyAsItWasSigned) {
  const Operator operatorOfTheGame;
  const MotdGrant grant =
      operatorOfTheGame.Sign({.id = "winter", .message = "Enjoy!", .GT = 1, .GV = 20}, "player");
  EXPECT_TRUE(grant.IsFromOperator("player"));
  EXPECT_FALSE(grant.IsFromOperator("another player"));

  // Works on a copy, so each case differs from the signed grant by its own change alone.
  const auto changed = [&](auto change) {
    MotdGrant other = grant;
    change(other);
    return other.IsFromOperator("player");
  };
  EXPECT_FALSE(changed([](MotdGrant& g) { g.GV = 2000; }));
  EXPECT_FALSE(changed([](MotdGrant& g) { g.GT = 2; }));
  EXPECT_FALSE(changed([](MotdGrant& g) { g.message = "Enjoy"; }));
  // GT is 1 already, so only the id differs here.
  EXPECT_FALSE(changed([](MotdGrant& g) { g.id = "winter1", g.GT = 1; }));
  EXPECT_FALSE(changed([](MotdGrant& g) { g.signingkey.clear(); }));
}

TEST(MotdGrantTest, NoneIsAcceptedWithoutAKey) {
  // Declared outside the block so that the signed grant outlives its Operator and is judged after
  // that one is gone.
  MotdGrant grant;
  {
    const Operator operatorOfTheGame;
    grant = operatorOfTheGame.Sign({.id = "winter"}, "player");
  }
  EXPECT_FALSE(grant.IsFromOperator("player"));
}

}  // namespace omnira
