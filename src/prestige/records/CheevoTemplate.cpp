/*
 * Measures an achievement against the player's current data. Measure picks the source by StatType,
 * Required gives the goal, and both public methods compare the two, one for a yes or no and one
 * with text and bar.
 */
#include "prestige/records/CheevoTemplate.h"

#include <algorithm>
#include <optional>

#include "foundation/NumberTexts.h"
#include "foundation/Numbers.h"
#include "state/player/ThePlayer.h"
#include "upgrades/records/UpgradeStatus.h"

namespace omnira {
namespace {

template <class Map>
double CountOf(const Map& map, typename Map::mapped_type value) {
  return double(std::ranges::count_if(map, [value](const auto& entry) { return entry.second == value; }));
}

// None for a kind that the game doesn't know.
std::optional<double> Measure(const CheevoTemplate& cheevo) {
  const ThePlayer& player = *ThePlayer::Get();
  const std::string& type = cheevo.StatType;
  if (type == "Int") return player.GetSimpleStat(cheevo.StatToCheck);
  if (type == "Double") return player.GetDoubleStat(cheevo.StatToCheck);
  if (type == "StringCount") return player.GetStringStatCount(cheevo.StatToCheck);
  if (type == "Special-LTC") return player.data.LifetimeCasts;
  if (type == "SpecialCount-Upgrades") return CountOf(player.data.UpgradeStatus, UpgradeStatus::Purchased);
  if (type == "SpecialCount-Omnira") return CountOf(player.data.OmniraUpgradeStatus, true);
  return {};
}

// Whole-number stats get a whole goal: 2.6 becomes 3 for "Int" and stays 2.6 for the other kinds.
double Required(const CheevoTemplate& cheevo) {
  return cheevo.StatType == "Int" ? RoundToInt(cheevo.StatValueRequired) : cheevo.StatValueRequired;
}

}  // namespace

CheevoTemplate::Completion CheevoTemplate::GetCompletionData() const {
  const std::optional<double> value = Measure(*this);
  // An unknown kind is never complete and shows a half-filled bar.
  if (!value) return {false, "Hmm", 0.5f};

  const double required = Required(*this);
  // A goal of zero or less gives a full share instead of a division by zero.
  const double share = required > 0 ? *value / required : 1;
  const bool isInt = StatType == "Int";
  const std::string counted = isInt ? std::to_string(RoundToInt(*value)) : Helpers::StringFormatPurse(*value);
  const std::string wanted =
      isInt ? std::to_string(RoundToInt(required)) : Helpers::StringFormatBigNumber(required);
  // The text may pass the goal, the bar may not: 5 of 3 as a percentage reads "167" while Fraction
  // stops at 1.
  return {*value >= required,
          ShowAsPercent ? std::to_string(RoundToInt(share * 100)) : counted + "/" + wanted,
          float(std::clamp(share, 0.0, 1.0))};
}

bool CheevoTemplate::GetCompletionStatus() const {
  const std::optional<double> value = Measure(*this);
  return value && *value >= Required(*this);
}

}  // namespace omnira
