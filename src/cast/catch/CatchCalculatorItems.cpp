/*
 * Fills a box from its template and decides which special items join the rolled ones.
 * PopulatePullable sets the order: rolled items, each accepted or rolled again within a limit,
 * then special ones, then those that the lessons force. The tests for special items read the found
 * flags, the kind of box and the player's record; AddSpecialItems then raises the flag and, for
 * paced items, winds back the counter. ForceCatalog reads the same catalogue counter, so it has to
 * run after that.
 */
#include <algorithm>

#include "cast/catch/CatchCalculator.h"
#include "cast/records/AugmentedPullableTemplate.h"
#include "cast/records/PullableTemplate.h"
#include "columns/records/AugmentedWreckTemplate.h"
#include "columns/records/LootItemTemplate.h"
#include "columns/records/WreckTemplate.h"
#include "columns/wrecks/ColumnOccupant.h"
#include "columns/wrecks/ReportCard.h"
#include "events/season/EventControllerForJinglesTwentyOne.h"
#include "focus/idol/LeagueMechanicManager.h"
#include "foundation/Collections.h"
#include "foundation/Rolls.h"
#include "foundation/Texts.h"
#include "foundation/definitions/Database.h"
#include "missions/lessons/LessonGates.h"
#include "pets/records/BuildingTemplate.h"
#include "pets/records/FurnitureStatus.h"
#include "pets/records/PetStatus.h"
#include "prestige/records/AdvancementLevelTemplate.h"
#include "state/player/ThePlayer.h"
#include "state/records/Counters.h"
#include "state/stats/Stat.h"
#include "upgrades/records/JobTemplate.h"
#include "upgrades/records/UpgradeStatus.h"
#include "upgrades/records/UpgradeTemplate.h"

namespace omnira {
namespace {

PlayerData& Data() {
  return ThePlayer::Get()->data;
}

// Compares addresses, so two templates with equal contents still count as different items.
bool IsOneOf(const LootItemTemplate& item, const std::vector<const LootItemTemplate*>& list) {
  return std::ranges::find(list, &item) != list.end();
}

bool IsPetHome(const std::string& pet) {
  return ThePlayer::Get()->SafeGetPetStatus(pet)->VisitTimeRemaining > 0;
}

// False when the level has no valid focus. AddSpecialItems then lets the count of casts run on.
bool AddFocus(ActivePullable& box) {
  const LootItemTemplate* focus = Database::Get()->GetValidFocusForLevel();
  if (focus) box.AddLootItem(focus->DisplayName);
  return focus;
}

// Better nodes let only better items in, and fewer eggs.
RarityClass RarityFloor(int rarityLevel) {
  // Accepts compares the result with >=, so RarityClass has to run from common to rare.
  return rarityLevel == 2   ? RarityClass::Rare
         : rarityLevel == 1 ? RarityClass::Uncommon
                            : RarityClass::Common;
}
int EggRefusalPercent(int rarityLevel) {
  return rarityLevel == 2 ? 90 : rarityLevel == 1 ? 50 : 0;
}

}  // namespace

int CatchCalculator::BonusOfLevel(int level) {
  // A level other than 1 and 2 adds nothing. At speed level 2, bounds of 1 and 3 become Range(4,
  // 7) in PopulatePullable.
  return level == 2 ? 3 : level == 1 ? 2 : 0;
}

void CatchCalculator::PopulatePullable(ActivePullable& box, const Node& node) {
  box.SourceCOV = node;
  ++ThePlayer::Get()->LastFragmentCastNumber;
  const PullableTemplate& kind = *box.PullableTemplate->BaseTemplate;
  const int bonus = BonusOfLevel(node->SpeedLevel);
  const int rolled = Random::Rules().Range(kind.MinBound + bonus, kind.MaxBound + bonus + 1);
  const bool oneMore = Helpers::PercentRoll() <= Stat(FilterRequest::ExtraItemChance);
  const int count = Stat(FilterRequest::BonusGuts, rolled) + int(oneMore);

  // Returns before the special and forced items, so a box of beans uses up no found flag and no
  // lesson's egg.
  if (kind.PullableName == "HomeBox" &&
      Helpers::PercentRoll() < Stat(FilterRequest::OopsAllCoffeeBeansChance)) {
    box.ContainedItems.insert(box.ContainedItems.end(), std::size_t(count), "Coffee Bean");
    return;
  }
  for (int i = 0; i < count; ++i) AddRolledItem(box, node->RarityModifierLevel);
  AddSpecialItems(box);
  AddForcedItems(box);
}

void CatchCalculator::AddRolledItem(ActivePullable& box, int rarityLevel) {
  constexpr int MostTries = 16, RepetitionRefusedPercent = 89;
  const AugmentedPullableTemplate& kind = *box.PullableTemplate;
  const LootItemTemplate* item = &kind.RollLootItem();
  // The limit is tested before Accepts, so the sixteenth roll is taken as it is. Each call of
  // Accepts on an egg may also put a focus in the box, so extra calls would change more than the
  // item.
  for (int tries = 1; tries < MostTries && !Accepts(box, *item, rarityLevel); ++tries)
    item = &kind.RollLootItem();

  // The replacement isn't put to Accepts and may be the same item again.
  if (IsOneOf(*item, RepetitionRetardeds) && Helpers::PercentRoll() <= RepetitionRefusedPercent)
    item = &kind.RollLootItem();
  if (item->HasBehaviour("RepetitionRetarded") && !IsOneOf(*item, RepetitionRetardeds))
    RepetitionRetardeds.push_back(item);
  if (item->PrimaryTribeTag == "PetToy" && Helpers::PercentRoll() < Stat(FilterRequest::ToyFoodBonusChance))
    box.AddLootItem(GetRandom(Database::Get()->GetFood(false))->DisplayName);
  box.AddLootItem(item->DisplayName);
}

bool CatchCalculator::Accepts(ActivePullable& box, const LootItemTemplate& item, int rarityLevel) const {
  // Comes first and may add a focus, which stays in the box even if the rarity tests below refuse
  // the egg itself.
  if (item.HasIdentityTag("Egg") && !AcceptsEgg(box, item, rarityLevel)) return false;
  if (item.Rarity == RarityClass::Common &&
      Helpers::PercentRoll() <= Stat(FilterRequest::CommonItemRejectChance, 1))
    return false;
  return item.Rarity >= RarityFloor(rarityLevel);
}

bool CatchCalculator::AcceptsEgg(ActivePullable& box, const LootItemTemplate& egg, int rarityLevel) const {
  constexpr int LastLevelWithoutEggs = 4;
  const ThePlayer& player = *ThePlayer::Get();
  if (player.GetOmniras() == 0 && player.GetAdvancementLevel().AdvancementLevel <= LastLevelWithoutEggs)
    return false;
  const auto& pets = Database::Get()->GetJobByName(egg.BlueprintProvided).JobOutputParameters;
  // An egg whose job names no pets gets 100 as well, since all_of holds for an empty list.
  const int refusedPercent = std::ranges::all_of(pets, IsPetHome) ? 100 : EggRefusalPercent(rarityLevel);
  if (Helpers::PercentRoll() < refusedPercent) return false;
  if (Helpers::PercentRoll() < Stat(FilterRequest::EggFocusBonusChance)) AddFocus(box);
  return true;
}

// A counter that is set to -1 here is back at 0 when the node is done.
void CatchCalculator::AddSpecialItems(ActivePullable& box) {
  const PullableTemplate& kind = *box.PullableTemplate->BaseTemplate;
  if (ShouldAddHook(kind)) {
    found_.Hook = true;
    box.AddLootItem("Mystery Hook");
    ThePlayer::Get()->SetSimpleStat(Counters::CastsSinceLastMapFind, -1);
  }
  if (ShouldAddRecoveryCard(kind)) {
    found_.RecoveryCard = true;
    box.AddLootItem("Recovery Card");
  }
  // Perks have no flag and no counter: each box of this kind gets two on top of what was rolled.
  if (kind.PullableName == "BossChest") box.ContainedItems.insert(box.ContainedItems.end(), 2, "PerkSpecial");
  if (ShouldAddReportCard(kind)) {
    found_.ReportCard = true;
    box.AddLootItem("ReportCardSpecial");
    Data().CastSinceLastReportCard = -1;
  }
  if (ShouldAddEventGui(kind)) {
    found_.EventShop = true;
    box.AddLootItem("Catalog: Jingles Shoppe");
    Data().CastSinceLastEventGui = -1;
  }
  if (ShouldAddFocus(kind)) {
    // Raised even if no valid focus turns up, so later boxes of the catch don't try again.
    found_.Focus = true;
    if (AddFocus(box)) Data().CastsSinceLastFocus = -1;
  }
  // A catalogue that is returned has already been counted as spawned, so this call must not be
  // made just to look.
  if (const auto catalog = GetCatalogToAdd(kind)) {
    found_.Catalog = true;
    box.AddLootItem("Catalog: " + *catalog);
    // Set to 0 and not -1, so CountCast makes it 1 when the node is done, which GetCatalogToAdd
    // still refuses. The next node can't roll a catalogue, but the one after it can.
    Data().CastSinceLastCatalog = 0;
  }
}

// What the lessons and the first wrecks of their kind ask for.
void CatchCalculator::AddForcedItems(ActivePullable& box) {
  ThePlayer& player = *ThePlayer::Get();
  const auto isUnknown = [&](const char* pet) { return !player.SafeGetPetStatus(pet)->Discovered; };
  // A count of exactly 1 lets only the first ice pull qualify, and only before the first omnira.
  if (!doneIceForce && player.GetSimpleStat(Counters::IcePulls) == 1 && player.GetOmniras() == 0 &&
      isUnknown("Ancient")) {
    doneIceForce = true;
    box.AddLootItem("Time Egg");
  }
  if (!doneMagicForce && box.PullableTemplate->BaseTemplate->PrimaryTag == "Magic" && isUnknown("Wisp")) {
    doneMagicForce = true;
    box.AddLootItem("Lucent Egg");
  }
  if (!doneEggForce && LessonGates::ShouldForceEgg()) {
    doneEggForce = true;
    box.AddLootItem("Garden Egg");
  }
  if (LessonGates::StatefulShouldForceDoubleEgg()) {
    box.AddLootItem("Mountain Egg");
    box.AddLootItem("Fantasy Egg");
    player.SetSimpleStat(Counters::LifetimeLastEggGeneratedAtLTC, Data().LifetimeCasts);
  }
  if (!doneCatalogForce && LessonGates::ShouldForceCatalog()) ForceCatalog(box);
  if (LessonGates::ShouldDoSafetyEgg()) AddAnyEgg(box);
}

void CatchCalculator::ForceCatalog(ActivePullable& box) {
  ThePlayer& player = *ThePlayer::Get();
  // The lesson counts as served from here on, even if no catalogue goes in below.
  doneCatalogForce = true;
  player.SetSimpleStat(Counters::CatalogForce, 0);
  player.SetTutorialViewed(Counters::CatalogForce);
  // A count of 0 means that a catalogue has gone in since the last node was counted, perhaps just
  // now in AddSpecialItems, so no second one follows.
  if (Data().CastSinceLastCatalog < 1) return;
  Data().CastSinceLastCatalog = 0;
  const BuildingTemplate& totem = *Database::Get()->GetBuildingByName("Home Totem");
  if (player.GetFurnitureStatus(totem.FurnitureGroupID)->MyState == FurnitureState::Unbuilt)
    box.AddLootItem("Catalog: Treehouse");
}

bool CatchCalculator::ShouldAddHook(const PullableTemplate& kind) const {
  if (found_.Hook || !kind.EligibleForHook || Stat(FilterRequest::MapsEnabled) == 0) return false;
  const ThePlayer& player = *ThePlayer::Get();
  // The first map ever needs no roll and comes even where the next line would refuse one.
  if (player.GetSimpleStat(Counters::LifetimeMapsFound) == 0) return true;
  if (LessonGates::IsOnOmnirraPrecipice() || player.GetTopMap()) return false;
  // After 30 casts the left side is 58, so a roll above 58 adds a hook. Each further cast lowers
  // it by two.
  return 118 - 2 * player.GetSimpleStat(Counters::CastsSinceLastMapFind) < Helpers::PercentRoll();
}

bool CatchCalculator::ShouldAddRecoveryCard(const PullableTemplate& kind) const {
  const AugmentedWreckTemplate* wreck = Database::Get()->GetWreckByName(kind.PrimaryTag);
  // About half of the calls end at this roll. The wreck is tested here because the lambda below
  // reads its id.
  if (found_.RecoveryCard || !wreck || Random::Rules().Range(1, 1000) > 499) return false;
  return std::ranges::any_of(Data().UpgradeStatus, [&](const auto& entry) {
    if (entry.second != UpgradeStatus::OwnedButInRecovery) return false;
    const UpgradeTemplate* card = Database::Get()->UpgradeTemplates.Get(entry.first);
    return card && card->DisplayTier == wreck->BaseWreck->WreckID;
  });
}

bool CatchCalculator::ShouldAddReportCard(const PullableTemplate& kind) const {
  if (found_.ReportCard || !kind.EligibleForReportCard || Data().LifetimeCasts < 20) return false;
  const AugmentedWreckTemplate* wreck = Database::Get()->GetWreckByName(kind.PrimaryTag);
  if (!wreck) return false;
  const ThePlayer& player = *ThePlayer::Get();
  const int grade = ReportCard::PeekAtGradeFor(*wreck);
  const int best = player.GetSimpleStat(WreckReport::BestGradeCounter(wreck->BaseWreck->WreckName));
  // Reaching grade 5 or grade 8 for the first time needs no roll. Grade 6 against a best of 3
  // returns true here, but against a best of 5 it goes on to the tests below.
  if ((grade > 4 && best < 5) || (grade > 7 && best <= 7)) return true;
  if (grade == 1 || player.GetSimpleStat(Counters::Lifetime(kind.PrimaryTag + Counters::BoxesOpened)) <= 9)
    return false;
  return Helpers::PercentRoll() < 125 - 3 * Data().CastSinceLastReportCard &&
         !LessonGates::IsOnOmnirraPrecipice() && best < grade;
}

bool CatchCalculator::ShouldAddEventGui(const PullableTemplate& kind) const {
  // The roll must lie below the count of casts, so 5 or fewer never suffice and 21 or more always
  // pass it.
  return !found_.EventShop && Data().ActiveEvent == EventControllerForJinglesTwentyOne::Key &&
         Contains(kind.PullableName, "Jingle") && ThePlayer::Get()->GetOmniras() > 0 &&
         Random::Rules().Range(5, 20) < Data().CastSinceLastEventGui;
}

bool CatchCalculator::ShouldAddFocus(const PullableTemplate& kind) const {
  // The stat starts from the casts since the last focus. A result of 9 leaves 1001, which no roll
  // exceeds, while 110 leaves 900, so about one roll in ten passes.
  return !found_.Focus && kind.EligibleForReportCard &&
         Data().CurrentAdvancementLevel >= LeagueMechanicManager::GetFocusesStartAppearingAtLevel() &&
         1010 - Stat(FilterRequest::FocusFindChance, Data().CastsSinceLastFocus) <
             Random::Rules().Range(1, 1001);
}

// Rather one with something to claim or to build.
std::optional<std::string> CatchCalculator::GetCatalogToAdd(const PullableTemplate& kind) {
  if (found_.Catalog || !kind.EligibleForReportCard || Data().LifetimeCasts < 20 ||
      Data().CastSinceLastCatalog <= 1 || !LessonGates::HasPassedRoomOfRequirement() ||
      LessonGates::IsOnOmnirraPrecipice() || Helpers::PercentRoll() > 94)
    return {};
  ThePlayer& player = *ThePlayer::Get();
  const std::vector<std::string> valid = Database::Get()->GetValidCatalogNames();
  std::vector<std::string> ideal, alsoGood;
  for (const std::string& catalog : valid) {
    const bool isReady = player.IsReadyToBuildSomethingInThisCatalog(catalog);
    if (isReady) alsoGood.push_back(catalog);
    // The pools overlap: a catalogue that is ready and hasn't spawned yet is in both, while one
    // with only a pending claim is in ideal alone.
    if (player.HasPendingClaimForItemInCatalog(catalog) ||
        (isReady && player.GetSimpleStat(catalog + "SpawnsThisOmnira") == 0))
      ideal.push_back(catalog);
  }
  // Counting the spawn here takes a catalogue that is merely ready out of ideal the next time.
  const auto pick = [&](const std::vector<std::string>& pool) {
    const std::string catalog = GetRandom(pool);
    player.IncrementSimpleMaximumStat(catalog + "SpawnsThisOmnira");
    return catalog;
  };
  // Each pool has its own roll, and a miss falls through to the next. Emptiness is tested first
  // because GetRandom needs something to choose from. If all three miss, no catalogue is added.
  if (!ideal.empty() && Helpers::PercentRoll() >= 91) return pick(ideal);
  if (!alsoGood.empty() && Helpers::PercentRoll() >= 11) return pick(alsoGood);
  if (!valid.empty() && Random::Rules().Range(1, 1000) <= 4) return pick(valid);
  return {};
}

}  // namespace omnira
