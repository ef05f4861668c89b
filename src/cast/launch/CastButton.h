#pragma once

#include <memory>
#include <string>
#include <string_view>

#include "engine/routine/Routine.h"
#include "engine/scene/Manager.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Image.h"
#include "engine/ui/Widget.h"
#include "engine/world/Particles.h"
#include "foundation/Prelude.h"

namespace omnira {

struct TreasureMap;

// The button that casts, with the hook or treasure map that the next cast uses.
class CastButton final : public Manager<CastButton> {
 public:
  Widget<CanvasGroup> AllGroup{this, "CastButton"};  // the whole button
  Widget<Image> HookImage{this, "CastButtonIcon"}, TreasureMapImage{this, "TreasureMapImage"};
  Widget<Image> BiomeIconImage{this, "BiomeIconImage"}, MapGlow{this, "MapGlow"};
  Widget<Image> CooldownDisplay{this, "CooldownDisplay"};  // until the next power charge
  Widget<Particles> CastbuttonHintParticles{this, "CastbuttonHintParticles"};

  void ShowCast();
  // The same, but from unseen, wherever it was.
  void ShowCastAnew();
  void HideCast();
  // Shows the map that lies on top now.
  void CheckYourself();
  // Takes the map on top for the one that it shows, without a change of looks.
  void UpdateDetails();
  // A text that rises from the button, in place of the last one; without one it says that the wait for a
  // charge got shorter.
  void ProcRC(std::string_view customText, float goesAtSeconds = 0.6f);
  // Presents a golden map that has just come.
  void SpecialShowerDisplay() { Start(SpecialShowerDisplayWithWait()); }

  void OnFirstRun() override;
  void OnStep() override { UpdateCooldown(); }

 private:
  void Fade(float alpha);
  void ShowMap(const TreasureMap& map);
  void ThrowMapAway();
  void ReturnToHook();
  void UpdateCooldown();
  Routine SpecialShowerDisplayWithWait();

  std::shared_ptr<TreasureMap> displayedMap_;  // none: the plain hook
  bool isVisible_ = true;
  Ref<SceneObject> words_;  // that have risen from it
};

}  // namespace omnira
