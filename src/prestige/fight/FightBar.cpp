#include "prestige/fight/FightBar.h"

#include <algorithm>
#include <cmath>
#include <limits>
#include <string>

#include "engine/scene/SceneObject.h"
#include "engine/scene/Time.h"
#include "foundation/NumberTexts.h"
#include "shell/juice/Jukebox.h"

namespace omnira {
namespace {

constexpr float HomeScale = 1, BoostScale = 1.25f;
constexpr float GrowthWhenFull = 0.3f;

}  // namespace

void FightBar::GoWith(double winRequirement, double decrement) {
  WinRequirement = winRequirement;
  Decrement = decrement;
  CurrentValue = 0;
  Ebb = -std::numeric_limits<double>::infinity();
  Brim = std::numeric_limits<double>::infinity();
  Fighting = true;
  dynamicScale_ = HomeScale;
  TargetText->SetText("of " + Helpers::StringFormatBigNumber(winRequirement, true));
  Jukebox::Get()->PlayFightbarTension();
  ShowValue();
}

void FightBar::NotifyGoldAdded(double amount) {
  if (!Fighting) return;
  CurrentValue = std::min(CurrentValue + amount, Brim);
  if (CurrentValue <= WinRequirement) return;
  ShowValue();
  Overflowed();
}

void FightBar::MiniSizeProc() {
  dynamicScale_ = std::min(BoostScale, dynamicScale_ + 0.1f);
}

float FightBar::Progress() const {
  return WinRequirement > 0 ? float(std::clamp(CurrentValue / WinRequirement, 0.0, 1.0)) : 0;
}

void FightBar::OnStep() {
  if (!Fighting || WinRequirement <= 0) return;
  dynamicScale_ = std::max(HomeScale, dynamicScale_ - 1.5f * Time::Delta());
  CurrentValue = std::max(CurrentValue - Decrement * Time::Delta(), Ebb);
  ShowValue();
}

void FightBar::ShowValue() {
  const float progress = Progress();
  Object().SetLocalScale(dynamicScale_ + GrowthWhenFull * progress);
  SimpleFillerFront->SetFillAmount(progress);
  Shine->SetAlpha(0.15f + 0.6f * progress);
  const std::string amount = Helpers::StringFormatBigNumber(std::abs(CurrentValue), true);
  const bool hasMinus = CurrentValue < 0 && amount != "0";
  SimpleFillerText->SetText((hasMinus ? "<style=Gold>-" : "<style=Gold>") + amount + "</style>");
}

}  // namespace omnira
