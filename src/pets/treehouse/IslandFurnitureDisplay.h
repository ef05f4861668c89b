#pragma once

#include <string>
#include <string_view>

#include "engine/scene/Component.h"
#include "foundation/Prelude.h"
#include "pets/records/FurnitureStatus.h"

namespace engine {
class Caption;
class Sprite;
}  // namespace engine

namespace omnira {

struct BuildingTemplate;

// The place of one piece of furniture in the treehouse. It shows how far the piece is built, and gives its
// bonuses once it is. Its object stands on the floor.
class IslandFurnitureDisplay final : public Component {
 public:
  IslandFurnitureDisplay(std::string furnitureName, float size)
      : FurnitureName(std::move(furnitureName)), size_(size) {}

  const std::string FurnitureName;
  // The first level and the present one.
  const BuildingTemplate *MyBT = nullptr, *MyUpgradeAwareBT = nullptr;
  FurnitureState MyState{};  // as it is shown

  Ref<Sprite> FurnitureSprite, SupplementalSprite;
  Ref<Caption> BuildTimeDisplay;
  Ref<SceneObject> BuildParticles;

  void Init();
  FurnitureStatus& Status() const;
  void TransitionTo(FurnitureState newState);
  void ShowStringProc(std::string procTxt);

  void OnStep() override;

 private:
  void AddParts();
  void SetFurnitureActiveSprite();
  void Stand(std::string_view picture, float size);
  void UpdateFilterEffects();
  void ShowProgress();

  float size_;  // of its picture
};

}  // namespace omnira
