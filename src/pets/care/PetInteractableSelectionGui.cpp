/*
 * Lets the player choose one food or toy and hands it to the inspection screen. The mode given on
 * opening decides the titles, the items offered and the action taken at the end. A click on an
 * item goes through Select, which keeps the choice and switches between the invitation, the
 * ordinary view and the special one, and then has the item described. Item buttons are made when
 * needed and used again at the next opening, for either mode.
 */
#include "pets/care/PetInteractableSelectionGui.h"

#include "columns/records/LootItemTemplate.h"
#include "engine/ui/Layouts.h"
#include "foundation/Affinity.h"
#include "foundation/Decoration.h"
#include "foundation/definitions/Database.h"
#include "pets/care/AdvancedFoodAndToyController.h"
#include "pets/care/PetCare.h"
#include "pets/care/PetInspectionGui.h"
#include "pets/records/PetStatus.h"
#include "pets/records/PetTemplate.h"
#include "shell/juice/Jukebox.h"
#include "state/player/ThePlayer.h"

namespace omnira {
namespace {

using Specials = AdvancedFoodAndToyController;

std::vector<const LootItemTemplate*> ItemsFor(PetInteractableGuiModeType mode) {
  // A pointer to the member function for this mode, so that both calls below ask the same source,
  // first with false and then with true.
  const auto kind = mode == PetInteractableGuiModeType::Toy ? &Database::GetToys : &Database::GetFood;
  const Database& database = *Database::Get();
  std::vector<const LootItemTemplate*> items = (database.*kind)(false);
  for (const LootItemTemplate* item : (database.*kind)(true)) {
    // Of the second list only special items are taken, and only those of which the player has at
    // least one.
    if (Specials::IsSpecial(*item) && ThePlayer::Get()->GetInventoryCount(*item) > 0) items.push_back(item);
  }
  return items;
}

}  // namespace

void PetInteractableSelectionGui::ShowYourselfYouCoward(PetInteractableGuiModeType withMode) {
  mode_ = withMode;
  HeaderText->SetText(IsForToys() ? "Select Toy" : "Select Food");
  PlaceText->SetText(IsForToys() ? "Play" : "Feed");
  // The mode has to be set by now, since the items depend on it. Clearing the choice comes after,
  // so that new and reused buttons alike lose their rim and no toy stays chosen in a food list.
  FillButtons();
  Select(nullptr);
  BaseUI::ShowYourselfYouCoward();
}

void PetInteractableSelectionGui::FillButtons() {
  const auto items = ItemsFor(mode_);
  while (buttons_.size() < items.size()) AddButton();
  for (std::size_t i = 0; i < buttons_.size(); ++i) {
    // Buttons beyond the number of items are hidden, not removed, and serve again when a longer
    // list comes.
    buttons_[i]->Object().SetActive(i < items.size());
    if (i < items.size()) buttons_[i]->SyncTo(*items[i], PetCare::CountUnserved(*items[i]));
  }
  constexpr int Columns = 3, RowHeight = 140, RestHeight = 620;
  // Rounds up to full rows: 7 items give (7 + 2) / 3 = 3 rows and a height of 620 + 3 * 140 =
  // 1040.
  const int rows = (int(items.size()) + Columns - 1) / Columns;
  Object().Get<Rectangle>().SetSize({760, float(RestHeight + rows * RowHeight)});
}

void PetInteractableSelectionGui::AddButton() {
  ItemButton& button = *buttons_.emplace_back(&Layouts::Make<ItemButton>(Grid.Get()));
  // The handler reads MyLit at the click, not now, so a button that was given another item since
  // then selects the right one.
  button.TheButton().Clicked.Add({&button, [this, &button] {
                                    Jukebox::Get()->Play("smooth_button_click04");
                                    Select(button.MyLit);
                                  }});
}

// Null means that nothing is chosen: the invitation shows, and the description and the place
// button are gone.
void PetInteractableSelectionGui::Select(const LootItemTemplate* item) {
  selected_ = item;
  for (const Ref<ItemButton>& button : buttons_) button->ChosenRim->SetActive(button->MyLit == item);
  Invitation->SetActive(!item);
  Description->SetActive(item);
  PlaceButton->Object().SetActive(item);
  Ordinary->SetActive(item && !Specials::IsSpecial(*item));
  ExpansiveBG->SetActive(item && Specials::IsSpecial(*item));
  if (item) Describe(*item);
}

void PetInteractableSelectionGui::Describe(const LootItemTemplate& item) {
  // MyPendingPet must be set before an item is selected, as its name leads to the status used
  // here.
  const PetStatus& status = *ThePlayer::Get()->SafeGetPetStatus(MyPendingPet->PetName);
  BigInteractableImage->SetPicture(item.SpriteName);
  tween::PunchScale(&BigInteractableImage->Object(), {0.15f, 0.15f}, 0.3f);
  if (Specials::IsSpecial(item)) {
    ExpansiveNameMesh->SetText(item.DisplayName);
    ExpansiveMainText->SetText(Helpers::OutlineStyles(Specials::GetTextForLit(item, *MyPendingPet)));
    // A special item can be looked at by any pet, but placed only if the pet is old enough for it.
    // Ordinary items skip this and turn the button on again below.
    return PlaceButton->SetInteractable(Specials::IsOldEnoughFor(item, status));
  }
  const auto liking = PetCare::KnownAffinity(status, IsForToys() ? PetAction::Play : PetAction::Feed, item);
  ItemNameMesh->SetText(item.DisplayName);
  ItemAffinityMesh->SetText("<size=50%>Affinity: " + std::string(Helpers::GetDecoratedLoveLevel(liking)));
  PlaceButton->SetInteractable(true);
}

void PetInteractableSelectionGui::PlaceClick() {
  PetInspectionGui& inspection = *PetInspectionGui::Get();
  // Needs a selected item. The place button is active only while there is one, which Select sees
  // to.
  IsForToys() ? inspection.DoPlay(*selected_) : inspection.DoFeed(*selected_);
  Jukebox::Get()->Play("smooth_button_click04");
  HideYourselfYouBraver();
}

void PetInteractableSelectionGui::CloseClicked() {
  Jukebox::Get()->Play("smooth_button_click05");
  HideYourselfYouBraver();
}

}  // namespace omnira
