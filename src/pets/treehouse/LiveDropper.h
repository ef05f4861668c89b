#pragma once

#include <string_view>

#include "engine/scene/Component.h"
#include "foundation/Prelude.h"
#include "state/player/Reminder.h"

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

  // Then it is picked up for the player only while they aren't busy with anything else.
  bool OpensScreen = false;
  Ref<Sprite> DropSprite;

  void Collect();
  // Without a tap, and so it is the player's from now on.
  void CollectSoon(Reminder reminder);

 private:
  void Tapper_OnTap(SceneObject&) { Collect(); }
  void Hop();
  Routine FadeAfter(float seconds);
  Routine DoAutocollect();
  void End();

  Callback<> action_;
  Reminder reminder_;
  RoutineHandle fading_;
};

}  // namespace omnira
