#include "GameFixture.h"
#include "Shortcuts.h"
#include "cast/catch/SpecialItems.h"
#include "cast/records/AugmentedPullableTemplate.h"
#include "foundation/definitions/Database.h"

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
  const struct {
    const char* Kind;
    bool (*IsDue)(const PullableTemplate&);
    void (*SetSince)(int);
    int LastNever, FirstAlways;
  } items[] = {{"HomeBox", SpecialItems::ShouldAddHook, sinceMap, 9, 59},
               {"JingleBox", SpecialItems::ShouldAddEventGui, sinceShop, 5, 20},
               {"HomeBox", SpecialItems::ShouldAddFocus, sinceFocus, 10, 1010}};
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

}  // namespace omnira
