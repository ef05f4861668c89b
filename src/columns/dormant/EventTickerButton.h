#pragma once

#include "columns/dormant/FragmentCollectionEvent.h"
#include "columns/dormant/FragmentIcons.h"
#include "engine/ui/ButtonWidget.h"

namespace omnira {

// A collection's button on the `EventTicker`. Its pieces lie on it.
class EventTickerButton final : public Component {
 public:
  Widget<Image> ButtonBack{this, "ButtonBack"};
  Widget<FragmentIcons> Icons{this, "Pieces"};
  ButtonWidget tappable{this, "ButtonBack", &EventTickerButton::Tap};
  FragmentCollectionEvent EventRepresented;

  void Tap();
  void HideAllImages() { Icons->HideAll(); }
  void AddFragment(const Fragment& piece) { Icons->Show(piece); }
};

}  // namespace omnira
