/*
 * Moves, bears and draws the particles of one effect. OnActivated empties the list and may run
 * some time ahead; after that each OnStep passes its time to Advance, which ages and moves the
 * living, removes the dead and lets Emit add new ones. Places are kept in canvas units of the
 * object's own space, and Shape sets the unit that Draw and StayBehind use to turn them into the
 * scene's lengths.
 */
#include "engine/world/Particles.h"

#include <algorithm>
#include <cmath>

#include "engine/scene/Random.h"
#include "engine/scene/SceneObject.h"
#include "engine/scene/Time.h"
#include "engine/text/ColorCode.h"
#include "engine/world/ParticleEffect.h"
#include "engine/world/Pictures.h"
#include "engine/world/Quads.h"
#include "engine/world/View.h"

namespace engine {
namespace {

constexpr float UnitInWorld = 1 / View::UnitsPerWorldUnit;
constexpr float AheadStep = 0.1f;

// A range needs at least one number; of more than two, only the first and the last count.
float Pick(const ParticleEffect::Range& range) {
  return range.size() < 2 ? range.front() : Random::Looks().Range(range.front(), range.back());
}

// Counter-clockwise: 0 gives (0, 1), upwards, and 90 gives (-1, 0), to the left.
Vec2 Way(float degreesFromUp) {
  const float angle = degreesFromUp / DegreesPerRadian;
  return {-std::sin(angle), std::cos(angle)};
}

}  // namespace

Particles::Particles(const ParticleEffect& effect, Sorting place)
    : Place(place),
      Rate(effect.Rate),
      Burst(effect.Burst),
      Bursts(effect.Bursts),
      Interval(effect.Interval),
      effect_(&effect),
      growth_(Curve::Even(effect.Growth)),
      fading_(Curve::Even(effect.Fading)),
      unit_(UnitInWorld) {
  for (const std::string& name : effect.Pictures) looks_.push_back(&Pictures::Get(name));
  for (const std::string& code : effect.Colors) colors_.push_back(ReadColorCode(code).value_or(Color()));
}

Particles::Particles(std::string_view effect, Sorting place)
    : Particles(ParticleEffect::Get(effect), place) {}

Particles& Particles::AddTo(SceneObject& object, std::string_view effect, Sorting place) {
  auto& particles = object.Add<Particles>(effect, place);
  // Create comes back to AddTo, so companions bring their own companions too. A chain of them must
  // not lead back to its start, or this would never end.
  for (const std::string& companion : particles.effect_->With) Create(companion, &object, place);
  return particles;
}

Particles& Particles::Create(std::string_view effect, SceneObject* parent, Sorting place) {
  return AddTo(SceneObject::Create(std::string(effect), parent), effect, place);
}

void Particles::SetPicture(std::string_view name) {
  looks_ = {&Pictures::Get(name)};
}

void Particles::OnActivated() {
  all_.clear();
  // With no time left until the burst, the first one comes with the first Advance that emits.
  owed_ = untilBurst_ = 0;
  burstsDone_ = 0;
  lastPlace_ = Object().Position().Flat();
  // Goes in small steps, so that the particles have different ages at the start: 0.25 seconds
  // ahead makes three steps of 0.1.
  for (float ahead = 0; ahead < effect_->Ahead; ahead += AheadStep) Advance(AheadStep);
}

void Particles::OnStep() {
  if (effect_->StaysBehind) StayBehind();
  Advance((InRealTime ? Time::RealDelta() : Time::Delta()) * Pace);
}

void Particles::Advance(float seconds) {
  for (Particle& particle : all_) {
    particle.Age += seconds;
    particle.Speed.Y -= effect_->Gravity * seconds;
    // Without the lower limit a long step would turn the flight around: a drag of 5 over 0.3
    // seconds gives a factor of -0.5.
    particle.Speed = particle.Speed * std::max(0.0f, 1 - effect_->Drag * seconds);
    particle.Place = particle.Place + particle.Speed * seconds;
    particle.Turn += particle.Spin * seconds;
  }
  std::erase_if(all_, [](const Particle& particle) { return particle.Age >= particle.Life; });
  // Those already born still fly to their end, while the clocks for rate and bursts stand still.
  if (!Emits) return;

  // The fraction is carried over: at 50 a second, steps of 0.016 owe 0.8, then 1.6, which bears
  // one and leaves 0.6. Whole ones that Emit finds no room for are lost, not delayed.
  owed_ = std::min(owed_ + Rate * seconds, float(effect_->Most));
  Emit(int(owed_));
  owed_ -= std::floor(owed_);
  untilBurst_ -= seconds;
  // A long step catches up on several bursts, and with an interval of 0 all of them come at once.
  while (Burst > 0 && burstsDone_ < Bursts && untilBurst_ <= 0) {
    Emit(Burst);
    ++burstsDone_;
    untilBurst_ += Interval;
  }
}

void Particles::Emit(int count) {
  Random& random = Random::Looks();
  const ParticleEffect& effect = *effect_;
  for (count = std::min(count, effect.Most - Count()); count > 0; --count) {
    Particle& born = all_.emplace_back();
    born.Look = looks_[random.Range(0, int(looks_.size()))];
    born.Tint = PickColor();
    const Vec2 half = Vec2{effect.Area.front(), effect.Area.back()} * 0.5f;
    // The root spreads them evenly over the area: a quarter of them fall within half the radius,
    // which holds a quarter of the area.
    const float out = effect.FromRim ? 1 : float(std::sqrt(random.Unit()));
    born.Place = Way(random.Range(0.0f, 360.0f)) * half * out;
    // Half of the spread lies on either side: 90 around 0 gives -45 to 45 degrees.
    born.Speed = Way(effect.Toward + effect.Spread * (float(random.Unit()) - 0.5f)) * Pick(effect.Speed);
    born.Life = Pick(effect.Life);
    born.Size = Pick(effect.Size);
    born.Turn = Pick(effect.Turn);
    born.Spin = Pick(effect.Spin);
    born.Phase = random.Range(0.0f, 2 * Pi);
  }
}

Color Particles::PickColor() const {
  // Mixes neighbours in the list: of three colours, 0.75 gives 1.5, halfway between the second and
  // the third. The list must not be empty, since its size less one would wrap around.
  const float place = float(Random::Looks().Unit()) * float(colors_.size() - 1);
  const std::size_t below = std::size_t(place);
  return Lerp(colors_[below], colors_[std::min(below + 1, colors_.size() - 1)], place - float(below));
}

Affine Particles::FromUnits() const {
  return Object().ToWorld() * Affine::At({}, 0, {unit_, unit_});
}

// They stay where they are in the scene while their object moves on.
void Particles::StayBehind() {
  const Vec2 place = Object().Position().Flat();
  if (place == lastPlace_) return;
  // The object's way since the last step, in particle units, is taken off each place. The exchange
  // also notes the new place for the next step.
  const Vec2 way = FromUnits().Inverse().ApplyTurn(place - std::exchange(lastPlace_, place));
  for (Particle& particle : all_) particle.Place = particle.Place - way;
}

void Particles::Shape(DrawScope& scope) {
  unit_ = scope.Canvas ? 1 : UnitInWorld;
}

void Particles::Draw(Painter& painter, const DrawPlace& place) {
  const Affine toWindow = place.ToWindow * Affine::At({}, 0, {unit_, unit_});
  const Vec2 home = Home ? FromUnits().Inverse().Apply(Home->Position().Flat()) : Vec2();
  // Quads keeps a reference to this copy and applies it within Add. Changing it for each particle
  // therefore places them separately while they still share a call.
  DrawPlace spot = place;
  Quads quads(painter, spot, effect_->Adds ? Blend::Add : Blend::Normal);
  for (const Particle& particle : all_) {
    const float age = particle.Age / particle.Life;
    // From 0.6 on, an age of 0.8 is halfway, and squared below a quarter of the way. With 1 a
    // negative number is divided by zero, and the limit turns minus infinity into 0: no homing.
    const float homing = std::max(0.0f, (age - effect_->HomesFrom) / (1 - effect_->HomesFrom));
    Vec2 where = particle.Place;
    where.X += std::sin(particle.Phase + particle.Age * 2) * effect_->Sway;
    if (homing > 0) where = Lerp(where, home, homing * homing);
    const float width = particle.Size * growth_.At(age);
    const Picture& look = *particle.Look;
    const Vec2 half{width / 2, width / 2 * look.Size.Y / look.Size.X};
    spot.ToWindow = toWindow * Affine::At(where, particle.Turn, {1, 1});
    quads.Add(look.Page, look.Texels, {half * -1, half},
              particle.Tint.WithAlpha(particle.Tint.A * fading_.At(age)));
  }
}

std::unique_ptr<Component> Particles::CopyOfLooks() const {
  return std::make_unique<Particles>(*this);
}

}  // namespace engine
