#pragma once

#include <vector>

#include "engine/world/Drawable.h"

namespace engine {

class Rectangle;

// Puts the active widgets right below it side by side, line by line. It does so only when one comes, goes or
// changes its size: in between they may hop about.
class LayoutGroup final : public Drawable {
 public:
  int Columns = 0;  // in a line; 0 takes all into one
  Vec2 Spacing;
  Vec2 Padding;            // at each side
  Vec2 Align{0.5f, 0.5f};  // where they stand if there is room to spare: 0 is left or below
  bool FitsWidth = false, FitsHeight = false;  // its widget becomes as large as them all

  void Settle() override;
  // Right now, whatever changed.
  void Rearrange();

 private:
  struct Item {
    Rectangle* Widget;
    Vec2 Size;
    friend bool operator==(const Item&, const Item&) = default;
  };
  struct Plan {
    std::vector<Item> Items;
    Vec2 Room;
    friend bool operator==(const Plan&, const Plan&) = default;
  };

  Plan LookAround() const;
  void Arrange(const Plan& plan);

  Plan done_;
};

}  // namespace engine
