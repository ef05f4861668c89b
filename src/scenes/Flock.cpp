/*
 * Draws an endless row of pictures without storing any of them. Draw works out which numbered
 * members can be in the window at this moment, and Trait derives each one's picture, place, size
 * and twinkle from its number, so a member looks the same in each frame.
 */
#include "scenes/Flock.h"

#include <cmath>

#include "engine/scene/SceneObject.h"
#include "engine/scene/Time.h"
#include "engine/world/Camera.h"
#include "engine/world/Painter.h"
#include "engine/world/Quads.h"
#include "shell/juice/SpriteLocator.h"

namespace omnira {
namespace {

constexpr float Unit = 1 / View::UnitsPerWorldUnit;

// From 0 to 1, always the same for the same member.
float Trait(int member, int which) {
  // Only 24 bits are kept, which a float holds exactly, so the result stays below 1 and can pick
  // an index.
  auto mixed = std::uint32_t(member) * 0x9E3779B1u + std::uint32_t(which) * 0x85EBCA77u;
  mixed = (mixed ^ (mixed >> 15)) * 0x2C1B3C6Du;
  mixed = (mixed ^ (mixed >> 12)) * 0x297A2D39u;
  return float((mixed ^ (mixed >> 15)) >> 8) / float(1 << 24);
}

}  // namespace

Flock::Flock(Sorting place, const Names& pictures, const Manner& manner) : place_(place), manner_(manner) {
  // At least one name is required, as Draw picks a picture for each member.
  for (const std::string_view name : pictures) pictures_.push_back(&SpriteLocator::GetSpriteByName(name));
}

void Flock::Draw(Painter& painter, const DrawPlace& place) {
  const double time = Time::SinceSceneLoad();
  const Camera* camera = Camera::Get().Get();
  // With Follows at 1 the row keeps pace with the camera and seems to stand still; at 0 the camera
  // passes it by.
  const double moved = manner_.Speed * time + (camera ? camera->Object().Position().X * manner_.Follows : 0);
  const Affine fromWindow = place.ToWindow.Inverse();
  const float left = fromWindow.Apply({0, 0}).X, right = fromWindow.Apply(painter.WindowSize()).X;

  Quads quads(painter, place);
  const int last = int(std::ceil((right - moved) / manner_.Apart)) + 1;
  // The extra member at either end covers the shift within a slot and the picture's width. From
  // -10 to 10 with Apart 2.6 and nothing moved, members -5 to 5 are drawn.
  for (int member = int(std::floor((left - moved) / manner_.Apart)) - 1; member <= last; ++member) {
    const Picture& picture = *pictures_[std::size_t(Trait(member, 0) * float(pictures_.size()))];
    engine::Color color = color_;
    if (manner_.Twinkle > 0) {
      const double swing = std::sin((time * manner_.Twinkle + Trait(member, 1)) * 2 * Pi);
      // Hidden during the negative half of the swing, so at Twinkle 2 a member shows for a quarter
      // of a second at a time.
      color.A *= swing > 0 ? float(swing * swing) : 0;
    }
    const Vec2 half = picture.Size * (Unit / 2 * Lerp(manner_.Sizes.X, manner_.Sizes.Y, Trait(member, 2)));
    const Vec2 middle{float(moved + (member + Trait(member, 3)) * manner_.Apart),
                      manner_.Above * (2 * Trait(member, 4) - 1)};
    quads.Add(picture.Page, picture.Texels, {middle - half, middle + half}, color);
  }
}

}  // namespace omnira
