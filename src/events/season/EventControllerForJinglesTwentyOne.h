#pragma once

#include "engine/scene/Manager.h"
#include "events/season/SeasonalEventControllerBase.h"
#include "foundation/NotBuilt.h"
#include "foundation/Prelude.h"

namespace omnira {

// The Riduzo vu Zizoziv: four weeks of winter.
class EventControllerForJinglesTwentyOne : public Manager<EventControllerForJinglesTwentyOne>,
                                           public SeasonalEventControllerBase {
 public:
  static constexpr std::string_view Key = "JinglesTwentyOne";  // in the player's record

  DateTime GetStartDate() const override { return DateTime::Local(2021, 12, 14); }
  DateTime GetEndDate() const override { return DateTime::Local(2022, 1, 10); }
  std::string_view GetSeasonButtonSprite() const override { return "BiomeIcon_Jingles"; }
  void DoRisingEdge() override { NotBuilt("EventControllerForJinglesTwentyOne::DoRisingEdge"); }
  void DoFallingEdge() override { NotBuilt("EventControllerForJinglesTwentyOne::DoFallingEdge"); }
  void DoSeasonInit() override { NotBuilt("EventControllerForJinglesTwentyOne::DoSeasonInit"); }
  std::optional<HiddenLocation> GetCurrentHiddenLocation() const override {
    return NotBuilt("EventControllerForJinglesTwentyOne::GetCurrentHiddenLocation");
  }
};

}  // namespace omnira
