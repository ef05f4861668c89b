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

  // How often the block was set or lifted. It tells one who holds it back whether its owner has spoken since.
  int FullBlockOrders = 0;

  void SetFullBlock(bool to) {
    FullBlock = to;
    ++FullBlockOrders;
  }
  void SetTutorialExclusive(SceneObject& targetButton, bool shaky, bool autorelease);
  void ReleaseTutorialExclusive();
  // Not where the lock has moved on to another button.
  void ReleaseTutorialExclusiveOf(const SceneObject& button);
  // The exclusive button, while a finger can get at it: under another screen or unseen, its lock waits.
  SceneObject* OnlyButton() const;
  bool IsLocked() const { return FullBlock || OnlyButton(); }
  bool TutorialLockPrecludesPressOn(const SceneObject* target);

  void OnCreated() override { Pointer::Obey(this); }
  // No lock holds for what the device shows above the game.
  bool TakePresses() override;
  bool MayPress(SceneObject* hit) override;
  void AfterClick(SceneObject& hit) override;
};

}  // namespace omnira
