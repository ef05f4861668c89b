/*
 * Decides which extra items a box gets on top of its usual loot. Due items depend on rolls and on
 * counters of casts since the last find, and forced items on lessons and first encounters. Flags
 * in found_ and the done...Force members keep most of them from being added twice by the same
 * object. The counters in the player's data are changed as soon as an item is added, so asking
 * again is not free of effects.
 */
#include "cast/catch/SpecialItems.h"

#include <algorithm>
#include <vector>

#include "cast/records/AugmentedPullableTemplate.h"
#include "cast/records/HintedCatch.h"
#include "cast/records/PullableTemplate.h"
#include "columns/records/AugmentedWreckTemplate.h"
#include "columns/records/LootItemTemplate.h"
#include "columns/records/WreckTemplate.h"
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
#include "state/player/ThePlayer.h"
#include "state/records/Counters.h"
#include "state/stats/Stat.h"
#include "upgrades/records/UpgradeStatus.h"
#include "upgrades/records/UpgradeTemplate.h"

namespace omnira {
namespace {

PlayerData& Data() {
  return ThePlayer::Get()->data;
}

// How often it was in a box since the last reset.
std::string SpawnsOf(const std::string& catalog) {
  return catalog + "SpawnsThisOmnira";
}

}  // namespace

void SpecialItems::AddTo(HintedPullable& box) {
  const PullableTemplate& kind = *box.GetPullableTemplate().BaseTemplate;
  // Due items go first. A catalog added there sets CastSinceLastCatalog to 0, and ForceCatalog
  // then adds no second one.
  AddDueItems(box, kind);
  AddForcedItems(box, kind);
}

// A counter that is set to -1 here is back at 0 when the node is done.
void SpecialItems::AddDueItems(HintedPullable& box, const PullableTemplate& kind) {
  ThePlayer& player = *ThePlayer::Get();
  // The flag is tested before the roll, so once a hook is placed the later boxes don't roll for
  // it. The other found_ tests work the same way.
  if (!found_.Hook && ShouldAddHook(kind)) {
    found_.Hook = true;
    box.AddLootItem("Mystery Hook");
    player.SetSimpleStat(Counters::CastsSinceLastMapFind, -1);
  }
  if (!found_.RecoveryCard && ShouldAddRecoveryCard(kind)) {
    found_.RecoveryCard = true;
    box.AddLootItem("Recovery Card");
  }
  // Has no flag, so each master chest gets its two.
  if (kind.IsMasterChest()) box.AddLootItem("PerkSpecial").AddLootItem("PerkSpecial");
  if (!found_.ReportCard && ShouldAddReportCard(kind)) {
    found_.ReportCard = true;
    box.AddLootItem("ReportCardSpecial");
    Data().CastSinceLastReportCard = -1;
  }
  if (!found_.EventShop && ShouldAddEventGui(kind)) {
    found_.EventShop = true;
    box.AddLootItem("Catalog: Jingles Shoppe");
    Data().CastSinceLastEventGui = -1;
  }
  if (!found_.Focus && ShouldAddFocus(kind)) {
    // Set even when no focus fits the player's level, so the other boxes don't try again. The
    // counter is reset only if one was really added, and otherwise keeps building up.
    found_.Focus = true;
    if (AddFocus(box)) Data().CastsSinceLastFocus = -1;
  }
  // Leaves the whole method, so a new kind of due item belongs above this line.
  if (found_.Catalog) return;
  if (const auto catalog = GetCatalogToAdd(kind)) {
    found_.Catalog = true;
    box.AddLootItem("Catalog: " + *catalog);
    Data().CastSinceLastCatalog = 0;
    // GetCatalogToAdd reads this count to prefer catalogs that have not turned up yet.
    player.IncrementSimpleMaximumStat(SpawnsOf(*catalog));
  }
}

// What the lessons and the first wrecks of their kind ask for.
void SpecialItems::AddForcedItems(HintedPullable& box, const PullableTemplate& kind) {
  ThePlayer& player = *ThePlayer::Get();
  const auto isUnknown = [&](const char* pet) { return !player.SafeGetPetStatus(pet)->Discovered; };
  // Applies only while the count of ice pulls is exactly 1, before the first omnira, and if the
  // pet is still undiscovered.
  if (!doneIceForce && player.GetSimpleStat(Counters::IcePulls) == 1 && player.GetOmniras() == 0 &&
      isUnknown("Ancient")) {
    doneIceForce = true;
    box.AddLootItem("Time Egg");
  }
  if (!doneMagicForce && kind.PrimaryTag == "Magic" && isUnknown("Wisp")) {
    doneMagicForce = true;
    box.AddLootItem("Lucent Egg");
  }
  if (!doneEggForce && LessonGates::ShouldForceEgg()) {
    doneEggForce = true;
    box.AddLootItem("Garden Egg");
  }
  // There is no done flag here, unlike the eggs above. What is kept is the number of lifetime
  // casts at which the eggs were given.
  if (LessonGates::StatefulShouldForceDoubleEgg()) {
    box.AddLootItem("Mountain Egg").AddLootItem("Fantasy Egg");
    player.SetSimpleStat(Counters::LifetimeLastEggGeneratedAtLTC, Data().LifetimeCasts);
  }
  if (!doneCatalogForce && LessonGates::ShouldForceCatalog()) ForceCatalog(box);
  if (LessonGates::ShouldDoSafetyEgg()) AddAnyEgg(box);
}

void SpecialItems::ForceCatalog(HintedPullable& box) {
  ThePlayer& player = *ThePlayer::Get();
  // The force is used up before anything is checked, so it counts as done even if a recent catalog
  // or a totem that is no longer unbuilt means that nothing is added.
  doneCatalogForce = true;
  player.SetSimpleStat(Counters::CatalogForce, 0);
  player.SetTutorialViewed(Counters::CatalogForce);
  if (Data().CastSinceLastCatalog < 1) return;
  Data().CastSinceLastCatalog = 0;
  const BuildingTemplate& totem = *Database::Get()->GetBuildingByName("Home Totem");
  if (player.GetFurnitureStatus(totem.FurnitureGroupID)->MyState == FurnitureState::Unbuilt)
    box.AddLootItem("Catalog: Treehouse");
}

// Tells the caller whether there was a focus for the player's level. If not, the box stays as it
// was.
bool SpecialItems::AddFocus(HintedPullable& box) {
  const LootItemTemplate* focus = Database::Get()->GetValidFocusForLevel();
  if (focus) box.AddLootItem(focus->DisplayName);
  return focus;
}

void SpecialItems::AddAnyEgg(HintedPullable& box) {
  const float distance = LastingLauncherDistance();
  box.AddLootItem(GetRandom(Database::Get()->GetEligibleEggsForDepth(distance))->DisplayName);
}

bool SpecialItems::ShouldAddHook(const PullableTemplate& kind) {
  if (!kind.EligibleForHook || Stat(FilterRequest::MapsEnabled) == 0) return false;
  const ThePlayer& player = *ThePlayer::Get();
  // The first map ever comes with the first eligible box, without a roll.
  if (player.GetSimpleStat(Counters::LifetimeMapsFound) == 0) return true;
  if (LessonGates::IsOnOmnirraPrecipice() || player.GetTopMap()) return false;
  // The hook comes when this roll fails. The number falls by 2 with each cast since the last map:
  // 98 after 10 casts, 18 after 50 and 0 after 59.
  return !Helpers::Happens(118 - 2 * player.GetSimpleStat(Counters::CastsSinceLastMapFind));
}

bool SpecialItems::ShouldAddRecoveryCard(const PullableTemplate& kind) {
  const AugmentedWreckTemplate* wreck = Database::Get()->GetWreckByName(kind.PrimaryTag);
  // About half of the wreck boxes pass. The card is then added only if the player owns an upgrade
  // in recovery whose tier equals this wreck's ID.
  if (!wreck || Random::Rules().Range(1, 1000) > 499) return false;
  return std::ranges::any_of(Data().UpgradeStatus, [&](const auto& entry) {
    if (entry.second != UpgradeStatus::OwnedButInRecovery) return false;
    const UpgradeTemplate* card = Database::Get()->UpgradeTemplates.Get(entry.first);
    return card && card->DisplayTier == wreck->BaseWreck->WreckID;
  });
}

bool SpecialItems::ShouldAddReportCard(const PullableTemplate& kind) {
  if (!kind.EligibleForReportCard || Data().LifetimeCasts < 20) return false;
  const AugmentedWreckTemplate* wreck = Database::Get()->GetWreckByName(kind.PrimaryTag);
  if (!wreck) return false;
  const ThePlayer& player = *ThePlayer::Get();
  const int grade = ReportCard::PeekAtGradeFor(*wreck);
  const int best = player.GetSimpleStat(WreckReport::BestGradeCounter(wreck->BaseWreck->WreckName));
  // Reaching grade 5 or grade 8 for the first time is rewarded without a roll: grade 6 with a best
  // of 3 passes, and so does 8 with a best of 6. Grade 6 with a best of 5 has to go on to the
  // tests below.
  if ((grade > 4 && best < 5) || (grade > 7 && best <= 7)) return true;
  if (grade == 1 || player.GetSimpleStat(Counters::Lifetime(kind.PrimaryTag + Counters::BoxesOpened)) <= 9)
    return false;
  return Helpers::Happens(125 - 3 * Data().CastSinceLastReportCard) && !LessonGates::IsOnOmnirraPrecipice() &&
         best < grade;
}

bool SpecialItems::ShouldAddEventGui(const PullableTemplate& kind) {
  return Data().ActiveEvent == EventControllerForJinglesTwentyOne::Key &&
         Contains(kind.PullableName, "Jingle") && ThePlayer::Get()->GetOmniras() > 0 &&
         Random::Rules().Range(5, 20) < Data().CastSinceLastEventGui;
}

bool SpecialItems::ShouldAddFocus(const PullableTemplate& kind) {
  return kind.EligibleForReportCard &&
         Data().CurrentAdvancementLevel >= LeagueMechanicManager::GetFocusesStartAppearingAtLevel() &&
         1010 - Stat(FilterRequest::FocusFindChance, Data().CastsSinceLastFocus) <
             Random::Rules().Range(1, 1001);
}

std::optional<std::string> SpecialItems::GetCatalogToAdd(const PullableTemplate& kind) {
  if (!kind.EligibleForReportCard || Data().LifetimeCasts < 20 || Data().CastSinceLastCatalog <= 1 ||
      !LessonGates::HasPassedRoomOfRequirement() || LessonGates::IsOnOmnirraPrecipice() ||
      !Helpers::Happens(94))
    return {};
  const ThePlayer& player = *ThePlayer::Get();
  const std::vector<std::string> valid = Database::Get()->GetValidCatalogNames();
  std::vector<std::string> ideal, alsoGood;
  for (const std::string& catalog : valid) {
    const bool isReady = player.IsReadyToBuildSomethingInThisCatalog(catalog);
    if (isReady) alsoGood.push_back(catalog);
    // A catalog is ideal if a claim in it is pending, or if something in it can be built and it
    // has not been in a box since the last reset. One that is ready can stand in both lists.
    if (player.HasPendingClaimForItemInCatalog(catalog) ||
        (isReady && player.GetSimpleStat(SpawnsOf(catalog)) == 0))
      ideal.push_back(catalog);
  }
  // Each list has its own roll, and a list that is empty or loses its roll passes the choice on to
  // the next. If all three fail, the box gets no catalog.
  if (!ideal.empty() && Helpers::Happens(10)) return GetRandom(ideal);
  if (!alsoGood.empty() && Helpers::Happens(90)) return GetRandom(alsoGood);
  if (!valid.empty() && Random::Rules().Range(1, 1000) <= 4) return GetRandom(valid);
  return {};
}

}  // namespace omnira
