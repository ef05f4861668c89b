#pragma once

#include <string>

#include "cast/catch/CritTier.h"
#include "engine/scene/Component.h"
#include "engine/world/Caption.h"
#include "engine/world/Particles.h"
#include "engine/world/Sprite.h"
#include "foundation/Prelude.h"
#include "foundation/RarityClass.h"

namespace omnira {

struct PullableTemplate;

// How a caught box looks: it bobs in the water, cracks under its touches and bursts open.
class PullableLook final : public Component {
 public:
  Ref<Sprite> BoxSprite;

  void Dress(const PullableTemplate& kind);
  void Tilt();
  // Comes up out of the water, or is simply there.
  void Surface();
  void StayAfloat();
  void Splash();
  void ActivateRarityParticles(RarityClass rarity);

  void ShowHitPoints(double hitPoints);
  // It goes on being hit by itself.
  void ShowTapping();
  // `interval` lies between two touches.
  void ShowHit(CritTier tier, double damage, float interval);
  void ShowBlitz();
  void Burst();
  void GoUpInSmoke();  // never in play
  void ShowLuck();     // never in play

  void OnCreated() override;

 private:
  void MaterialCheck(const PullableTemplate& kind);
  void ShowCracks(double hitPoints);
  Caption& AddFloatingText(std::string text, Color ink);

  Ref<SceneObject> floatParent_;  // tilted and shaken
  Ref<Sprite> plusSeal_, cracks_;
  Ref<Caption> hitPointsCounter_;
  Ref<Particles> frontRarity_, backRarity_;
  double mostHitPoints_ = 0;
};

}  // namespace omnira
