/*
 * Builds the objects that stand in the world: `AddSprite` and `AddWords` both go through
 * `AddPlace` for a named child at a local position, then put on it the component that is drawn.
 */
#include "shell/juice/Scenery.h"

#include <utility>

namespace omnira {

Sorting InWorld(int order) {
  return Sorting(Layers::World, order);
}

SceneObject& AddPlace(SceneObject& parent, std::string name, Vec3 place) {
  SceneObject& object = SceneObject::Create(std::move(name), &parent);
  object.SetLocalPosition(place);
  return object;
}

Sprite& AddSprite(SceneObject& parent, const char* picture, Vec2 place, Sorting standing, float scale) {
  SceneObject& object = AddPlace(parent, picture, place);
  // The scale belongs to the object, so whatever is later hung under the sprite is scaled with it.
  object.SetLocalScale(scale);
  return object.Add<Sprite>(picture, standing);
}

Caption& AddWords(SceneObject& parent, std::string words, Vec2 place, Sorting standing, float size) {
  auto& caption = AddPlace(parent, "Words", place)
                      .Add<Caption>(standing, TextLook{.Font = "qzBorder", .Size = size, .Wrap = false});
  caption.SetText(std::move(words));
  caption.SetColor({});
  return caption;
}

}  // namespace omnira
