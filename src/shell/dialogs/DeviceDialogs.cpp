/*
 * Answers requests for an ad, a consent form or a review with dialogs made on one canvas. Create
 * must come first: it puts this component on the canvas object, so Object() in the other methods
 * is the parent of each new dialog.
 */
#include "shell/dialogs/DeviceDialogs.h"

#include "engine/scene/Log.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Layouts.h"
#include "foundation/Constants.h"
#include "shell/dialogs/AdCard.h"
#include "shell/dialogs/ConsentDialog.h"
#include "shell/dialogs/ReviewDialog.h"

namespace omnira {

void DeviceDialogs::Create() {
  Canvas& canvas = Canvas::Create("DeviceDialogs", Constants::ScreenSize);
  canvas.Place.Order = 1000;
  canvas.Object().Add<DeviceDialogs>();
}

void DeviceDialogs::ShowAd(Callback<> watched, Callback<> closed) {
  Layouts::Make<AdCard>(&Object()).Show(std::move(watched), std::move(closed));
}

void DeviceDialogs::ShowConsent(Consent& consent, bool dismissible) {
  Layouts::Make<ConsentDialog>(&Object()).Show(consent, dismissible);
}

void DeviceDialogs::AskForReview() {
  Layouts::Make<ReviewDialog>(&Object());
}

}  // namespace omnira
