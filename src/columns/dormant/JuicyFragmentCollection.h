#pragma once

#include "columns/dormant/FragmentIcons.h"
#include "shell/screens/Screen.h"

namespace omnira {

// Celebrates a complete collection: its pieces slam together one by one, and coins burst out.
class JuicyFragmentCollection final : public Screen<JuicyFragmentCollection, Component> {
 public:
  // It goes by itself.
  void ShowYourself();

 private:
  Routine DoIt();
  void SlamIn(const Fragment& piece, Vec2 start);

  Widget<FragmentIcons> Icons{this, "Pieces"};
  Widgets<SceneObject> PositionOptions{this, "PositionOption"};  // each with a start for every piece
  float flashAlpha_ = 0;
};

}  // namespace omnira
