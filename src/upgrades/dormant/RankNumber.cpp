#include "upgrades/dormant/RankNumber.h"

#include "engine/scene/Time.h"
#include "foundation/Numbers.h"
#include "foundation/Texts.h"
#include "shell/juice/Shaker.h"
#include "upgrades/launcher/BoostLook.h"
#include "upgrades/records/CatapultRank.h"

namespace omnira {

void RankNumber::Show(int number) {
  DisplayedNumber = number;
  Text().SetText(PlainText(number));
}

void RankNumber::CountTo(int target, float rate) {
  target_ = target;
  rate_ = rate;
  if (!IsBoosting()) boost_ = Start(CountUp());
}

Routine RankNumber::CountUp() {
  BoostLook::Begin(Text());
  for (double running = DisplayedNumber; RoundToInt(running += rate_ * Time::Delta()) < target_;) {
    Text().SetText(PlainText(RoundToInt(running)));
    co_await NextFrame{};
  }
  Show(target_);
  BoostLook::End(Text());
}

void CelebrateRank(const CatapultRank& rank, Particles& sparks) {
  sparks.Emit(rank.IsMajor ? 60 : 3);
  if (rank.IsMajor)
    ShakeCamera(0.6f, 0.6f, JuicePriority::CriticallyImportant);
  else
    ShakeCamera(0.1f, 0.15f);
}

}  // namespace omnira
