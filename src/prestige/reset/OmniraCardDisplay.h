#pragma once

#include <string>

#include "engine/ui/Button.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/ui/Widget.h"
#include "foundation/Prelude.h"
#include "upgrades/shop/UniversalCurrencyDisplay.h"

namespace omnira {

struct OmniraCardTemplate;

// An Omnira card: face down, turning over, or with its price.
class OmniraCardDisplay final : public Component {
 public:
  Widget<Button> PurchaseButton{this, "PurchaseButton"};
  const OmniraCardTemplate* MyTemplate = nullptr;

  CanvasGroup& FadeGroup() const { return Object().Get<CanvasGroup>(); }
  bool IsFaceUp() const { return MyTemplate && Face->ActiveSelf(); }

  // Face up at once.
  void SyncTo(const OmniraCardTemplate& card);
  void SyncAffordability();
  void SyncToBackShow();
  void DoBackReveal(const OmniraCardTemplate& frontCard, float delay);
  void ForceCompleteAnim();
  void BounceDescription();
  // For a card that is only shown: its words take the room.
  void HideButton();

  // A card that counts Excel pets says what that comes to.
  static std::string GetJabroniedMesh(std::string cardText);

 private:
  Widget<SceneObject> Turning{this, "Turning"}, Face{this, "Face"}, BackImage{this, "BackImage"};
  Widget<Image> Emblem{this, "Emblem"};
  Widget<Label> TechNameMesh{this, "TechNameMesh"}, TechDescriptionMesh{this, "TechDescriptionMesh"};
  Widget<UniversalCurrencyDisplay> CostDisplay{this, "CostDisplay"};

  void TurnUp();

  const OmniraCardTemplate* cardToShow_ = nullptr;
};

}  // namespace omnira
