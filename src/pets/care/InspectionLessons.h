#pragma once

#include <vector>

#include "engine/ui/Button.h"
#include "engine/ui/Widget.h"
#include "foundation/Prelude.h"
#include "pets/care/CareButton.h"
#include "pets/care/PetGoalerPanel.h"
#include "pets/droppers/GeneratorPanel.h"

namespace omnira {

struct PetTemplate;

// The three inspections that the player can't leave before all is done that they teach.
class InspectionLessons final : public Component {
 public:
  bool KeepPlayerIn(const PetTemplate& pet) const;
  // Points at what is left to do, or else goes on to the next lesson.
  bool MayLeave(const PetTemplate& pet);

 private:
  // What can be pressed of all that is taught.
  std::vector<Button*> LeftToDo(bool teachesGoals, bool teachesPetting) const;

  Widget<SceneObject> GeneratorLockPanel{this, "GeneratorLockPanel"};
  Widget<GeneratorPanel> FirstGeneratorPanel{this, "FirstGeneratorPanel"};
  Widget<PetGoalerPanel> GoalerPanel{this, "GoalerPanel"};
  Widget<CareButton> PetButton{this, "PetButton"};
  Widget<Button> LevelUpButton{this, "LevelUpButton"};
};

}  // namespace omnira
