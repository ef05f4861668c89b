/*
 * Turns a card between its back and its face, and passes a click on to AreaPicker, which reads
 * SyncedTarget.
 */
#include "focus/dormant/AreaCard.h"

#include "focus/dormant/AreaPicker.h"
#include "pets/records/PetTemplate.h"
#include "state/player/ThePlayer.h"

namespace omnira {

void AreaCard::SyncToBackShow() {
  Group->SetAlpha(1);
  BackImage->SetActive(true);
  OwnerImage->Object().SetActive(false);
  // The back takes no clicks, since SyncedTarget may be empty or left from an earlier deal.
  MainButton->SetInteractable(false);
}

void AreaCard::SyncToActualShow(const TargetAreaTemplate& area, const PetTemplate* provider) {
  SyncedTarget = area;
  Group->SetAlpha(1);
  BackImage->SetActive(false);
  AreaName->SetText(area.AreaName);
  OwnerImage->Object().SetActive(true);
  OwnerImage->SetPicture(provider ? provider->PetSpriteName : "NoOwnerAvailable");
  TreasureImages.at(0)->SetPicture("BiomeIcon_" + area.FirstDiscrete);
  TreasureImages.at(1)->SetPicture("BiomeIcon_" + area.SecondDiscrete);
  // The key holds the shown name, as in "UnlockedArea_Doorstep Cove", so renaming an area also
  // changes its stat.
  TickIcon->SetActive(ThePlayer::Get()->GetSimpleStat("UnlockedArea_" + area.AreaName) != 0);
  MainButton->SetInteractable(true);
}

void AreaCard::Click() {
  AreaPicker::Get()->AreaCardClick(*this);
}

}  // namespace omnira
