/*
 * Shows a number and runs its count towards a target, and sets off the sparks and the shake for a
 * new rank.
 */
#include "upgrades/dormant/RankNumber.h"

#include "foundation/Texts.h"
#include "shell/juice/Shaker.h"
#include "upgrades/records/CatapultRank.h"

namespace omnira {

void RankNumber::Show(int number) {
  count_.AtRest = number;
  Text().SetText(PlainText(number));
}

void RankNumber::CountTo(int target, float rate) {
  count_.Target = target;
  count_.PerSecond = rate;
  // Just one count runs at a time; a running one goes on with the values set above.
  if (!IsBoosting()) boost_ = Start(count_.Run(&Text()));
}

void CelebrateRank(const CatapultRank& rank, Particles& sparks) {
  sparks.Emit(rank.IsMajor ? 60 : 3);
  if (rank.IsMajor)
    ShakeCamera(0.6f, 0.6f, JuicePriority::CriticallyImportant);
  else
    ShakeCamera(0.1f, 0.15f);
}

}  // namespace omnira
