/*
 * Checks the bar that lists active buffs: what its rows say, how it follows buffs that come,
 * change and go, and when names or the whole bar are hidden. Buffs are mostly registered with
 * BattlefieldFilter, which passes them on to the bar; after some time the labels below the bar are
 * read back by object name. Names give way to whatever stands behind them, so several tests move
 * the house, the camera or the page and then look at the alpha.
 */
#include "GameFixture.h"
#include "columns/combos/CombinedLootDisplay.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Label.h"
#include "engine/world/Caption.h"
#include "focus/pages/WorldPageManager.h"
#include "foundation/definitions/Database.h"
#include "pets/treehouse/NextBuildingHhinter.h"
#include "session/hud/BuffBar.h"
#include "shell/input/PlayerActivity.h"
#include "shell/juice/CameraController.h"
#include "state/records/Buff.h"
#include "state/records/Counters.h"
#include "state/stats/BattlefieldFilter.h"

namespace omnira {

class BuffBarTest : public GameFixture {
 protected:
  BuffBarTest() { Open("before-reset"); }

  // The expiry is read by type: casts left, seconds left, or -1 where the buff doesn't run out and
  // its value is shown instead. The identifier also serves as the friendly name, so that
  // Words("BuffName") can be compared with identifiers.
  static Buff Make(std::string identifier, BuffExpiryType type, float expiry, float value = 0) {
    return {.IsVisibleBuff = true,
            .FriendlyName = identifier,
            .BuffSpriteName = "GoldIcon",
            .BuffIdentifier = identifier,
            .ExpiryType = type,
            .ExpiryValue = expiry,
            .FilterTag = "Nothing",
            .FilterValue = value};
  }
  // What the bar says, from top to bottom.
  static std::vector<std::string> Words(std::string_view label) {
    std::vector<std::string> words;
    for (const Label* each : BuffBar::Get()->Object().AllBelow<Label>()) {
      if (each->Object().Name == label) words.push_back(each->Text());
    }
    return words;
  }
  // Of the first one's name. They come and go together.
  static float NameAlpha() {
    for (const Label* each : BuffBar::Get()->Object().AllBelow<Label>())
      if (each->Object().Name == "BuffName") return each->Alpha();
    // No alpha is negative, so a missing row fails against both 0 and 1.
    return -1;
  }
  using List = std::vector<std::string>;
};

TEST_F(BuffBarTest, SaysWhatIsLeft) {
  using enum BuffExpiryType;
  // Minutes are rounded up, so 61 seconds say 2m and 60 say 1m. Buffs without an end show their
  // value as a percentage, shortened when large, but HeartFocus-1 shows its filter tag and value
  // in small type.
  const std::pair<Buff, const char*> cases[] = {
      {Make("Casts", Casts, 3), "3"},
      {Make("LongTime", Time, 61), "2m"},
      {Make("ShortTime", Time, 60), "1m"},
      {Make("Percent", IndefiniteSpecial, -1, 25), "+25%"},
      {Make("Many", IndefiniteSpecial, -1, 12'345'678), "+12.35m%"},
      {Make("HeartFocus-1", IndefiniteSpecial, -1, 5), "<size=70%>Nothing:5</size>"}};
  List expected;
  for (const auto& [buff, words] : cases) {
    // Handed straight to the bar, without the filter. The rows keep the order of registration,
    // which the expected list relies on.
    BuffBar::Get()->PotentiallyRegister(std::make_shared<Buff>(buff));
    expected.push_back(words);
  }
  EXPECT_EQ(Words("TimeMesh"), expected);
}

TEST_F(BuffBarTest, FollowsTheBuffs) {
  BattlefieldFilter& filter = *BattlefieldFilter::Get();
  filter.RegisterBuff(Make("Haste", BuffExpiryType::Casts, 3));
  filter.RegisterBuff(Make("Value", BuffExpiryType::Time, 60));
  // The same identifier again replaces the first Haste: no third row appears, the count goes from
  // 3 to 9 and the row keeps its place on top.
  filter.RegisterBuff(Make("Haste", BuffExpiryType::Casts, 9));
  Buff hidden = Make("Secret", BuffExpiryType::Casts, 3);
  hidden.IsVisibleBuff = false;
  filter.RegisterBuff(hidden);
  EXPECT_EQ(Words("BuffName"), (List{"Haste", "Value"}));
  EXPECT_EQ(Words("TimeMesh"), (List{"9", "1m"}));

  // The record is changed without telling the bar, which has to notice by itself within the 5.1
  // seconds.
  Data().ActiveBuffs.At("Haste")->ExpiryValue = 8;
  Seconds(5.1);
  EXPECT_EQ(Words("TimeMesh").front(), "8");
  // After a restart the bar is filled again from the buffs in the save, and the hidden one still
  // has no row.
  Reopen();
  EXPECT_EQ(Words("BuffName"), (List{"Haste", "Value"}));
  // This takes away the row alone; the buff stays in Data().
  BuffBar::Get()->PotentiallyUnregisterBuff(*Data().ActiveBuffs.At("Haste"));
  EXPECT_EQ(Words("BuffName"), List{"Value"});
}

TEST_F(BuffBarTest, NamesOnlyNewBuffsInFrontOfATallHouse) {
  BattlefieldFilter::Get()->RegisterBuff(Make("Haste", BuffExpiryType::Casts, 3));
  // After five seconds Haste no longer counts as new, so its name depends on the height of the
  // house alone.
  Seconds(5);
  EXPECT_EQ(NameAlpha(), 1);
  Data().HighestIslandDevelopmentPurchased = 2;
  Seconds(0.5);
  EXPECT_EQ(NameAlpha(), 0);
  const Caption& offer = *NextBuildingHhinter::Get()->BuildText;
  EXPECT_GT(offer.Alpha(), 0);
  // A new buff brings back all the names for a while. NameAlpha reads the first row, which is the
  // older Haste, so the 1 below shows that it returned along with Value.
  BattlefieldFilter::Get()->RegisterBuff(Make("Value", BuffExpiryType::Casts, 3));
  Seconds(0.5);
  EXPECT_EQ(NameAlpha(), 1);
  EXPECT_EQ(offer.Alpha(), 0) << "it hangs where the names are";
}

TEST_F(BuffBarTest, FoldsTheNamesThatWouldLieOnTheSignOfTheNextPart) {
  // In the first round three names fit and the fourth folds them all. After the restart at island
  // level 10 only two fit.
  for (const int room : {3, 2}) {
    for (int i = 1; i <= 4; ++i) {
      BattlefieldFilter::Get()->RegisterBuff(Make("Haste" + std::to_string(i), BuffExpiryType::Casts, 3));
      // Long enough for the buff to stop being new, since new ones show their names even where
      // there is no room.
      Seconds(5);
      EXPECT_EQ(NameAlpha(), i <= room ? 1 : 0) << i;
    }
    // The second round uses the same identifiers, so the bar has to begin empty.
    Data().ActiveBuffs.Clear();
    Data().SimpleStatCounters.Set(Counters::LifetimeBestIslandLevelReached, 10);
    Reopen();  // the tiles are smaller now, but begin lower
  }
}

// Until the camera goes to the boxes of a catch it shows the house.
TEST_F(BuffBarTest, NamesThemBesideTheHouseOnceTheCameraHasLeftIt) {
  Data().HighestIslandDevelopmentPurchased = 2;
  BattlefieldFilter::Get()->RegisterBuff(Make("Haste", BuffExpiryType::Casts, 3));
  Seconds(5);
  // The state alone doesn't bring the name back: the camera still stands before the house. Only
  // the move below does.
  PlayerActivity::TransitionTo(GameState::OpeningBooty);
  Seconds(0.5);
  EXPECT_EQ(NameAlpha(), 0);
  CameraController::Get()->StandAt({4.2f, 1.4f, -10});
  Seconds(0.5);
  EXPECT_EQ(NameAlpha(), 1);
}

TEST_F(BuffBarTest, NamesNothingInFrontOfTheIdol) {
  Open("second-run");
  BattlefieldFilter::Get()->RegisterBuff(Make("Haste", BuffExpiryType::Casts, 3));
  Seconds(0.5);
  // Shows that the name is visible on this page at first; otherwise the 0 after the seek would
  // prove nothing.
  EXPECT_EQ(NameAlpha(), 1);
  WorldPageManager::Get()->SeekToIdol();
  Seconds(0.5);
  EXPECT_EQ(NameAlpha(), 0);
}

TEST_F(BuffBarTest, WaitsWhileTheCombosStandThere) {
  // This is the group around the whole bar, not the single names that NameAlpha reads.
  const auto alpha = [] { return BuffBar::Get()->Object().Find<CanvasGroup>()->Alpha(); };
  CombinedLootDisplay& combos = *CombinedLootDisplay::Get();
  combos.AddLootItem(Database::Get()->GetLootItemByName("Stick"));
  Seconds(0.3);
  EXPECT_EQ(alpha(), 0);
  combos.DoBatchFinish(false);
  // The batch ends some frames after the call. If it never did, the alpha below would mean
  // nothing, so the test stops here.
  ASSERT_TRUE(FramesUntil([&] { return !combos.InBatch; }));
  EXPECT_EQ(alpha(), 1);
}

}  // namespace omnira
