/*
 * Fits the box around its text, but measures again only when the words or the box's size have
 * changed or a refresh was asked for.
 */
#include "shell/widgets/TextSizer.h"

#include <algorithm>

#include "engine/scene/SceneObject.h"
#include "engine/ui/Rectangle.h"

namespace omnira {

void TextSizer::OnStep() {
  if (!text) return;
  auto& box = Object().Get<Rectangle>();
  const Vec2 size = box.Size();
  if (text->Text() == lastText_ && size == lastSize_ && !forceRefresh_) return;
  lastText_ = text->Text();
  forceRefresh_ = false;

  // An axis that isn't controlled keeps min and max at the present length, so the clamp below
  // gives that length back.
  Vec2 min = text->Frame().Size(), max = min;
  const Vec2 padding = size - min;
  if (Controls(Mode::Horizontal)) min.X = minSize.X, max.X = maxSize.X;
  if (Controls(Mode::Vertical)) min.Y = minSize.Y, max.Y = maxSize.Y;
  const Vec2 wanted = text->Block.PreferredSize(max);
  box.SetSize(Vec2{std::clamp(wanted.X, min.X, max.X), std::clamp(wanted.Y, min.Y, max.Y)} + padding);
  // Remembers the size after its own change, or the next step would take that for a new one and
  // measure again.
  lastSize_ = box.Size();
}

}  // namespace omnira
