#pragma once

#include <functional>

#include "GameFixture.h"
#include "engine/scene/Scenes.h"
#include "engine/ui/Label.h"
#include "foundation/definitions/Database.h"
#include "shell/input/qzInputModule.h"
#include "shell/screens/qzCanvasManager.h"
#include "state/records/Counters.h"
#include "state/saves/SaveGameManager.h"

namespace omnira {

class PrestigeFixture : public GameFixture {
 protected:
  static ThePlayer& Me() { return *ThePlayer::Get(); }
  static bool IsFree() { return !qzCanvasManager::Get()->IsLive() && !qzInputModule::Get()->IsLocked(); }
  static const std::string& TextOf(std::string_view widget, const Component& screen) {
    for (const Label* label : screen.Object().AllBelow<Label>(true))
      if (label->Object().Name == widget || label->Object().Parent()->Name == widget) return label->Text();
    throw std::out_of_range(std::string(widget));
  }

  // Who the next start would find if the program ended now, without warning.
  static PlayerData Survivor() {
    SaveGameManager::Get()->FinishSaving();
    return SaveGameManager::Get()->GetLatestSave(".sav").value();
  }
  // Plays until it is over. Again and again a save is asked for, and the survivor looked at.
  void WatchSurvivors(double everySeconds, const std::function<bool()>& isOver,
                      const std::function<void(const PlayerData&)>& look) {
    for (int looks = 0; !FramesUntil(isOver, everySeconds); ++looks) {
      ASSERT_LT(looks, 200);
      Me().ForceFlush(true);
      look(Survivor());
    }
  }
};

}  // namespace omnira
