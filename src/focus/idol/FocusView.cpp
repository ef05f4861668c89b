/*
 * Show sets glow, icon and mark anew on each call, so one view can serve different focuses in
 * turn.
 */
#include "focus/idol/FocusView.h"

#include "focus/records/FocusItem.h"
#include "foundation/Colors.h"

namespace omnira {

void FocusView::Show(const FocusItem& focus) {
  Glow->SetColor(Helpers::GetParticleColorForRarity(focus.RarityAndHenceInferredModCount));
  Icon->SetPicture(focus.GetBaseSpriteName());
  Unknown->SetActive(!focus.IsIdentified);
}

}  // namespace omnira
