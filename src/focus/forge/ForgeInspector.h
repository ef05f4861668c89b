#pragma once

#include <string>

#include "engine/tween/Tween.h"
#include "engine/ui/Label.h"
#include "engine/world/Particles.h"
#include "focus/idol/FocusView.h"
#include "shell/widgets/StarTrack.h"

namespace omnira {

// Tells all about the focus that is selected in the forge, and lights up while it is worked on.
class ForgeInspector final : public Component {
 public:
  void SyncToFocus(const FocusItem* focus);
  // In place of the focus's modifiers.
  void Tell(std::string text) { InspectingItemDescription->SetText(std::move(text)); }

  void ShowWork();
  void ShakeLevelRequirement();

  void OnDeactivated() override;

 private:
  Widget<Label> InspectingItemName{this, "InspectingItemName"};
  Widget<Label> InspectingItemDescription{this, "InspectingItemDescription"};
  Widget<StarTrack> InspectingItemStartTrack{this, "InspectingItemStartTrack"};
  Widget<FocusView> InspectingItemReminderImage{this, "InspectingItemReminderImage"};
  Widget<SceneObject> LevelReq{this, "LevelReq"};
  Widget<Label> LevelReqText{this, "LevelReqText"};
  Widget<Particles> ActionParticles{this, "ActionParticles"};
  Widget<Image> ActionOverlay{this, "ActionOverlay"};
};

}  // namespace omnira
