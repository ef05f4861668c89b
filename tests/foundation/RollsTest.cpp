/*
 * Checks chances, ratio charts, roll charts, picks and shuffles. Tests that count outcomes seed
 * Random::Rules first, so their counts repeat from run to run. Others set two generators to the
 * same seed and compare their next draws, which shows how many draws a call used up. Charts and
 * picks with nothing to give must throw.
 */
#include <gtest/gtest.h>
#include <map>

#include "engine/store/OrderedMap.h"
#include "foundation/Collections.h"
#include "foundation/RollChart.h"
#include "foundation/Rolls.h"

namespace omnira {

using Helpers::QuickRatioChart;
using Helpers::QuickRatioChartWithSeededRandom;

TEST(RollsTest, AChanceIsWhatItSays) {
  Random::Rules().Seed(1);
  int onePercent = 0;
  for (int i = 0; i < 10'000; ++i) {
    onePercent += int(Helpers::Happens(1));
    ASSERT_FALSE(Helpers::Happens(0));
    ASSERT_TRUE(Helpers::Happens(100));
    // 200 percent is two certain hits with nothing left to chance.
    ASSERT_EQ(Helpers::RollTimes(200), 2);
  }
  // The expected count is 100 with a standard deviation of about 10, so 40 leaves four deviations
  // of room.
  EXPECT_NEAR(onePercent, 100, 40);
}

TEST(RollsTest, ARatioChartGivesTheValueThatTheRollReaches) {
  // Rolls start at 1 and the running sums are 40, 40, 95 and 100. 'b' adds nothing, so no roll
  // reaches it and 41 already gives 'c'.
  const Helpers::WeightedValues<char> letters = {{40, 'a'}, {0, 'b'}, {55, 'c'}, {5, 'd'}};
  EXPECT_EQ(Helpers::TotalWeight(letters), 100);
  for (const auto& [roll, letter] :
       std::map<int, char>{{1, 'a'}, {40, 'a'}, {41, 'c'}, {95, 'c'}, {96, 'd'}, {100, 'd'}})
    EXPECT_EQ(Helpers::ValueAtRoll(letters, roll), letter) << roll;
}

TEST(RollsTest, ARatioChartNeverGivesAValueOfWeightZero) {
  EXPECT_EQ(QuickRatioChart<int>({{5, 1}}), 1);
  for (int i = 0; i < 100; ++i) EXPECT_EQ(QuickRatioChart<int>({{0, 1}, {3, 2}}), 2);
  EXPECT_THROW(QuickRatioChart<int>({{0, 1}}), std::out_of_range);
  EXPECT_THROW(QuickRatioChart<int>({}), std::out_of_range);
}

TEST(RollsTest, ARatioChartTakesOneDrawOfASeededGenerator) {
  SeededRandom random(5), twin(5);
  // The upper bound is exclusive, so this is a roll from 1 to 10, the total weight of the chart
  // below.
  const int roll = twin.Next(1, 11);
  EXPECT_EQ(QuickRatioChartWithSeededRandom<int>(random, {{4, 1}, {6, 2}}), roll <= 4 ? 1 : 2);
  // The generators agree here only if the chart took exactly one draw, as its twin did.
  EXPECT_EQ(random.Next(0, 1000), twin.Next(0, 1000));
}

TEST(RollsTest, KeysOfARollChartAreRunningSums) {
  const std::vector<std::pair<std::string, int>> weights = {{"Soap", 600}, {"Sponge", 0}, {"Rum", 40}};
  // Sponge has weight 0 and gets no entry, as its sum would repeat the key 600. At gives the entry
  // with the first key not below the roll.
  const auto chart = RollChart<std::string>::GenerateRollChart(weights);
  EXPECT_EQ(chart.Entries(), (std::vector<std::pair<int, std::string>>{{600, "Soap"}, {640, "Rum"}}));
  EXPECT_EQ(chart.At(1), "Soap");
  EXPECT_EQ(chart.At(600), "Soap");
  EXPECT_EQ(chart.At(601), "Rum");
  EXPECT_EQ(chart.At(640), "Rum");
}

TEST(RollsTest, ARollChartRollsAllOfItsItemsAlike) {
  const auto chart = RollChart<char>::GenerateRollChart(std::map<char, int>{{'a', 1}, {'b', 1}, {'c', 1}});
  Random::Rules().Seed(1);
  std::map<char, int> counts;
  for (int i = 0; i < 3000; ++i) ++counts[chart.Roll()];
  for (const auto& [letter, count] : counts) EXPECT_NEAR(count, 1000, 150) << letter;
  // The loop above can't notice a letter that was never rolled, since it would have no entry in
  // counts.
  EXPECT_EQ(counts.size(), 3u);
  EXPECT_THROW(RollChart<char>().Roll(), std::out_of_range);
}

TEST(RollsTest, AShuffleDrawsOnlyForWhatIsTaken) {
  Random dealer(1), other(1);
  ShuffleIterator<int> pile({0, 1, 2, 3, 4}, dealer);
  // Each item equals its own place in the pile, so the item taken must be the index drawn.
  EXPECT_EQ(pile.Next(), other.Range(0, 5));
  // Had the pile been shuffled as a whole, dealer would be further along than other.
  EXPECT_EQ(dealer.Unit(), other.Unit());
}

TEST(RollsTest, AFlagThatWasNeverSetIsFalse) {
  const OrderedMap<int, bool> flags{{1, true}, {2, false}};
  EXPECT_TRUE(SafeContainsAndIsTrue(flags, 1));
  EXPECT_FALSE(SafeContainsAndIsTrue(flags, 2));
  EXPECT_FALSE(SafeContainsAndIsTrue(flags, 3));
}

TEST(RollsTest, GetRandomAndShuffle) {
  EXPECT_EQ(GetRandom(std::vector{7}), 7);
  EXPECT_THROW(GetRandom(std::vector<int>()), std::out_of_range);

  const std::vector letters = {'a', 'b', 'c', 'd', 'e'};
  Random::Rules().Seed(1);
  std::map<char, int> firsts;
  for (int i = 0; i < 5000; ++i) {
    auto shuffled = Shuffle(letters);
    ++firsts[shuffled.front()];
    std::ranges::sort(shuffled);
    // Sorted again, the copy must equal the input, so nothing was lost or doubled.
    EXPECT_EQ(shuffled, letters);
  }
  for (const auto& [letter, count] : firsts) EXPECT_NEAR(count, 1000, 150) << letter;

  Random one(3), other(3);
  EXPECT_EQ(Shuffle(letters, one), Shuffle(letters, other));
}

}  // namespace omnira
