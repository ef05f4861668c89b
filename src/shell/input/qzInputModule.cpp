#include "shell/input/qzInputModule.h"

#include "engine/scene/SceneObject.h"
#include "engine/tween/Tween.h"

namespace omnira {

void qzInputModule::SetTutorialExclusive(SceneObject& targetButton, bool shaky, bool autorelease) {
  TutorialExclusiveButton = &targetButton;
  ShakyShaky = shaky;
  AutoReleaseTutorialLock = autorelease;
}

void qzInputModule::ReleaseTutorialExclusive() {
  TutorialExclusiveButton = nullptr;
  ShakyShaky = false;
}

bool qzInputModule::TutorialLockPrecludesPressOn(const SceneObject* target) {
  if (!TutorialExclusiveButton || TutorialExclusiveButton == target) return false;
  if (ShakyShaky) {
    SceneObject* button = TutorialExclusiveButton.Get();
    tween::PunchScale(button, {0.5f, 0.5f, 0.5f}, 0.5f);
    tween::ShakeRotation(button, 20, 0.6f).OnEnd({button, [button] {
                                                    button->SetLocalScale(1);
                                                    button->SetLocalRotation(0);
                                                  }});
  }
  return true;
}

void qzInputModule::AfterClick(SceneObject& hit) {
  if (AutoReleaseTutorialLock && TutorialExclusiveButton == &hit) ReleaseTutorialExclusive();
}

}  // namespace omnira
