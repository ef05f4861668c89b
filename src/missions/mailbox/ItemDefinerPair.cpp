/*
 * Fills one picture and its words from a line of a letter. SyncDefiner chooses between a delivery
 * count, a goal text and no words at all, while SyncToKeepsake writes a plain count and name; both
 * end in ShowWords, which fits the picture's size to them.
 */
#include "missions/mailbox/ItemDefinerPair.h"

#include "columns/records/LootItemTemplate.h"
#include "engine/scene/SceneObject.h"
#include "foundation/Decoration.h"
#include "missions/records/MessageBase.h"
#include "missions/records/PerformanceGoal.h"
#include "state/player/ThePlayer.h"

namespace omnira {
namespace {

constexpr char ValidColor[] = "<#AAFFAA>", InvalidColor[] = "<#AAAAAA>";

// Only the first identity tag decides the decoration; without tags the name stays plain.
std::string NameInColours(const LootItemTemplate& item) {
  if (item.IdentityTags.empty()) return item.DisplayName;
  return Helpers::GenericDecorateString(item.IdentityTags.front(), item.DisplayName);
}

// A quest counts from when it is accepted. Only the island's level and the gold spent are what they are.
std::string GoalText(const MessageDefiner& line) {
  using enum PerformanceMissionObservationTarget;
  const bool countsAll =
      line.ObservationCategory == IslandLevelReached || line.ObservationCategory == GoldSpent;
  const PerformanceGoal& goal = PerformanceGoal::Of(line.ObservationCategory);
  return goal.GetFormattedPerformanceTextForDefiner(line, !countsAll, false, false);
}

}  // namespace

void ItemDefinerPair::SyncDefiner(const MessageDefiner& line) {
  // The item's own picture wins over a named one. With neither, the picture from the last sync
  // stays.
  if (line.ItemHint)
    TheImage->SetPicture(line.ItemHint->SpriteName);
  else if (!line.SpriteNameHint.empty())
    TheImage->SetPicture(line.SpriteNameHint);

  if (line.DefinerType == DefinerType::Delivery) return ShowWords(DeliveryText(line));
  ShowWords(line.DefinerType == DefinerType::PerformanceGoal ? GoalText(line) : "");
}

void ItemDefinerPair::SyncToKeepsake(const MessageDefiner& line) {
  // A keepsake must have an item: value() throws without one, which makes the plain dereference
  // below sound.
  TheImage->SetPicture(line.ItemHint.value().SpriteName);
  ShowWords(std::to_string(line.QuantityHint) + "x " + NameInColours(*line.ItemHint));
}

std::string ItemDefinerPair::DeliveryText(const MessageDefiner& line) const {
  const std::string name = NameInColours(line.ItemHint.value());
  const int held = ThePlayer::Get()->GetInventoryCount(*line.ItemHint);
  // Holding exactly enough already counts as valid: 5 of 5 is green, 4 of 5 grey. The number held
  // isn't capped, so 7/5 can appear.
  const std::string count = std::string(held < line.QuantityHint ? InvalidColor : ValidColor) +
                            "<size=130%>" + std::to_string(held) + "<#FFFFFF><size=100%>/<size=160%>" +
                            std::to_string(line.QuantityHint);
  return LongTextInsteadOfMultiLine ? count + "\n<size=80%>" + name + "</size>"
                                    : "<size=90%>" + name + "</size>\n" + count;
}

// Without words the picture has the room to itself.
void ItemDefinerPair::ShowWords(std::string words) {
  // Both checks for empty words come before the text is moved away.
  TheImage->Object().SetLocalScale(words.empty() ? 1.4f : 1);
  TheText->Object().SetActive(!words.empty());
  TheText->SetText(std::move(words));
}

}  // namespace omnira
