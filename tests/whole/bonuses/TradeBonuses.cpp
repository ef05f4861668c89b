/*
 * Measures what bonuses do to prices, rewards and offers: enchantments, omniras, levels, the
 * merchant and the mailbox. Gains are found by clearing the counters in the player's data, letting
 * the game earn or spend a fixed sum and reading the counter again. Prices are asked for directly,
 * and matters of chance are summed over ActingBonus::Tries rounds. The table pairs each bonus with
 * its measure and the direction it must take.
 */
#include <algorithm>

#include "foundation/definitions/Database.h"
#include "foundation/definitions/PotionTemplate.h"
#include "missions/mailbox/LetterTerms.h"
#include "missions/mailbox/TaskLetters.h"
#include "missions/records/MessageBase.h"
#include "prestige/levels/LevelUp.h"
#include "prestige/reset/OmniraOffer.h"
#include "state/player/ThePlayer.h"
#include "state/stats/BattlefieldFilter.h"
#include "upgrades/enchantments/EnchantmentRules.h"
#include "upgrades/merchant/RaraOffer.h"
#include "whole/bonuses/ActingBonus.h"

namespace omnira {
namespace {

using enum Promise;

PlayerData& Data() {
  return ThePlayer::Get()->data;
}

BattlefieldFilter& Stats() {
  return *BattlefieldFilter::Get();
}

// The points start from zero, so what is returned comes from this spending alone. The bank is
// filled with exactly the sum that is then removed, whatever it held before.
double EnchantmentPointsForSpending() {
  Data().TechnologyPoints = 0;
  Data().BankedGold = 1e6;
  ThePlayer::Get()->RemoveBankedGold(1e6, true);
  return Data().TechnologyPoints;
}

// Any enchantment will do as long as it is the same one each time, so the first is taken. The
// templates must be loaded and not empty.
double CostOfAnEnchantment() {
  return EnchantmentRules::Cost(*Database::Get()->TechnologyTemplates.begin()->second);
}

// Lifetime gold and the count of gain events are cleared along with the points, so that each call
// earns its 1e9 from the same starting place and not on top of what earlier calls earned.
double OmnirasForEarning() {
  Data().LifetimeGoldEarned = Data().LifetimeOmniraPointGainEvents = 0;
  Data().ActualOmniraPointsEarnedThisPrestige = 0;
  ThePlayer::Get()->AddBankedGold(1e9, true);
  return Data().ActualOmniraPointsEarnedThisPrestige;
}

double CostOfAnOmniraCard() {
  return OmniraOffer::PriceOf(*Database::Get()->OmniraCardLookup.begin()->second);
}

// Returns all the charges the player then holds, not just those that were added.
double ChargesOfALevelUp() {
  LevelUp(Data().CurrentAdvancementLevel - 1).TakeWithReward();
  return Data().PowerCharges;
}

double MilestoneBonus() {
  return Stats().GetMilestoneBonus();
}

template <RaraOfferRollType Kind>
RaraOffer Offer() {
  // Where the roll brings no offer, value() throws, so a missing offer is not mistaken for a
  // quantity or cost of zero.
  return RaraOffer::Roll({Kind, RarityClass::Common}, {}).value();
}

// Counts requests rather than visits: a plan with two requests of this kind adds two.
template <RaraOfferRollType Kind>
double VisitsWith() {
  int visits = 0;
  for (int i = 0; i < ActingBonus::Tries; ++i)
    visits += int(std::ranges::count(RaraOffer::PlanVisit(), Kind, &OfferRequest::Kind));
  return visits;
}

double GoldOfALetter() {
  return LetterTerms::RollGoldRewardForFetchQuest(4);
}

double GoldOfAPetMission() {
  return TaskLetters::GeneratePetMission()->RewardDefinion->MessageRewardDoubleHint;
}

// Each round asks for the list of valid potions again and adds every legendary one in it, so one
// round can add several.
double LegendaryPotions() {
  int legendary = 0;
  for (int i = 0; i < ActingBonus::Tries; ++i)
    legendary +=
        int(std::ranges::count(Database::Get()->GetValidPotions(), true, &PotionTemplate::IsLegendary));
  return legendary;
}

// The chances of food and toy offers are raised by large amounts, 300 and 1000, and judged by a
// sum over many visits.
constexpr ActingBonus Bonuses[] = {
    {"TechnoRateReductionFlat", 2, More, EnchantmentPointsForSpending},
    {"EnchantmentGainPercent", 20, More, EnchantmentPointsForSpending},
    {"EnchantmentGainMulti", 2, More, EnchantmentPointsForSpending},
    {"EnchantmentDiscountPercent", 5, Less, CostOfAnEnchantment},
    {"OmniraGainBoostMulti", 2, More, OmnirasForEarning},
    {"BonusOmniraPointChanceFlat", 50, More, OmnirasForEarning},
    {"OmniraPointCostPercent", 5, Less, CostOfAnOmniraCard},
    {"IncomeBoostPerAchievementFlat", 500, More, MilestoneBonus},
    {"IncomeBoostPerOmniraUpgradeFlat", 500, More, MilestoneBonus},
    {"OverchargeSlotsFlat", 1, More, ChargesOfALevelUp},
    {"StartJumpsFlat", 5, More, [] { return Stats().AdvancedFilterStartJumps(); }},
    {"JumpsPerPetFlat", 5, More, [] { return double(Stats().AdvancedFilterJumpsPerPet()); }},
    {"RadoziFoodOfferChanceFlat", 300, More, VisitsWith<RaraOfferRollType::Food>},
    {"RadoziToyOfferChancePercent", 1000, More, VisitsWith<RaraOfferRollType::Toy>},
    {"RadoziTicketBonusPercent", 50, More,
     [] { return double(Offer<RaraOfferRollType::Tickets>().MyQuantity); }},
    {"RadoziStackSizeBuffFlat", 1, More, [] { return double(Offer<RaraOfferRollType::Food>().MyQuantity); }},
    {"FocusRadoziDiscountPercent", 20, Less, [] { return double(Offer<RaraOfferRollType::Focus>().MyCost); }},
    {"MailboxRewardPercent", 10, More, GoldOfALetter},
    {"MailboxRewardMulti", 2, More, GoldOfALetter},
    {"PetMissionRewardPercent", 25, More, GoldOfAPetMission},
    {"LegendaryPotionsEnabledFlat", 1, More, LegendaryPotions},
};

}  // namespace

std::span<const ActingBonus> ActingBonus::OfTrade() {
  return Bonuses;
}

}  // namespace omnira
