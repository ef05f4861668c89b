/*
 * On each step, pulls the alpha of three HUD groups towards 0 or 1. Controls goes by the KeepsHud
 * flag of the stacked screens, Bank and Income by whether a sheet on one of those screens stands
 * higher than they do. Both answers are read afresh from CanvasStack, so a fade can turn round
 * halfway.
 */
#include "shell/screens/HudRetreat.h"

#include <algorithm>

#include "engine/scene/SceneObject.h"
#include "engine/scene/Time.h"
#include "engine/world/Pictures.h"
#include "shell/screens/qzCanvasManager.h"

namespace omnira {
namespace {

constexpr float FadeSeconds = 0.12f;
constexpr int DeepestHeader = 2;  // below its screen

bool ReachesUpTo(const SceneObject& part, float height, int depth = 0) {
  static const Picture *panel = &Pictures::Get("Panel"), *header = &Pictures::Get("Header");
  // An inactive part also rules out everything below it.
  if (!part.ActiveSelf()) return false;
  const auto* image = part.Find<Image>();
  const bool isSheet = image && (image->Picture() == panel || image->Picture() == header);
  // Reaching exactly the same height doesn't count yet.
  if (isSheet && part.Get<Rectangle>().WorldCorners()[1].Y > height) return true;
  // The screen's own object has depth 0, so its grandchildren are still looked at, but nothing
  // below them.
  return depth < DeepestHeader &&
         std::ranges::any_of(
             part.Children(), [&](const auto& child) { return ReachesUpTo(*child, height, depth + 1); });
}

bool IsCovered(const CanvasGroup& line) {
  return std::ranges::any_of(qzCanvasManager::Get()->CanvasStack, [&](const Ref<qzCanvas>& screen) {
    return ReachesUpTo(screen->Object(), line.Object().Get<Rectangle>().WorldCorners()[0].Y);
  });
}

bool IsUnderScreen() {
  return std::ranges::any_of(qzCanvasManager::Get()->CanvasStack,
                             [](const Ref<qzCanvas>& screen) { return !screen->KeepsHud; });
}

void FadeTowards(CanvasGroup& group, float alpha) {
  const float step = Time::RealDelta() / FadeSeconds;
  // A frame of 0.03 s gives a step of 0.25, so a full fade takes four such frames. The clamp lands
  // on the target without overshooting. Real time keeps it going while the game stands still.
  group.SetAlpha(std::clamp(alpha, group.Alpha() - step, group.Alpha() + step));
}

}  // namespace

void HudRetreat::OnStep() {
  FadeTowards(*Controls, IsUnderScreen() ? 0 : 1);
  FadeTowards(*Bank, IsCovered(*Bank) ? 0 : 1);
  FadeTowards(*Income, IsCovered(*Income) ? 0 : 1);
}

}  // namespace omnira
