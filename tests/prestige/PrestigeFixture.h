#pragma once

#include <functional>
#include <map>
#include <stdexcept>
#include <string>
#include <vector>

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

  // Plays until it is over, and keeps what the program would leave behind if it ended on the way: the saves
  // whenever they change, and at each interval those of a player who quits there.
  void PlayAndKeepEndings(double everySeconds, const std::function<bool()>& isOver);
  // Starts the program on each of them. Its input must come free, and then the player is looked at.
  void StartAfterEachEnding(const std::function<void()>& look);

 private:
  using Saves = std::map<std::string, std::string>;  // by path

  void KeepEnding();

  std::vector<Saves> endings_;
};

}  // namespace omnira
