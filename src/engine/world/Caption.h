#pragma once

#include <string>

#include "engine/text/TextBlock.h"
#include "engine/world/Drawable.h"

namespace engine {

// A rich text that stands in the world, its middle at its object. Its lengths are canvas units.
class Caption final : public Drawable {
 public:
  // A line or two without a box of their own.
  Caption(Sorting place, TextLook look) : Place(place) { Block.Look = std::move(look); }

  Sorting Place;
  // The text's box is around the middle, its ink is the caption's own.
  TextBlock Block;

  const std::string& Text() const { return Block.Text; }
  void SetText(std::string text) { Block.Text = std::move(text); }
  engine::Color Color() const { return Block.Ink; }
  void SetColor(engine::Color color) { Block.Ink = color; }
  float Alpha() const { return Block.Ink.A; }
  void SetAlpha(float alpha) { Block.Ink.A = alpha; }

  Sorting Standing() const override { return Place; }
  void Draw(Painter& painter, const DrawPlace& place) override;
  std::unique_ptr<Component> CopyOfLooks() const override;
};

}  // namespace engine
