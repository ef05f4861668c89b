/*
 * Draws a fight as a ring whose fill, shine and size follow the progress. MiniSizeProc and OnStep
 * only change dynamicScale_, and the next Show puts it on the object. So Show has to be called
 * steadily for the swelling to be seen.
 */
#include "prestige/fight/FightBar.h"

#include <algorithm>

#include "engine/scene/SceneObject.h"
#include "engine/scene/Time.h"
#include "foundation/NumberTexts.h"
#include "prestige/fight/Fight.h"
#include "shell/juice/Jukebox.h"

namespace omnira {
namespace {

constexpr float HomeScale = 1, BoostScale = 1.25f;
constexpr float GrowthWhenFull = 0.3f;

}  // namespace

void FightBar::GoWith(const Fight& fight) {
  dynamicScale_ = HomeScale;
  TargetText->SetText("of " + Helpers::StringFormatBigNumber(fight.WinRequirement, true));
  Jukebox::Get()->PlayFightbarTension();
  Show(fight);
}

void FightBar::Show(const Fight& fight) {
  const float progress = fight.Progress();
  // Boost and progress add up, to 1.25 + 0.3 = 1.55 at most.
  Object().SetLocalScale(dynamicScale_ + GrowthWhenFull * progress);
  SimpleFillerFront->SetFillAmount(progress);
  Shine->SetAlpha(0.15f + 0.6f * progress);
  SimpleFillerText->SetText("<style=Gold>" + Helpers::StringFormatPurse(fight.CurrentValue, true) +
                            "</style>");
}

void FightBar::MiniSizeProc() {
  dynamicScale_ = std::min(BoostScale, dynamicScale_ + 0.1f);
}

void FightBar::OnStep() {
  // A full boost of 0.25 is gone after about 0.17 seconds.
  dynamicScale_ = std::max(HomeScale, dynamicScale_ - 1.5f * Time::Delta());
}

}  // namespace omnira
