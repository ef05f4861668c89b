/*
 * Shows a letter's reward by switching on the labels that suit its kind. SyncToReward first hides
 * all parts and then hands over to one method per kind, so these only turn on what they need and
 * nothing of an earlier letter remains. Each of them relies on the hint fields that belong to its
 * kind.
 */
#include "missions/mailbox/MessageRewardDisplay.h"

#include <cmath>

#include "engine/scene/SceneObject.h"
#include "foundation/Decoration.h"
#include "missions/mailbox/LetterRewards.h"
#include "missions/records/MessageBase.h"

namespace omnira {

void MessageRewardDisplay::SyncToReward(const MessageRewardDefinition* reward) {
  for (const auto& part : Object().Children()) part->SetActive(false);
  // A null reward is treated like None and leaves the display blank.
  switch (reward ? reward->RewardType : MessageRewardType::None) {
    case MessageRewardType::Currency:
      return SyncToCurrencyReward(*reward);
    case MessageRewardType::Item:
      return SyncToSingleItem(*reward);
    case MessageRewardType::CustomText:
    case MessageRewardType::TicketLevel:
      return SyncToCustomTextReward(*reward);
    case MessageRewardType::Potion:
      return SyncToPotion(*reward);
    default:
      return;
  }
}

void MessageRewardDisplay::SyncToCurrencyReward(const MessageRewardDefinition& reward) {
  RewardHeader->Object().SetActive(reward.ShowRewardText);
  GoldUCD->Object().SetActive(true);
  // Rounded down, so 12.9 reads as 12.
  GoldUCD->SetGoldValue(std::floor(reward.MessageRewardDoubleHint), reward.MessageRewardCurrencyHint,
                        UCDDisplayOptions::Standard);
}

void MessageRewardDisplay::SyncToSingleItem(const MessageRewardDefinition& reward) {
  // A single item goes without a number; three read as "3x " before the name.
  const std::string count = reward.QuantityHint == 1 ? "" : std::to_string(reward.QuantityHint) + "x ";
  ShowWords(count + reward.MessageRewardItemHint.value().DisplayName);
}

void MessageRewardDisplay::SyncToCustomTextReward(const MessageRewardDefinition& reward) {
  const std::string& words = reward.MessageRewardStringHint;
  // Only this one text is coloured, as Epic; other words are shown as they come.
  ShowWords(words == LetterRewards::HabPlatform ? Helpers::DecorateRarity(words, RarityClass::Epic) : words);
}

void MessageRewardDisplay::SyncToPotion(const MessageRewardDefinition& reward) {
  const PotionTemplate& potion = reward.MessageRewardPotionHint.value();
  // A potion has a big label to itself, so the header stays hidden here.
  RewardBigDisplay->Object().SetActive(true);
  RewardBigDisplay->SetText("<size=80%>" + potion.PotionName + "\n\n<size=65%>" +
                            Helpers::OutlineStyles(Helpers::DecorateBiome(potion.PotionEffectText)));
}

void MessageRewardDisplay::ShowWords(std::string words) {
  RewardHeader->Object().SetActive(true);
  RewardGeneralText->Object().SetActive(true);
  RewardGeneralText->SetText(std::move(words));
}

}  // namespace omnira
