/*
 * Generates focuses, reworks them through the forge and checks the results against the limits of
 * level, mod group and rarity. Generation only returns an item, which the tests alter directly
 * before handing it back to the generator or the forge. The later tests store focuses by numbered
 * key, where low keys are the inventory and keys from 101 on are sockets. Buffs follow from the
 * sockets only when a refresh is forced, so tests that change the data call for one before they
 * look.
 */
#include <set>

#include "engine/store/Json.h"
#include "focus/IdolFixture.h"
#include "focus/forge/ForgeRules.h"
#include "focus/idol/LeagueMechanicManager.h"
#include "foundation/Texts.h"
#include "state/records/Buff.h"

namespace omnira {
namespace {

using FocusGeneratorTest = IdolFixture;
using enum RarityClass;

TEST_F(FocusGeneratorTest, TenThousandFocusesAreSoundAtEveryLevel) {
  OpenAtLevel(10);
  const std::string before = ToJson(Data());
  for (int i = 0; i < 10'000; ++i) {
    // Levels run from 9 to 42, and one focus in fifty is asked for as a Relic.
    const int level = 9 + i % 34;
    FocusItem focus = *FocusGenerator::GenerateNewFocusItem(level, i % 50 == 0 ? Relic : Common);
    ASSERT_TRUE(focus.Slot != FocusSlot::Soul || level >= 14);
    ASSERT_TRUE(focus.Slot != FocusSlot::Mind || level >= 18);
    Forge::Perform(ForgeOperation::Identify, focus);
    ASSERT_TRUE(FocusGenerator::QualityIsAllowedToDropForThisLevel(focus.FocusQuality, level));
    ASSERT_EQ(focus.GetFormattedFullText().find_first_of("$@"), std::string::npos);
    ASSERT_FALSE(focus.RolledMods.empty());
    ASSERT_FALSE(focus.EligibleForSync());
    const RarityClass rarity = focus.RarityAndHenceInferredModCount;
    // A Relic is exempt from the count and group checks below, and is never imbued here.
    if (rarity == Relic) continue;

    // The numeric value of the rarity is the mod count, with Uncommon as the exception.
    if (rarity != Uncommon) ASSERT_EQ(int(focus.RolledMods.size()), int(rarity));
    // The expected count is taken before Imbue changes the list. A focus with two mods should have
    // three afterwards, while an Epic is not imbued and keeps its count.
    const std::size_t mods = focus.RolledMods.size() + (rarity == Epic ? 0 : 1);
    if (rarity != Epic) FocusGenerator::Imbue(focus);
    std::set<int> groups;
    for (const RolledFocusMod& mod : focus.RolledMods) {
      groups.insert(mod.Template.ModGroup);
      ASSERT_LE(mod.Template.ModRequiredLevel, level);
    }
    // The set swallows duplicates, so the sizes agree only if no two mods share a group and Imbue
    // added exactly one.
    ASSERT_EQ(groups.size(), mods) << focus.GetFormattedFullText();
  }
  EXPECT_EQ(ToJson(Data()), before) << "making a focus changes nothing";
}

TEST_F(FocusGeneratorTest, EachQualityIsFoundFromItsLevelOn) {
  // Each pair holds a quality and the first level that allows it: quality 4 is refused at 13 and
  // allowed at 14.
  for (const auto& [quality, level] :
       {std::pair{2, 10}, {3, 12}, {4, 14}, {5, 17}, {6, 20}, {7, 22}, {8, 26}}) {
    EXPECT_FALSE(FocusGenerator::QualityIsAllowedToDropForThisLevel(quality, level - 1)) << quality;
    EXPECT_TRUE(FocusGenerator::QualityIsAllowedToDropForThisLevel(quality, level)) << quality;
  }
}

TEST_F(FocusGeneratorTest, RollsEndWhereNothingIsLeft) {
  OpenAtLevel(10);
  FocusItem focus = *FocusGenerator::GenerateNewFocusItemFromString("Mind Crystal");
  EXPECT_EQ(FocusGenerator::RollUniqueFocusStateless(focus, false), "");
  EXPECT_EQ(FocusGenerator::RollUniqueFocusStateless(focus, true), "Cursed Opal");
  focus.FocusQuality = 1;
  // Far more mods are asked for than can be found. The call has to come back with fewer instead of
  // searching on for an eligible one.
  FocusGenerator::AugmentAndIncrementItem(focus, 500);
  EXPECT_LT(focus.RolledMods.size(), 500u);
}

TEST_F(FocusGeneratorTest, AUniqueKeepsItsModsAndCanBeSyncedWhenTheyChange) {
  OpenAtLevel(10);
  FocusItem focus = *FocusGenerator::GenerateSpecificUniqueFocus("Oath of Air");
  EXPECT_EQ(focus.GetBaseSpriteName(), "Treasure_ActionCharm");
  const std::string mods = ToJson(focus.RolledMods.front());
  Forge::Perform(ForgeOperation::Identify, focus);
  EXPECT_EQ(ToJson(focus.RolledMods.front()), mods);
  EXPECT_EQ(focus.GetRarityHintText(), "Tier U");

  // Altering the template carried by the mod makes the focus differ from its definition, which is
  // what brings Sync into the list of operations.
  focus.RolledMods.front().Template.FilterRollMax += 1;
  EXPECT_EQ(Forge::ValidOperations(focus), (std::vector{ForgeOperation::Sacrifice, ForgeOperation::Sync}));
  Forge::Perform(ForgeOperation::Sync, focus);
  EXPECT_FALSE(focus.EligibleForSync());
  EXPECT_THROW(FocusGenerator::GenerateSpecificUniqueFocus("Oath of Soup"), KeyNotFound);
}

TEST_F(FocusGeneratorTest, InstabilityIsTestedBeforeItGrows) {
  OpenAtLevel(12);
  int shattered = 0;
  for (int i = 0; i < 1000; ++i) {
    FocusItem focus;
    // Each check tests the old value and then adds 4. These three are made at 0, 4 and 8, where
    // nothing can shatter; the fourth is made at 12 and can.
    for (const int after : {4, 8, 12}) {
      ASSERT_EQ(Forge::InstabilityCheck(focus, 4), Forge::Outcome::Done);
      ASSERT_EQ(focus.Instability, after);
    }
    if (Forge::InstabilityCheck(focus, 4) == Forge::Outcome::Shattered) ++shattered;
  }
  // About 11 percent shatter at 12, with a margin for luck.
  EXPECT_NEAR(shattered, 110, 35);
  // The risk starts at 10: a thousand tries at 9 never shatter, while at 10 at least one does.
  for (const int instability : {9, 10}) {
    bool isAtRisk = false;
    for (int i = 0; i < 1000; ++i) {
      FocusItem focus{.Instability = instability};
      isAtRisk |= Forge::InstabilityCheck(focus, 4) == Forge::Outcome::Shattered;
    }
    EXPECT_EQ(isAtRisk, instability == 10);
  }

  Give("ShatterAvoidFlat", 100);
  FocusItem doomed{.Instability = 200};
  EXPECT_EQ(Forge::InstabilityCheck(doomed, 4), Forge::Outcome::ShatterAvoided);
  // An avoided shatter leaves the instability as it was, without the usual increase.
  EXPECT_EQ(doomed.Instability, 200);
}

TEST_F(FocusGeneratorTest, AFullInventoryPaysTheSacrifice) {
  OpenAtLevel(10);
  const FocusItem focus = *Put(101, FocusSlot::Heart, {8, 18, 32});
  Data().BankedDust = 0;
  for (int key = 1; key <= 8; ++key) EXPECT_TRUE(FocusInventory::Give(focus));
  EXPECT_FALSE(FocusInventory::Give(focus));
  // Keys 1 to 8 are full, so the ninth focus is turned into dust. The bank was emptied first so
  // that it shows exactly this payment.
  EXPECT_EQ(Data().BankedDust, 102);
  EXPECT_FALSE(FocusInventory::At(9));
}

TEST_F(FocusGeneratorTest, OnlyOpenSocketsGiveBuffs) {
  OpenAtLevel(13);
  LeagueMechanicManager& league = *LeagueMechanicManager::Get();
  Put(101, FocusSlot::Heart)->FocusQuality = 3;
  const auto second = Put(103, FocusSlot::Action);
  second->FocusQuality = 5;
  second->RolledMods[1].Template.SecondaryFilterTag = "RetractSpeedPercent";
  second->RolledMods[1].RolledSecondaryValue = 7;
  // The second socket is still closed at level 13, so its focus adds nothing to the result until
  // level 14.
  EXPECT_FLOAT_EQ(league.ForceRefreshFocusBuffs(), 2.8f);
  EXPECT_FALSE(Data().ActiveBuffs.Has("SecondActionFocus-1"));

  Data().CurrentAdvancementLevel = 14;
  EXPECT_FLOAT_EQ(league.ForceRefreshFocusBuffs(), 5.8f);
  // The buff's number counts mods from 1, so RolledMods[1] ends in 2, and the S marks the buff
  // made from the secondary value.
  EXPECT_EQ(Data().ActiveBuffs.At("SecondActionFocus-S-2")->FilterValue, 7);

  Data().FocusInventorySlots.Clear();
  // With no focus left the result is 1 rather than 0, and buffs of earlier refreshes are removed.
  EXPECT_EQ(league.ForceRefreshFocusBuffs(), 1);
  for (const auto& [name, buff] : Data().ActiveBuffs) EXPECT_FALSE(Contains(name, "Focus-"));
}

TEST_F(FocusGeneratorTest, AnAugmentedFocusRisesByOneRarity) {
  OpenAtLevel(12);
  for (const auto& [from, to] : {std::pair{Common, Common}, {Uncommon, Rare}, {Rare, Epic}}) {
    FocusItem focus = *FocusGenerator::GenerateNewFocusItem(20, Uncommon);
    // The rarity is overwritten after generation, so one kind of focus serves for all three cases.
    // Common is the one that does not rise.
    focus.RarityAndHenceInferredModCount = from;
    FocusGenerator::AugmentAndIncrementItem(focus, 1);
    EXPECT_EQ(focus.RarityAndHenceInferredModCount, to);
  }
}

}  // namespace
}  // namespace omnira
