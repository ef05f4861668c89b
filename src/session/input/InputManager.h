#pragma once

#include <optional>

#include "engine/scene/Manager.h"
#include "engine/ui/ButtonWidget.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Image.h"
#include "foundation/Prelude.h"

namespace omnira {

// What the finger on the world does, from its press to its release.
enum class DragMode : int {
  NotInDrag = 0,
  StandardWorldSwipe = 1,   // goes through the pages of the home view
  PrestretchForbidden = 2,  // moves nothing
  Collectiontrail = 3
};

// Turns presses, swipes and keys into what the game does, depending on what the player is doing. Lives on the
// buttons that are always there.
class InputManager final : public Manager<InputManager> {
 public:
  // From the press of the cast button to its release.
  bool CastDownState = false;

  Widget<Button> TheCastButton{this, "TheCastButton"};
  Widget<Image> CastButtonIcon{this, "CastButtonIcon"};
  ButtonWidget ShopButton{this, "ShopButton", &InputManager::ShopClick};
  Widget<Button> PrestigeButton{this, "PrestigeButton"};  // of the island level
  // On the pages beside the island.
  ButtonWidget HomeButton{this, "HomeButton", &InputManager::GoHome};
  Widget<Image> UIDarkener{this, "UIDarkener"};
  Widget<CanvasGroup> TopCanvasGroup{this, "TopCanvasGroup"};
  Widget<CanvasGroup> AlsoTopCanvasGroup{this, "AlsoTopCanvasGroup"};
  Widget<CanvasGroup> BuffbarCanvasGroup{this, "BuffbarCanvasGroup"};
  Widget<CanvasGroup> ButtonCanvasGroup{this, "ButtonCanvasGroup"};

  // Back to the island.
  void GoHome();
  // The player gets something, and the button of the island level swells a little.
  void PunchShopButton();
  // Without a sound.
  void SwellPrestigeButton();

  // What lies in the world under the finger, if anything.
  static SceneObject* GetPickedObject();
  // Ends a swipe or a trail where the finger is now.
  void ForceCompleteDrag();
  // Play never calls these.
  void GoDarken();
  void ReleaseUIDarkener();
  void SetButtonsForState();

  void OnCreated() override;
  void OnStep() override;

 private:
  struct Drag {
    DragMode Mode = DragMode::NotInDrag;
    bool IsForbidden = false;
    std::optional<float> HeldFrom;  // x of the finger when it was first seen held
    float SwipedFrom = 0;           // and when it had moved far enough
  };

  void ShopClick();
  void CastButtonDown();
  void CastButtonUp();
  void StartCast();
  void OfferWayHome();

  bool WorldTakesFinger();
  void PressWorld();
  void FollowFinger();
  void LetGoOfWorld();
  float SwipedWay() const;
  void CloseTopScreen();
  void CountCornerTap();

  Drag drag_;
  int cornerTaps_ = 0;
};

}  // namespace omnira
