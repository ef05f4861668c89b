/*
 * Holds one node of a catalogue's tree: its piece, what it depends on and the parts that draw it.
 * SyncToBuilding has to follow once Piece is set, for IsOpen and IsOwned only read the stored
 * OwnedState.
 */
#pragma once

#include <vector>

#include "engine/ui/ButtonWidget.h"
#include "engine/ui/Image.h"
#include "foundation/Prelude.h"
#include "pets/records/CatalogTreeItemDefinition.h"

namespace omnira {

struct BuildingTemplate;
struct FurnitureStatus;

// A piece of furniture in the tree of its catalogue. It shows whether it is open, built, or could be.
class FurnitureTreePicker final : public Component {
 public:
  // An edge of the tree, kept by the piece that needs the other one. The strength of the line
  // depends on both ends.
  struct Dependency {
    Ref<FurnitureTreePicker> Required;
    Ref<Image> Line;
  };

  const BuildingTemplate* Piece = nullptr;  // its first level
  int Row = 0;
  TreePickerUnlockState OwnedState{};
  std::vector<Dependency> MyDependencyLines;

  ButtonWidget SelectButton{this, "SelectButton", &FurnitureTreePicker::ViewClick};
  Widget<Image> ItemIdentityImage{this, "ItemIdentityImage"}, OwnershipRing{this, "OwnershipRing"};
  Widget<Image> FilledConstructionSprite{this, "FilledConstructionSprite"}, MiniButton{this, "MiniButton"};
  Widget<SceneObject> MiniButtonParent{this, "MiniButtonParent"};

  const FurnitureStatus& Status() const;
  // Also true for an owned piece, as only unmet tree requirements close it.
  bool IsOpen() const { return OwnedState != TreePickerUnlockState::TreeReqsNotMet; }
  bool IsOwned() const { return OwnedState == TreePickerUnlockState::OwnedAndDeveloped; }

  void SyncToBuilding();
  void UpdateDLines();
  void SyncToBuildingState();

  void ViewClick();
  void ReceiveView();
  void ReleaseView();

  void OnStep() override;

 private:
  void SyncDisplayToOwnedState();
  void ShowSign(const char* picture, Color color = {});
  void GrowTo(float scale);

  // While it is set, OnStep leaves the scale to the growth that ReceiveView began.
  bool isViewed_ = false;
};

}  // namespace omnira
