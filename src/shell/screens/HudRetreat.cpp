#include "shell/screens/HudRetreat.h"

#include <algorithm>

#include "engine/scene/SceneObject.h"
#include "engine/scene/Time.h"
#include "engine/world/Pictures.h"
#include "missions/lessons/TutorialUI.h"
#include "shell/screens/qzCanvasManager.h"

namespace omnira {
namespace {

constexpr float FadeSeconds = 0.12f;
constexpr float HeaderRise = 1.07f;  // a panel with its header, of the panel alone

bool ReachesUpTo(const SceneObject& part, float height) {
  const auto* image = part.Find<Image>();
  if (!image || !image->Picture() || !image->CatchesRays || !image->Picture()->HasBorder()) return false;
  const auto corners = part.Find<Rectangle>()->WorldCorners();
  const float middle = (corners[0].Y + corners[1].Y) / 2;
  return middle + (corners[1].Y - middle) * HeaderRise > height;
}

bool IsCovered(const CanvasGroup& line) {
  return std::ranges::any_of(qzCanvasManager::Get()->CanvasStack, [&](const Ref<qzCanvas>& screen) {
    const float height = line.Object().Find<Rectangle>()->WorldCorners()[0].Y;
    const auto reaches = [height](const auto& part) { return ReachesUpTo(*part, height); };
    return reaches(&screen->Object()) || std::ranges::any_of(screen->Object().Children(), reaches);
  });
}

bool IsUnderScreen() {
  return std::ranges::any_of(qzCanvasManager::Get()->CanvasStack, [](const Ref<qzCanvas>& screen) {
    return !screen->Object().Find<TutorialUI>();
  });
}

void FadeTowards(CanvasGroup& group, float alpha) {
  const float step = Time::RealDelta() / FadeSeconds;
  group.SetAlpha(std::clamp(alpha, group.Alpha() - step, group.Alpha() + step));
}

}  // namespace

void HudRetreat::OnStep() {
  FadeTowards(*Controls, IsUnderScreen() ? 0 : 1);
  FadeTowards(*Bank, IsCovered(*Bank) ? 0 : 1);
  FadeTowards(*Income, IsCovered(*Income) ? 0 : 1);
}

}  // namespace omnira
