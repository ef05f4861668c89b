/*
 * Banks 1234 gold in an open game, reopens it and expects the same amount.
 */
#include "GameFixture.h"

namespace omnira {

class StartUpTest : public GameFixture {};

TEST_F(StartUpTest, TheGameIsOpenAndFindsItsPlayerAgain) {
  Open();
  Data().LifetimeCasts = 20;
  Data().BankedGold = 1234;
  Reopen();
  EXPECT_EQ(Data().BankedGold, 1234);
}

}  // namespace omnira
