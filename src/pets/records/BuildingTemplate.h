#pragma once

#include <string>
#include <vector>

namespace omnira {

// One row of the building data: a level of a piece of furniture.
struct BuildingIntermediateTemplate {
  int BuildingID = 0;  // level n of a group has the group's id + n - 1
  int FurnitureGroupID = 0;
  std::string BuildingName;
  std::string BuildingGroupName;  // source of the passive bonuses
  std::string WreckHelper;        // the wreck whose icon a totem shows
  std::string PickerSpriteName;
  std::string WorldSpriteName;  // "TotemSpecial": drawn as a totem
  int BuildingDisplayTier = 0;
  double BuildTime = 0;  // seconds
  std::string BuildingTextLine1, BuildingTextLine2;
  std::string BuildPassive1Tag;
  double BuildPassive1Value = 0;
  std::string BuildPassive2Tag;
  double BuildPassive2Value = 0;
  std::string BuildingActiveBehaviour;
  int BuildingActiveValue = 0;
  int BuildingSecondaryActiveValue = 0;
  int BuildingActiveTime = 0;  // seconds
  int UpgradesFrom = 0;        // -1: first level of its group
  double BuildGoldCost = 0;
  std::string BuildRequirement1Text, BuildRequirement1Stat, BuildRequirement1DataType;
  double BuildRequirement1Value = 0;
  std::string BuildRequirement2Text, BuildRequirement2Stat, BuildRequirement2DataType;
  double BuildRequirement2Value = 0;
  std::string BuildRequirement3Text, BuildRequirement3Stat, BuildRequirement3DataType;
  double BuildRequirement3Value = 0;

  template <class Self, class Visit>
  static void Fields(Self& self, Visit&& visit) {
    visit("BuildingID", self.BuildingID);
    visit("FurnitureGroupID", self.FurnitureGroupID);
    visit("BuildingName", self.BuildingName);
    visit("BuildingGroupName", self.BuildingGroupName);
    visit("WreckHelper", self.WreckHelper);
    visit("PickerSpriteName", self.PickerSpriteName);
    visit("WorldSpriteName", self.WorldSpriteName);
    visit("BuildingDisplayTier", self.BuildingDisplayTier);
    visit("BuildTime", self.BuildTime);
    visit("BuildingTextLine1", self.BuildingTextLine1);
    visit("BuildingTextLine2", self.BuildingTextLine2);
    visit("BuildPassive1Tag", self.BuildPassive1Tag);
    visit("BuildPassive1Value", self.BuildPassive1Value);
    visit("BuildPassive2Tag", self.BuildPassive2Tag);
    visit("BuildPassive2Value", self.BuildPassive2Value);
    visit("BuildingActiveBehaviour", self.BuildingActiveBehaviour);
    visit("BuildingActiveValue", self.BuildingActiveValue);
    visit("BuildingSecondaryActiveValue", self.BuildingSecondaryActiveValue);
    visit("BuildingActiveTime", self.BuildingActiveTime);
    visit("UpgradesFrom", self.UpgradesFrom);
    visit("BuildGoldCost", self.BuildGoldCost);
    visit("BuildRequirement1Text", self.BuildRequirement1Text);
    visit("BuildRequirement1Stat", self.BuildRequirement1Stat);
    visit("BuildRequirement1DataType", self.BuildRequirement1DataType);
    visit("BuildRequirement1Value", self.BuildRequirement1Value);
    visit("BuildRequirement2Text", self.BuildRequirement2Text);
    visit("BuildRequirement2Stat", self.BuildRequirement2Stat);
    visit("BuildRequirement2DataType", self.BuildRequirement2DataType);
    visit("BuildRequirement2Value", self.BuildRequirement2Value);
    visit("BuildRequirement3Text", self.BuildRequirement3Text);
    visit("BuildRequirement3Stat", self.BuildRequirement3Stat);
    visit("BuildRequirement3DataType", self.BuildRequirement3DataType);
    visit("BuildRequirement3Value", self.BuildRequirement3Value);
  }
};

struct BuildingPassive {
  std::string Tag;  // stat tag
  double ModTokenValue = 0;
};

// A counter that must have reached a value before a level can be built.
struct BuildingBuildRequirement {
  std::string PrereqFriendlyText;  // "$" marks the value
  std::string PrereqStat;
  std::string StatDataType;  // "Int" or "Double"; anything else is never satisfied
  int IntRequiredValue = 0;
  double DoubleRequiredValue = 0;

  BuildingBuildRequirement(std::string prereqFriendlyText, std::string prereqStat, std::string statDataType,
                           double statValue);
  bool IsSatisfied() const;
};

// One level of a piece of furniture: what it costs, takes and gives.
struct BuildingTemplate {
  int FurnitureGroupID = 0;
  int BuildingID = 0;
  std::string BuildingName;
  std::string BuildingGroupName;
  std::string WreckHelper;
  std::string PickerSpriteName;
  std::string WorldSpriteName;
  int BuildingDisplayTier = 0;
  double BuildTime = 0;
  std::string BuildingActiveBehaviour;
  int BuildingActiveValue = 0;
  int BuildingSecondaryActiveValue = 0;
  int BuildingActiveTime = 0;
  int UpgradesFrom = 0;
  double BuildGoldCost = 0;
  std::string BuildingText;
  std::vector<BuildingPassive> PassiveEffects;
  std::vector<BuildingBuildRequirement> BuildingPrereqs;

  static BuildingTemplate Compile(const BuildingIntermediateTemplate& row);
};

}  // namespace omnira
