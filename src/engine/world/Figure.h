#pragma once

#include <string>
#include <string_view>

#include "engine/scene/Ref.h"
#include "engine/world/Sprite.h"

namespace engine {

struct FigureClip;
struct Pose;

// A picture that lives: it stands on its feet, breathes, and plays clips such as a blink or a dance. The
// picture says where its eyes are; they are drawn anew, so that they can close.
//
// What moves is the body below the figure's own object, which belongs to whoever made it.
class Figure final : public Component {
 public:
  static constexpr float Height = 3;

  static Figure& Create(std::string name, std::string_view picture, SceneObject* parent);

  // From its start, in place of the one before. When it is over, the figure just breathes.
  void Play(std::string_view clip);
  bool JustBreathes() const;
  // On a child object of that name.
  Sprite& Eyes() const { return *eyes_; }

  void OnStep() override;

 private:
  void AddEyes(const Picture& picture);
  void Take(const Pose& pose);

  const FigureClip* clip_ = nullptr;
  float passed_ = 0;  // of the clip
  Ref<SceneObject> body_, hand_;
  Ref<Sprite> eyes_;
};

}  // namespace engine
