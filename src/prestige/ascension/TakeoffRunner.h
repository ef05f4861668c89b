#pragma once

#include "engine/audio/AudioSource.h"
#include "engine/scene/Manager.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/ui/Widget.h"
#include "foundation/Prelude.h"
#include "prestige/ascension/TakeoffDragDrop.h"

namespace omnira {

// The flight to Omnira Island: five announcements, each with something to make ready by hand, then the plane
// takes off and the main scene begins.
class TakeoffRunner final : public Manager<TakeoffRunner> {
 public:
  bool dragSpinner = false;  // something waits to be dragged to its place
  Event<> TookOff;

  void OnFirstRun() override;

 private:
  struct Stage;

  Widget<Label> TakeoffText{this, "TakeoffText"}, DragHint{this, "DragHint"};
  Widget<Image> TakeoffHolder{this, "TakeoffHolder"}, TakeoffDragger{this, "TakeoffDragger"};
  Widget<TakeoffDragDrop> TheActualDragger{this, "TakeoffDragger"};
  Widget<Image> OverlayImg{this, "OverlayImg"};
  Widget<AudioSource> DroneSource{this, "DroneSource"}, OneShotSource{this, "OneShotSource"};
  Widget<AudioSource> SplitflapSource{this, "SplitflapSource"};
  Widget<Button> DebugSkipper{this, "DebugSkipper"};

  Routine TakeoffRoutine();
  void Announce(const Stage& stage);
  void HandOver(const Stage& stage, bool isFirst);
  void FadeAll();
  void DebugSkipClick();

  int skipCount = 0;
};

}  // namespace omnira
