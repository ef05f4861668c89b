/*
 * Moves the stripes by shifting the tiling of the picture on its own object, and cuts them off
 * where the slider above it is filled to. It reads the slider at each step, so the strip follows a
 * filling bar without being told.
 */
#include "shell/widgets/PassiveStrip.h"

#include <cmath>

#include "engine/scene/SceneObject.h"
#include "engine/scene/Time.h"
#include "engine/tween/Tween.h"
#include "engine/ui/Image.h"
#include "engine/ui/Slider.h"
#include "shell/juice/Entrances.h"

namespace omnira {

void PassiveStrip::OnStep() {
  xRect_ = std::fmod(xRect_ + scrollRate * Time::Delta(), 10.0f);
  auto& image = Object().Get<Image>();
  const Vec2 size = image.Frame().Size();
  // Stripes are as wide as the bar is high: a bar of 200 by 20 shows 10 of them, whatever its size
  // on the screen.
  const float stripes = size.X / size.Y;
  image.Tiles = {{xRect_ * stripes, 0}, {(xRect_ + 1) * stripes, 1}};
  image.SetFillAmount(Object().FindAbove<Slider>()->Value());
}

void PassiveStrip::Appear() {
  Object().SetActive(true);
  FadeIn(Object().Get<Image>(), 0.1f, 0.6f);
}

void PassiveStrip::Disappear() {
  auto* image = &Object().Get<Image>();
  // A fade in that still runs would pull against the fade out.
  tween::Kill(image);
  tween::FadeTo(image, 0, 0.3f);
}

}  // namespace omnira
