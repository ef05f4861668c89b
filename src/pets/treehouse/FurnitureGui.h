#pragma once

#include <span>
#include <string>
#include <string_view>
#include <vector>

#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/ui/ScrollView.h"
#include "pets/treehouse/BuildingObserver.h"
#include "pets/treehouse/FurnitureTreePicker.h"
#include "shell/screens/Screen.h"
#include "shell/screens/WayOut.h"

namespace omnira {

// A catalogue: the furniture of one part of the treehouse as a tree that grows upwards, above the panel where
// the chosen piece is built.
class FurnitureGui final : public Screen<FurnitureGui>, public IKeepsPlayerIn {
 public:
  static constexpr int HiddenItemIndex = 4;

  std::string CatalogNameToObserve;
  std::vector<Ref<FurnitureTreePicker>> MyPickers;
  Ref<FurnitureTreePicker> CurrentlyInspectingButton;

  Widget<Label> TextHeader{this, "TextHeader"}, IntroText{this, "IntroText"};
  Widget<Image> IntroImage{this, "IntroImage"};
  Widget<ScrollView> TreeScroller{this, "TreeScroller"};
  Widget<SceneObject> LineParent{this, "LineParent"}, TreeParent{this, "TreeParent"};
  Widget<Rectangle> Hider{this, "Hider"};  // over what is still far off
  Widget<BuildingObserver> Observer{this, "BuildingObserver"};

  void ShowYourselfYouCoward(std::string catalogName);
  // A newcomer stays until the first totem stands.
  void CloseClick() override;
  bool KeepsPlayerIn() const override { return AwaitsFirstTotem(); }
  void HideYourselfYouBraver() override;

  // None for what isn't in this catalogue.
  FurnitureTreePicker* GetPicker(std::string_view building) const;
  void InspectFurniture(FurnitureTreePicker& pickerButton);
  bool IsInspecting(int furnitureGroupID) const;
  void RefreshSyncedItem();
  void SomethingHasBeenClaimedPerhapsReevaluateTrees();

 private:
  void Splash();
  void GeneratePickersFromTreeDef(std::span<const CatalogTreeItemDefinition> defs);
  void AddPicker(const CatalogTreeItemDefinition& item);
  Image& AddLine(const SceneObject& from, const SceneObject& to);
  void UpdateBuildingsAndDependencies();
  void ScrollToWhatMatters();
  void UpdateHiderPosition();
  int HighestRow() const;
  int HighestOwnedRow() const;  // -1: none
  bool AwaitsFirstTotem() const;
};

}  // namespace omnira
