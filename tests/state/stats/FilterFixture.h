/*
 * Gives filter and buff tests a bare game: an event bus, a database loaded with a handful of
 * records, a player and a filter, each a component on a scene object of its own. The constructor
 * loads the data, so a test starts with everything in place and only has to hand out buffs, ranks
 * or cards. What the bus announces through two of its events is written to one list in order of
 * arrival, so tests can compare both what was said and when.
 */
#pragma once

#include <string>
#include <vector>

#include "Shortcuts.h"
#include "engine/EngineFixture.h"
#include "foundation/definitions/DataSets.h"
#include "shell/bus/EventPublisher.h"
#include "state/records/Buff.h"

namespace omnira {

// A game of a few records. The player begins with nothing.
class FilterFixture : public EngineFixture {
 protected:
  // Records refer to each other by plain values: the pet's home "Pirate" and first item "Flag" are
  // names of entries in the other tables, so renaming one means following its references. Big Hook
  // and Ropes share a token on purpose of value 20 and 5, which lets an upgrade and a research
  // item meet on it.
  static DataSets SmallData() {
    DataSets data;
    data.Wrecks = {{.WreckID = 2, .WreckName = "Pirate", .EndDepth = 500, .IsProperWreck = true},
                   {.WreckID = 103, .WreckName = "Rara", .StartDepth = 500, .EndDepth = 900}};
    data.LootItems = {{.Rarity = RarityClass::Uncommon,
                       .DisplayName = "Flag",
                       .SpawnWeight = 1,
                       .GoldValue = 100,
                       .PrimaryTribeTag = "Pirate",
                       .IdentityTags = {"Pirate"},
                       .WreckHelper = 2},
                      {.Rarity = RarityClass::Rare,
                       .DisplayName = "Ruby",
                       .SpawnWeight = 1,
                       .GoldValue = 1,
                       .PrimaryTribeTag = "Gem",
                       .IdentityTags = {"Gem"},
                       .WreckHelper = 1}};
    data.TierValueHelperText = {{1, 1}, {2, 10}, {3, 50}, {4, 300}};
    data.AdvancementLevelsText = {{.AdvancementLevel = 1, .MaxLaunch = 300, .BaseReelSpeed = 20}};
    data.QualityText = {{.Level = 0, .PowerRankedValue = 100, .ValueRankedValue = 8.9}};
    data.ExperienceLevels = {{.LevelNumber = 1, .BasePower = 51, .BaseValue = 12, .BaseSpeed = 4}};
    data.PetDefinitions = {
        {.PetName = "Cattenball", .HomeWreckName = "Pirate", .GeneratorFirstItem = "Flag"}};
    data.StattacoDefinitions = {{.ID = 1, .Identity = "GoldIncome", .Value = 0.05},
                                {.ID = 2, .Identity = "TestSpeed", .Value = 3}};
    data.Upgrades = {{.UpgradeName = "Big Hook",
                      .Rank1Text = "Further!",
                      .Rank1Token = "LauncherDistancePercent",
                      .Rank1Value = "20"}};
    data.ResearchDefinitions = {{.UpgradeID = 7,
                                 .UpgradeName = "Ropes",
                                 .Rank1Text = "Further!",
                                 .Rank1Token = "LauncherDistancePercent",
                                 .Rank1Value = "5"}};
    data.TechnologyDefinitions = {
        {.UpgradeID = 9, .UpgradeName = "Knots", .Rank1Token = "TouchPowerFlat", .FilterValuePerRank = 2.5}};
    data.LoveProjectText = {
        {.CardName = "Cushions", .CardFilterTag = "PetVisitTimePercent", .CardFilterValue = 10}};
    data.OmniraCardText = {
        {.CardName = "Hydra", .CardFilterTag = "OmniraGainBoostMulti", .CardFilterValue = 2}};
    data.DadozudazDefinitions = {{.UpgradeID = 4,
                                  .UpgradeName = "Dado",
                                  .Rank1Token = "BoxHPMulti",
                                  .DadozudazEffectFactor = 2,
                                  .DadozudazEffectStart = 1.1,
                                  .DadozudazSecondaryFilterTag = "BoxHPFlat",
                                  .DadozudazSecondaryEffectStart = 5,
                                  .DadozudazSecondaryFlatEffectMod = 2}};
    return data;
  }

  // Every call creates a new scene object, so no two parts share one.
  template <class Part>
  static Part& Add() {
    return SceneObject::Create("part").Add<Part>();
  }

  FilterFixture() {
    // Loading comes before the listeners, so nothing the bus announces during Init ends up in
    // heard.
    database.Init(SmallData());
    // The event arrives as a view; emplace_back stores a string of its own that outlives the call.
    events.SimpleStringEvent.Add({&events, [this](std::string_view event) { heard.emplace_back(event); }});
    events.UpgradeCostsChanged.Add({&events, [this] { heard.emplace_back("costs"); }});
  }

  // The tag doubles as the identifier, so two of these with one tag share an identifier too.
  // ExpiryValue stays at its default.
  static Buff Lasting(const std::string& tag, float value) {
    return {.FriendlyName = tag + " buff",
            .BuffIdentifier = tag,
            .ExpiryType = BuffExpiryType::IndefiniteSpecial,
            .FilterTag = tag,
            .FilterValue = value};
  }
  // ExpiryType is left at the record's default, so the number only means casts as long as that
  // default counts them.
  static Buff ForCasts(const std::string& identifier, float casts, const std::string& tag = "BoxHPFlat") {
    return {.BuffIdentifier = identifier, .ExpiryValue = casts, .FilterTag = tag, .FilterValue = 1};
  }
  bool HasBuff(const std::string& identifier) const { return player.data.ActiveBuffs.Has(identifier); }

  // Members are built in this order and before the constructor body, which needs the bus and the
  // database and adds listeners that write to heard.
  EventPublisher& events = Add<EventPublisher>();
  Database& database = Add<Database>();
  ThePlayer& player = Add<ThePlayer>();
  BattlefieldFilter& filter = Add<BattlefieldFilter>();
  std::vector<std::string> heard;
};

}  // namespace omnira
