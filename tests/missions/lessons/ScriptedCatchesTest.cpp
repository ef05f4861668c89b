/*
 * Checks which early casts have scripted pullables: the number of boxes for casts 0 to 8, that
 * their items exist in the loot database, and that one ascension is enough to end the script.
 */
#include "GameFixture.h"
#include "foundation/definitions/Database.h"
#include "missions/lessons/ThirdTutorialScheduler.h"

namespace omnira {

using ScriptedCatchesTest = GameFixture;

TEST_F(ScriptedCatchesTest, BelongToTheFirstCasts) {
  Open();
  ThirdTutorialScheduler& lessons = *ThirdTutorialScheduler::Get();
  const std::size_t boxes[] = {0, 3, 3, 2, 0, 3, 0, 5, 0};
  for (int cast = 0; cast < int(std::size(boxes)); ++cast) {
    const TutorialNode* node = lessons.GetPullablesForCast(cast);
    // A null node counts as zero boxes, so casts 0, 4, 6 and 8 may have no node at all.
    ASSERT_EQ(node ? node->TutorialPullables.size() : 0, boxes[cast]) << "cast " << cast;
    if (!node) continue;
    for (const auto& box : node->TutorialPullables)
      for (const std::string& item : box->items) EXPECT_TRUE(Database::Get()->LootItemTemplates.Has(item));
  }
  using Items = std::vector<std::string>;
  EXPECT_EQ(lessons.GetPullablesForCast(1)->TutorialPullables[1]->items,
            (Items{"Shampoo", "Broom", "Garden Egg"}));

  Data().timesAscended = 1;
  EXPECT_FALSE(lessons.GetPullablesForCast(1));
}

}  // namespace omnira
