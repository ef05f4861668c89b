#pragma once

#include <memory>
#include <vector>

#include "engine/scene/Manager.h"
#include "events/season/SeasonalEventControllerBase.h"
#include "events/season/pass/EventBattlepassTier.h"
#include "events/season/shop/GenericPurchasableOption.h"
#include "foundation/Prelude.h"
#include "foundation/RarityClass.h"

namespace omnira {

struct EventQuestDefinition;
struct PlayerData;

// The Riduzo vu Zizoziv: four weeks of winter. It begins and ends the season for the player, deals its quests
// and knows its pass, its shop and where each day's object hides.
class EventControllerForJinglesTwentyOne : public Manager<EventControllerForJinglesTwentyOne>,
                                           public SeasonalEventControllerBase {
 public:
  static constexpr std::string_view Key = "JinglesTwentyOne";  // in the player's record

  // Empty until they are needed.
  std::vector<EventBattlepassTier> BattlepassTiers;
  std::vector<GenericPurchasableOption> JingleShoppeOptions;
  void InitState();
  void CreateBattlepassTiers();
  void CreateShoppeDefinitions();
  // One a day, the same for every player.
  static std::vector<HiddenLocation> CreateHiddenLocations();

  DateTime GetStartDate() const override { return DateTime::Local(2021, 12, 14); }
  DateTime GetEndDate() const override { return DateTime::Local(2022, 1, 10); }
  std::string_view GetSeasonButtonSprite() const override { return "BiomeIcon_Jingles"; }
  void DoRisingEdge() override;
  void DoFallingEdge() override;
  void DoSeasonInit() override;
  std::optional<HiddenLocation> GetCurrentHiddenLocation() const override;

  // Whatever the calendar says.
  void ForcefulActivateSeasonOfJingles();
  static void GrantSeasonPass();
  static void GenerateQuestLookupAndCopyToPlayerData();
  // An ascension takes all buffs and counters. The season's buffs stay, and its quests keep their progress.
  static void CarryIntoNewLifetime(const PlayerData& live, PlayerData& fresh);

  static std::shared_ptr<EventQuestDefinition> GetTodaysUncompletedQuest(int currentQuestDay, RarityClass rc);
  // An older quest in the slot makes room for today's, and keeps its progress for later.
  void MaybeForcePushTodaysToTopOfStack(RarityClass rc) const;
};

}  // namespace omnira
