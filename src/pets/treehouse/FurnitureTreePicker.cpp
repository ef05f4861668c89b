/*
 * Draws one piece of a catalogue's tree from the player's records and hands clicks on to the
 * catalogue. SyncToBuilding works out OwnedState; after that OnStep redraws each frame from this
 * stored value and the live status, so a change in what is open or owned shows only after another
 * SyncToBuilding. The lines to required pieces are drawn apart from this, by UpdateDLines.
 */
#include "pets/treehouse/FurnitureTreePicker.h"

#include <cmath>

#include "engine/scene/Time.h"
#include "engine/ui/CanvasGroup.h"
#include "foundation/Colors.h"
#include "pets/records/BuildingTemplate.h"
#include "pets/records/FurnitureStatus.h"
#include "pets/treehouse/Construction.h"
#include "pets/treehouse/FurnitureGui.h"
#include "shell/juice/Jukebox.h"
#include "state/player/ThePlayer.h"

namespace omnira {
namespace {

constexpr float RestScale = 1.2f, ViewedScale = 1.5f;

}  // namespace

// Piece must be set before the first step, as it is read here without a check.
const FurnitureStatus& FurnitureTreePicker::Status() const {
  return *ThePlayer::Get()->GetFurnitureStatus(Piece->FurnitureGroupID);
}

void FurnitureTreePicker::SyncToBuilding() {
  ItemIdentityImage->SetPicture(Piece->PickerSpriteName);
  OwnedState = ThePlayer::Get()->GetTreeStateForFurniture(Piece->BuildingName);
  SyncToBuildingState();
}

// Reads OwnedState at both ends of a line, so the required pickers must be synced before this one
// draws its lines.
void FurnitureTreePicker::UpdateDLines() {
  for (const auto& [required, line] : MyDependencyLines)
    line->SetAlpha(IsOwned() ? 1 : required->IsOwned() ? 0.5f : 0.2f);
}

void FurnitureTreePicker::SyncDisplayToOwnedState() {
  Object().Get<CanvasGroup>().SetAlpha(IsOpen() ? 1 : 0.6f);
  OwnershipRing->Object().SetActive(IsOwned());
  OwnershipRing->SetColor(Helpers::GetColorForRarity(RarityClass(Status().FurnitureDevelopmentLevel + 1)));
}

void FurnitureTreePicker::SyncToBuildingState() {
  SyncDisplayToOwnedState();
  const FurnitureStatus& status = Status();
  const bool isBuilding = IsOpen() && status.MyState == FurnitureState::UnderConstruction;
  FilledConstructionSprite->Object().SetActive(isBuilding);
  // The fill is what is left to do: a quarter done fills 0.75, and an unknown share counts as done
  // and fills nothing.
  if (isBuilding)
    FilledConstructionSprite->SetFillAmount(float(1 - Construction::ShareDone(*Piece).value_or(1)));

  if (!IsOpen()) return ShowSign("FeatureLockedIcon");
  if (isBuilding || status.MyState == FurnitureState::ConstructedNotClaimed)
    return MiniButtonParent->SetActive(false);
  const ThePlayer& player = *ThePlayer::Get();
  const BuildingTemplate* target = player.GetUpgradeTargetBT(*Piece);
  if (!target) return ShowSign("TickIcon");
  if (!status.IsNextDevelopmentLevelStatRequirementUnlocked()) return ShowSign("FeatureLockedIcon");
  if (player.CanAfford(Construction::PriceOf(*target), CurrencyType::Gold))
    ShowSign("TickIcon");
  else
    ShowSign("GoldIcon", {0.7f, 0.7f, 0.7f});
}

// Sets the colour each time, or the grey of an upgrade that costs too much would stay on the next
// sign.
void FurnitureTreePicker::ShowSign(const char* picture, Color color) {
  MiniButtonParent->SetActive(true);
  MiniButton->SetPicture(picture);
  MiniButton->SetColor(color);
}

void FurnitureTreePicker::OnStep() {
  SyncToBuildingState();
  // A viewed picker or a running tween has the say over the scale; writing it here would undo the
  // growth.
  if (isViewed_ || tween::Running(&Object())) return;
  const bool waits = Status().MyState == FurnitureState::ConstructedNotClaimed;
  // A piece that waits to be claimed swings between 1.1 and 1.3, about two and a half times a
  // second.
  Object().SetLocalScale(RestScale + (waits ? 0.1f * float(std::sin(16 * Time::SinceSceneLoad())) : 0));
}

void FurnitureTreePicker::ViewClick() {
  Jukebox::Get()->Play("smooth_button_click05");
  FurnitureGui::Get()->InspectFurniture(*this);
}

void FurnitureTreePicker::ReceiveView() {
  isViewed_ = true;
  GrowTo(ViewedScale);
}

void FurnitureTreePicker::ReleaseView() {
  isViewed_ = false;
  GrowTo(RestScale);
}

void FurnitureTreePicker::GrowTo(float scale) {
  // Otherwise a quick change of view would leave two tweens pulling at the same scale.
  tween::Kill(&Object());
  tween::ScaleTo(&Object(), scale, 0.1f);
}

}  // namespace omnira
