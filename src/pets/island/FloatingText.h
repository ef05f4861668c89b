#pragma once

#include <string>

#include "engine/scene/Component.h"
#include "foundation/Prelude.h"

namespace engine {
class Caption;
class Sprite;
}  // namespace engine

namespace omnira {

// A few words that rise from a pet or a piece of furniture and fade.
class FloatingText final : public Component {
 public:
  static constexpr float LifeSeconds = 2;

  static FloatingText& Create(SceneObject* parent);

  // In place of what it shows now. Afterwards it is hidden.
  void Show(std::string text);

  void OnStep() override;

 private:
  void Arrange();

  Ref<Caption> caption_;
  Ref<Sprite> backing_;
  float age_ = 0;
};

}  // namespace omnira
