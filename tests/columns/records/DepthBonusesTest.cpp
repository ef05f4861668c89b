/*
 * Claims each depth bonus that the opened game has not claimed yet, then reopens the game to see
 * that the raised income and test speed are still there.
 */
#include "GameFixture.h"
#include "columns/records/DepthBonuses.h"
#include "columns/records/StattacoDefinition.h"
#include "foundation/definitions/Database.h"

namespace omnira {

class DepthBonusesTest : public GameFixture {};

TEST_F(DepthBonusesTest, AStartFindsWhatWasClaimed) {
  Open("cast-ten");
  const double income = Data().ProgressiveStatIncomeBonus, jumps = Data().ProgressiveStatTestSpeedBonus;
  double gold = Data().BankedGold;
  for (const auto& [id, bonus] : Database::Get()->StattacoLookup) {
    // A bonus claimed before the test is left alone, so the expected gold grows by the claims made
    // here.
    if (Data().ClaimedStattacos.Has(id)) continue;
    DepthBonuses::Claim(*bonus);
    if (bonus->Identity == "FlatGold") gold += bonus->Value;
  }
  // The tolerance is relative: a balance of 1,000,000 may be off by 1.
  EXPECT_NEAR(Data().BankedGold, gold, 1e-6 * gold);
  const double raisedIncome = Data().ProgressiveStatIncomeBonus;
  const double moreJumps = Data().ProgressiveStatTestSpeedBonus;
  EXPECT_GT(raisedIncome, income);
  EXPECT_GT(moreJumps, jumps);
  Reopen();
  EXPECT_NEAR(Data().ProgressiveStatIncomeBonus, raisedIncome, 1e-9);
  EXPECT_NEAR(Data().ProgressiveStatTestSpeedBonus, moreJumps, 1e-9);
}

}  // namespace omnira
