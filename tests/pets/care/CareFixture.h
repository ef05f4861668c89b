/*
 * Gives tests of pet care access to pets, their status and the widgets on screen. Inspect opens a
 * pet's panel, after which Part and TextOf find its widgets by name.
 */
#pragma once

#include <string>

#include "GameFixture.h"
#include "Shortcuts.h"
#include "columns/records/LootItemTemplate.h"
#include "foundation/definitions/Database.h"
#include "pets/care/PetInspectionGui.h"
#include "pets/records/PetStatus.h"
#include "pets/records/PetTemplate.h"
#include "shell/screens/qzCanvasManager.h"
#include "state/stats/BattlefieldFilter.h"

namespace omnira {

// A player with pets to look after.
class CareFixture : public GameFixture {
 protected:
  static const PetTemplate& Pet(std::string_view name = "Egghog") {
    return Database::Get()->GetPetByName(name);
  }
  static PetStatus& Status(std::string_view name = "Egghog") {
    return *ThePlayer::Get()->SafeGetPetStatus(name);
  }
  static int Owned(std::string_view item) { return ThePlayer::Get()->GetInventoryCount(Item(item)); }
  static std::size_t Screens() { return qzCanvasManager::Get()->CanvasStack.size(); }

  // Searches only the topmost screen, which must exist, and returns the first widget of that name.
  // A missing one throws, so a renamed widget fails the test by name.
  static SceneObject& Part(const std::string& name) {
    for (Rectangle* part : qzCanvasManager::Get()->CanvasStack.back()->Object().AllBelow<Rectangle>(true))
      if (part->Object().Name == name) return part->Object();
    throw std::out_of_range("no widget " + name);
  }
  static const std::string& TextOf(const std::string& name) {
    return Part(name).FindBelow<Label>(true)->Text();
  }

  // The short wait lets the panel finish opening before a test touches it.
  void Inspect(std::string_view name = "Egghog") {
    PetInspectionGui::Get()->ShowYourselfYouCoward(Pet(name));
    Seconds(0.3);
  }
};

}  // namespace omnira
