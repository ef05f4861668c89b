/*
 * Measures bonuses by asking for the same game value with and without each one and comparing the
 * two answers. A bonus has to move its value in the promised direction by a clear margin, not just
 * differ. The second test does the same for the gold of a single combo, stacking three bonuses on
 * it.
 */
#include <string>

#include "GameFixture.h"
#include "Shortcuts.h"
#include "columns/records/ComboTemplate.h"
#include "engine/scene/Random.h"
#include "whole/bonuses/ActingBonus.h"

namespace omnira {
namespace {

double AskWith(const ActingBonus& bonus, double value) {
  Give(bonus.Tag, value);
  // The same seed before each question gives both answers the same rolls, so that the bonus makes
  // the difference and not luck.
  Random::Rules().Seed(1);
  return bonus.Ask();
}

using BonusesActTest = GameFixture;

// Whoever gets the bonus sees it act, in the direction that its text promises.
TEST_F(BonusesActTest, EachChangesWhatItsTextSays) {
  Open("late-game");
  for (const auto bonuses : {ActingBonus::OfCasts(), ActingBonus::OfPets(), ActingBonus::OfFocuses(),
                             ActingBonus::OfTrade(), ActingBonus::OfCatches()}) {
    for (const ActingBonus& bonus : bonuses) {
      const bool isFactor = bonus.Tag.ends_with("Multi");
      // Takes away what this player has of it already.
      const double none = isFactor ? 1 : -BattlefieldFilter::Get()->GetComputed(bonus.Tag, false);
      const double without = AskWith(bonus, none);
      // An added bonus is measured from zero: with 30 owned and a Value of 5, none is -30 and this
      // gives -25, which leaves 5. That relies on a Give replacing the one before. A factor is
      // compared with a neutral 1.
      const double with = AskWith(bonus, isFactor ? bonus.Value : none + bonus.Value);
      // What is rolled is never quite the same.
      EXPECT_GT(bonus.Way == Promise::More ? with - without : without - with, 0.02 * without)
          << bonus.Tag << ": " << without << ", " << with;
      // Back to neutral, so that this bonus can't colour the answers for the next ones.
      Give(bonus.Tag, isFactor ? 1 : 0);
    }
  }
}

TEST_F(BonusesActTest, ACombosOwnBonusesRaiseItsGold) {
  Open("late-game");
  const ComboTemplate& combo = *Database::Get()->BasicComboLookup.begin()->second;
  const std::string& tribe = combo.ComboIdentityTags.at(0);
  const auto gold = [&] { return BattlefieldFilter::Get()->AdvancedFilterComboValue(combo); };
  double before = gold();
  for (const std::string& tag : {tribe + "ComboValuePercent", tribe + "ComboValueMulti",
                                 combo.ComboName + "SpecificComboValueMulti"}) {
    // The tags stay given, so each has to add its own 20 percent on top of those before: from 100
    // to above 120, then onwards from the new value.
    Give(tag, 50);
    EXPECT_GT(gold(), 1.2 * before) << tag;
    before = gold();
  }
}

}  // namespace
}  // namespace omnira
