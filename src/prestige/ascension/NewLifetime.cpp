/*
 * Works out what an ended lifetime passes on to the next one and puts it into words for the
 * player. From starts with a fresh player, copies some fields whole, carries others over in
 * reduced form, and then sets cards, trinkets and ascension figures on top, so later steps win
 * over earlier ones. The old record is only read. The Describe functions share their helpers with
 * From for multiplier, tribute and owned cards, so a rule changed there changes both the promise
 * and the result.
 */
#include "prestige/ascension/NewLifetime.h"

#include <algorithm>
#include <cmath>
#include <exception>
#include <vector>

#include "engine/scene/Log.h"
#include "engine/store/Json.h"
#include "events/season/EventControllerForJinglesTwentyOne.h"
#include "foundation/Helpers.h"
#include "foundation/Numbers.h"
#include "foundation/Texts.h"
#include "foundation/definitions/Database.h"
#include "missions/records/MotdGrant.h"
#include "pets/records/PetStatus.h"
#include "prestige/records/OmniraCardTemplate.h"
#include "state/player/ThePlayer.h"
#include "state/records/Counters.h"
#include "state/saves/SaveGameManager.h"
#include "upgrades/records/UpgradeStatus.h"
#include "upgrades/records/UpgradeTemplate.h"

namespace omnira::NewLifetime {
namespace {

// From and DescribeGains compare a tier with this word to leave the tribute out, so
// GetTributeTierFor must answer with exactly this.
constexpr std::string_view NoTribute = "None";
constexpr const char* WelcomeCards[] = {"Rappatappa", "Mobius Strip", "Cookie Jar", "Chance"};

int BestLevel(const PlayerData& player) {
  return player.SimpleStatCounters.Get(Counters::LifetimeBestIslandLevelReached);
}

std::vector<std::string> OwnedRaraCards(const PlayerData& player) {
  std::vector<std::string> names;
  // Walks the database rather than the player's statuses, because the template tells the type of a
  // card. A card without a status reads as NeverDiscovered and drops out.
  for (const auto& [name, card] : Database::Get()->UpgradeTemplates) {
    const UpgradeStatus status = player.UpgradeStatus.Get(name, UpgradeStatus::NeverDiscovered);
    if (card->UpgradeCardType == CardType::Rara && status == UpgradeStatus::Purchased) names.push_back(name);
  }
  return names;
}

// They come back bit by bit in the new lifetime.
void PutIntoRecovery(const PlayerData& old, PlayerData& fresh) {
  for (const std::string& name : OwnedRaraCards(old))
    fresh.UpgradeStatus.Set(name, UpgradeStatus::OwnedButInRecovery);
  // The better of the active rank and the one in recovery is carried: rank 2 with a recovery rank
  // of 5 gives 5. Where both are 0, nothing is written.
  for (const auto& [id, rank] : old.DadozudazRanks)
    if (const int best = std::max(rank, old.DadozudazRecoveryRanks.Get(id)); best > 0)
      fresh.DadozudazRecoveryRanks.Set(id, best);
}

// Of each pet only the Excel mark passes over, on an otherwise fresh status. Pets that the
// database doesn't list are skipped. The count at the end is copied as it stands, not counted
// anew.
void KeepExcelPets(const PlayerData& old, PlayerData& fresh) {
  for (const auto& [name, status] : old.PetStatuses) {
    if (!status->IsExcel || !Database::Get()->PetLookup.Has(name)) continue;
    auto& kept = fresh.PetStatuses[name];
    if (!kept) kept = ThePlayer::GenerateFreshPetStatus(name);
    kept->IsExcel = true;
  }
  if (const int* count = old.SimpleStatCounters.Find(Counters::LifetimeExcelPetCount))
    fresh.SimpleStatCounters.Set(Counters::LifetimeExcelPetCount, *count);
}

void KeepWhole(const PlayerData& old, PlayerData& fresh) {
  // Folds over pointers to members, so a further field is kept by naming it in one of the calls
  // below. Fields not named stay as the fresh player has them, unless another step of From sets
  // them.
  const auto keep = [&](auto... fields) { ((fresh.*fields = old.*fields), ...); };
  keep(&PlayerData::BankedTickets, &PlayerData::TicketMachineLevel, &PlayerData::TicketMachineContents,
       &PlayerData::GiftedTicketMachines, &PlayerData::MaybeLegacyCapacityBoost,
       &PlayerData::MaybeLegacyTMBoostFactor);
  keep(&PlayerData::TutorialsViewed, &PlayerData::TributeTiers, &PlayerData::OutfitInventory);
  keep(&PlayerData::ActiveEvent, &PlayerData::CommonQuestPointer, &PlayerData::UncommonQuestPointer,
       &PlayerData::RareQuestPointer, &PlayerData::EventQuestLookup, &PlayerData::CurrentEventXP,
       &PlayerData::LastEventTierClaimed, &PlayerData::HiddenObjectsFound, &PlayerData::OwnedJingle,
       &PlayerData::JingleShoppePurchases, &PlayerData::JingleIncomeMultiplier,
       &PlayerData::hasEventPassForThisEvent);
}

}  // namespace

// Flat at 1.1 up to level 13. From 14 on it is a tenth of the level plus a power that is tiny at
// first and then takes over: level 14 gives 1.4 + 0.000012, level 23 gives 2.3 + about 2.51, so
// 4.81.
double GetIncomeMultiplierForLevel(int currentLevel) {
  if (currentLevel < 14) return 1.1;
  return currentLevel / 10.0 + (std::pow(currentLevel - 13, 5.4) + 0.2) / 100000;
}

// With an old multiplier of 1.4, level 23 gives 4.81 / 1.4, about 3.44, while level 10 gives 1.1 /
// 1.4, which is raised to 1. The old multiplier is the divisor and must not be 0.
double GetIncomeMultiplierDiff(const PlayerData& old) {
  return std::max(1.0, GetIncomeMultiplierForLevel(BestLevel(old)) / old.CurrentAscensionIncomeMultiplier);
}

// Only the first league has tributes, and only from level 13: 13 to 15 is Gold, 16 to 20 Platinum,
// 21 and up Diamond.
std::string GetTributeTierFor(std::string_view pdLeague, int currentLevel) {
  if (pdLeague != Helpers::FirstLeague || currentLevel <= 12) return std::string(NoTribute);
  return currentLevel > 20 ? "Diamond" : currentLevel > 15 ? "Platinum" : "Gold";
}

// Two, and one more for each threshold reached: level 21 gives 2, 22 gives 3, 27 gives 4 and 29
// gives 5. From takes the heirlooms as they are given, so its caller has to keep to this number.
int CarryOversAllowed(const PlayerData& old) {
  constexpr int LevelsWithOneMore[] = {22, 27, 29};
  return 2 +
         int(std::ranges::count_if(LevelsWithOneMore, [&](int level) { return BestLevel(old) >= level; }));
}

std::string DescribeGains(const PlayerData& old) {
  std::string lines;
  if (old.League == Helpers::FirstLeague) lines += "- Access To The Idol\n";
  if (const double factor = GetIncomeMultiplierDiff(old); factor > 1)
    lines += "- " + PlainText(RoundToPlaces(factor, 2)) + "x <style=GoldRate>Income</style>\n";
  // Counts the cards that need a league beyond the old one.
  const auto newCards = std::ranges::count_if(Database::Get()->OmniraCardLookup, [&](const auto& entry) {
    return entry.second->AvailableAtOrAfterLeague > Helpers::GetNumberForLeague(old.League);
  });
  if (newCards > 0)
    lines += "- " + PlainText(newCards) + " new <style=Omnira>Omnira</style> Upgrades Unlocked\n";
  if (const std::string tier = GetTributeTierFor(old.League, BestLevel(old)); tier != NoTribute)
    lines += "- A " + tier + " " + old.League + " Tribute on your Island commemorating your success\n";
  return lines;
}

std::string DescribeKept(const PlayerData& old) {
  std::string lines;
  const auto upgrades =
      std::ssize(OwnedRaraCards(old)) +
      std::ranges::count_if(old.DadozudazRanks, [](auto& entry) { return entry.second > 0; });
  if (upgrades > 0)
    lines += "- Your " + PlainText(upgrades) + " Upgrade" + PluralS(upgrades) + " from Radozi\n";
  if (const int excels = old.SimpleStatCounters.Get(Counters::LifetimeExcelPetCount); excels > 0)
    lines += "- Your " + PlainText(excels) + " Excel Pet Upgrade" + PluralS(excels) + "\n";
  lines += "- Your <style=Ticket>" + PlainText(old.BankedTickets) + "</style> Tickets\n";
  lines += "- Your Level " + PlainText(old.TicketMachineLevel) + " <style=Ticket>Ticket Machine</style>\n";
  return lines + "- " + PlainText(CarryOversAllowed(old)) + " Lifetime Cards of your choice\n";
}

PlayerData From(const PlayerData& old, std::span<const UpgradeTemplate* const> heirlooms) {
  PlayerData fresh = ThePlayer::GenerateFreshPlayer();
  // Must come before the tribute is set further down: it replaces TributeTiers as a whole and
  // would wipe out the new entry.
  KeepWhole(old, fresh);
  PutIntoRecovery(old, fresh);
  KeepExcelPets(old, fresh);
  MotdGrant::CarryOverLetters(old, fresh);
  EventControllerForJinglesTwentyOne::CarryIntoNewLifetime(old, fresh);
  // Runs after PutIntoRecovery, so a card put into recovery there that is also a welcome card or
  // an heirloom ends up Purchased.
  for (const char* name : WelcomeCards) fresh.UpgradeStatus.Set(name, UpgradeStatus::Purchased);
  for (const UpgradeTemplate* card : heirlooms)
    fresh.UpgradeStatus.Set(card->UpgradeName, UpgradeStatus::Purchased);
  for (const auto& [name, count] : old.TrinketInventory)
    if (Contains(name, "Gold") || Contains(name, "Platinum")) fresh.TrinketInventory.Set(name, count);

  // Takes the larger value, so the multiplier never falls: level 10 with an old 1.4 keeps 1.4,
  // which is the case where GetIncomeMultiplierDiff answers 1.
  fresh.CurrentAscensionIncomeMultiplier =
      std::max(GetIncomeMultiplierForLevel(BestLevel(old)), old.CurrentAscensionIncomeMultiplier);
  fresh.timesAscended = old.timesAscended + 1;
  // 300 casts from before and 50 in the ended lifetime make 350.
  fresh.CastsInPreviousAscensions = old.CastsInPreviousAscensions + old.LifetimeCasts;
  if (const std::string tier = GetTributeTierFor(old.League, BestLevel(old)); tier != NoTribute)
    fresh.TributeTiers.Set(old.League, tier);
  return fresh;
}

void Archive(const PlayerData& old) {
  try {
    // The old count goes into the name, so each ended lifetime gets a name of its own; the first,
    // with 0 ascensions behind it, ends in EndOfAscension0. ToJson stands inside the try as well,
    // so a standard exception from it also ends as a warning.
    SaveGameManager::CustomSave(old.id + ".EndOfAscension" + std::to_string(old.timesAscended), ToJson(old));
  } catch (const std::exception& error) {
    Log::Warning(std::string("The ended lifetime could not be archived: ") + error.what());
  }
}

}  // namespace omnira::NewLifetime
