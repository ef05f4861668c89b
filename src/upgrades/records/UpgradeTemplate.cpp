/*
 * Turns the flat text columns of a card into what the game uses. Compile builds the list of ranks
 * and the joined description from the five column groups. GenerateUpgradeLineOneText words the
 * feat behind the unlock by matching the requirement key against a table of templates and filling
 * in the required value.
 */
#include "upgrades/records/UpgradeTemplate.h"

#include <string_view>

#include "columns/records/AugmentedWreckTemplate.h"
#include "columns/records/WreckTemplate.h"
#include "foundation/NumberTexts.h"
#include "foundation/Numbers.h"
#include "foundation/Texts.h"
#include "foundation/definitions/Database.h"
#include "state/records/Counters.h"

namespace omnira {
namespace {

// In its text {plain} and {big} stand for the value, {prefix} for what a key has before the ending.
struct Feat {
  std::string_view Key, Text;
  // True when Key is just the tail of the counter's name; what stands before it then fills
  // {prefix}.
  bool IsEnding = false;
};
// The first match wins, so order matters where a key occurs twice: a full key also ends with
// itself, and the exact CombosDiscovered row must come before its ending row or it would be worded
// with an empty prefix.
constexpr Feat Feats[] = {
    {Counters::CatapultDistanceReached, "{plain} Meter Launch"},
    {Counters::TotalDistanceTravelled, "{big} Total Distance Travelled"},
    {Counters::BoxesOpened, "{plain} {prefix} Boxes Opened", true},
    {Counters::CombosDiscovered, "{plain} Combos Discovered"},
    {Counters::CombosDiscovered, "{plain} {prefix} Combos Discovered", true},
    {Counters::ValueExtracted, "{big} gained from <style={prefix}>{prefix}</style> boxes", true},
    {Counters::GoldBankedThisPrestige, "{big} Gold Earned"},
    {Counters::TouchPowerUsed, "{big} Touch Power Used"},
    {Counters::LifetimeCasts, "{plain} Launches Complete"},
    {"LifetimePetVisits", "{plain} Pet Visits"},
    {Counters::LifetimePetsHatched, "{plain} Pets Hatched"},
    {Counters::EggsHatched, "{plain} Eggs Hatched"},
    {Counters::OnTheRocksValidated, "Ice Cube Found!"},
    {Counters::PreventerValidated, "Wizard Hat Found!"},
    {Counters::ISSValidated, "Satellite Found!"},
    {Counters::AmbrosiaValidated, "Elixir Found!"},
    {Counters::LiveshipValidated, "Dragonscale Found!"},
    {Counters::NightwolfValidated, "Full Moon Found!"},
};

}  // namespace

std::string UpgradeTemplate::GenerateUpgradeLineOneText() const {
  const std::string_view key = UpgradeRequirement;
  const double value = UpgradeRequirementValue;
  // Here the required value is no amount but the index of a wreck, so it is handled before the
  // table.
  if (key == Counters::WreckDiscovered)
    return Database::Get()->GetWreckByIndex(RoundToInt(value)).BaseWreck->WreckName + " Biome Discovered!";
  for (const Feat& feat : Feats) {
    if (feat.IsEnding ? !key.ends_with(feat.Key) : key != feat.Key) continue;
    std::string text = ReplaceAll(std::string(feat.Text), "{plain}", PlainText(value));
    text = ReplaceAll(text, "{big}", Helpers::StringFormatBigNumber(value));
    // For an exact match the lengths are equal and the prefix is empty, which does no harm as
    // those texts have no {prefix}.
    return ReplaceAll(text, "{prefix}", key.substr(0, key.size() - feat.Key.size()));
  }
  return "Great!";
}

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
    // The index counts on past a column group without text, so RankIndex keeps the column's
    // number: texts in groups 1 and 3 give two ranks with indices 1 and 3. Numbers of a skipped
    // group are not parsed.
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
  // If all is blank, the search yields npos, and npos + 1 wraps to 0, so the whole text is erased.
  // The next line then works on an empty string, which is allowed.
  FormattedUpgradeText.erase(FormattedUpgradeText.find_last_not_of(blank) + 1);
  FormattedUpgradeText.erase(0, FormattedUpgradeText.find_first_not_of(blank));
}

}  // namespace omnira
