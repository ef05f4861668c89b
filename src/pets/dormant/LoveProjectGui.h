/*
 * One routine at a time drives this screen, and the two option cards take turns with the completed
 * one on it. The cards hold no logic; clicks come back here through Choose.
 */
#pragma once

#include <vector>

#include "engine/ui/Image.h"
#include "foundation/Prelude.h"
#include "pets/dormant/LoveProjectController.h"
#include "pets/dormant/LoveProjectDisplay.h"
#include "shell/screens/Screen.h"

namespace omnira {

// Completes the current love project, however far it is, and offers up to two cards for the next one.
class LoveProjectGui final : public Screen<LoveProjectGui, Component> {
 public:
  // Zero to two cards after a run, cleared at the start of each. The pointers come from the
  // database's lookup and are not owned.
  std::vector<const LoveProjectTemplate*> RolledCards;

  void DoIt();
  void GoDormant();

  void OnCreated() override;

 private:
  Routine Run();
  // Takes a copy, since the routine needs the project across its waits.
  Routine Complete(LoveProjectTemplate project);
  const LoveProjectTemplate* RollCard() const;
  static void PopIn(LoveProjectDisplay& display, const LoveProjectTemplate& card, float x, float delay);
  void Choose(LoveProjectDisplay& chosen, LoveProjectDisplay& other);
  void HideCards();

  Widget<Image> Darkener{this, "Darkener"};
  Widget<LoveProjectDisplay> CompletedLoveProjectDisplay{this, "CompletedLoveProjectDisplay"};
  Widget<LoveProjectDisplay> OptionOneDisplay{this, "OptionOneDisplay"},
      OptionTwoDisplay{this, "OptionTwoDisplay"};
  Widget<SceneObject> CompletionParticles{this, "CompletionParticles"};
  Widget<LoveProjectController> Controller{this, "LoveProjectController"};
};

}  // namespace omnira
