#pragma once

#include <vector>

#include "engine/scene/Callback.h"
#include "engine/scene/Manager.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Widget.h"
#include "foundation/Prelude.h"
#include "shell/screens/qzCanvas.h"

namespace omnira {

// The stack of screens. The last one is live; those below it wait behind it, small and pale. While there is
// any, the island takes neither casts nor swipes.
class qzCanvasManager final : public Manager<qzCanvasManager> {
 public:
  std::vector<Ref<qzCanvas>> CanvasStack;
  // Tells which one is live now, if any.
  Event<const qzCanvas*> LiveScreenChanged;

  // Screens that aren't on the stack, shown or not, those that wait, and the live one.
  Widget<SceneObject> DormantCanvas{this, "DormantCanvases"};
  Widget<SceneObject> StackedCanvas{this, "StackedCanvases"};
  Widget<SceneObject> LiveCanvas{this, "LiveCanvas"};
  // For what flies by above all screens.
  Widget<SceneObject> EphemeralOverlayParent{this, "EphemeralOverlayParent"};
  Widget<Image> DarkenerAndBlocker{this, "DarkenerAndBlocker"};
  // What the season hides on one of the screens each day. They lie here meanwhile.
  Widget<Image> HiddenImage{this, "HiddenImage"};
  Widget<Button> HiddenImageButton{this, "HiddenImageButton"};

  void OnCreated() override;

  bool IsLive() const { return !CanvasStack.empty(); }
  // Puts a screen, given as any of its components, on top. One that is on the stack already moves up.
  void ManageCanvas(const Component& screen, bool fadeExisting);
  void UnmanageCanvas(const Component& screen);

 private:
  void Darken(float alpha, float seconds);
  void Lighten();
};

}  // namespace omnira
