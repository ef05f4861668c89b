/*
 * Checks when special items are due, by rolling a chance many times at the edges of its range and
 * by putting the player into states that force or forbid an item. The constructor opens a save and
 * sets what the items depend on; each test then changes the counters or flags it is about. The
 * rolls ask for a box template only, so no catch has to be on show.
 */
#include <algorithm>

#include "GameFixture.h"
#include "Shortcuts.h"
#include "cast/catch/SpecialItems.h"
#include "cast/records/AugmentedPullableTemplate.h"
#include "cast/records/HintedCatch.h"
#include "foundation/definitions/Database.h"
#include "state/records/Counters.h"
#include "upgrades/records/UpgradeStatus.h"
#include "upgrades/records/UpgradeTemplate.h"

namespace omnira {

class SpecialItemsTest : public GameFixture {
 protected:
  SpecialItemsTest() {
    Open("cast-ten");
    Give("MapsEnabledFlat", 1);
    Data().CurrentAdvancementLevel = 20;
    Data().ActiveEvent = "JinglesTwentyOne";
    ThePlayer::Get()->SetSimpleStat("LIFETIME-OmnirasPerformed", 1);
    ThePlayer::Get()->SetSimpleStat("LIFETIME-MapsFound", 1);
  }
};

// In casts since the last one.
TEST_F(SpecialItemsTest, ComeTheSoonerTheLongerTheyWereAway) {
  const auto sinceMap = [](int casts) { ThePlayer::Get()->SetSimpleStat("CastsSinceLastMapFind", casts); };
  const auto sinceShop = [](int casts) { Data().CastSinceLastEventGui = casts; };
  const auto sinceFocus = [](int casts) { Data().CastsSinceLastFocus = casts; };
  // LastNever is the highest count at which the item must never come, FirstAlways the lowest at
  // which it must come every time. For maps, 10 casts may already bring one, while 58 may still
  // fail to.
  const struct {
    const char* Kind;
    bool (*IsDue)(const PullableTemplate&);
    void (*SetSince)(int);
    int LastNever, FirstAlways;
  } items[] = {{"HomeBox", SpecialItems::ShouldAddHook, sinceMap, 9, 59},
               {"JingleBox", SpecialItems::ShouldAddEventGui, sinceShop, 5, 20},
               {"HomeBox", SpecialItems::ShouldAddFocus, sinceFocus, 10, 1010}};
  // If the focus chance rises evenly between 10 and 1010, its first step is 1 in 1000, which makes
  // about 20 hits in so many tries.
  constexpr int Tries = 20'000;
  for (const auto& item : items) {
    const PullableTemplate& kind = *Database::Get()->GetPullableByName(item.Kind).BaseTemplate;
    const auto countDue = [&](int since) {
      item.SetSince(since);
      int due = 0;
      for (int i = 0; i < Tries; ++i) due += item.IsDue(kind);
      return due;
    };
    EXPECT_EQ(countDue(item.LastNever), 0) << item.FirstAlways;
    EXPECT_GT(countDue(item.LastNever + 1), 0) << item.FirstAlways;
    EXPECT_LT(countDue(item.FirstAlways - 1), Tries) << item.FirstAlways;
    EXPECT_EQ(countDue(item.FirstAlways), Tries) << item.FirstAlways;
  }
}

TEST_F(SpecialItemsTest, MapsComeOnlyToWhoCanUseThemAndInBoxesThatHaveRoom) {
  ThePlayer::Get()->SetSimpleStat("LIFETIME-MapsFound", 0);
  const PullableTemplate& box = *Database::Get()->GetPullableByName("HomeBox").BaseTemplate;
  EXPECT_TRUE(SpecialItems::ShouldAddHook(box));
  EXPECT_FALSE(SpecialItems::ShouldAddHook(*Database::Get()->GetPullableByName("BossChest").BaseTemplate));
  Give("MapsEnabledFlat", 0);
  EXPECT_FALSE(SpecialItems::ShouldAddHook(box));
}

TEST_F(SpecialItemsTest, WhoLostTheFifthFightGetsTheTreehousesCatalogUnlessOneJustCame) {
  // The number serves twice: as the casts since the last catalog and as the catalogs expected,
  // none after 0 casts and one after 1.
  for (const int sinceLast : {0, 1}) {
    Open("cast-ten");
    ThePlayer::Get()->SetSimpleStat(Counters::RunsAtAL5, 1);
    Data().HighestIslandDevelopmentPurchased = 1;
    Data().TutorialsViewed.Remove(Counters::CatalogForce);
    Data().CastSinceLastCatalog = sinceLast;
    HintedPullable box{"HomeBox"};
    SpecialItems items;
    // The second call on the same box shows that the catalog isn't added twice.
    for (int i = 0; i < 2; ++i) items.AddTo(box);
    EXPECT_EQ(std::ranges::count(box.items, "Catalog: Treehouse"), sinceLast);
  }
}

TEST_F(SpecialItemsTest, AWreckGivesBackOnlyItsOwnCards) {
  const auto countDue = [](const char* kind) {
    int due = 0;
    for (int i = 0; i < 1000; ++i)
      due += SpecialItems::ShouldAddRecoveryCard(*Database::Get()->GetPullableByName(kind).BaseTemplate);
    return due;
  };
  EXPECT_EQ(countDue("HomeBox"), 0);
  const auto& cards = Database::Get()->UpgradeTemplates;
  const auto ofHome =
      std::ranges::find_if(cards, [](const auto& card) { return card.second->DisplayTier == 1; });
  ASSERT_NE(ofHome, cards.end());
  ThePlayer::Get()->UpdateUpgradeStatus(*ofHome->second, UpgradeStatus::OwnedButInRecovery);
  // At a chance of one half, 1000 tries give 500 with a standard deviation of about 16, so the
  // margin of 60 is nearly four deviations.
  EXPECT_NEAR(countDue("HomeBox"), 500, 60);
  EXPECT_EQ(countDue("PirateBox"), 0);
}

}  // namespace omnira
