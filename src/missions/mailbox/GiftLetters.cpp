/*
 * Builds the letters that bring a potion, gold, a tip or a card. Most are handed to the caller,
 * who has to post them; the tourist board's pair goes to the MessageController directly. The ad
 * and the gift start their cooldown in the player's data as they are built, so a letter that is
 * built and then dropped still uses up its turn. What a letter gives lies in its reward
 * definition, and the definers say how that is shown.
 */
#include "missions/mailbox/GiftLetters.h"

#include "foundation/Collections.h"
#include "foundation/Rolls.h"
#include "foundation/definitions/Database.h"
#include "missions/mailbox/LetterTerms.h"
#include "missions/mailbox/MessageController.h"
#include "missions/records/MessageBase.h"
#include "state/player/ThePlayer.h"

namespace omnira::GiftLetters {
namespace {

using Letter = std::shared_ptr<MessageBase>;

double WorthOfItems(int count) {
  return Database::Get()->RollItemsForHeadwreckAndGetValue(count, true);
}

struct TouristBoardPresent {
  const char *Card, *Praise, *Words;
};

// The order counts: GenerateTouristBoardMessages picks by position, starting from 1, and takes its
// upper limit from the size of this list.
constexpr TouristBoardPresent TouristBoardPresents[] = {
    {"Cartography", "<size=150%>Very Nice!\n\n\n\n",
     "You are doing great so far. Maybe you are ready for this..."},
    {"Target Scope", "<size=150%>That's how it's done!\n\n\n\n",
     "Maybe this will help you in your quest for Pets?\n\n"}};

}  // namespace

// Null when there is no valid potion, so the caller has to check. The cooldown isn't started in
// that case.
Letter GenerateZivodezAd() {
  const auto potions = Database::Get()->GetValidPotions();
  return potions.empty() ? nullptr : GenerateZivodezAdForcedPotion(*GetRandom(potions));
}

// Declining pays a share of what seven rolled items are worth, between a tenth and three tenths:
// for a worth of 1000 that is 100 to 300. The potion shown and the potion given both come from the
// one argument.
Letter GenerateZivodezAdForcedPotion(const PotionTemplate& forcedPotion) {
  ThePlayer::Get()->data.AdOfferCooldown = LetterTerms::SecondsBetweenLettersOfAKind;
  const double worth = LetterTerms::About(WorthOfItems(7));
  return std::make_shared<MessageBase>(
      MessageBase{.identity = MessageIdentity::ZivodezAd,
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

// The player's advancement level sets how many items are rolled, and their worth is paid as money
// rather than as items. The kind of currency isn't named here, so the default of
// MessageRewardCurrencyHint decides what LetterRewards pays.
Letter GenerateZazudevodUnconditionalGift() {
  PlayerData& data = ThePlayer::Get()->data;
  data.UnconditionalGiftCooldown = LetterTerms::SecondsBetweenLettersOfAKind;
  const int items = LetterTerms::RollGiftSize(data.CurrentAdvancementLevel);
  return std::make_shared<MessageBase>(MessageBase{
      .identity = MessageIdentity::ZazudevodUnconditionalGift,
      .MainMessageHeader = "A gift",
      .UpperText = "Maybe this will help! :) \n-Zazudevod",
      .AuthorHint = "Portrait_Zazudevod",
      .ActionButtonText = "Thanks",
      .RewardDefinion =
          MessageRewardDefinition{.RewardType = MessageRewardType::Currency,
                                  .MessageRewardDoubleHint = LetterTerms::About(WorthOfItems(items))},
      .definers = {{.DefinerType = DefinerType::CurrencyRewardOnly, .SpriteNameHint = "GoldCoinIcon"}}});
}

// Carries no reward and touches no cooldown. The text is copied, so the view may end after the
// call.
Letter GenerateZazudevodProtip(std::string_view tipText) {
  return std::make_shared<MessageBase>(MessageBase{.MainMessageHeader = "Top Tip",
                                                   .CentralText = std::string(tipText),
                                                   .AuthorHint = "Portrait_Zazudevod",
                                                   .ActionButtonText = "Neat"});
}

// Takes 1 or 2; 2 reads entry 1, the Target Scope. Any other number, such as 0 or 3, posts
// nothing.
void GenerateTouristBoardMessages(int which) {
  if (which < 1 || which > std::ssize(TouristBoardPresents)) return;
  const TouristBoardPresent& present = TouristBoardPresents[which - 1];
  // The card's name stands twice, once for the reward that is looked up and once for the picture.
  // Both have to be the same, or the letter would show one card and give another.
  MessageController::Get()->AddMessage(std::make_shared<MessageBase>(
      MessageBase{.AuthorHint = "CharacterSelector",
                  .ActionButtonText = "Collect",
                  .RewardDefinion = MessageRewardDefinition{.RewardType = MessageRewardType::Card,
                                                            .MessageRewardStringHint = present.Card},
                  .definers = {{.DefinerType = DefinerType::Card, .StringHint = present.Card}}}));
  // The newest is read first.
  MessageController::Get()->AddMessage(std::make_shared<MessageBase>(MessageBase{
      .UpperText = present.Praise,
      .CentralText = present.Words,
      .LowerMessageText = "\n\n<align=right><smallcaps>-The Omnira Island Tourist Board</align></smallcaps>",
      .AuthorHint = "CharacterSelector",
      .ActionButtonText = "View"}));
}

}  // namespace omnira::GiftLetters
