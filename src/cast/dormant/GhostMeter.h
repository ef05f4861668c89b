#pragma once

#include <vector>

#include "cast/launch/ArrowBooster.h"
#include "columns/meter/UniversalDistanceIndicator.h"
#include "engine/ui/CanvasGroup.h"
#include "foundation/Prelude.h"

namespace omnira {

// What the `ThirdReeler` shows: a meter with the hook, its ghost, and the markers that they pass.
class GhostMeter final : public Component {
 public:
  Widget<ArrowBooster> InitialBooster{this, "InitialBooster"}, TargetBooster{this, "TargetBooster"};
  Widgets<ArrowBooster> BoosterStore{this, "SpareBooster"};
  Widget<Rectangle> LineSprite{this, "LineSprite"}, GhostLineSprite{this, "GhostLineSprite"};
  Widget<SceneObject> HookTarget{this, "HookTarget"};
  Widget<UniversalDistanceIndicator> UniversalDI{this, "UniversalDI"};

  // The stages of a cast.
  void ShowPrestretch();
  void ShowFlight();
  void ShowCatch(ArrowBooster& caught);
  void FadeAway();

  // In its first look, on the meter.
  ArrowBooster& TakeBooster();
  void ReturnBooster(ArrowBooster& booster);

 private:
  void FadeHookAndGhostIn();
  void FadeGhostOut();
  void Hang(ArrowBooster& booster, SceneObject& holder);

  Widget<CanvasGroup> Chrome{this, "Chrome"}, Hook{this, "Hook"};
  Widget<SceneObject> Track{this, "Track"};
  Widget<Image> HookRendererInner{this, "HookRendererInner"}, HookRendererOuter{this, "HookRendererOuter"};
  Widget<Image> HookHelperArrows{this, "HookHelperArrows"};
  Widget<Image> GhostLine{this, "GhostLine"}, GhostTarget{this, "GhostTarget"};
  Widget<CanvasGroup> GhostHook{this, "GhostHook"};
};

}  // namespace omnira
