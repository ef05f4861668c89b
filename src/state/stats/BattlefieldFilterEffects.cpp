// Bonuses that last, and how the start of the game brings them back.

#include <algorithm>

#include "columns/records/DepthBonuses.h"
#include "engine/scene/Log.h"
#include "foundation/Texts.h"
#include "foundation/definitions/Database.h"
#include "pets/records/LoveProjectTemplate.h"
#include "pets/records/PetTemplate.h"
#include "prestige/records/OmniraCardTemplate.h"
#include "shell/bus/EventPublisher.h"
#include "shell/bus/StringEvents.h"
#include "state/player/FindOwned.h"
#include "state/player/ThePlayer.h"
#include "state/records/Buff.h"
#include "state/records/Counters.h"
#include "state/stats/BattlefieldFilter.h"
#include "state/stats/BuildSpeedHybrid.h"
#include "upgrades/records/DadozudazRules.h"
#include "upgrades/records/UpgradeStatus.h"
#include "upgrades/records/UpgradeTemplate.h"

namespace omnira {

void BattlefieldFilter::DoInitialRegistration() {
  // What lasts comes first and buffs last. Each step replaces or recounts what it finds, so a
  // bonus isn't counted twice.
  RegisterOwned();
  SumStattacos();
  RefreshDadozudazPersistents();
  RefreshTrinkets();

  ThePlayer& player = *ThePlayer::Get();
  // They are for one cast of a map, until the last of its boxes is paid. Here there is none.
  const auto& cast = player.data.UnfinishedCast;
  // A cast that is still flying out and has hooked nothing doesn't count as thrown, so its map
  // bonuses are dropped unless a catch is pending.
  const bool isThrown = cast && (cast->Stage != CastStage::FlyingOut || !cast->Hooked.empty());
  if (!player.data.nPendingCatch && !isThrown)
    for (const auto& [identifier, buff] : player.data.ActiveBuffs)
      if (identifier.starts_with("MapMod")) player.RemoveBuff(identifier);
  // Listeners get the buffs that are left as if they had just come, with null because they replace
  // nothing.
  for (const auto& [identifier, buff] : player.data.ActiveBuffs) BuffRegistered(buff, nullptr);
  player.SyncAccumulators();
  // Last, so that the sums are made from the buffs that remain after the removal above.
  UpdateBuffEffectLookup();
}

void BattlefieldFilter::RegisterOwned() {
  const Database& database = *Database::Get();
  const PlayerData& data = ThePlayer::Get()->data;
  // Reads the first rank of a card and no other. A card that the database doesn't know, or one
  // without ranks, gives no bonus.
  const auto registerFirstRank = [&](const std::string& source, const UpgradeTemplate* card) {
    if (!card || card->Ranks.empty()) return;
    const UpgradeRank& rank = card->Ranks.front();
    RegisterPersistentEffect(source, rank.RankToken, rank.RankTokenValue);
  };

  for (const auto& [name, status] : data.UpgradeStatus)
    if (status == UpgradeStatus::Purchased)
      registerFirstRank(name, FindOwned(database.UpgradeTemplates, name));
  // The prefix keeps sources apart. Within a tag a bonus is known by its source alone, so a
  // research and an upgrade with equal names would replace each other.
  for (const auto& [id, isOwned] : data.ResearchOwned)
    if (isOwned) registerFirstRank("RES-" + PlainText(id), FindOwned(database.ResearchTemplates, id));
  for (const auto& [name, isDone] : data.LoveProjectStatus)
    if (isDone)
      if (const auto* project = FindOwned(database.LoveProjectLookup, name))
        RegisterPersistentEffect(name, project->CardFilterTag, project->CardFilterValue);
  for (const auto& [name, isOwned] : data.OmniraUpgradeStatus)
    if (isOwned)
      if (const auto* card = FindOwned(database.OmniraCardLookup, name))
        RegisterPersistentEffect(name, card->CardFilterTag, card->CardFilterValue);
  // One bonus for all ranks together: rank 3 at 5 per rank is registered as 15, and a higher rank
  // later replaces it.
  for (const auto& [id, rank] : data.TechnologyRanks)
    if (rank != 0)
      if (const auto* technology = FindOwned(database.TechnologyTemplates, id))
        RegisterPersistentEffect("TECH-" + PlainText(id), technology->Rank1Token,
                                 technology->FilterValuePerRank * rank);
}

void BattlefieldFilter::SumStattacos() {
  PlayerData& data = ThePlayer::Get()->data;
  // These totals are kept in the player's data. They start from zero here so that going through
  // the claimed bonuses again doesn't pile them onto the last result.
  data.ProgressiveStatIncomeBonus = 0;
  data.ProgressiveStatTestSpeedBonus = 0;
  for (const auto& [id, isClaimed] : data.ClaimedStattacos)
    if (const auto* bonus = isClaimed ? FindOwned(Database::Get()->StattacoLookup, id) : nullptr)
      DepthBonuses::AddWhatLasts(*bonus);
}

void BattlefieldFilter::RefreshDadozudazPersistents() {
  const PlayerData& data = ThePlayer::Get()->data;
  for (const auto& [id, dadozudaz] : Database::Get()->DadozudazTemplates) {
    const int* rank = data.DadozudazRanks.Find(id);
    if (!rank) continue;
    // Primary and secondary get different sources, so both count even if they feed the same tag.
    // The value is for the whole rank, which is why this can run again after a rank has changed.
    const std::string source = dadozudaz->UpgradeName + "-Primary";
    const double value = DadozudazRules::GetDadozudazFilterValueForRank(*dadozudaz, *rank);
    RegisterPersistentEffect(source, dadozudaz->Rank1Token, value);
    Log::Info("regging " + source + ">" + dadozudaz->Rank1Token + ">" + PlainText(*rank) + " >>> " +
              PlainText(value));
    if (!dadozudaz->DadozudazSecondaryFilterTag.empty())
      RegisterPersistentEffect(dadozudaz->UpgradeName + "-Secondary", dadozudaz->DadozudazSecondaryFilterTag,
                               DadozudazRules::GetSecondaryDadozudazFilterValueForRank(*dadozudaz, *rank));
  }
}

void BattlefieldFilter::RefreshTrinkets() {
  // Leads from the name of a trinket to its pet. A pet whose first item is Apple owns
  // Apple-BronzeTrinket, Apple-SilverTrinket and so on.
  Database::Lookup<std::string, PetTemplate> petsByTrinket;
  for (const auto& [name, pet] : Database::Get()->PetLookup)
    for (const char* metal : {"Bronze", "Silver", "Gold", "Platinum"})
      petsByTrinket.Set(pet->GeneratorFirstItem + "-" + metal + "Trinket", pet);

  // Counted from nothing each time. Ten trinkets of one metal are one kind, so a pet gets to 4 at
  // most through its own item.
  TrinketsOwnedForPet.Clear();
  for (const auto& [trinket, count] : ThePlayer::Get()->data.TrinketInventory)
    if (count > 0)
      if (const PetTemplate* pet = FindOwned(petsByTrinket, trinket)) ++TrinketsOwnedForPet[pet->PetName];
  // The bonus grows with the square of the kinds: 1 gives a multiplier of 1.25, 2 give 2, 3 give
  // 3.25 and 4 give 5.
  for (const auto& [pet, kinds] : TrinketsOwnedForPet)
    RegisterPersistentEffect(pet + "-TrinketBonus", pet + "GeneratorOutputMulti", 1 + 0.25 * kinds * kinds);
}

void BattlefieldFilter::RegisterPersistentEffect(std::string_view source, std::string_view tag,
                                                 double value) {
  StatTag& fed = tags_[tag];
  // Found by source within this tag, so one source may feed several tags, with one value in each.
  const auto known = std::ranges::find(fed.Effects, source, &BattlefieldEffect::EffectSource);
  if (known != fed.Effects.end())
    known->EffectValue = value;
  else
    fed.Effects.push_back({std::string(source), std::string(tag), value});
  // Added up anew instead of adjusted by the difference, so rounding errors don't gather over many
  // replacements.
  fed.EffectSum = 0;
  for (const BattlefieldEffect& effect : fed.Effects) fed.EffectSum += effect.EffectValue;
  ++changes_;

  // From here on others may ask for values, so the sum and the change counter have to be right by
  // now.
  if (Contains(tag, "SpawnWeight")) Database::Get()->DoPostBattlefieldFilterAugments();
  DoEventChecks(tag);
  UpdateMaximums(tag);
}

void BattlefieldFilter::DoEventChecks(std::string_view tag) {
  EventPublisher& events = *EventPublisher::Get();
  // Goes by parts of the tag's name, and one tag may fire several events. A new tag that should
  // refresh a display must contain one of these words.
  if (Contains(tag, "PetBonusCapacity")) events.FireSimpleStringEvent(StringEvents::PetCapacityChanged);
  if (Contains(tag, "Generator") || Contains(tag, "GenerationSpeed")) events.FireGeneratorChanged();
  if (Contains(tag, "GenericUpgradeCost")) events.FireUpgradeCostsChanged();
}

void BattlefieldFilter::UpdateMaximums(std::string_view tag) {
  // Called for what it does on the side: it records the best flight speed. The result isn't
  // needed.
  if (Contains(tag, "FlightSpeed")) AdvancedFilterFlightSpeed();
  if (!Contains(tag, "BuildSpeed")) return;
  ThePlayer& player = *ThePlayer::Get();
  // The tag for hybrids contains BuildSpeed too, so both records are renewed when either the speed
  // or the number of hybrids changes.
  double speed = SimpleFilter(FilterRequest::CatalogBuildSpeed, 1.0);
  player.RegisterMaximumDoubleStat(Counters::LifetimeBestBuildSpeed, speed);
  // Multiplies once per hybrid level, after the plain record is taken. It uses EffectiveSpeed,
  // whereas UpdateCachedBuildSpeed uses Speed for the value in play.
  for (int level = SimpleFilter(FilterRequest::BuildSpeedHybrids, 0); level > 0; --level)
    speed *= BuildSpeedHybrid::EffectiveSpeed;
  player.RegisterMaximumDoubleStat(Counters::LifetimeBestEffectiveBuildSpeed, speed);
}

}  // namespace omnira
