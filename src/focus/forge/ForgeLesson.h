#pragma once

#include <memory>
#include <optional>

#include "engine/routine/Routine.h"
#include "engine/ui/Image.h"
#include "engine/ui/Widget.h"
#include "foundation/Prelude.h"

namespace omnira {

class ForgeInventorySlot;
struct FocusItem;

// Leads through the forge the first time: a ghost of a focus glides where the player should drag it, and that
// move alone is allowed.
class ForgeLesson final : public Component {
 public:
  void Begin() { Start(Stage1Tute()); }
  bool IsUnderWay() const { return activeGhost_.has_value(); }
  bool WantsWell() const { return activeGhost_ && activeGhost_->GlidesToWell; }
  bool LetsDrag(const ForgeInventorySlot& slot) const;
  bool LetsDropOn(const SceneObject& wellOrSlot) const;
  // Goes on to the next move once the player has made this one.
  void GhostCheck();
  // The forge closes. After the lesson, the idol tells of its blessings.
  void GoOnOutside();

 private:
  struct Ghost {
    std::shared_ptr<FocusItem> Focus;
    Ref<SceneObject> Target;
    bool GlidesToWell;
  };

  Routine Stage1Tute();
  void TutorialHintIdentify() { HintNextMove(0.5f); }
  void HintNextMove(float initialDelay);
  Routine ExplainSockets();
  void HintHeart();
  Routine DoGhost(Ref<ForgeInventorySlot> source, Ghost ghost, float initialDelay);
  void StopGhost();
  void Finish();

  Widget<Image> GhostImage{this, "GhostImage"};

  std::optional<Ghost> activeGhost_;
  bool doBlessingOnDismiss_ = false;
};

}  // namespace omnira
