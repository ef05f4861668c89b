// The letters that bring or offer something: potions, gifts, tips, visitors and the Omnira reset.
#include <algorithm>
#include <cmath>

#include "columns/records/AugmentedWreckTemplate.h"
#include "foundation/Collections.h"
#include "foundation/Helpers.h"
#include "foundation/NumberTexts.h"
#include "foundation/Numbers.h"
#include "foundation/Rolls.h"
#include "foundation/Texts.h"
#include "foundation/definitions/Database.h"
#include "missions/lessons/ThirdTutorialScheduler.h"
#include "missions/mailbox/MessageController.h"
#include "missions/mailbox/MissionGenerator.h"
#include "pets/records/PetTemplate.h"
#include "prestige/records/OmniraCardTemplate.h"
#include "state/player/ThePlayer.h"
#include "state/stats/BattlefieldFilter.h"

namespace omnira {
namespace {

using Letter = MissionGenerator::Letter;

// Five minutes. The potion offer, the gift and the Rerav letter each start a cooldown of their own
// with it.
constexpr float SecondsBetweenLettersOfAKind = 300;

// Takes the letter by value and moves it into shared ownership, so callers can build it in place.
Letter Seal(MessageBase letter) {
  return std::make_shared<MessageBase>(std::move(letter));
}

// Spreads an amount by up to 30 percent either way: 1000 becomes something from 700 to 1300.
double About(double amount) {
  return amount * Helpers::DoubleRange(0.7, 1.3);
}

double WorthOfItems(int count) {
  // The items are rolled for their value alone and none of them reaches the letter. Two calls with
  // the same count can therefore give different sums.
  return Database::Get()->RollItemsForHeadwreckAndGetValue(count, true);
}

// Cheapest first, as far as the points of this run go. The last card that is left isn't counted.
int CountAffordableOmniraCards() {
  const ThePlayer& player = *ThePlayer::Get();
  const int league = Helpers::GetNumberForLeague(player.data.League);
  std::vector<double> costs;
  // Cards the player already has, and those of a later league, are left out before anything is
  // counted.
  for (const auto& [name, card] : Database::Get()->OmniraCardLookup)
    if (!player.HasGotOmniraUpgrade(name) && card->AvailableAtOrAfterLeague <= league)
      costs.push_back(card->CardCost);
  std::ranges::sort(costs);

  constexpr int MostCounted = 26;
  double budget = player.data.ActualOmniraPointsEarnedThisPrestige;
  int count = 0;
  // With 10 cards left the count stops at 9. With none left the limit is -1, so the loop never
  // runs and the result is 0.
  for (; count < std::min(MostCounted, int(costs.size()) - 1); ++count) {
    // Each cost passes through the filter before it is taken off the budget. If the filtered costs
    // are 2, 3, 4 and 5, a budget of 6 falls to 4, then 1, then -3, so two cards count. A budget
    // that reaches exactly 0 still pays for its card.
    budget -= BattlefieldFilter::Get()->InverseSimpleFilter(FilterRequest::OmniraPointCost, costs[count]);
    if (budget < 0) break;
  }
  return count;
}

std::string WriteOffer(bool isFirst, double points, ReravReccomendationLevel level) {
  // The level is used as an index, so these texts must stand in the order of
  // ReravReccomendationLevel.
  constexpr const char* Recommendations[] = {"<color=#A00>No</color>",
                                             "<font=qzBorder><color=yellow>Maybe</color></font>",
                                             "<color=#0A0>Yes</color>", "<color=#0A0>Very Yes</color>"};
  return std::string(isFirst ? "Things are going to get a bit trickier now, perhaps it is time to Omnira."
                             : "If things have slowed down a little, perhaps its time to Omnira.") +
         "\n\n I can offer you <font=qzBorder><color=#9d7fff>" + Helpers::StringFormatBigNumber(points) +
         "</font></color> Omnira Points  \n\n --Rerav\n<size=80%> Recommendation: " +
         Recommendations[int(level)];
}

// Hours and minutes within a day.
std::string ClockText(int seconds) {
  // Whole days drop out: 90060 seconds are 25 hours and 1 minute, and the clock shows hour 1,
  // minute 1.
  return TwoDigits(seconds / 3600 % 24) + ':' + TwoDigits(seconds / 60 % 60);
}

// A share is what ten minutes of a visit are worth.
double RollPartingGift(CurrencyType currency, const PetLevelData& level, double shares) {
  // Three shares give 12 tickets before the spread, so 8.4 to 15.6. From six shares on even the
  // lowest roll, 24 * 0.7 = 16.8, is over the cap, so the gift is 16.
  if (currency == CurrencyType::Ticket) return std::min(16.0, About(4 * shares));
  // Each share is a tenth of the love that the given level requires. With 500 required, two shares
  // make 100 before the spread.
  if (currency == CurrencyType::Love) return About(level.LoveRequired * 0.1 * shares);
  // Gold is measured by the filtered value of one Malachite for each share, so it follows whatever
  // the filter makes of that gem.
  const LootItemTemplate& gem = Database::Get()->GetLootItemByName("Malachite");
  return About(shares * BattlefieldFilter::Get()->AdvancedFilterSingleValue(gem, LootItemSource::Other, false,
                                                                            false, -1));
}

struct TouristBoardPresent {
  const char *Card, *Praise, *Words;
};

// The order matters, as GenerateTouristBoardMessages picks a present by its place, counted from 1.
constexpr TouristBoardPresent TouristBoardPresents[] = {
    {"Cartography", "<size=150%>Very Nice!\n\n\n\n",
     "You are doing great so far. Maybe you are ready for this..."},
    {"Target Scope", "<size=150%>That's how its done!\n\n\n\n",
     "Maybe this will help you in your quest for Pets?\n\n"}};

}  // namespace

Letter MissionGenerator::GenerateZivodezAd() {
  const auto potions = Database::Get()->GetValidPotions();
  // Without a valid potion there is no letter, and the cooldown isn't started either.
  return potions.empty() ? nullptr : GenerateZivodezAdForcedPotion(*GetRandom(potions));
}

Letter MissionGenerator::GenerateZivodezAdForcedPotion(const PotionTemplate& forcedPotion) {
  // The cooldown starts when the letter is written, whether or not it is ever answered.
  ThePlayer::Get()->data.AdOfferCooldown = SecondsBetweenLettersOfAKind;
  // This worth serves only to price the refusal. If it comes to 1000, declining brings between 100
  // and 300, and the potion doesn't depend on it.
  const double worth = About(WorthOfItems(7));
  return Seal({.identity = MessageIdentity::ZivodezAd,
               .MainMessageHeader = "Zivodez's Bricabrac",
               .UpperText = "I've had a dig around the storeroom and found this. Interested? - Zivodez",
               .AuthorHint = "Portrait_Zivodez",
               .ActionButtonText = "<style=Adfree>",
               .Declinable = true,
               .DeclineValue = worth * Helpers::DoubleRange(0.1, 0.3),
               .RewardDefinion = MessageRewardDefinition{.RewardType = MessageRewardType::Potion,
                                                         .MessageRewardPotionHint = forcedPotion},
               .definers = {{.DefinerType = DefinerType::ItemRewardOnly,
                             .QuantityHint = 1,
                             .SpriteNameHint = forcedPotion.PotionSpriteName}}});
}

Letter MissionGenerator::GenerateZazudevodUnconditionalGift() {
  PlayerData& data = ThePlayer::Get()->data;
  // As with the potion offer, writing the letter is what starts the wait for the next one.
  data.UnconditionalGiftCooldown = SecondsBetweenLettersOfAKind;
  const int level = data.CurrentAdvancementLevel;
  // The count sets how much gold the gift is worth, not how many items arrive. Levels below 6 get
  // a fixed 6, levels 6 to 10 roll from 6 to 12, and higher ones from 10 to 16.
  const int items = level < 6     ? 6
                    : level <= 10 ? Random::Rules().Range(6, 12)
                                  : Random::Rules().Range(10, 16);
  return Seal(
      {.identity = MessageIdentity::ZazudevodUnconditionalGift,
       .MainMessageHeader = "A gift",
       .UpperText = "Maybe this will help! :) \n-Zazudevod",
       .AuthorHint = "Portrait_Zazudevod",
       .ActionButtonText = "Thanks",
       .RewardDefinion = MessageRewardDefinition{.RewardType = MessageRewardType::Currency,
                                                 .MessageRewardDoubleHint = About(WorthOfItems(items))},
       .definers = {{.DefinerType = DefinerType::CurrencyRewardOnly, .SpriteNameHint = "GoldCoinIcon"}}});
}

Letter MissionGenerator::GenerateZazudevodProtip(std::string_view tipText) {
  // The tip is copied into the letter, so the text behind the view needn't outlive this call. The
  // letter carries no reward and sets no identity of its own.
  return Seal({.MainMessageHeader = "Top Tip",
               .CentralText = std::string(tipText),
               .AuthorHint = "Portrait_Zazudevod",
               .ActionButtonText = "Neat"});
}

Letter MissionGenerator::GenerateReravPrestige() {
  PlayerData& data = ThePlayer::Get()->data;
  const bool isFirst = ThePlayer::Get()->GetOmniras() == 0;
  // Cooldown and forced date are both set before it is known what the letter will say, so a letter
  // that offers nothing delays the next one just the same.
  data.ReravPrestigeCooldown = SecondsBetweenLettersOfAKind;
  // A player who has reset before waits 16 casts. Before the first reset it is 15 casts while the
  // total is under 30, and 8 after that: at 20 casts the next is forced at 35, at 40 casts at 48.
  data.NextForcedRerav = data.LifetimeCasts + (!isFirst ? 16 : data.LifetimeCasts < 30 ? 15 : 8);

  MessageBase letter{.identity = MessageIdentity::ReravPrestige, .AuthorHint = "Portrait_Rerav"};
  const double points = data.ActualOmniraPointsEarnedThisPrestige;
  // Without points, or while the tutorial holds the reset back, the letter only hints at an offer.
  if (points == 0 || ThirdTutorialScheduler::SupressActualOmnira()) {
    letter.MainMessageHeader = "Omnira?";
    letter.CentralText =
        "Would you like t-- \n\nOh... I guess you're not ready for that yet. \n\n    ---Rerav";
    letter.ActionButtonText = "Hmm";
    return Seal(std::move(letter));
  }

  // A new player's points include those that the last milestone promises.
  constexpr double PointsOfLastMilestone = 50;
  letter.MainMessageHeader = "An Offer";
  // A first offer subtracts the 50, so 80 points are written as 30, and it is always recommended.
  // Later offers name the full points and are judged by the cards they can buy.
  letter.CentralText =
      isFirst ? WriteOffer(isFirst, points - PointsOfLastMilestone, ReravReccomendationLevel::Yes)
              : WriteOffer(isFirst, points, GetReravReccomendationLevel());
  letter.ActionButtonText = "Omnira?";
  return Seal(std::move(letter));
}

ReravReccomendationLevel MissionGenerator::GetReravReccomendationLevel() const {
  // The limits differ for the second run. 6 cards mean No there but Maybe in later runs, and 13
  // cards mean Yes there but still Maybe later. The highest level isn't given here.
  const int cards = CountAffordableOmniraCards();
  const bool isSecondRun = ThePlayer::Get()->GetOmniras() == 1;
  if (cards < (isSecondRun ? 7 : 6)) return ReravReccomendationLevel::No;
  return cards < (isSecondRun ? 12 : 15) ? ReravReccomendationLevel::Maybe : ReravReccomendationLevel::Yes;
}

Letter MissionGenerator::GeneratePetMessageReturning(const PetTemplate& rolledPet) {
  // The name goes into BasicStringHint as plain data, apart from the styled text that shows it.
  return Seal({.identity = MessageIdentity::ReturningPet,
               .BasicStringHint = rolledPet.PetName,
               .MainMessageHeader = "Ding Dong!",
               .LowerMessageText = "\n\n<size=125%><style=" + rolledPet.HomeWreckName + '>' +
                                   rolledPet.PetName + " has returned!</size>",
               .AuthorHint = "Treasure_HomeEgg",
               .ActionButtonText = "Place",
               .CentralImageName = rolledPet.PetSpriteName});
}

Letter MissionGenerator::GeneratePetMessageAsNovel(const PetTemplate& rolledPet) {
  // The letter shows an egg and doesn't name the visitor, while BasicStringHint still carries the
  // pet's name for whoever opens it.
  return Seal({.identity = MessageIdentity::NovelPet,
               .BasicStringHint = rolledPet.PetName,
               .MainMessageHeader = "Discovery!",
               .LowerMessageText = "\n\n<size=125%>A new pet has come to visit!</size>",
               .AuthorHint = "Treasure_HomeEgg",
               .ActionButtonText = "Open!",
               .CentralImageName = "Treasure_HomeEgg"});
}

Letter MissionGenerator::GeneratePetFarewell(std::string_view petName, const PetStatus& status) {
  const PetTemplate& pet = Database::Get()->GetPetByName(petName);
  const AugmentedWreckTemplate* home = Database::Get()->GetWreckByName(pet.HomeWreckName);
  // The keepsake comes from the pet's home wreck. If that wreck isn't found, or no rare item can
  // be rolled for it, there is no farewell letter at all.
  const LootItemTemplate* keepsake =
      home ? RollItemForWreckAndRarity(*home, RarityClass::Rare, false) : nullptr;
  if (!keepsake) return nullptr;

  // Each full ten minutes adds a share to the one that every visit gets: a visit of 1500 seconds
  // counts as 2 + 1 = 3, and one of under ten minutes as 1.
  const int shares = RoundToInt(std::floor(status.TotalVisitTime / 600)) + 1;
  // The weights add up to 100, so tickets come in 4 visits out of 100 on average.
  const auto currency = Helpers::QuickRatioChart<CurrencyType>(
      {{48, CurrencyType::Gold}, {48, CurrencyType::Love}, {4, CurrencyType::Ticket}});
  const MessageRewardDefinition gift{
      .ShowRewardText = false,
      .MessageRewardCurrencyHint = currency,
      .RewardType = MessageRewardType::Currency,
      .MessageRewardDoubleHint = RollPartingGift(currency, pet.GetLoveLevel(status.ActiveLoveLevel), shares)};
  // Besides the currency the pet leaves its keepsake, in a rolled number plus one for every three
  // full shares: 7 shares add 7 / 3 = 2.
  return Seal({.identity = MessageIdentity::PetFarewell,
               .MainMessageHeader = "Thanks!",
               .UpperText = "Thanks for letting me stay, I had a great time! :) \n - " + pet.PetName,
               .DefinerTopText = "<size=300%>Rewards\n<size=150%> Visit Time: " +
                                 ClockText(RoundToInt(status.TotalVisitTime)),
               .AuthorHint = pet.PetSpriteName,
               .ActionButtonText = "See you soon!",
               .RewardDefinion = gift,
               .definers = {{.DefinerType = DefinerType::ItemRewardOnly,
                             .ItemHint = *keepsake,
                             .QuantityHint = Random::Rules().Range(2, 5) + shares / 3}}});
}

void MissionGenerator::GenerateTouristBoardMessages(int which) {
  // A number outside the table posts nothing. The numbers start at 1, so one is taken off for the
  // index.
  if (which < 1 || which > std::ssize(TouristBoardPresents)) return;
  const TouristBoardPresent& present = TouristBoardPresents[which - 1];
  // The same card name goes into the reward and into the definer, so the card on show is the one
  // that is given.
  MessageController::Get()->AddMessage(
      Seal({.AuthorHint = "CharacterSelector",
            .ActionButtonText = "Collect",
            .RewardDefinion = MessageRewardDefinition{.RewardType = MessageRewardType::Card,
                                                      .MessageRewardStringHint = present.Card},
            .definers = {{.DefinerType = DefinerType::Card, .StringHint = present.Card}}}));
  // The newest is read first.
  MessageController::Get()->AddMessage(Seal(
      {.UpperText = present.Praise,
       .CentralText = present.Words,
       .LowerMessageText = "\n\n<align=right><smallcaps>-The Omnira Island Tourist Board</align></smallcaps>",
       .AuthorHint = "CharacterSelector",
       .ActionButtonText = "View"}));
}

}  // namespace omnira
