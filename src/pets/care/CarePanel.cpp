/*
 * Turns clicks on the three care buttons into calls to PetCare and plays the show around them.
 * Petting takes effect at once. Feeding and playing open a picker; Serve then books the chosen
 * item, sends a picture of it to the pet and pays the gain a little later. SyncTo must come first,
 * since the clicks and Serve rely on pet_.
 */
#include "pets/care/CarePanel.h"

#include "columns/records/LootItemTemplate.h"
#include "engine/ui/Layouts.h"
#include "foundation/Affinity.h"
#include "pets/care/AdvancedFoodAndToyController.h"
#include "pets/care/PetCare.h"
#include "pets/care/PetInteractableSelectionGui.h"
#include "shell/juice/Entrances.h"
#include "shell/juice/Jukebox.h"

namespace omnira {
namespace {

// ShowTreat takes 1 second, half to grow and half to shrink, so the gain is paid 0.2 seconds after
// the picture is gone.
constexpr double TreatSeconds = 1.2;

// It rises to the pet, grows, and is gone.
void ShowTreat(const LootItemTemplate& item, SceneObject& place) {
  SceneObject& treat = Layouts::Make("PetTreat", &place);
  auto* look = &treat.Get<Image>();
  look->SetPicture(item.SpriteName);
  FadeIn(*look, 0.05f);
  tween::ScaleTo(&treat, 3, 0.5f);
  tween::ScaleTo(&treat, 0, 0.5f).Delay(0.5f);
  tween::MoveLocalYTo(&treat, 0, 1).OnEnd({&treat, &SceneObject::Destroy});
}

}  // namespace

void CarePanel::OnCreated() {
  PetButton->TheButton->Clicked.Add({this, &CarePanel::PetClick});
  FeedButton->TheButton->Clicked.Add({this, [this] { MultiAction(PetAction::Feed); }});
  PlayButton->TheButton->Clicked.Add({this, [this] { MultiAction(PetAction::Play); }});
}

void CarePanel::SyncTo(const PetTemplate& pet) {
  pet_ = &pet;
  UpdateLockVisibility();
}

void CarePanel::UpdateLockVisibility() {
  PetButton->SyncTo(*pet_, PetAction::Pet);
  FeedButton->SyncTo(*pet_, PetAction::Feed);
  PlayButton->SyncTo(*pet_, PetAction::Play);
}

void CarePanel::PetClick() {
  PetCare::Stroke(*pet_);
  ShowJoy();
}

void CarePanel::MultiAction(PetAction action) {
  Jukebox::Get()->Play("click_organic_nav_24");
  PickerOpened();
  PetInteractableSelectionGui& picker = *PetInteractableSelectionGui::Get();
  picker.MyPendingPet = pet_;
  picker.ShowYourselfYouCoward(action == PetAction::Feed ? PetInteractableGuiModeType::Feed
                                                         : PetInteractableGuiModeType::Toy);
}

void CarePanel::Serve(PetAction action, const LootItemTemplate& item) {
  // The item is not used up until its gain is given, so this keeps a second one of the same kind
  // from setting out meanwhile.
  if (PetCare::IsUnderWay(*pet_, action)) return;
  const auto arrival = PetCare::Serve({pet_, action, &item});
  UpdateLockVisibility();
  ShowTreat(item, *Treats);
  // The callback holds only the gain, by value, so it doesn't matter if the panel has moved on to
  // another pet by then.
  AfterEvenIfHidden(TreatSeconds, [arrival] { arrival.Pay(); });
}

void CarePanel::ShowLiking(const LootItemTemplate& item, AffinityLevel liking) {
  DoAffinityPopup(AdvancedFoodAndToyController::IsSpecial(item)
                      ? AdvancedFoodAndToyController::GetConsumeStringFor(item)
                      : Helpers::GetDecoratedLoveLevel(liking));
  ShowJoy();
}

// Callers change the pet's status first, because the sync in here is what makes a new cooldown
// visible on the buttons.
void CarePanel::ShowJoy() {
  Jukebox::Get()->Play("click_organic_nav_24");
  UpdateLockVisibility();
  Pet->Buddy()->PlayHappyEyes();
  JoyParticles->Emit(10);
}

void CarePanel::DoAffinityPopup(std::string_view text) {
  SceneObject& popup = Layouts::Make("AffinityPopup", Treats.Get());
  auto* words = &popup.Get<Label>();
  words->SetText(std::string(text));
  // It starts flat and unfolds. The words are gone by 1.8 seconds, before the popup is destroyed
  // at 2.
  popup.SetLocalScale({1, 0, 1});
  Glimpse(*words, {.In = 0.1f, .GoesAt = 1.6f, .Out = 0.2f});
  tween::ScaleTo(&popup, 1, 1.2f).With(Ease::OutBack);
  tween::MoveLocalYTo(&popup, 150, 2).OnEnd({&popup, &SceneObject::Destroy});
}

}  // namespace omnira
