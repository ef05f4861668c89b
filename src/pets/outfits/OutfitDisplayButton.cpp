/*
 * Shows one outfit on a button and passes a click on to the outfitter. SyncToOutfit must come
 * before a click, which follows the kept pointer, so the definition has to outlive it.
 */
#include "pets/outfits/OutfitDisplayButton.h"

#include "pets/outfits/OutfitterUI.h"
#include "pets/records/OutfitDefinition.h"

namespace omnira {

void OutfitDisplayButton::SyncToOutfit(const OutfitDefinition& outfit, bool owned) {
  SyncedDef = &outfit;
  HintImage->SetPicture(outfit.HintSpriteName);
  HintImage->SetColor(owned ? Color() : Color::Hex(0));
  Lock->SetActive(!owned);
  TheButton->SetInteractable(owned);
}

void OutfitDisplayButton::ButtonClick() {
  OutfitterUI::Get()->PreviewOutfit(*SyncedDef);
}

}  // namespace omnira
