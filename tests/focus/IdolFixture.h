#pragma once

#include "GameFixture.h"
#include "Shortcuts.h"
#include "focus/idol/FocusGenerator.h"
#include "focus/idol/FocusInventory.h"
#include "missions/records/Lessons.h"
#include "state/stats/BattlefieldFilter.h"

namespace omnira {

// A player in the second run who knows the idol, with an island of any level and no focuses yet.
class IdolFixture : public GameFixture {
 protected:
  void OpenAtLevel(int islandLevel) {
    Open("second-run");
    Data().CurrentAdvancementLevel = islandLevel;
    Data().FocusInventorySlots.Clear();
    for (const char* lesson : {Lessons::IdolIntroduction, Lessons::ForgeExplain, Lessons::BlessingExplain})
      Data().TutorialsViewed.Set(lesson, true);
  }

  // Identified, with one modifier for each of the levels that they ask for.
  static std::shared_ptr<FocusItem> Put(int key, FocusSlot slot, std::vector<int> modLevels = {1, 1}) {
    FocusItem focus{.Slot = slot, .Variety = FocusVariety::Rune, .FocusQuality = 1, .ItemLevel = 10};
    focus.IsIdentified = true;
    focus.RarityAndHenceInferredModCount = RarityClass(modLevels.size());
    for (const int level : modLevels)
      focus.RolledMods.push_back({{.ModRequiredLevel = level, .ModFilterTag = "TouchPowerPercent"}, 10});
    FocusInventory::Put(key, std::make_shared<FocusItem>(focus));
    return FocusInventory::At(key);
  }
};

}  // namespace omnira
