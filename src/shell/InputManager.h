#pragma once

#include "engine/scene/Manager.h"
#include "engine/ui/Button.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Image.h"
#include "engine/ui/Widget.h"
#include "foundation/Prelude.h"
#include "shell/GameState.h"

namespace omnira {

// Turns presses, swipes and keys into what the game does, depending on its state. Lives on the buttons that
// are always there.
class InputManager final : public Manager<InputManager> {
 public:
  // Written directly, it changes without anything else happening.
  GameState CurrentState = GameState::ViewingHome;
  // Coming home ends a cast and looks for what is due; without a save if that is asked for.
  void TransitionTo(GameState newState, bool forceNoSave);

  // While it is set, nothing in the world but this object can be tapped, and that by the release.
  Ref<SceneObject> ObjectAllowedToBreakFullBlockFules;
  // The next return home points at the new pet.
  bool PetTutorialReacharound = false;
  // From the press of the cast button to its release.
  bool CastDownState = false;

  OptionalWidget<Button> TheCastButton{this, "TheCastButton"};
  OptionalWidget<Image> CastButtonIcon{this, "CastButtonIcon"};
  OptionalWidget<Button> ShopButton{this, "ShopButton"};
  OptionalWidget<Button> PrestigeButton{this, "PrestigeButton"};  // of the island level
  OptionalWidget<Image> UIDarkener{this, "UIDarkener"};
  OptionalWidget<CanvasGroup> TopCanvasGroup{this, "TopCanvasGroup"};
  OptionalWidget<CanvasGroup> AlsoTopCanvasGroup{this, "AlsoTopCanvasGroup"};
  OptionalWidget<CanvasGroup> BuffbarCanvasGroup{this, "BuffbarCanvasGroup"};
  OptionalWidget<CanvasGroup> ButtonCanvasGroup{this, "ButtonCanvasGroup"};

  void CastButtonDown();
  void CastButtonUp();
  // The island level button takes something in.
  void PunchShopButton();
  void GoHome();
  void GoDarken();
  void ReleaseUIDarkener();
  void SetButtonsForState();
};

}  // namespace omnira
