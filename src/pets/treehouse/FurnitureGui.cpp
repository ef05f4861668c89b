/*
 * Shows one catalog as a tree of furniture pickers joined by dependency lines, with a panel for
 * the chosen piece. Opening it builds the pickers from the catalog's definitions, sizes and
 * scrolls the tree, covers the rows that are still too far ahead and empties the panel. MyPickers
 * is the shared state: rows, ownership and claims are all read from it, so it has to be filled and
 * synced before the scrolling and the cover are worked out. After a claim the pickers, the panel
 * and the cover are brought up to date in that order.
 */
#include "pets/treehouse/FurnitureGui.h"

#include <algorithm>
#include <cmath>
#include <optional>

#include "engine/scene/Log.h"
#include "engine/ui/Layouts.h"
#include "foundation/Texts.h"
#include "foundation/definitions/Database.h"
#include "missions/lessons/ThirdTutorialScheduler.h"
#include "missions/records/Lessons.h"
#include "pets/records/BuildingTemplate.h"
#include "pets/records/FurnitureStatus.h"
#include "pets/treehouse/Construction.h"
#include "shell/dialogs/MessageBox.h"
#include "shell/juice/Entrances.h"
#include "shell/start/Markers.h"
#include "state/player/ThePlayer.h"

namespace omnira {
namespace {

constexpr float ColumnWidth = 80, RowHeight = 150;
constexpr int RowsSeenAhead = 2;

void DestroyChildren(const SceneObject& parent) {
  for (const auto& child : parent.Children()) child->Destroy();
}

}  // namespace

void FurnitureGui::ShowYourselfYouCoward(std::string catalogName) {
  CatalogNameToObserve = std::move(catalogName);
  TextHeader->SetText(CatalogNameToObserve);
  GeneratePickersFromTreeDef(Database::Get()->CatalogTreeLookup.At(CatalogNameToObserve));
  UpdateHiderPosition();
  Observer->SyncToItem(nullptr, false);
  Splash();
  BaseUI::ShowYourselfYouCoward();
  ThirdTutorialScheduler::Get()->MaybeShowCatalogExplanation();
}

void FurnitureGui::Splash() {
  IntroText->SetText("Catalog: " + CatalogNameToObserve);
  IntroImage->SetPicture("Treasure_Catalog" + CatalogNameToObserve);
  // An earlier splash may still be shrinking the picture; it is stopped first so that it cannot
  // work against the new start at 14.
  tween::Kill(&IntroImage->Object());
  IntroImage->Object().SetLocalScale(14);
  tween::ScaleTo(&IntroImage->Object(), 5, 1);
  constexpr GlimpseTimes Flash{.In = 0.1f, .GoesAt = 0.5f, .Out = 0.4f};
  Glimpse(*IntroImage, Flash);
  Glimpse(*IntroText, Flash);
}

void FurnitureGui::GeneratePickersFromTreeDef(std::span<const CatalogTreeItemDefinition> defs) {
  DestroyChildren(*LineParent);
  DestroyChildren(*TreeParent);
  MyPickers.clear();
  for (const CatalogTreeItemDefinition& item : defs) AddPicker(item);
  Rectangle& content = *TreeScroller->Content;
  // Two rows more than the highest index: one because rows count from 0, one as room above. A
  // highest row of 5 gives 7 * 150 = 1050.
  content.SetSize({content.Size().X, float(HighestRow() + 2) * RowHeight});
  UpdateBuildingsAndDependencies();
  ScrollToWhatMatters();
}

void FurnitureGui::AddPicker(const CatalogTreeItemDefinition& item) {
  auto& picker = Layouts::Make<FurnitureTreePicker>(TreeParent.Get());
  picker.Object().Name = item.FurnitureName;
  picker.Object().SetLocalPosition({float(item.xPos) * ColumnWidth, float(item.yPos) * RowHeight});
  picker.Piece = Database::Get()->GetBuildingByName(item.FurnitureName);
  picker.Row = item.yPos;
  // Despite the name, these are the pieces this one requires. Each must already have its picker,
  // because the result of GetPicker is used without a null test, so definitions have to list
  // requirements first.
  for (const std::string& name : item.Dependents) {
    FurnitureTreePicker* required = GetPicker(name);
    picker.MyDependencyLines.push_back({required, &AddLine(picker.Object(), required->Object())});
  }
  MyPickers.emplace_back(&picker);
}

// The line is centred between the two pickers, turned along the way between them and shortened so
// that it does not run under them. From (0, 300) to (0, 0) the way is 300 long, which gives a
// width of 184, a centre at (0, 150) and a turn of -90 degrees.
Image& FurnitureGui::AddLine(const SceneObject& from, const SceneObject& to) {
  constexpr float RoomForPickers = 116;
  const Vec2 way = (to.LocalPosition() - from.LocalPosition()).Flat();
  SceneObject& line = Layouts::Make("DependencyLine", LineParent.Get());
  Rectangle& box = line.Get<Rectangle>();
  box.SetSize({way.Length() - RoomForPickers, box.Size().Y});
  line.SetLocalPosition(from.LocalPosition().Flat() + way * 0.5f);
  line.SetLocalRotation(std::atan2(way.Y, way.X) * DegreesPerRadian);
  return line.Get<Image>();
}

FurnitureTreePicker* FurnitureGui::GetPicker(std::string_view building) const {
  for (const Ref<FurnitureTreePicker>& picker : MyPickers)
    if (picker->Piece->BuildingName == building) return picker.Get();
  return nullptr;
}

void FurnitureGui::UpdateBuildingsAndDependencies() {
  // All pickers are synced before the first line is updated, because a line depends on two of them
  // and the other one may come later in the list.
  for (const Ref<FurnitureTreePicker>& picker : MyPickers) picker->SyncToBuilding();
  for (const Ref<FurnitureTreePicker>& picker : MyPickers) picker->UpdateDLines();
}

int FurnitureGui::HighestRow() const {
  int highest = 0;
  for (const Ref<FurnitureTreePicker>& picker : MyPickers) highest = std::max(highest, picker->Row);
  return highest;
}

int FurnitureGui::HighestOwnedRow() const {
  // Starts at -1 so that owning nothing differs from owning a piece in row 0.
  int highest = -1;
  for (const Ref<FurnitureTreePicker>& picker : MyPickers)
    if (picker->IsOwned()) highest = std::max(highest, picker->Row);
  return highest;
}

// The lowest piece that waits for its claim, or else the highest that is owned.
void FurnitureGui::ScrollToWhatMatters() {
  std::optional<int> unclaimed;
  for (const Ref<FurnitureTreePicker>& picker : MyPickers)
    if (picker->Status().MyState == FurnitureState::ConstructedNotClaimed)
      unclaimed = std::min(unclaimed.value_or(picker->Row), picker->Row);
  const int row = unclaimed.value_or(std::max(0, HighestOwnedRow()));
  Log::Info("seeking y to " + PlainText(row));

  Rectangle& content = *TreeScroller->Content;
  const float window = TreeScroller->Object().Get<Rectangle>().Size().Y, whole = content.Size().Y;
  // Rows count upwards while this distance runs down from the top. With a content height of 1500
  // and a window of 600, row 4 lies at 750 and scrolls to 450, the middle of the window; row 0
  // would ask for 1050 and is held at 900, the end of the content.
  const float belowTop = whole - float(row + 1) * RowHeight;
  TreeScroller->Stop();
  content.SetAnchoredPosition(
      {content.AnchoredPosition().X, std::clamp(belowTop - window / 2, 0.f, whole - window)});
}

void FurnitureGui::UpdateHiderPosition() {
  // With nothing owned this is -1 + 2 = 1, so rows 0 and 1 can be seen and the cover begins at row
  // 2, at a height of 300. Once the last row is within sight the cover is switched off.
  const int lastSeen = HighestOwnedRow() + RowsSeenAhead;
  Hider->Object().SetActive(lastSeen < HighestRow());
  Hider->SetAnchoredPosition({0, float(lastSeen + 1) * RowHeight});
}

void FurnitureGui::InspectFurniture(FurnitureTreePicker& pickerButton) {
  // Released before the new one receives the view, so pressing the same picker again leaves it
  // chosen.
  if (CurrentlyInspectingButton) CurrentlyInspectingButton->ReleaseView();
  CurrentlyInspectingButton = &pickerButton;
  pickerButton.ReceiveView();
  Observer->SyncToItem(pickerButton.Piece, pickerButton.IsOpen());
}

bool FurnitureGui::IsInspecting(int furnitureGroupID) const {
  return CurrentlyInspectingButton && CurrentlyInspectingButton->Piece->FurnitureGroupID == furnitureGroupID;
}

void FurnitureGui::RefreshSyncedItem() {
  if (CurrentlyInspectingButton)
    Observer->SyncToItem(CurrentlyInspectingButton->Piece, CurrentlyInspectingButton->IsOpen());
  // Comes after the sync, so that the restriction is laid on the panel as it now stands.
  if (Markers::Take(Markers::BuildingUnblockToken)) Observer->InsistOnClaim();
}

void FurnitureGui::SomethingHasBeenClaimedPerhapsReevaluateTrees() {
  UpdateBuildingsAndDependencies();
  RefreshSyncedItem();
  UpdateHiderPosition();
}

// Never where the player could do nothing about it.
bool FurnitureGui::AwaitsFirstTotem() const {
  const ThePlayer& player = *ThePlayer::Get();
  const FurnitureTreePicker* totem = GetPicker("Home Totem");
  // Each of these lets the player leave: a catalog without the totem, a lockout lesson already
  // seen, or any Omniras. The null test comes first because the state is read through the totem
  // below.
  if (!totem || player.HasViewedTutorial(Lessons::FirstBuildingLockout) || player.GetOmniras() > 0)
    return false;
  const FurnitureState state = totem->Status().MyState;
  // A totem under construction does not hold the player back, nor does an unbuilt one that cannot
  // be begun, for instance for lack of gold.
  return state == FurnitureState::ConstructedNotClaimed ||
         (state == FurnitureState::Unbuilt && Construction::CanBegin(*totem->Piece));
}

void FurnitureGui::CloseClick() {
  if (AwaitsFirstTotem()) return MessageBox::Tell("Notice", "Build the <i>Home Totem</i>");
  HideYourselfYouBraver();
  ThirdTutorialScheduler::Get()->MaybeShowTotemCongratulate();
}

// A new balloon shows what it is for as soon as the island is seen again.
void FurnitureGui::HideYourselfYouBraver() {
  BaseUI::HideYourselfYouBraver();
  // Construction::Claim sets this marker for a balloon; without it, hiding the screen is all that
  // happens.
  if (!Markers::Take(Markers::InviteHint)) return;
  const int balloon = Database::Get()->GetBuildingByName("Balloon")->FurnitureGroupID;
  ThePlayer::Get()->GetFurnitureStatus(balloon)->FurnitureProcTimeRegister = 1;
}

}  // namespace omnira
