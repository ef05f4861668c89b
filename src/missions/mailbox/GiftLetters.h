#pragma once

#include <memory>
#include <string_view>

namespace omnira {
struct MessageBase;
struct PotionTemplate;
}  // namespace omnira

// Letters that bring something: a potion for an ad, a gift, a tip, a card.
namespace omnira::GiftLetters {

std::shared_ptr<MessageBase> GenerateZivodezAd();
std::shared_ptr<MessageBase> GenerateZivodezAdForcedPotion(const PotionTemplate& forcedPotion);
std::shared_ptr<MessageBase> GenerateZazudevodUnconditionalGift();
std::shared_ptr<MessageBase> GenerateZazudevodProtip(std::string_view tipText);
// Posts its letters itself.
void GenerateTouristBoardMessages(int which);

}  // namespace omnira::GiftLetters
