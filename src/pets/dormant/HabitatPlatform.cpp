/*
 * Builds a room's platform with three hidden slots, then dresses and places it by its definition.
 * Creation has to come first, since syncing works on the sprite made there. The slots serve twice:
 * their positions tell where pets go, and their discs fade in and out to hint at places. How many
 * pets are in and how many fit is asked of the player each time.
 */
#include "pets/dormant/HabitatPlatform.h"

#include <algorithm>

#include "engine/scene/Log.h"
#include "engine/store/KeyText.h"
#include "engine/tween/Tween.h"
#include "foundation/WorldOrder.h"
#include "shell/juice/Entrances.h"
#include "state/player/ThePlayer.h"

namespace omnira {

void HabitatPlatform::OnCreated() {
  PlatformSprite = &SceneObject::Create("PlatformSprite", &Object()).Add<Sprite>();
  PlatformSprite->Place = Sorting(Layers::World, WorldOrder::OnIsland);
  // The offset runs along with the loop, so the slots stand at -0.7, 0 and 0.7 across the
  // platform.
  for (float x = -0.7f; Ref<Sprite> & slot : Slots) {
    slot = &SceneObject::Create("Slot", &Object())
                .Add<Sprite>("Disc", Sorting(Layers::World, WorldOrder::OnIsland + 1));
    slot->Object().SetLocalPosition({x, 0.4f});
    // Hidden until a hint shows them; their positions can be read all the same.
    slot->Object().SetActive(false);
    x += 0.7f;
  }
}

void HabitatPlatform::SyncToDefinition(const HardpointDefinition& islandHardpoint) {
  // Stored first, because placing the platform reads the floor and the room type from it.
  MyDef = islandHardpoint;
  PlatformSprite->SetPicture(GetSpriteForHabitatDef(MyDef));
  PlacePlatform();
}

std::string HabitatPlatform::GetSpriteForHabitatDef(const HardpointDefinition& islandHardpoint) {
  return "Small" + KeyText(islandHardpoint.TheRoomType) + "Platform";
}

void HabitatPlatform::PlacePlatform() {
  constexpr struct {
    Vec2 Platform, Picture;
  } Floors[] = {{{-1.2f, 0}, {}},
                {{-0.6f, 0.6f}, {0, 0.2f}},
                {{-0.5f, 2.7f}, {0.25f, 0.2f}},
                {{-0.5f, 4.5f}, {-0.2f, 0.2f}}};
  const int floor = MyDef.FloorNumber;
  // An island room, or a floor outside 0 to 3, leaves the platform where it stands.
  if (MyDef.TheRoomType == HabitatType::Island || floor < 0 || floor >= int(std::size(Floors))) return;
  Object().SetPosition(Floors[floor].Platform);
  if (floor > 0) PlatformSprite->Object().SetLocalPosition(Floors[floor].Picture);
}

Vec3 HabitatPlatform::GetSpawnPositionForIndex(int psOccupiedIndexWithinFloor) const {
  const int index = psOccupiedIndexWithinFloor;
  // Indexes other than 1 and 2 end at the first slot, so 3 or -1 gives the place of 0 and the
  // array is never left.
  return Slots[index == 1 || index == 2 ? std::size_t(index) : 0]->Object().Position();
}

Vec3 HabitatPlatform::GetNextAvailableSlotPosition() const {
  const int taken = ThePlayer::Get()->GetOccupancyForHardpointIndex(MyDef.FloorNumber);
  // Being full is only logged. The caller still gets a position: with three taken, that of the
  // first slot.
  if (taken >= MyDef.Capacity) Log::Error("Asked for the next available slot but I'm out of capacity");
  return GetSpawnPositionForIndex(taken);
}

std::span<const Ref<Sprite>> HabitatPlatform::SlotsInUse() const {
  const int capacity = ThePlayer::Get()->GetCapacityForHardpoint(MyDef);
  // At least one slot and at most all three: a capacity of 0 gives one, 5 gives three.
  return std::span(Slots).first(std::size_t(std::clamp(capacity, 1, int(Slots.size()))));
}

void HabitatPlatform::HintAvailability() {
  for (const Ref<Sprite>& slot : SlotsInUse()) ShowSlot(*slot);
}

void HabitatPlatform::UnHintAvailability() {
  for (const Ref<Sprite>& slot : SlotsInUse()) HideSlot(*slot);
}

void HabitatPlatform::ShowSlot(Sprite& slot) {
  FadeIn(slot, 0.1f, 0.4f);
}

void HabitatPlatform::HideSlot(Sprite& slot) {
  // The slot goes inactive only once the fade has ended; done at once, it would vanish without
  // fading.
  tween::FadeTo(&slot, 0, 0.1f).OnEnd({&slot, [&slot] { slot.Object().SetActive(false); }});
}

}  // namespace omnira
