/*
 * Turns a flat row of building data into the form the game uses, with lists in place of numbered
 * columns. Compile copies the plain fields, joins the text lines and collects the passives and
 * requirements that are filled in. Each requirement keeps its threshold in the field for its data
 * type, and IsSatisfied later compares that with the player's counter.
 */
#include "pets/records/BuildingTemplate.h"

#include <utility>

#include "foundation/Numbers.h"
#include "state/player/ThePlayer.h"

namespace omnira {

BuildingBuildRequirement::BuildingBuildRequirement(std::string prereqFriendlyText, std::string prereqStat,
                                                   std::string statDataType, double statValue)
    : PrereqFriendlyText(std::move(prereqFriendlyText)),
      PrereqStat(std::move(prereqStat)),
      StatDataType(std::move(statDataType)) {
  // Only the field that fits the type is filled; the other stays 0. Int thresholds are rounded, as
  // the row holds them all as doubles.
  if (StatDataType == "Int") IntRequiredValue = RoundToInt(statValue);
  if (StatDataType == "Double") DoubleRequiredValue = statValue;
}

// Reaching the value is enough: a threshold of 50 is met at exactly 50. The type names must match
// those in the constructor.
bool BuildingBuildRequirement::IsSatisfied() const {
  const ThePlayer& player = *ThePlayer::Get();
  if (StatDataType == "Int") return player.GetSimpleStat(PrereqStat) >= IntRequiredValue;
  if (StatDataType == "Double") return player.GetDoubleStat(PrereqStat) >= DoubleRequiredValue;
  return false;
}

BuildingTemplate BuildingTemplate::Compile(const BuildingIntermediateTemplate& row) {
  // Designated initializers must follow the order in which the struct declares its fields, so a
  // new field goes in the same place in both.
  BuildingTemplate building{
      .FurnitureGroupID = row.FurnitureGroupID,
      .BuildingID = row.BuildingID,
      .BuildingName = row.BuildingName,
      .BuildingGroupName = row.BuildingGroupName,
      .WreckHelper = row.WreckHelper,
      .PickerSpriteName = row.PickerSpriteName,
      .WorldSpriteName = row.WorldSpriteName,
      .BuildingDisplayTier = row.BuildingDisplayTier,
      .BuildTime = row.BuildTime,
      .BuildingActiveBehaviour = row.BuildingActiveBehaviour,
      .BuildingActiveValue = row.BuildingActiveValue,
      .BuildingSecondaryActiveValue = row.BuildingSecondaryActiveValue,
      .BuildingActiveTime = row.BuildingActiveTime,
      .UpgradesFrom = row.UpgradesFrom,
      .BuildGoldCost = row.BuildGoldCost,
      .BuildingText = row.BuildingTextLine1,
  };
  // The line break is added only with a second line, so a single line doesn't end in an empty one.
  if (!row.BuildingTextLine2.empty()) building.BuildingText += "\n" + row.BuildingTextLine2;

  // A slot without a tag is left out, even if it has a value.
  const auto addPassive = [&](const std::string& tag, double value) {
    if (!tag.empty()) building.PassiveEffects.push_back({tag, value});
  };
  addPassive(row.BuildPassive1Tag, row.BuildPassive1Value);
  addPassive(row.BuildPassive2Tag, row.BuildPassive2Value);

  const auto addRequirement = [&](const std::string& text, const std::string& stat, const std::string& type,
                                  double value) {
    // The stat decides whether a slot counts, not its text. Filled slots close up: if only the
    // second is used, it becomes entry 0.
    if (!stat.empty()) building.BuildingPrereqs.emplace_back(text, stat, type, value);
  };
  addRequirement(row.BuildRequirement1Text, row.BuildRequirement1Stat, row.BuildRequirement1DataType,
                 row.BuildRequirement1Value);
  addRequirement(row.BuildRequirement2Text, row.BuildRequirement2Stat, row.BuildRequirement2DataType,
                 row.BuildRequirement2Value);
  addRequirement(row.BuildRequirement3Text, row.BuildRequirement3Stat, row.BuildRequirement3DataType,
                 row.BuildRequirement3Value);
  return building;
}

}  // namespace omnira
