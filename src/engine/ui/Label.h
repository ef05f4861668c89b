#pragma once

#include <string>
#include <string_view>

#include "engine/text/TextBlock.h"
#include "engine/ui/Graphic.h"

namespace engine {

struct PointerEvent;

// A rich text in its widget's rectangle.
class Label final : public Graphic {
 public:
  // The text's box and ink are the widget's own.
  TextBlock Block;
  // Its widget becomes as wide or as high as the text.
  bool FitsWidth = false, FitsHeight = false;

  const std::string& Text() const { return Block.Text; }
  void SetText(std::string text) { Block.Text = std::move(text); }
  int VisibleCharacters() const { return Block.VisibleCharacters; }
  void SetVisibleCharacters(int count) { Block.VisibleCharacters = count; }
  // What stands behind "link=" of the link under the pointer; empty beside all links.
  std::string_view LinkAt(const PointerEvent& event) const;

  void Settle() override;
  void Draw(Painter& painter, const DrawPlace& place) override;
  std::unique_ptr<Component> CopyOfLooks() const override;
};

}  // namespace engine
