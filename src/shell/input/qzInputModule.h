#pragma once

#include <memory>

#include "engine/scene/Manager.h"
#include "engine/ui/Pointer.h"
#include "foundation/Prelude.h"

namespace omnira {

// Nothing can be pressed as long as somebody keeps one: a show's routine, or the callback that ends a wait.
using PressBlock = std::shared_ptr<const void>;

// Says what may be pressed on the canvases. A show blocks all presses while it runs. A lesson's locks outlive
// the screen that set them: the step that the guided press opens lifts them.
class qzInputModule final : public Manager<qzInputModule>, public PressRules {
 public:
  [[nodiscard]] PressBlock BlockPresses() { return Take(shows_); }
  // For a screen that must work whatever goes on below: no block and no lesson counts while it is kept.
  [[nodiscard]] PressBlock PutBlocksAside() { return Take(aside_); }

  // Nothing but what the lesson waits for, if it lies in the world, can be pressed.
  void LockForLesson(SceneObject* wayOn = nullptr);
  void EndLessonLock();

  // While it is set, nothing in the world but this object can be tapped, and that by the release.
  Ref<SceneObject> ObjectAllowedToBreakFullBlockFules;

  bool IsShowRunning() const { return !shows_.expired(); }
  // Nothing can be pressed.
  bool FullBlock() const { return aside_.expired() && (isLessonLocked_ || IsShowRunning()); }
  // Nothing but this very object can be pressed.
  Ref<SceneObject> TutorialExclusiveButton;
  // A press elsewhere shakes it.
  bool ShakyShaky = false;
  // A click on it ends the lock.
  bool AutoReleaseTutorialLock = true;

  void SetTutorialExclusive(SceneObject& targetButton, bool shaky, bool autorelease);
  void ReleaseTutorialExclusive();
  // Not where the lock has moved on to another button.
  void ReleaseTutorialExclusiveOf(const SceneObject& button);
  // The exclusive button, while a finger can get at it: under another screen or unseen, its lock waits.
  SceneObject* OnlyButton() const;
  bool IsLocked() const { return FullBlock() || OnlyButton(); }
  // A lesson has the player only watch, or press another button of its screen.
  bool IsHeldBack(const SceneObject& widget) const;
  bool TutorialLockPrecludesPressOn(const SceneObject* target);

  void OnCreated() override { Pointer::Obey(this); }
  // No lock holds for what the device shows above the game.
  bool TakePresses() override;
  bool MayPress(SceneObject* hit) override;
  void AfterClick(SceneObject& hit) override;

 private:
  bool IsWayOnCovered() const;
  static PressBlock Take(std::weak_ptr<const void>& kept);

  std::weak_ptr<const void> shows_, aside_;
  bool isLessonLocked_ = false;
};

}  // namespace omnira
