/*
 * Counts what the player owns at one moment and names what changed between two such counts. Now()
 * copies the live player data into amounts by name and keeps the kinds of the active letters
 * beside them. Since() is asked of the later count, with the earlier one as its argument, and
 * turns each difference that matters into a phrase such as "less tickets". Both counts get their
 * names from the one list in Now(), which is what lets Since() look them up without a check.
 */
#include "scenes/Holdings.h"

#include <algorithm>

#include "missions/records/MessageBase.h"
#include "pets/records/FurnitureStatus.h"
#include "pets/records/PetStatus.h"
#include "pets/records/PetTeamTemplate.h"
#include "prestige/records/CheevoTemplate.h"
#include "state/player/ThePlayer.h"
#include "upgrades/records/UpgradeStatus.h"

namespace omnira {
namespace {

constexpr std::string_view ComingByThemselves[] = {"gold", "jingle", "items", "Omnira points"};

template <class Map, class Count>
double Sum(const Map& entries, Count count) {
  double sum = 0;
  // A bool adds 1 or 0, so a condition passed as count gives the number of entries that meet it.
  // An empty map gives 0.
  for (const auto& [key, value] : entries) sum += double(count(value));
  return sum;
}

template <class Map>
double Sum(const Map& entries) {
  return Sum(entries, std::identity());
}

}  // namespace

Holdings Holdings::Now() {
  const PlayerData& data = ThePlayer::Get()->data;
  Holdings now;
  now.amounts_ = {
      {"gold", data.BankedGold},
      {"tickets", data.BankedTickets},
      {"dust", data.BankedDust},
      {"jingle", data.OwnedJingle},
      {"research", data.BankedResearch},
      {"enchantment points", data.TechnologyPoints},
      {"Omnira points", data.BankedOmniraPoints},
      {"quests", bool(data.ActiveQuest)},
      {"maps", data.MapStack.size()},
      {"items", Sum(data.Inventory)},
      {"cards", Sum(data.UpgradeStatus, [](UpgradeStatus card) { return card == UpgradeStatus::Purchased; })},
      {"Omnira cards", Sum(data.OmniraUpgradeStatus)},
      {"launcher ranks", data.LauncherQuality},
      {"island levels", data.CurrentAdvancementLevel},
      {"machine levels", data.TicketMachineLevel},
      {"enchantments", Sum(data.TechnologyRanks)},
      {"dadozudaz", Sum(data.DadozudazRanks)},
      {"achievements", Sum(data.CheevStati, [](CheevStatus each) { return each == CheevStatus::Claimed; })},
      {"teams", Sum(data.PetTeamStati, [](PetTeamStatus each) { return each == PetTeamStatus::Claimed; })},
      {"focuses", Sum(data.FocusInventorySlots, [](const auto& focus) { return bool(focus); })},
      {"furniture",
       Sum(data.FurnitureStatus, [](const auto& each) { return each->FurnitureDevelopmentLevel; })},
      {"hatchings", Sum(data.PetStatuses, [](const auto& pet) { return pet->TimesHatched; })},
      {"droppers",
       Sum(data.PetStatuses,
           [](const auto& pet) { return pet->PrimaryGeneratorCount + pet->SecondaryGeneratorCount; })},
      {"pet levels", Sum(data.PetStatuses, [](const auto& pet) { return pet->ActiveLoveLevel; })},
      {"Excel pets", Sum(data.PetStatuses, [](const auto& pet) { return pet->IsExcel; })},
      {"projects", data.ProjectsInProgress.size()},
      {"gifts of the season", Sum(data.JingleShoppePurchases)},
  };
  for (const auto& letter : data.ActiveMessages) now.letters_.insert(int(letter->identity));
  return now;
}

Holdings::Changes Holdings::Since(const Holdings& earlier) const {
  Changes changes;
  for (const auto& [name, amount] : amounts_) {
    const double before = earlier.amounts_.at(name);
    // Gold is left out here and in ComingByThemselves, so it is reported in neither direction. The
    // others listed there are still reported when they shrink.
    if (amount < before && name != "gold") changes.insert("less " + name);
    if (amount > before && std::ranges::count(ComingByThemselves, name) == 0) changes.insert("more " + name);
  }
  // Compares kind by kind with repeats: letters {2, 2} followed by {2, 5} give "less letters"
  // although there are two both times. New letters alone give nothing.
  if (!std::ranges::includes(letters_, earlier.letters_)) changes.insert("less letters");
  return changes;
}

}  // namespace omnira
