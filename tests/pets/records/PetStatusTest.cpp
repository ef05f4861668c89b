/*
 * Checks what a pet's status record works out: how fast it earns love, which food and toy it names
 * as perfect, and which buffs it registers, along with the love levels and texts of the pet
 * templates. The fixture's constructor opens the game before a test body runs. The tests then
 * write straight into the status, the template-driven lookups or the buff register, and ask for
 * the result again.
 */
#include <cmath>

#include "columns/records/AugmentedWreckTemplate.h"
#include "columns/records/LootItemTemplate.h"
#include "columns/records/WreckTemplate.h"
#include "pets/IslandFixture.h"
#include "pets/records/AffinityLevel.h"
#include "pets/records/PetStatus.h"
#include "prestige/records/AdvancementLevelTemplate.h"
#include "state/records/Buff.h"
#include "state/records/BuffIdentifiers.h"
#include "state/records/TimedEvent.h"
#include "state/stats/FilterSquirrel.h"

namespace omnira {

class PetStatusTest : public IslandFixture {
 protected:
  PetStatusTest() { Open(); }
};

TEST_F(PetStatusTest, LoveComesFromCareNectarAndAmbrosia) {
  PetStatus& status = StatusOf("Egghog");
  // The rate is kept in a field, so it has to be recalculated before it is read. Without that step
  // the later checks would see the number from before the change.
  const auto rate = [&] {
    status.RecalculateLoveGenerationRate(Pet("Egghog"));
    return status.CurrentCombinedLoveGenerationRate;
  };
  status.PetPlayCooldown = std::make_shared<TimedEvent>();
  EXPECT_FLOAT_EQ(rate(), 0.005f);
  status.PetPetCooldown = status.PetFeedCooldown = std::make_shared<TimedEvent>(300.f, 300.f);
  status.ActiveFoodName = "Pie";
  status.FoodAffinityLevels.Set("Pie", AffinityLevel::Perfect);
  status.AmbrosiasConsumed = 1;
  EXPECT_FLOAT_EQ(rate(), 9.51f);
  // Two love buffs of 3 are registered, but only the one hinting at Egghog may count: 9.51 * 3 =
  // 28.53. If Cattenball's counted too, the rate would be higher.
  for (const char* pet : {"Egghog", "Cattenball"})
    BattlefieldFilter::Get()->RegisterBuff({.BuffIdentifier = pet,
                                            .FilterTag = BuffIdentifiers::PetLoveTag,
                                            .FilterValue = 3,
                                            .StringHint = pet,
                                            .IsPetEffect = true});
  EXPECT_FLOAT_EQ(rate(), 28.53f);
}

TEST_F(PetStatusTest, OnlyWhatIsPerfectIsNamedOnTheButton) {
  PetStatus& status = StatusOf("Egghog");
  status.FoodAffinityLevels.Set("Pie", AffinityLevel::Great);
  status.ToyAffinityLevels.Set("Drum", AffinityLevel::Great);
  // Joining both names lets one comparison cover food and toy, since the sum is empty only if both
  // are.
  EXPECT_EQ(status.GetPerfectFood() + status.GetPerfectToy(), "");
  status.FoodAffinityLevels.Set("Nuts", AffinityLevel::Perfect);
  status.ToyAffinityLevels.Set("Ball", AffinityLevel::Perfect);
  EXPECT_EQ(status.GetPerfectFood() + status.GetPerfectToy(), "NutsBall");
}

TEST_F(PetStatusTest, LoveBeyondALevelReachesTheNextUpToTheLast) {
  const PetTemplate& pet = Pet("Egghog");
  const int last = int(pet.LevelDataList.size()) - 1;
  // The required amount itself still belongs to the level; one more point of love moves on to the
  // next. Amounts beyond the whole table stop at the last index.
  const double first = pet.GetLoveLevel(0).LoveRequired;
  EXPECT_EQ(pet.GetLoveLevelForSpecificLoveValue(first), 0);
  EXPECT_EQ(pet.GetLoveLevelForSpecificLoveValue(first + 1), 1);
  EXPECT_EQ(pet.GetLoveLevelForSpecificLoveValue(1e300), last);
}

TEST_F(PetStatusTest, EveryPetCanVisitAtEveryLevelInBothForms) {
  for (const auto& [name, pet] : Database::Get()->PetLookup) {
    PetStatus& status = StatusOf(name);
    // The form is set before the buffs are registered, because the secondary buff is expected for
    // exactly those pets that have the second form.
    status.IsExcel = pet->HasExcelVariant();
    for (int level = 0; level < int(pet->LevelDataList.size()); ++level)
      EXPECT_EQ(pet->GetSimpleFormattedText(level).find('~'), std::string::npos) << name;
    status.RegisterBuffs(*pet);
    EXPECT_EQ(Data().ActiveBuffs.Has(name + "Secondary"), status.IsExcel) << name;
  }
}

}  // namespace omnira
