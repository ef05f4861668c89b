/*
 * Collects one finished project twice and checks that the buff and the visitors come from the
 * first call alone.
 */
#include "GameFixture.h"
#include "foundation/definitions/Database.h"
#include "state/records/AttractorData.h"
#include "state/records/Buff.h"
#include "upgrades/projects/ProjectRules.h"
#include "upgrades/records/ActiveJob.h"

namespace omnira {
namespace {

using ProjectRulesTest = GameFixture;

TEST_F(ProjectRulesTest, AFinishedProjectAttractsVisitorsOnce) {
  Open("cast-ten");
  const std::string name = Database::Get()->JobLookup.begin()->first;
  // Both jobs have the same name, so the right one must be removed by identity; the comparison
  // below is of pointers.
  const auto finished = std::make_shared<ActiveJob>(name, 0.f),
             other = std::make_shared<ActiveJob>(name, 90.f);
  Data().ProjectsInProgress = {finished, other};
  EXPECT_TRUE(ProjectRules::Collect(finished));
  EXPECT_FALSE(ProjectRules::Collect(finished));

  EXPECT_EQ(Data().ProjectsInProgress, std::vector{other});
  const Buff& attraction = *Data().ActiveBuffs.At(name);
  EXPECT_EQ(attraction.FilterTag, "AttractorActive-" + name);
  EXPECT_EQ(attraction.ExpiryValue, 1800);
  // A second helping of visitors would make at least eight.
  EXPECT_TRUE(Data().AttractorPairs.size() == 4 || Data().AttractorPairs.size() == 5);
  for (const AttractorData& arrival : Data().AttractorPairs) EXPECT_EQ(arrival.name, name);
}

}  // namespace
}  // namespace omnira
