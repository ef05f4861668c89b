#pragma once

#include "engine/scene/Manager.h"
#include "engine/scene/SceneObject.h"

namespace engine {

class Consent;

// What the device puts on the screen, where the device is a desktop: the scene holds one that draws it. In a
// scene without one ads can't be shown and dialogs stay away.
class DevicePresenter : public Manager<DevicePresenter> {
 public:
  // Tells when the card was watched to its end, and when the player closes it. It goes by itself when
  // nobody listens any more.
  virtual void ShowAd(Callback<> watched, Callback<> closed) = 0;
  // Draws the consent's toggles and passes changes to `Consent::Toggle`.
  virtual void ShowConsent(Consent& consent, bool dismissible) = 0;
  virtual void AskForReview() = 0;

  // Whatever it puts there lies below its object until it is closed.
  bool IsShowing() const { return !Object().Children().empty(); }
};

}  // namespace engine
