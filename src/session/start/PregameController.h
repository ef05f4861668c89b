#pragma once

#include <string>

#include "engine/device/Consent.h"
#include "engine/ui/Button.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Label.h"
#include "engine/ui/Widget.h"
#include "foundation/Prelude.h"

namespace omnira {

// The first thing that runs at every launch: asks a new player once what may be done with their data, tells
// the device's services, and goes on to the game.
class PregameController : public Component {
 public:
  bool isATTIos = false;  // the device asks by itself

  void OnFirstRun() override;
  // A tap on a link of the question shows the single choices.
  void OnPointerClick(PointerEvent& event) override;

 private:
  Widget<CanvasGroup> cg{this, "ScaleParent"};
  Widget<SceneObject> ScaleParent{this, "ScaleParent"};
  Widget<Label> Question{this, "Question"};
  Widget<Button> OKClick{this, "OKClick"};

  // The answer to where the player lives. Only the first one counts.
  void Callback(PrivacyRegion region);
  Routine AssumeUnknownRegion();
  void PregameController_ToggleStateUpdated(std::string toggle, bool isOn);
  void PrivacyAgreed();
  void LoadNextScene();
  Routine SwitchScene();

  bool gotCallback = false;
};

}  // namespace omnira
