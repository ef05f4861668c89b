/*
 * Decides which presses get through, from three kinds of lock: blocks that live as long as someone
 * holds them, a lesson's full lock, and one exclusive button. TakePresses judges whether any press
 * counts at all, MayPress judges the object that was hit, and AfterClick may end the exclusive
 * lock. What the device shows passes both tests.
 */
#include "shell/input/qzInputModule.h"

#include "engine/device/DevicePresenter.h"
#include "engine/scene/SceneObject.h"
#include "shell/juice/Nudge.h"
#include "shell/screens/qzCanvas.h"
#include "shell/screens/qzCanvasManager.h"

namespace omnira {
namespace {

bool IsDeviceInFront() {
  const auto& device = DevicePresenter::Get();
  return device && device->IsShowing();
}

}  // namespace

// Everyone who asks while a block lives shares the same one, so it ends when the last holder lets
// go. Only its lifetime matters, not the char. A caller who drops the result ends its own hold at
// once.
PressBlock qzInputModule::Take(std::weak_ptr<const void>& kept) {
  PressBlock block = kept.lock();
  if (!block) kept = block = std::make_shared<char>();
  return block;
}

void qzInputModule::LockForLesson(SceneObject* wayOn) {
  isLessonLocked_ = true;
  ObjectAllowedToBreakFullBlockFules = wayOn;
}

void qzInputModule::EndLessonLock() {
  isLessonLocked_ = false;
  ObjectAllowedToBreakFullBlockFules = nullptr;
}

void qzInputModule::SetTutorialExclusive(SceneObject& targetButton, bool shaky, bool autorelease) {
  TutorialExclusiveButton = &targetButton;
  ShakyShaky = shaky;
  AutoReleaseTutorialLock = autorelease;
}

// AutoReleaseTutorialLock keeps its value, as SetTutorialExclusive sets it anew each time.
void qzInputModule::ReleaseTutorialExclusive() {
  TutorialExclusiveButton = nullptr;
  ShakyShaky = false;
}

void qzInputModule::ReleaseTutorialExclusiveOf(const SceneObject& button) {
  if (TutorialExclusiveButton == &button) ReleaseTutorialExclusive();
}

SceneObject* qzInputModule::OnlyButton() const {
  SceneObject* button = TutorialExclusiveButton.Get();
  if (!button || !button->Active()) return nullptr;
  const auto& screens = qzCanvasManager::Get();
  // Only the top screen of the stack counts: the button must lie below it in the object tree.
  // Reading the last entry relies on IsLive meaning that the stack isn't empty.
  const bool isCovered =
      screens && screens->IsLive() && !button->IsBelow(screens->CanvasStack.back()->Object());
  return isCovered ? nullptr : button;
}

bool qzInputModule::IsHeldBack(const SceneObject& widget) const {
  // A full lesson lock without a way on holds back every widget. With one, only the exclusive
  // button's rule below is left.
  if (isLessonLocked_ && aside_.expired() && !ObjectAllowedToBreakFullBlockFules) return true;
  const SceneObject* button = OnlyButton();
  const auto* screen = widget.FindAbove<qzCanvas>();
  // Widgets on other screens than the exclusive button's aren't held back.
  return button && button != &widget && screen && button->IsBelow(screen->Object());
}

// A lesson that waits for a tap in the world lets the player get rid of a screen that has come in between.
bool qzInputModule::IsWayOnCovered() const {
  return ObjectAllowedToBreakFullBlockFules && qzCanvasManager::Get()->IsLive();
}

bool qzInputModule::TakePresses() {
  // A covered way on lifts a lesson's lock but not a running show's.
  return !FullBlock() || IsDeviceInFront() || (!IsShowRunning() && IsWayOnCovered());
}

bool qzInputModule::MayPress(SceneObject* hit) {
  return IsDeviceInFront() || !TutorialLockPrecludesPressOn(hit);
}

// More than a question: each refusal may shake the button. A press that hits nothing is refused as
// well, since null is not the button.
bool qzInputModule::TutorialLockPrecludesPressOn(const SceneObject* target) {
  SceneObject* button = OnlyButton();
  if (!button || button == target) return false;
  if (ShakyShaky) Nudge(*button);
  return true;
}

void qzInputModule::AfterClick(SceneObject& hit) {
  if (AutoReleaseTutorialLock) ReleaseTutorialExclusiveOf(hit);
}

}  // namespace omnira
