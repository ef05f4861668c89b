/*
 * Plays a short show for a level that is granted without a fight. The routine takes the level
 * before its first wait, so everything after that only displays a change already made. Each show
 * is a fresh object under the overlay parent, and the routine destroys it at the end.
 */
#include "prestige/levels/QuickPrestigeAnimator.h"

#include "engine/tween/Tween.h"
#include "engine/ui/Layouts.h"
#include "focus/idol/LeagueMechanicManager.h"
#include "prestige/levels/BoosterAddAnimation.h"
#include "shell/juice/Entrances.h"
#include "shell/screens/qzCanvasManager.h"
#include "state/player/ThePlayer.h"

namespace omnira {

QuickPrestigeAnimator& QuickPrestigeAnimator::Create() {
  return Layouts::Make<QuickPrestigeAnimator>(qzCanvasManager::Get()->EphemeralOverlayParent.Get());
}

void QuickPrestigeAnimator::ItsMorphinTime(int fromAL) {
  Start(ShowLevelUp(LevelUp(fromAL)));
}

Routine QuickPrestigeAnimator::ShowLevelUp(LevelUp step) {
  // Read on both sides of SetTheActualValues, because the comparison starts at the old bonus and
  // leaps to the new one.
  const int bonusBefore = ThePlayer::Get()->data.CachedAdvancementLevelValueBonus;
  SetTheActualValues(step);
  const int bonusAfter = ThePlayer::Get()->data.CachedAdvancementLevelValueBonus;

  TakeOverDarkness();
  FadeGroup->SetAlpha(0);
  PopUp(FadeGroup->Object(), 0.4f);
  co_await Seconds{0.1};

  Comparison->Show(step.From, bonusBefore);
  tween::FadeTo(FadeGroup.Get(), 1, 0.2f);
  co_await Seconds{0.3};
  co_await Comparison->LeapHeaderTo(&step.To);
  co_await Comparison->LeapValuesTo(&step.To, bonusAfter);
  co_await Seconds{0.5};

  tween::FadeTo(Darkener.Get(), 0, 0.5f);
  tween::FadeTo(FadeGroup.Get(), 0, 0.5f);
  tween::ScaleTo(&FadeGroup->Object(), 0, 0.8f);
  ShowBoosterGain(step);
  LeagueMechanicManager::Get()->ForceRefreshFocusBuffs();
  // Outlasts the longest tween above, 0.8 seconds, so the object isn't destroyed in the middle of
  // one.
  co_await Seconds{1.2};
  Object().Destroy();
}

// The shades of several shows would add up and hide the button for the next level.
void QuickPrestigeAnimator::TakeOverDarkness() {
  constexpr float FadeSeconds = 0.3f;
  // The loop meets this show as well, since it hangs under the same parent. Its own FadeIn must
  // therefore come after the loop, or it would be killed and faded out again.
  for (QuickPrestigeAnimator* show : Object().Parent()->AllBelow<QuickPrestigeAnimator>()) {
    tween::Kill(show->Darkener.Get());
    tween::FadeTo(show->Darkener.Get(), 0, FadeSeconds).With(Ease::InQuad);
  }
  FadeIn(*Darkener, FadeSeconds, 0.8f);
}

void QuickPrestigeAnimator::ShowBoosterGain(const LevelUp& step) {
  BoosterAddAnimation::CreateAt({0, 200}).ShowBoosterGain(true, step.CountBoosters());
}

}  // namespace omnira
