/*
 * A popup that is filled anew for each collection and keeps no event itself, so pieces found while
 * it is open don't appear.
 */
#pragma once

#include "columns/dormant/FragmentCollectionEvent.h"
#include "columns/dormant/FragmentIcons.h"
#include "engine/ui/Label.h"
#include "shell/screens/Screen.h"

namespace omnira {

// Shows which pieces of a collection the player has.
class FragmentsUI final : public Screen<FragmentsUI, Component>, public ICloseable {
 public:
  Widget<FragmentIcons> Icons{this, "Pieces"};
  Widget<Label> CollectionName{this, "CollectionName"}, CurrentCountHelper{this, "CurrentCountHelper"};
  ButtonWidget DismissButton{this, "DismissButton", &FragmentsUI::DismissClick};

  void PopupFor(const FragmentCollectionEvent& collectionEvent);
  void DismissClick();
  // The same way out as the button, so the canvas is unmanaged here too.
  void CloseRequest() override { DismissClick(); }
};

}  // namespace omnira
