/*
 * Fades a darkener and a two-part spinner in and out, blocking presses from Appear until
 * Disappear.
 */
#include "shell/ads/AsyncOverlay.h"

#include "engine/scene/Time.h"
#include "engine/tween/Tween.h"
#include "shell/juice/SimpleConstantRotate.h"

namespace omnira {
namespace {

constexpr float DegreesPerSecond = -400;

Tween Fade(Image& image, float alpha, float seconds) {
  // Ends a fade still running on the image, so that quick calls don't pull it both ways.
  tween::Kill(&image);
  return tween::FadeTo(&image, alpha, seconds).RealTime();
}

}  // namespace

void AsyncOverlay::Appear() {
  IsBlocking = qzInputModule::Get()->BlockPresses();
  Object().SetActive(true);
  for (Image* part : {Darkener.Get(), SpinnerBack.Get(), SpinnerFront.Get()}) part->SetAlpha(0);
  Fade(*Darkener, 0.7f, 0.1f);
  Fade(*SpinnerBack, 1, 0.1f);
  Fade(*SpinnerFront, 1, 0.1f);
}

void AsyncOverlay::Disappear() {
  IsBlocking = nullptr;
  Fade(*Darkener, 0, 0.1f);
  Fade(*SpinnerBack, 0, 0.1f);
  // Lasts 0.01 seconds longer than the others, so the object goes inactive when all have faded.
  Fade(*SpinnerFront, 0, 0.11f).OnEnd({this, [this] { Object().SetActive(false); }});
}

void AsyncOverlay::OnCreated() {
  SpinnerFront->Object().Add<SimpleConstantRotate>().rotaterate = DegreesPerSecond;
}

}  // namespace omnira
