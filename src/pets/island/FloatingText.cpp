/*
 * Plays a short caption over a backing that grows with the text. Show restarts the clock, OnStep
 * advances it and hides the object at the end, and Arrange derives place, size and opacity from
 * the age alone, so one object can be used again and again.
 */
#include "pets/island/FloatingText.h"

#include <algorithm>
#include <cmath>

#include "engine/scene/SceneObject.h"
#include "engine/scene/Time.h"
#include "engine/tween/Ease.h"
#include "engine/world/Caption.h"
#include "engine/world/Sprite.h"
#include "engine/world/View.h"
#include "pets/island/IslandOrder.h"

namespace omnira {

FloatingText& FloatingText::Create(SceneObject* parent) {
  SceneObject& object = SceneObject::Create("FloatingText", parent);
  auto& text = object.Add<FloatingText>();
  text.backing_ = &object.Add<Sprite>("ContrastBack", IslandOrder::TextBackings());
  text.backing_->Stretches = true;
  text.caption_ =
      &object.Add<Caption>(IslandOrder::Texts(), TextLook{.Font = "qzBorder", .Size = 32, .Wrap = false});
  return text;
}

void FloatingText::Show(std::string text) {
  constexpr Vec2 Margin{56, 22};
  caption_->SetText(std::move(text));
  backing_->SetSize((caption_->Block.PreferredSize({INFINITY, INFINITY}) + Margin) *
                    (1 / View::UnitsPerWorldUnit));
  age_ = 0;
  // Arranged before it is shown, so it does not appear in the pose where the last text ended.
  Arrange();
  Object().SetActive(true);
}

void FloatingText::OnStep() {
  age_ += Time::Delta();
  if (age_ >= LifeSeconds) return Object().SetActive(false);
  Arrange();
}

void FloatingText::Arrange() {
  const auto progress = [&](float from, float seconds, Ease ease = Ease::OutQuad) {
    return Eased(ease, std::clamp((age_ - from) / seconds, 0.f, 1.f));
  };
  Object().SetLocalPosition({0, Lerp(0.5f, 1.5f, progress(0, 1.5f))});
  Object().SetLocalScale(Lerp(0.6f, 1, progress(0, LifeSeconds, Ease::OutElastic)));
  // Fades in over 0.3 seconds, stays full until 0.8 and is gone at 1.3, before the object is
  // hidden.
  const float alpha = progress(0, 0.3f) - progress(0.8f, 0.5f);
  caption_->SetAlpha(alpha);
  backing_->SetAlpha(alpha);
}

}  // namespace omnira
