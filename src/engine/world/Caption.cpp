/*
 * Draws a text block in the world, scaled down from canvas units.
 */
#include "engine/world/Caption.h"

#include "engine/world/View.h"

namespace engine {

void Caption::Draw(Painter& painter, const DrawPlace& place) {
  constexpr float Unit = 1 / View::UnitsPerWorldUnit;
  constexpr Vec2 Room{600, 200};
  // Set at each draw, so a box given to Block elsewhere doesn't last.
  Block.Box = {Room * -0.5f, Room * 0.5f};
  Block.Draw(painter, {place.ToWindow * Affine::At({}, 0, {Unit, Unit}), place.Alpha});
}

std::unique_ptr<Component> Caption::CopyOfLooks() const {
  return std::make_unique<Caption>(*this);
}

}  // namespace engine
