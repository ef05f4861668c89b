#pragma once

#include <string>

#include "engine/scene/Manager.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/ui/Widget.h"
#include "foundation/Prelude.h"

namespace omnira {

// The ring and the arrow that show where to tap. They are where their object is: put it there first.
class TutorialAreaHighligher final : public Manager<TutorialAreaHighligher> {
 public:
  bool demo = false;  // something is shown

  void HighlightTap();
  void ShowArrowAndText(std::string text);
  // The same for as long as it is asked for in every frame, and while nothing else is shown.
  void Hint(SceneObject& target, const char* text, const char* caption);
  // So does the ring.
  void HintRing(SceneObject& target);
  // Stays on the target, a widget or something in the world, which is then all that can be tapped. What the
  // tap opens lifts the block, and so does the end of the target.
  void TrackTargetAndDisableUIClicks(SceneObject& target);
  void GracefulStop();
  bool IsDemonstrating() const { return demo; }  // never in play

  // A ring that closes again and again, as for a button to hold, and opens while that is let go. Play never
  // calls these.
  void HighlightButtonHold();
  void ForceProgressRelease(float progressRelease);
  void ManualOverride(float newScale, float alpha);
  void DoHide() { HighlighterImage->Object().SetActive(false); }

  void OnLateStep() override;

 private:
  bool StartsHint(const SceneObject& target);
  void PointAt(const SceneObject& target);
  void ShowArrow(std::string text, const char* caption);
  bool PointsBehindScreen() const;
  void GiveUp();
  static void Appear(Graphic& part, float alpha);

  Widget<Image> HighlighterImage{this, "HighlighterImage"}, ArrowImage{this, "ArrowImage"};
  Widget<Label> ArrowText{this, "ArrowText"}, ArrowCaption{this, "ArrowCaption"};
  Widget<Label> TapCaption{this, "TapCaption"};
  Ref<SceneObject> TrackedTransform;
  bool isTracking_ = false;  // tells a target that is gone from none
  bool isHint_ = false, isHintAskedFor_ = false;
};

}  // namespace omnira
