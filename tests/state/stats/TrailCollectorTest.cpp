/*
 * Checks that a second helping of the trail collector adds to the first: two updates of 60 leave
 * the buff at 120, with the master trail switched on and the tip marked as viewed.
 */
#include "GameFixture.h"
#include "state/records/Buff.h"
#include "state/stats/BattlefieldFilter.h"

namespace omnira {
namespace {

using TrailCollectorTest = GameFixture;

TEST_F(TrailCollectorTest, IsExtendedAndExplained) {
  Open();
  ThePlayer& player = *ThePlayer::Get();
  BattlefieldFilter& filter = *BattlefieldFilter::Get();
  EXPECT_FALSE(filter.MasterTrailEnabled());
  filter.UpdateTrailCollector(60);
  filter.UpdateTrailCollector(60);
  EXPECT_EQ(player.data.ActiveBuffs.At("TrailCollector")->ExpiryValue, 120);
  EXPECT_TRUE(filter.MasterTrailEnabled());
  EXPECT_TRUE(player.HasViewedTutorial("PROTIP-TrailCollector"));
}

}  // namespace
}  // namespace omnira
