/*
 * Sets up a list cell for whatever its info holds. Cells can be configured again and again, so
 * each call sets every part that depends on the kind.
 */
#include "pets/dormant/SuperscrollRoom.h"

#include "foundation/definitions/Database.h"
#include "pets/dormant/RoomConstructionUI.h"
#include "pets/records/BuildingTemplate.h"
#include "shell/widgets/ListLines.h"

namespace omnira {

void SuperscrollRoom::ConfigureCell(const SuperscrollRoomInfo& info) {
  const bool isBlueprint = info.SpecialIdentity.empty();
  // Null for texts and gaps. ButtonListener dereferences it, which holds because the selector is
  // active for blueprints only.
  MyTemplate = isBlueprint ? Database::Get()->GetBuildingByName(info.RoomName) : nullptr;
  RoomSelector->Object().SetActive(isBlueprint);
  if (isBlueprint) MainImage->SetPicture(MyTemplate->PickerSpriteName);
  AlternateText->Object().SetActive(ListLines::IsText(info.SpecialIdentity));
  AlternateText->SetText(info.SpecialIdentity);
}

void SuperscrollRoom::ButtonListener() {
  RoomConstructionUI::Get()->PlayerIsInspecting(*MyTemplate);
}

}  // namespace omnira
