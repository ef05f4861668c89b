/*
 * Holds one room's definition, its picture and its slots, and answers where pets can stand and how
 * far the platform reaches sideways.
 */
#pragma once

#include <array>
#include <span>
#include <string>

#include "engine/scene/Component.h"
#include "engine/scene/SceneObject.h"
#include "engine/world/Sprite.h"
#include "foundation/Prelude.h"
#include "pets/records/HardpointDefinition.h"

namespace omnira {

// A room of the island at its floor, with up to three places for pets.
class HabitatPlatform final : public Component {
 public:
  // A copy of its own, so later changes to the source definition show only after another sync.
  HardpointDefinition MyDef;
  Ref<Sprite> PlatformSprite;
  // Filled on creation, from left to right; the index of a slot is the number of pets already in.
  std::array<Ref<Sprite>, 3> Slots;

  void SyncToDefinition(const HardpointDefinition& islandHardpoint);
  static std::string GetSpriteForHabitatDef(const HardpointDefinition& islandHardpoint);
  void PlacePlatform();

  Vec3 GetSpawnPositionForIndex(int psOccupiedIndexWithinFloor) const;
  Vec3 GetNextAvailableSlotPosition() const;
  // Takes the sprite's position as its middle: at X 1 with a width of 4, the edges are -1 and 3.
  float GetMinX() const { return PlatformSprite->Object().Position().X - PlatformSprite->Size().X / 2; }
  float GetMaxX() const { return GetMinX() + PlatformSprite->Size().X; }

  void HintAvailability();
  void UnHintAvailability();
  static void ShowSlot(Sprite& slot);
  static void HideSlot(Sprite& slot);

  void OnCreated() override;

 private:
  std::span<const Ref<Sprite>> SlotsInUse() const;
};

}  // namespace omnira
