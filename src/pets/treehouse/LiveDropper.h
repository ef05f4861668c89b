#pragma once

#include <string_view>

#include "engine/scene/Component.h"
#include "foundation/Prelude.h"

namespace engine {
class Sprite;
}

namespace omnira {

class IslandFurnitureDisplay;

// Something that a piece of furniture has made. It hops out and waits for a tap, but not for ever.
class LiveDropper final : public Component {
 public:
  static LiveDropper& Go(IslandFurnitureDisplay& buildingViz, std::string_view spritename,
                         Callback<> clickAction, float lifeSeconds);

  // Then it collects itself only while the player isn't busy with anything else.
  bool OpensScreen = false;
  Ref<Sprite> DropSprite;

  void Collect();

 private:
  void Tapper_OnTap(SceneObject&) { Collect(); }
  void Hop();
  Routine FadeAfter(float seconds);
  Routine DoAutocollect();

  Callback<> action_;
  RoutineHandle fading_;
};

}  // namespace omnira
