#pragma once

#include <string_view>
#include <vector>

#include "engine/scene/Ref.h"
#include "engine/tween/Curve.h"
#include "engine/world/Drawable.h"

namespace engine {

struct ParticleEffect;
struct Picture;

// Many small pictures that are born, fly and fade: sparks, coins, bubbles. It starts anew whenever its object
// is activated. Upwards is where they fly unless their effect says otherwise.
class Particles final : public Drawable {
 public:
  explicit Particles(const ParticleEffect& effect, Sorting place = {});
  explicit Particles(std::string_view effect, Sorting place = {});
  // With one more object below this one for each effect that comes with it.
  static Particles& AddTo(SceneObject& object, std::string_view effect, Sorting place = {});
  // To a new object named after the effect.
  static Particles& Create(std::string_view effect, SceneObject* parent, Sorting place = {});

  Sorting Place;
  bool Emits = true;
  float Pace = 1;  // of their time
  bool InRealTime = false;

  // These begin as the effect has them.
  float Rate;      // born in a second
  int Burst;       // born at once, as soon as it is activated
  int Bursts;      // how often
  float Interval;  // seconds between them

  // Where those go that fly home in the end; without it, here.
  Ref<SceneObject> Home;

  // For those born from now on. Between several colours, each gets one of its own.
  void SetColor(Color color) { colors_ = {color}; }
  void SetColors(std::vector<Color> colors) { colors_ = std::move(colors); }
  void SetPicture(std::string_view name);

  void Emit(int count);
  int Count() const { return int(all_.size()); }

  void OnActivated() override;
  void OnDeactivated() override { all_.clear(); }
  void OnStep() override;
  void Shape(DrawScope& scope) override;
  Sorting Standing() const override { return Place; }
  void Draw(Painter& painter, const DrawPlace& place) override;
  std::unique_ptr<Component> CopyOfLooks() const override;

 private:
  // Lengths are canvas units in the object's own space.
  struct Particle {
    const Picture* Look;
    Color Tint;
    Vec2 Place, Speed;
    float Age = 0, Life, Size, Turn, Spin, Phase;
  };

  void Advance(float seconds);
  void StayBehind();
  Affine FromUnits() const;
  Color PickColor() const;

  const ParticleEffect* effect_;
  Curve growth_, fading_;
  std::vector<const Picture*> looks_;
  std::vector<Color> colors_;

  std::vector<Particle> all_;
  float owed_ = 0;  // part of the next one
  float untilBurst_ = 0;
  int burstsDone_ = 0;
  float unit_;
  Vec2 lastPlace_;  // in the scene
};

}  // namespace engine
