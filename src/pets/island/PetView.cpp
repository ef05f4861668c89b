/*
 * Keeps one pet figure on a canvas widget, fitted to its box and blinking at random times. The
 * figure hangs below a stand that is made once and kept; place and scale are set on the stand, so
 * clips that reset the figure's own position don't disturb them.
 */
#include "pets/island/PetView.h"

#include <algorithm>

#include "engine/scene/Random.h"
#include "engine/scene/Time.h"
#include "engine/ui/Rectangle.h"
#include "engine/world/Figure.h"
#include "pets/records/PetStatus.h"
#include "state/player/ThePlayer.h"

namespace omnira {
namespace {

float SecondsBetweenBlinks() {
  return Random::Looks().Range(2.0f, 6.0f);
}

}  // namespace

PetAnimationBuddy& PetView::ShowSilhouette(std::string_view petName) {
  Show(petName).GoDark();
  return *buddy_;
}

PetAnimationBuddy& PetView::ShowAsKnown(std::string_view petName) {
  return ThePlayer::Get()->SafeGetPetStatus(petName)->Discovered ? Show(petName) : ShowSilhouette(petName);
}

void PetView::Clear() {
  if (buddy_) buddy_->Object().Destroy();
}

// The smaller side decides the scale, so a box of 240 by 100 gives 100 / Figure::Height. Values
// are written only when they differ.
void PetView::Settle() {
  if (!stand_) return;
  const Rect box = Object().Get<Rectangle>().Box();
  const Vec3 feet{box.Center().X, box.Min.Y};
  const float scale = std::min(box.Size().X, box.Size().Y) / Figure::Height;
  if (stand_->LocalPosition() != feet) stand_->SetLocalPosition(feet);
  if (stand_->LocalScale().X != scale) stand_->SetLocalScale(scale);
}

void PetView::OnStep() {
  // Without a pet the countdown stands still. A blink that falls due while the pet is busy is
  // skipped, not put off.
  if (!buddy_ || (untilBlink_ -= Time::Delta()) > 0) return;
  untilBlink_ = SecondsBetweenBlinks();
  if (buddy_->IsAtRest()) buddy_->PlayBlink();
}

PetAnimationBuddy& PetView::Build(std::string_view petName, bool forceExcel) {
  Clear();
  if (!stand_) stand_ = &SceneObject::Create("Stand", &Object());
  buddy_ = &PetAnimationBuddy::ConstructBuddy(petName, forceExcel, stand_.Get());
  untilBlink_ = SecondsBetweenBlinks();
  Settle();
  return *buddy_;
}

}  // namespace omnira
