#include "upgrades/records/UpgradeTemplate.h"

#include "foundation/Numbers.h"

namespace omnira {

void UpgradeTemplate::Compile() {
  const struct {
    std::string_view Cost, Text, Token, Value, NotificationText;
  } columns[] = {
      {Rank1Cost, Rank1Text, Rank1Token, Rank1Value, Rank1NotificationText},
      {Rank2Cost, Rank2Text, Rank2Token, Rank2Value, Rank2NotificationText},
      {Rank3Cost, Rank3Text, Rank3Token, Rank3Value, Rank3NotificationText},
      {Rank4Cost, Rank4Text, Rank4Token, Rank4Value, Rank4NotificationText},
      {Rank5Cost, Rank5Text, Rank5Token, Rank5Value, Rank5NotificationText},
  };

  Ranks.clear();
  for (int index = 1; const auto& rank : columns) {
    const std::string name = "Rank" + std::to_string(index);
    if (!rank.Text.empty())
      Ranks.push_back({.RankIndex = index,
                       .RankCost = ParseNumber(name + "Cost", rank.Cost),
                       .RankText = std::string(rank.Text),
                       .RankToken = std::string(rank.Token),
                       .RankTokenValue = ParseNumber(name + "Value", rank.Value),
                       .UpgradeNotificationText = std::string(rank.NotificationText)});
    ++index;
  }

  FormattedUpgradeText.clear();
  for (const UpgradeRank& rank : Ranks) FormattedUpgradeText += rank.RankText + "\n";
  constexpr std::string_view blank = " \t\r\n";
  FormattedUpgradeText.erase(FormattedUpgradeText.find_last_not_of(blank) + 1);
  FormattedUpgradeText.erase(0, FormattedUpgradeText.find_first_not_of(blank));
}

}  // namespace omnira
