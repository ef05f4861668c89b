/*
 * Shows the keyboard's text while typing and its own text otherwise. A click opens the keyboard,
 * OnStep follows it, and Finish takes its text over if the player is done.
 */
#include "engine/ui/InputField.h"

#include <utility>

#include "engine/input/Input.h"
#include "engine/input/Keyboard.h"
#include "engine/scene/SceneObject.h"
#include "engine/scene/Time.h"
#include "engine/ui/Pointer.h"

namespace engine {

void InputField::SetText(std::string text) {
  text_ = std::move(text);
  Show();
}

void InputField::OnDeactivated() {
  if (typing_) Finish(false);
}

void InputField::OnPointerClick(PointerEvent&) {
  if (!std::exchange(typing_, true)) Keyboard::Open(text_);
}

void InputField::OnStep() {
  if (!typing_) return;
  if (Input::Pressed() && !Pointer::IsOver(Object())) Keyboard::Finish();
  if (Keyboard::Now() != Keyboard::State::Typing) return Finish(Keyboard::Now() == Keyboard::State::Done);
  Show();
}

void InputField::Finish(bool keep) {
  // Cleared first, so that Show puts up text_ again.
  typing_ = false;
  if (keep) text_ = Keyboard::Text();
  Keyboard::Close();
  Show();
  if (keep) Entered(text_);
}

void InputField::Show() {
  if (!Line) return;
  // At 1.3 the product is cut to 2, even, so the bar shows; at 1.6 it is 3 and a space stands in.
  const bool blinks = typing_ && std::int64_t(Time::Real() * 2) % 2 == 0;
  if (typing_) return Line->SetText(Keyboard::Text() + (blinks ? "|" : " "));
  Line->SetText(text_.empty() ? Hint : text_);
}

}  // namespace engine
