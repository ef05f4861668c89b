/*
 * Fills a row with a label, a current value and a next value, and animates the next value into the
 * place of the current one. The resting positions taken in OnCreated are the fixed points that the
 * animation starts from and returns to.
 */
#include "service/dormant/ProfileViewLine.h"

#include <utility>

#include "engine/tween/Tween.h"
#include "shell/juice/Entrances.h"

namespace omnira {

void ProfileViewLine::OnCreated() {
  currentHome_ = CurrentValue->Object().LocalPosition();
  postHome_ = PostValue->Object().LocalPosition();
}

void ProfileViewLine::GoWithWreck(std::string label, std::string now, std::string next) {
  Label->SetText(std::move(label));
  CurrentValue->SetText(std::move(now));
  PostValue->SetText(std::move(next));
}

void ProfileViewLine::GoWithDistance(std::string label, std::string now, const std::string& next) {
  GoWithWreck(std::move(label), std::move(now), "<color=green>" + next + "</color>");
}

void ProfileViewLine::DoTheMoveBoost(std::string newText, float withDelay) {
  Start(ReallyDoTheMoveBoost(std::move(newText), withDelay));
}

// The text is taken by value because the coroutine goes on after its caller has returned; a
// reference could dangle by then.
Routine ProfileViewLine::ReallyDoTheMoveBoost(std::string newText, float withDelay) {
  co_await Seconds{withDelay};
  const Ref<SceneObject> current = &CurrentValue->Object(), post = &PostValue->Object();
  post->SetLocalPosition(postHome_);
  tween::ScaleTo(post.Get(), 2.5f, 0.2f);
  // Delayed by the length of the growth, so swelling and shrinking together fill the 0.4 seconds
  // of the move.
  tween::ScaleTo(post.Get(), 0.7f, 0.2f).Delay(0.2f);
  tween::MoveLocalTo(post.Get(), currentHome_, 0.4f);
  co_await Seconds{0.4};

  // Ends what is left of the flight, which could otherwise still move or scale the label after it
  // is put back home.
  tween::Kill(post.Get());
  // Has to come before PostValue receives newText, since the value that just flew over is read
  // from there.
  CurrentValue->SetText(PostValue->Text());
  tween::PunchScale(current.Get(), {1.5f, 4.5f, 1}, 1, 5, 0);
  tween::JumpLocalTo(current.Get(), currentHome_, 25, 1, 1);
  post->SetLocalPosition(postHome_);
  post->SetLocalScale(1);
  PostValue->SetText(std::move(newText));
  FadeIn(*PostValue, 0.1f);
}

}  // namespace omnira
