#pragma once

#include "engine/ui/Label.h"
#include "engine/ui/Widget.h"
#include "foundation/Prelude.h"
#include "upgrades/shop/UniversalCurrencyDisplay.h"

namespace omnira {

struct MessageRewardDefinition;

// The corner of a letter that says what it pays.
class MessageRewardDisplay final : public Component {
 public:
  // Empty where there is no reward, or none that words can show.
  void SyncToReward(const MessageRewardDefinition* reward);

 private:
  void SyncToCurrencyReward(const MessageRewardDefinition& reward);
  void SyncToSingleItem(const MessageRewardDefinition& reward);
  void SyncToCustomTextReward(const MessageRewardDefinition& reward);
  void SyncToPotion(const MessageRewardDefinition& reward);
  void ShowWords(std::string words);

  Widget<Label> RewardHeader{this, "RewardHeader"}, RewardGeneralText{this, "RewardGeneralText"};
  Widget<Label> RewardBigDisplay{this, "RewardBigDisplay"};
  Widget<UniversalCurrencyDisplay> GoldUCD{this, "GoldUCD"};
};

}  // namespace omnira
