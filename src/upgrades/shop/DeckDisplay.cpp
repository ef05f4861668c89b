/*
 * Animates a pile of cards: its count, its bumps, its move between the two places and its shuffle.
 * Both transitions kill the object's running tweens first, so a new move starts from wherever the
 * pile is.
 */
#include "upgrades/shop/DeckDisplay.h"

#include <algorithm>

#include "engine/scene/Time.h"
#include "engine/tween/Tween.h"
#include "foundation/Texts.h"
#include "shell/juice/Jukebox.h"

namespace omnira {

void DeckDisplay::ShowCount(int count) {
  CounterText->SetText(PlainText(count));
}

void DeckDisplay::ShrinkBack() {
  const float scale = Object().LocalScale().X;
  // Shrinks by 1 per second, so a bump to 1.3 is gone after 0.3 seconds. A pile at 0.6 on the
  // discard place is left alone.
  if (scale > 1) Object().SetLocalScale(std::max(1.f, scale - Time::Delta()));
}

void DeckDisplay::VisualTransitionToDiscard(Vec3 place) {
  tween::Kill(&Object());
  tween::MoveLocalTo(&Object(), place, 0.2f);
  tween::ScaleTo(&Object(), 0.6f, 0.2f);
  Tint({0.4f, 0.4f, 0.4f}, {0.7f, 0.7f, 0.7f});
}

void DeckDisplay::VisualTransitionToUpgrade(Vec3 place) {
  tween::Kill(&Object());
  tween::MoveLocalTo(&Object(), place, 0.4f);
  tween::ScaleTo(&Object(), 3, 0.2f).With(Ease::OutSine);
  // Starts when the growth ends; both halves together take the 0.4 seconds of the move.
  tween::ScaleTo(&Object(), 1, 0.2f).With(Ease::InSine).Delay(0.2f);
  Tint({}, {});
}

void DeckDisplay::Tint(Color cards, Color counter) {
  tween::ColorTo(FrontImage.Get(), cards, 0.2f);
  tween::ColorTo(BackImage.Get(), cards, 0.2f);
  tween::ColorTo(CounterText.Get(), counter, 0.2f);
}

Routine DeckDisplay::ShuffleRoutine() {
  constexpr int Rounds = 12;
  constexpr float MoveSeconds = 0.03f;
  Jukebox::Get()->Play("ShuffleMod");
  const Ref<SceneObject> front = &FrontImage->Object(), back = &BackImage->Object();
  const auto changeOrder = [front, back] { front->SetSiblingIndex(back->SiblingIndex()); };
  for (int round = 0; round < Rounds; ++round) {
    // The order changes when the two images are furthest apart. A round takes 0.06 seconds, so all
    // twelve take about 0.72.
    tween::MoveLocalTo(back.Get(), {34, 17}, MoveSeconds).OnEnd({this, changeOrder});
    tween::MoveLocalTo(front.Get(), {-40, -6}, MoveSeconds);
    tween::MoveLocalTo(back.Get(), {8, -2}, MoveSeconds).Delay(MoveSeconds);
    tween::MoveLocalTo(front.Get(), {-4, 2}, MoveSeconds).Delay(MoveSeconds);
    co_await Seconds{2 * MoveSeconds};
  }
}

}  // namespace omnira
