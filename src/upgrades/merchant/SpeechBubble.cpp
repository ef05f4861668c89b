/*
 * Types a line out in its label while the speaker, if there is one, wobbles.
 */
#include "upgrades/merchant/SpeechBubble.h"

#include <utility>

#include "shell/juice/Entrances.h"

namespace omnira {

void SpeechBubble::RevealText(std::string txt) {
  constexpr float SecondsPerCharacter = 0.025f;
  // An old wobbleDown_ would otherwise calm the speaker in the middle of the new line.
  for (Tween* running : {&Revealer, &wobbleUp_, &wobbleDown_}) running->Kill();
  Words->SetText(std::move(txt));
  const float seconds = SecondsPerCharacter * float(Words->Block.CharacterCount());

  if (Speaker) {
    wobbleUp_ = WobbleTo(6, 0.2f);
    // Forty characters take 1 second. Under eight, the rise of 0.2 seconds is still running here
    // and would fight the fall.
    wobbleDown_ = WobbleTo(0, 0.1f).Delay(seconds).OnStart({this, [this] { wobbleUp_.Kill(); }});
  }
  tween::PunchScale(&Object(), {0, 0.2f}, 0.3f).With(Ease::OutBack);
  Revealer = TypeOut(*Words, seconds).With(Ease::Linear);
}

Tween SpeechBubble::WobbleTo(float multiplier, float seconds) {
  PerlinWobble* speaker = Speaker.Get();
  return tween::ValueTo(
      speaker, [speaker] { return speaker->perlinMagMulti; },
      [speaker](float value) { speaker->perlinMagMulti = value; }, multiplier, seconds);
}

}  // namespace omnira
