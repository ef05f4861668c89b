#include <algorithm>
#include <cmath>
#include <compare>
#include <set>

#include "columns/records/WreckTemplate.h"
#include "foundation/definitions/DataTest.h"
#include "prestige/records/AdvancementLevelTemplate.h"
#include "upgrades/records/CatapultRank.h"
#include "upgrades/records/ExperienceLevel.h"
#include "upgrades/records/UpgradeTemplate.h"

namespace omnira {

// The tutorial sets a player's gold before the shops of casts 4, 6 and 8, and cast 9 holds little but the
// third wreck. Whoever throws too short there repeats an empty cast.
class FirstShopsTest : public DataTest {
 protected:
  struct Launcher {
    int Rank = 0;
    int Experience = 0;
    std::set<const UpgradeTemplate*> Cards;
    auto operator<=>(const Launcher&) const = default;
  };
  struct Visit {
    int Cast;
    double Gold;
    int IslandLevel;
  };

  // Metres that a throw just rated as good reaches.
  double Distance(const Launcher& launcher, int islandLevel) const {
    const int level = Data.GetLevelForExperienceValue(launcher.Experience);
    const double power = Data.LauncherRanks.At(launcher.Rank)->PowerRankedValue +
                         Data.ExperienceLevelLookup.At(level)->BasePower;
    return 0.9 *
           std::min<double>(std::nearbyint(power), Data.GetAdvancementLevelByIndex(islandLevel).MaxLaunch);
  }

  std::vector<const UpgradeTemplate*> CardsOnOffer(const Visit& visit, const Launcher& launcher) const {
    std::vector<const UpgradeTemplate*> cards;
    for (const auto& [name, card] : Data.UpgradeTemplates) {
      const std::string& counter = card->UpgradeRequirement;
      const double reached = counter == "LifetimeCasts"             ? visit.Cast
                             : counter == "ExperienceReached"       ? launcher.Experience
                             : counter == "CatapultDistanceReached" ? Distance(launcher, visit.IslandLevel)
                                                                    : -1;
      if (card->UpgradeCardType == CardType::Standard && card->UpgradeRequirementValue <= reached &&
          !launcher.Cards.contains(card))
        cards.push_back(card);
    }
    return cards;
  }

  // Follows every order of buying and collects the launchers that a player can leave with.
  void Shop(const Visit& visit, const Launcher& launcher, double gold, bool hasBought,
            std::set<Launcher>& ends) {
    if (!seen_.insert({visit.Cast, gold, launcher}).second) return;
    const auto offered = CardsOnOffer(visit, launcher);
    std::vector<const UpgradeTemplate*> affordable;
    std::ranges::copy_if(offered, std::back_inserter(affordable),
                         [&](const UpgradeTemplate* card) { return card->Ranks.at(0).RankCost <= gold; });
    const CatapultRank& next = *Data.LauncherRanks.At(launcher.Rank + 1);
    const bool canRankUp = next.GoldCost <= gold;

    // The first shop teaches ranks: one must be bought, then the door is open. The later ones keep it shut
    // while the next rank or one of the two dealt cards can be paid.
    constexpr std::size_t Dealt = 2;
    const bool isLesson = visit.Cast == 4;
    const bool mustRankUp = isLesson && !hasBought && canRankUp;
    const bool nothingToBuy =
        !canRankUp && (affordable.empty() || offered.size() - affordable.size() >= Dealt);
    if (isLesson ? !mustRankUp : nothingToBuy) ends.insert(launcher);

    if (canRankUp) {
      Launcher better = launcher;
      ++better.Rank;
      better.Experience += next.ExperienceGain;
      Shop(visit, better, gold - next.GoldCost, true, ends);
    }
    if (mustRankUp) return;
    for (const UpgradeTemplate* card : affordable) {
      Launcher better = launcher;
      better.Cards.insert(card);
      better.Experience += card->ExperienceGain;
      Shop(visit, better, gold - card->Ranks.at(0).RankCost, true, ends);
    }
  }

 private:
  std::set<std::tuple<int, double, Launcher>> seen_;
};

TEST_F(FirstShopsTest, EveryWayThroughThemReachesTheThirdWreck) {
  // The shop of cast 2 ends with rank 4 at least; a patient player's pets may have paid for more.
  std::set<Launcher> launchers;
  for (int rank = 4; rank <= 7; ++rank) {
    int experience = 10;
    for (int bought = 1; bought <= rank; ++bought)
      experience += Data.LauncherRanks.At(bought)->ExperienceGain;
    launchers.insert({rank, experience, {}});
  }
  for (const Visit& visit : {Visit{4, 240, 1}, Visit{6, 2'800, 2}, Visit{8, 2'100, 2}}) {
    std::set<Launcher> ends;
    for (const Launcher& launcher : launchers) Shop(visit, launcher, visit.Gold, false, ends);
    launchers = std::move(ends);
  }
  EXPECT_GT(launchers.size(), 10);
  for (const Launcher& launcher : launchers)
    ASSERT_GE(Distance(launcher, 2), Data.WreckTemplates.At(3)->StartDepth) << "with rank " << launcher.Rank;
}

}  // namespace omnira
