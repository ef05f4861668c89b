/*
 * Makes a text on the flasher canvas, sets its movement, growth and fade going together, and
 * returns at once. The object destroys itself when the fade ends.
 */
#include "shell/dormant/CenterTexter.h"

#include <utility>

#include "engine/tween/Tween.h"
#include "engine/ui/Label.h"
#include "engine/ui/Layouts.h"
#include "shell/juice/Bouncedown.h"
#include "shell/screens/Bossman.h"
#include "shell/screens/Floating.h"

namespace omnira {

void CenterTexter::GoBasic(std::string text, Color c) {
  SceneObject& widget = Layouts::Make("CenterText", Bossman::Get()->FlasherCanvas.Get());
  auto* label = &widget.Get<Label>();
  label->SetText(std::move(text));
  label->SetColor(c);

  Bouncedown{.distanceUp = 40, .timeToApex = 0.3f, .distanceDown = 40, .timeAtApex = 2}.DoIt(widget);
  constexpr float Scale = 1.2f;
  // Floating gets the same full scale that the tween below grows to, so both agree on the final
  // size.
  widget.Get<Floating>().FullScale = Scale;
  tween::ScaleTo(&widget, Scale, 0.3f);
  // The delay is the 0.3 of the rise plus the 2 at the apex. The fade then takes 0.4, so the
  // object is gone after about 2.7 seconds.
  tween::FadeTo(label, 0, 0.4f).Delay(2.3f).OnEnd({&widget, &SceneObject::Destroy});
}

}  // namespace omnira
