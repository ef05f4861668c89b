#pragma once

#include "engine/scene/Manager.h"
#include "engine/ui/Pointer.h"
#include "foundation/Prelude.h"

namespace omnira {

// Says what may be pressed on the canvases. Lessons and scripted scenes set its locks; who sets one clears
// it.
class qzInputModule final : public Manager<qzInputModule>, public PressRules {
 public:
  // Nothing can be pressed.
  bool FullBlock = false;
  // Nothing but this very object can be pressed.
  Ref<SceneObject> TutorialExclusiveButton;
  // A press elsewhere shakes it.
  bool ShakyShaky = false;
  // A click on it ends the lock.
  bool AutoReleaseTutorialLock = true;

  void SetFullBlock(bool to) { FullBlock = to; }
  void SetTutorialExclusive(SceneObject& targetButton, bool shaky, bool autorelease);
  void ReleaseTutorialExclusive();
  bool IsLocked() const { return FullBlock || TutorialExclusiveButton; }
  bool TutorialLockPrecludesPressOn(const SceneObject* target);

  void OnCreated() override { Pointer::Obey(this); }
  bool TakePresses() override { return !FullBlock; }
  bool MayPress(SceneObject* hit) override { return !TutorialLockPrecludesPressOn(hit); }
  void AfterClick(SceneObject& hit) override;
};

}  // namespace omnira
