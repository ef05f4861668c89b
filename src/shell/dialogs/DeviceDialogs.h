#pragma once

#include "engine/device/DevicePresenter.h"
#include "engine/scene/SceneObject.h"
#include "foundation/Prelude.h"

namespace omnira {

// Shows on the desktop what a phone would lay over the game by itself. Lies on a canvas of its own.
class DeviceDialogs final : public DevicePresenter {
 public:
  static void Create();

  void ShowAd(Callback<> watched, Callback<> closed) override;
  void ShowConsent(Consent& consent, bool dismissible) override;
  void AskForReview() override;
};

}  // namespace omnira
