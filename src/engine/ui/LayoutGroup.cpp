/*
 * Lays out the active children in a grid from the upper left, and sizes its own rectangle if asked
 * to. Settle compares what LookAround finds with done_, the state after the last arranging, and
 * calls Arrange when they differ.
 */
#include "engine/ui/LayoutGroup.h"

#include <algorithm>
#include <numeric>

#include "engine/scene/SceneObject.h"
#include "engine/ui/Rectangle.h"

namespace engine {
namespace {

float Sum(const std::vector<float>& lengths, float spacing) {
  return std::reduce(lengths.begin(), lengths.end()) + spacing * std::max(0.0f, float(lengths.size()) - 1);
}

}  // namespace

void LayoutGroup::Settle() {
  // Children settle first, as a label may change its size and the plan has to see the new one.
  for (const auto& child : Object().Children()) {
    if (!child->Active()) continue;
    for (const auto& component : child->Components()) {
      if (Drawable* drawable = component->AsDrawable()) drawable->Settle();
    }
  }
  Plan plan = LookAround();
  if (plan == done_) return;
  Arrange(plan);
  // Looked at again because Arrange may change the group's size and with it that of stretched
  // children; the old plan might not match next time and would arrange once more.
  done_ = LookAround();
}

void LayoutGroup::Rearrange() {
  done_ = {.Room = {-1, -1}};
  Settle();
}

LayoutGroup::Plan LayoutGroup::LookAround() const {
  Plan plan{.Room = Object().Get<Rectangle>().Size()};
  for (const auto& child : Object().Children()) {
    if (!child->Active()) continue;
    if (auto* widget = dynamic_cast<Rectangle*>(child->PlacedBy()))
      plan.Items.push_back({widget, widget->Size()});
  }
  return plan;
}

void LayoutGroup::Arrange(const Plan& plan) {
  const auto count = int(plan.Items.size());
  const int columns = Columns > 0 ? std::min(Columns, count) : count;
  // Rounds the lines up: 5 items in 3 columns give (5 + 2) / 3 = 2.
  std::vector<float> widths(columns), heights(columns ? (count + columns - 1) / columns : 0);
  for (int i = 0; i < count; ++i) {
    const auto& [widget, size] = plan.Items[i];
    // Who stretches with the group can't say how large that should be.
    const Vec2 stretch = widget->AnchorMax() - widget->AnchorMin();
    float &width = widths[i % columns], &height = heights[i / columns];
    if (!FitsWidth || stretch.X == 0) width = std::max(width, size.X);
    if (!FitsHeight || stretch.Y == 0) height = std::max(height, size.Y);
  }

  auto& own = Object().Get<Rectangle>();
  const Vec2 whole{Sum(widths, Spacing.X), Sum(heights, Spacing.Y)};
  const Vec2 wanted = whole + Padding * 2;
  own.SetSize({FitsWidth ? wanted.X : plan.Room.X, FitsHeight ? wanted.Y : plan.Room.Y});

  const Rect box = own.Box();
  const Vec2 spare = box.Size() - wanted;
  // Align shares out the spare room: of 100 spare in height, an Align.Y of 1 leaves 0 above the
  // items and one of 0 leaves 100.
  const Vec2 upperLeft{box.Min.X + Padding.X + spare.X * Align.X,
                       box.Max.Y - Padding.Y - spare.Y * (1 - Align.Y)};
  float x = upperLeft.X, y = upperLeft.Y;
  for (int i = 0; i < count; ++i) {
    const float width = widths[i % columns], height = heights[i / columns];
    Rectangle* widget = plan.Items[i].Widget;
    // Read anew, since SetSize above may have changed stretched widgets.
    const Vec2 size = widget->Size();
    const Vec2 lowerLeft{x + (width - size.X) * Align.X, y - height + (height - size.Y) * Align.Y};
    widget->Object().SetLocalPosition(
        {lowerLeft + size * widget->Pivot(), widget->Object().LocalPosition().Z});
    x += width + Spacing.X;
    if (i % columns == columns - 1) {
      x = upperLeft.X;
      y -= height + Spacing.Y;
    }
  }
}

}  // namespace engine
