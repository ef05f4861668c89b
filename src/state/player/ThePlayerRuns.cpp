/*
 * Builds the record a player starts with and turns a finished run into the next one.
 * `DoPrestigeResets` is the main path: it settles what is owed, makes a fresh player, copies over
 * what lasts from the old `data`, sets the start values of a later run and puts the new record in
 * place of the old one. What is not copied falls back to the fresh player's value, so a member
 * that is to last has to be named in a carry function. Those functions need `data` to still hold
 * the old run, and a value set after them wins over the carried one.
 */
#include <algorithm>
#include <utility>

#include "columns/records/StattacoDefinition.h"
#include "focus/records/FocusItem.h"
#include "foundation/definitions/Database.h"
#include "missions/records/MessageIdentity.h"
#include "missions/records/MotdGrant.h"
#include "pets/records/EggOnShow.h"
#include "pets/records/HardpointDefinition.h"
#include "pets/records/PetStatus.h"
#include "state/player/FindOwned.h"
#include "state/player/PendingGains.h"
#include "state/player/ThePlayer.h"
#include "state/records/Buff.h"
#include "state/records/BuffIdentifiers.h"
#include "state/records/Counters.h"
#include "state/stats/BattlefieldFilter.h"
#include "state/stats/Stat.h"
#include "upgrades/records/UpgradeStatus.h"
#include "upgrades/records/UpgradeTemplate.h"

// How a run begins: the first one, and those after an Omnira reset.
namespace omnira {

namespace {

// A player gets a copy of these numbers under the names of the kinds, and that copy is saved. A
// change here does not alter it until `InitMessageBLPS` runs again.
const OrderedMap<MessageIdentity, int> MessageBLPBaseValues{
    {MessageIdentity::PetMission, 150},
    {MessageIdentity::VevuriConstruction, 50},
    {MessageIdentity::ZivodezAd, 50},
    {MessageIdentity::ReravPrestige, 5},
    {MessageIdentity::ZuridarPerformanceGoal, 150},
    {MessageIdentity::ZazudevodUnconditionalGift, 25},
    {MessageIdentity::ZazezuPerformanceGoal, 150},
    {MessageIdentity::VarazerodDeliverXInstantReward, 100},
};

// Only the first run begins at this mark. At a reset the points of the run are set to 0 and the
// lifetime number is the carried one.
constexpr double FirstOmniraMark = 124;

struct FirstPet {
  std::string_view Name, Goaler;
};
// Each of these gets an entry in `PetStatuses` with its first goaler. At a reset, the carried
// entry of the same name replaces it.
constexpr FirstPet FirstPets[] = {{"Egghog", "BestSingleValue"},
                                  {"Cattenball", "TouchPowerOverX"},
                                  {"Bluesky", "BuyLimitBreak"},
                                  {"Ancient", "ReachBiome"}};

// `match` counts from 0 in the list that the database gives for this start of a name, so
// `RollMod("touch power", 1)` takes the second. The list has to be long enough for the index.
RolledFocusMod RollMod(std::string_view nameStart, int match = 0) {
  return RolledFocusMod::RollFromTemplate(
      *Database::Get()->GetFocusModsStartWithThisName(nameStart).at(match));
}

std::shared_ptr<FocusItem> MakeStartingFocus(FocusSlot slot, FocusVariety variety,
                                             std::vector<RolledFocusMod> mods) {
  FocusItem focus{.Slot = slot, .Variety = variety, .FocusQuality = 1, .ItemLevel = 10};
  // The rarity is the number of mods, so two mods give class 2 and three give class 3. It has to
  // be read before the next line moves `mods` away.
  focus.RarityAndHenceInferredModCount = static_cast<RarityClass>(mods.size());
  focus.RolledMods = std::move(mods);
  return std::make_shared<FocusItem>(std::move(focus));
}

// Pets keep what they learned and leave the island.
std::shared_ptr<PetStatus> CarryOver(const PetStatus& old) {
  // Members that are not named below keep the defaults of a new `PetStatus`, `VisitTimeRemaining`
  // among them. A member that is to outlast a reset has to join the list.
  PetStatus status;
  // Takes pointers to members and assigns them one by one, so naming a member once is enough to
  // copy it.
  const auto carry = [&](auto... fields) { ((status.*fields = old.*fields), ...); };
  carry(&PetStatus::PrimaryGeneratorCount, &PetStatus::SecondaryGeneratorCount, &PetStatus::CurrentLove,
        &PetStatus::ActiveLoveLevel, &PetStatus::IsExcel, &PetStatus::Discovered,
        &PetStatus::FoodAffinityLevels, &PetStatus::ToyAffinityLevels, &PetStatus::DiscoveredLoveLevels,
        &PetStatus::PrimaryGeneratorPrestiges, &PetStatus::SecondaryGeneratorPrestiges,
        &PetStatus::TimesHatched, &PetStatus::CurrentGoaler, &PetStatus::CurrentGoalerIncrements,
        &PetStatus::CurrentGoalerLevel);
  return std::make_shared<PetStatus>(std::move(status));
}

// What lasts as a whole.
void CarryOverFields(const PlayerData& old, PlayerData& next) {
  // Maps are copied, but the pointers in them are shared: focuses and event quests are the same
  // objects in both records until the old one is gone.
  const auto carry = [&](auto... fields) { ((next.*fields = old.*fields), ...); };
  carry(&PlayerData::id, &PlayerData::LastSaveTime, &PlayerData::IsDebugSave, &PlayerData::League);
  carry(&PlayerData::LifetimeCasts, &PlayerData::LifetimeGoldEarned, &PlayerData::CastsInPreviousAscensions,
        &PlayerData::timesAscended, &PlayerData::LastAscensionAtIslandLevel,
        &PlayerData::CurrentAscensionIncomeMultiplier, &PlayerData::TributeTiers);
  carry(&PlayerData::BankedOmniraPoints, &PlayerData::OmniraPointsAtLastAscension,
        &PlayerData::LifetimeOmniraPointGainEvents, &PlayerData::OmniraUpgradeStatus);
  carry(&PlayerData::BankedTickets, &PlayerData::BankedDust, &PlayerData::GiftedTicketMachines,
        &PlayerData::TicketMachineLevel, &PlayerData::TicketMachineContents,
        &PlayerData::MaybeLegacyCapacityBoost, &PlayerData::MaybeLegacyTMBoostFactor);
  carry(&PlayerData::TutorialsViewed, &PlayerData::TimeSinceLastGoldenReminderRequest,
        &PlayerData::MessagesViewed, &PlayerData::ProcessedMotds, &PlayerData::CheevStati,
        &PlayerData::ClaimedIslandLevelUpIntermeidates);
  carry(&PlayerData::Inventory, &PlayerData::ComboInventory, &PlayerData::DadozudazRanks,
        &PlayerData::DadozudazRecoveryRanks);
  // The whole map is assigned, so the player's own focuses take the place of the fresh player's
  // three.
  carry(&PlayerData::FocusInventorySlots, &PlayerData::FocusInventoryBonusSlotCount,
        &PlayerData::IdolCooldown);
  carry(&PlayerData::PlayerHardpoints, &PlayerData::HighestIslandDevelopmentPurchased,
        &PlayerData::EggsOnShow, &PlayerData::PetTeamStati, &PlayerData::TrinketInventory,
        &PlayerData::OutfitInventory, &PlayerData::FavouritePet1, &PlayerData::FavouritePet2,
        &PlayerData::FavouritePet3);
  carry(&PlayerData::ActiveEvent, &PlayerData::EventQuestLookup, &PlayerData::CurrentEventXP,
        &PlayerData::LastEventTierClaimed, &PlayerData::hasEventPassForThisEvent,
        &PlayerData::HiddenObjectsFound, &PlayerData::CommonQuestPointer, &PlayerData::UncommonQuestPointer,
        &PlayerData::RareQuestPointer, &PlayerData::OwnedJingle, &PlayerData::JingleShoppePurchases,
        &PlayerData::JingleIncomeMultiplier);
}

// Of buffs, cards and depth bonuses only some last.
void CarryOverOwned(const PlayerData& old, PlayerData& next) {
  // Without this stat, a `TrailCollector` buff needs its own `PersistThroughOmnira` to last, like
  // the others.
  const bool keepsTrail = Stat(FilterRequest::TrailOmniraPersist) >= 1;
  // The buff itself is passed on, not a new one, so it goes on with the casts or seconds it had
  // left.
  for (const auto& [identifier, buff] : old.ActiveBuffs)
    if (buff->PersistThroughOmnira || (keepsTrail && buff->BuffIdentifier == BuffIdentifiers::TrailCollector))
      next.ActiveBuffs.Set(identifier, buff);
  // A card that the database does not know is kept in whatever status it has. A known one must be
  // above `Standard` and owned; one that is in recovery counts as owned.
  for (const auto& [name, status] : old.UpgradeStatus) {
    const auto* card = FindOwned(Database::Get()->UpgradeTemplates, name);
    const bool isOwned = status == UpgradeStatus::Purchased || status == UpgradeStatus::OwnedButInRecovery;
    if (!card || (card->UpgradeCardType > CardType::Standard && isOwned))
      next.UpgradeStatus.Set(name, status);
  }
  // Claims on `FlatGold` last, and so do those on identifiers that the database does not know.
  for (const auto& [id, isClaimed] : old.ClaimedStattacos) {
    const auto* stattaco = FindOwned(Database::Get()->StattacoLookup, id);
    if (!stattaco || stattaco->Identity == StattacoDefinition::FlatGold) next.ClaimedStattacos.Set(id, true);
  }
}

template <class Numbers>
void CarryOverLifetime(const Numbers& old, Numbers& next) {
  // The test is on the start of the name. For `StringStatCounters` that is the outer name, and its
  // inner map goes along whole.
  for (const auto& [name, value] : old)
    if (name.starts_with(Counters::LifetimePrefix)) next.Set(name, value);
}

// They are percentages, each of which stands for a factor. A part of that factor is kept, up to a cap.
void CarryOverAccumulators(const PlayerData& old, PlayerData& next) {
  const double proportion = Stat(FilterRequest::AccumulatorCarryOverProportion) / 100.0;
  // The cap is given as a factor and turned into percent: a cap of 3 allows 200.
  const double most = 100.0 * Stat(FilterRequest::AccumulatorCarryOverCap) - 100;
  // Leaves the fresh zeros alone. Without this line the lower bound below would give 1 percent
  // even when nothing is to be kept.
  if (proportion <= 0) return;
  // With a proportion of 0.1 and 900 percent, the factor is 900 / 100 + 1 = 10, and 0.1 * 10 * 100
  // = 100 percent are kept. A cap of 1.5 would cut that to 50. The lower bound of 1 comes last and
  // wins over a smaller cap.
  for (const auto total : {&PlayerData::AccumulatorItemValue, &PlayerData::AccumulatorBuildSpeed,
                           &PlayerData::AccumulatorTouchPower})
    next.*total = std::max(1.0, std::min(proportion * (old.*total / 100 + 1) * 100, most));
}

void Visit(PlayerData& player, std::string_view petName) {
  constexpr float VisitSeconds = 600;
  // The time is set, not added, so a pet named twice still stays 600 seconds. A name without an
  // entry is passed over.
  if (const auto* status = player.PetStatuses.Find(petName)) (*status)->VisitTimeRemaining = VisitSeconds;
}

}  // namespace

void ThePlayer::ResetBLPValues() {
  // Cleared first, so that numbers that have changed since, and kinds that are not in the table,
  // do not stay behind.
  data.MessageBLPS.Clear();
  InitMessageBLPS(data);
}

void ThePlayer::InitMessageBLPS(PlayerData& dat) {
  for (const auto& [kind, weight] : MessageBLPBaseValues) dat.MessageBLPS.Add(KeyText(kind), weight);
}

// Serves a new player and, as the base for the carry functions, each reset. `DoPrestigeResets`
// then overrides the values that are meant for a first run only.
PlayerData ThePlayer::GenerateFreshPlayer() {
  PlayerData player;
  player.DoNonDeserializedConstruct();
  // The constructor has set `GenesisTime` to now, so the three dates start out equal.
  player.LastSaveTime = player.RealALStartDate = player.GenesisTime;
  player.ActualOmniraPointsEarnedThisPrestige = FirstOmniraMark;
  player.LifetimeOmniraPointGainEvents = FirstOmniraMark;
  player.HabitatLevels = {{HabitatType::Park, 1}};
  player.CastsSinceLastRara = 3;
  player.SimpleStatCounters = {{Counters::PullsSinceLastBoss, 99}, {Counters::IslandLevelReached, 1}};
  player.SimpleDoubleCounters = {{Counters::GoldBankedThisPrestige, 0},
                                 {Counters::GoldSpentThisPrestige, 0},
                                 {Counters::IslandPointsGainedThisPrestige, 1200},
                                 {"GoldBankedTotal", 0}};
  player.NextGoldenHookTime = DateTime::Local(1985, 1, 1);  // long due
  InitMessageBLPS(player);
  for (const auto& [name, goaler] : FirstPets)
    player.PetStatuses.Add(name, std::make_shared<PetStatus>())->CurrentGoaler = goaler;
  // Slots count from 1, so the three focuses lie in 1, 2 and 3.
  for (int slot = 1; auto& focus : GenerateStartingFocuses()) player.FocusInventorySlots.Set(slot++, focus);
  return player;
}

std::vector<std::shared_ptr<FocusItem>> ThePlayer::GenerateStartingFocuses() {
  return {MakeStartingFocus(FocusSlot::Heart, FocusVariety::Crystal, {RollMod("Candy1"), RollMod("Space1")}),
          MakeStartingFocus(FocusSlot::Heart, FocusVariety::Charm,
                            {RollMod("Instabuild"), RollMod("basic lovegen")}),
          MakeStartingFocus(FocusSlot::Action, FocusVariety::Charm,
                            {RollMod("distance"), RollMod("touch power", 1), RollMod("CoinClutch")})};
}

// The next record is built beside the old one, and `data` is replaced in one step at the end.
// Until then each carry function and each `Stat` call still works with the old run in place.
void ThePlayer::DoPrestigeResets() {
  // `OwedGains` is not carried over, so what is owed has to be paid while the old run can still
  // receive it.
  PendingGains::Get()->PayAll();
  RunEnded();
  PlayerData next = GenerateFreshPlayer();
  CarryOverFields(data, next);
  CarryOverOwned(data, next);
  CarryOverAccumulators(data, next);
  MotdGrant::CarryOverLetters(data, next);
  CarryOverLifetime(data.SimpleStatCounters, next.SimpleStatCounters);
  CarryOverLifetime(data.SimpleDoubleCounters, next.SimpleDoubleCounters);
  CarryOverLifetime(data.StringStatCounters, next.StringStatCounters);
  // A pet that both records know gets the carried status. One of the first pets that the old
  // record lacks keeps its fresh entry.
  for (const auto& [name, status] : data.PetStatuses) next.PetStatuses.Set(name, CarryOver(*status));
  // Comes after the pets were carried over, since `CarryOver` does not take the visit time along
  // and `Set` puts in new objects.
  for (const std::string& pet :
       {std::string("Egghog"), next.FavouritePet1, next.FavouritePet2, next.FavouritePet3})
    Visit(next, pet);

  // Has to follow `CarryOverLifetime`, which would otherwise write the old count over it: 4 resets
  // so far become 5.
  ++next.SimpleStatCounters[Counters::LifetimeOmnirasPerformed];
  // From here on the head start of a first run is taken back: 1200 island points and the 124 of
  // `FirstOmniraMark` become 0.
  next.SimpleDoubleCounters.Set(Counters::IslandPointsGainedThisPrestige, 0);
  next.ActualOmniraPointsEarnedThisPrestige = 0;
  next.BankedGold = Stat(FilterRequest::GoldHeadStart);
  next.ReravPrestigeCooldown = 3600;
  // A mark on the lifetime count, which goes on: after 500 casts it is 530.
  next.NextForcedRerav = data.LifetimeCasts + 30;

  data = std::move(next);
  Flush();
}

}  // namespace omnira
