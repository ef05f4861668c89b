/*
 * Passes the widget's box and colour to its text block on each draw and can size the widget by its
 * text.
 */
#include "engine/ui/Label.h"

#include <limits>

#include "engine/input/PointerEvent.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/Canvas.h"

namespace engine {

std::string_view Label::LinkAt(const PointerEvent& event) const {
  const Vec3 place = Canvas::Above(Object())->FromWindow(event.Place);
  // The block works in the widget's own coordinates, so the point goes from window to world to
  // widget.
  return Block.LinkAt(Object().ToWorld().Inverse().Apply(place.Flat()));
}

void Label::Settle() {
  if (!FitsWidth && !FitsHeight) return;
  constexpr float Any = std::numeric_limits<float>::infinity();
  const Vec2 size = Frame().Size();
  // Infinite room along a fitted axis asks for the text's natural length there.
  const Vec2 wanted = Block.PreferredSize({FitsWidth ? Any : size.X, FitsHeight ? Any : size.Y});
  Frame().SetSize({FitsWidth ? wanted.X : size.X, FitsHeight ? wanted.Y : size.Y});
}

void Label::Draw(Painter& painter, const DrawPlace& place) {
  Block.Box = Frame().Box();
  Block.Ink = Color();
  Block.Draw(painter, place);
}

std::unique_ptr<Component> Label::CopyOfLooks() const {
  auto copy = std::make_unique<Label>(*this);
  copy->CatchesRays = false;
  return copy;
}

}  // namespace engine
