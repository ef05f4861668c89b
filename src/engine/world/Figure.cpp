/*
 * Builds a figure from sprites and moves it by clips. The hand, the lids and the eyes hang below
 * the body, so a pose given to the body carries them along. Each step advances the clip's time and
 * lets Take apply the pose found there.
 */
#include "engine/world/Figure.h"

#include "engine/scene/Random.h"
#include "engine/scene/SceneObject.h"
#include "engine/scene/Time.h"
#include "engine/world/FigureClip.h"
#include "engine/world/Pictures.h"

namespace engine {
namespace {

constexpr float LidSize = 1.08f;        // of the eye
constexpr float HandSize = 0.32f;       // of the height
constexpr Vec2 HandPlace{0.44f, 0.5f};  // from the feet, in heights

Sprite& AddSprite(std::string name, SceneObject& parent, std::string_view picture, Vec2 size) {
  auto& sprite = SceneObject::Create(std::move(name), &parent).Add<Sprite>(picture);
  sprite.SetSize(size);
  return sprite;
}

}  // namespace

Figure& Figure::Create(std::string name, std::string_view picture, SceneObject* parent) {
  SceneObject& object = SceneObject::Create(std::move(name), parent);
  auto& figure = object.Add<Figure>();
  Sprite& body = AddSprite("Body", object, picture, {Height, Height});
  // Raises the picture by half its height, so that the body's origin is at the feet and it leans
  // and stretches from there.
  body.Spots = {{0, Height / 2}};
  figure.body_ = &body.Object();
  Sprite& hand = AddSprite("Hand", body.Object(), "GreetingHand", Vec2{HandSize, HandSize} * Height);
  hand.Object().SetLocalPosition(HandPlace * Height);
  figure.hand_ = &hand.Object();
  // The order matters: AddEyes uses the body and the hand, and Play poses the eyes that AddEyes
  // makes.
  figure.AddEyes(*body.Picture());
  figure.Play("Breathe");
  // Set after Play, which starts the clip at 0.
  figure.passed_ = Random::Looks().Range(0.0f, figure.clip_->Seconds);  // a crowd doesn't breathe as one
  return figure;
}

// The picture's marks say where they are, in parts of it from its lower left corner, and which colour closes
// over them.
void Figure::AddEyes(const Picture& picture) {
  const auto marks = [&](std::string_view name, std::vector<float> otherwise) {
    const auto found = picture.Marks.find(name);
    return found == picture.Marks.end() ? otherwise : found->second;
  };
  const std::vector<float> places = marks("Eyes", {}), lids = marks("Lids", {1, 1, 1});
  const float width = marks("EyeSize", {0.1f}).front() * Height;
  const std::size_t count = places.size() / 2;
  std::vector<Vec2> spots(count);
  Vec2 middle;
  for (std::size_t i = 0; i < count; ++i) {
    // Marks count from the left edge, the body from its middle: 0.4, 0.6 becomes -0.3, 1.8 at a
    // height of 3.
    spots[i] = Vec2{places[2 * i] - 0.5f, places[2 * i + 1]} * Height;
    middle = middle + spots[i] * (1 / float(count));

    // Wraps around, so three numbers colour all lids alike, while six give two eyes a colour each.
    const float* color = &lids[3 * i % lids.size()];
    Sprite& lid = AddSprite("Lid", *body_, "Disc", Vec2{width, width} * LidSize);
    lid.SetColor({color[0], color[1], color[2]});
    lid.Object().SetLocalPosition(spots[i]);
    // The hand gets the colour of the last lid, and keeps its own when the picture marks no eyes.
    hand_->Get<Sprite>().SetColor(lid.Color());
  }
  eyes_ = &AddSprite("Eyes", *body_, "Eye", {width, width});
  eyes_->Object().SetLocalPosition(middle);
  // One sprite shows all eyes, so its spots are counted from their common middle, where the sprite
  // stands.
  for (Vec2& spot : spots) spot = spot - middle;
  eyes_->Spots = std::move(spots);
}

void Figure::Play(std::string_view clip) {
  clip_ = &FigureClip::Get(clip);
  passed_ = 0;
  // Applied at once, so the old pose doesn't stay until the next step.
  Take(clip_->At(0));
}

bool Figure::JustBreathes() const {
  return clip_ == &FigureClip::Get("Breathe");
}

void Figure::OnStep() {
  passed_ += Time::Delta();
  // Play poses the figure itself, so nothing is left to do in this step.
  if (!clip_->Repeats && passed_ > clip_->Seconds) return Play("Breathe");
  Take(clip_->At(passed_));
}

void Figure::Take(const Pose& pose) {
  body_->SetLocalPosition(Vec2{pose.Shift, pose.Rise} * Height);
  body_->SetLocalRotation(pose.Lean);
  body_->SetLocalScale({pose.Width, pose.Height});
  eyes_->Object().SetLocalScale({1, pose.Eyes});
  hand_->SetLocalScale(pose.Hand);
  hand_->SetLocalRotation(pose.Swing);
  hand_->SetActive(pose.Hand > 0);
}

}  // namespace engine
