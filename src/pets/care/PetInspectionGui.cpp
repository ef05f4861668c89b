#include "pets/care/PetInspectionGui.h"

#include <algorithm>

#include "engine/scene/Time.h"
#include "foundation/definitions/Database.h"
#include "missions/lessons/ThirdTutorialScheduler.h"
#include "missions/lessons/TutorialAreaHighligher.h"
#include "pets/care/PetCare.h"
#include "pets/care/PetInteractableSelectionGui.h"
#include "pets/island/IslandManager.h"
#include "pets/outfits/OutfitterUI.h"
#include "pets/records/PetStatus.h"
#include "pets/records/PetTemplate.h"
#include "shell/clock/EventPublisher.h"
#include "shell/input/InputManager.h"
#include "shell/input/qzInputModule.h"
#include "shell/juice/Jukebox.h"
#include "shell/screens/ScreenStack.h"
#include "state/player/ThePlayer.h"
#include "state/stats/Stat.h"
#include "upgrades/enchantments/TechnologyGui.h"

namespace omnira {
namespace {

// A lesson may have pointed at the pet, and blocked all else.
void EndPointing() {
  if (TutorialAreaHighligher::Get()->demo) TutorialAreaHighligher::Get()->GracefulStop();
  if (std::exchange(InputManager::Get()->ObjectAllowedToBreakFullBlockFules, {}))
    qzInputModule::Get()->SetFullBlock(false);
}

template <class T>
bool IsLive() {
  return T::IsShown() && ScreenStack::IsOnTop(*T::Get());
}

}  // namespace

void PetInspectionGui::OnCreated() {
  PetButton->TheButton->Clicked.Add({this, &PetInspectionGui::PetClick});
  FeedButton->TheButton->Clicked.Add({this, [this] { MultiAction(PetAction::Feed); }});
  PlayButton->TheButton->Clicked.Add({this, [this] { MultiAction(PetAction::Play); }});
  LoveProgressBar->LevelUpReached.Add({this, &PetInspectionGui::LoveProgressBarLevelUpReached});
  EventPublisher::Get()->CooldownComplete.Add({this, &PetInspectionGui::PetInspectionGui_CooldownComplete});
}

void PetInspectionGui::ShowYourselfYouCoward(const PetTemplate& pet) {
  EndPointing();
  BaseUI::ShowYourselfYouCoward();
  SetupForPet(pet);
}

void PetInspectionGui::SetupForPet(const PetTemplate& pet) {
  GoalerPanel->MaybeForceFinishGoalerReveal();
  WatchedPet = &pet;
  hasPetLeft_ = false;
  status_ = ThePlayer::Get()->SafeGetPetStatus(pet.PetName);
  status_->RecalculateGeneratorRates(pet);

  const bool hasCompany =
      IslandManager::Get()->LiveActors.Size() > 1 && ThePlayer::Get()->data.LifetimeCasts > 5;
  PrevPetButton->Object().SetActive(hasCompany);
  NextPetButton->Object().SetActive(hasCompany);
  OutfitButton->Object().SetActive(Stat(FilterRequest::OutfitterEnabled) > 0);

  boostTarget_ = status_->CurrentLove;
  LoveProgressBar->InitWithBreakpoints(PetCare::LoveThresholds(pet, *status_), status_->CurrentLove,
                                       status_->ActiveLoveLevel);
  ResetModifierListPosition();
  OfferCare();
  SyncDetails();
  SyncPetPackage();
  CheckAwaitingLevelUp();
  UpdateContinuousLevel();
  GoalerPanel->SyncToPet(pet, status_);
  SyncGenerator();
  UpdateEffects();
  if (status_->IsExcel) ThirdTutorialScheduler::Get()->MaybeShowExcelTutorial();
}

void PetInspectionGui::OnStep() {
  if (!WatchedPet) return;
  if (hasPetLeft_ && ScreenStack::IsOnTop(*this)) return HideYourselfYouBraver();
  FollowLove();
  CheckAwaitingLevelUp();
  UpdateContinuousLevel();
  if (Time::Frame() % 10 == 0) UpdateRemainTime();
  if ((sinceEffects_ += Time::Delta()) > 1) UpdateEffects();
  UpdateGuiSize();
}

void PetInspectionGui::UpdatePetIndex(int indexChange) {
  std::vector<std::string> names = IslandManager::Get()->VisitorNames();
  std::ranges::sort(names);
  const auto watched = std::ranges::find(names, WatchedPet->PetName);
  if (watched == names.end()) return;
  const int count = int(names.size()), index = int(watched - names.begin());
  const PetTemplate& next = Database::Get()->GetPetByName(names[(index + indexChange + count) % count]);
  if (&next != WatchedPet) SetupForPet(next);
}

void PetInspectionGui::OutfitClick() {
  OutfitterUI::Get()->ShowYourselfYouCoward(*WatchedPet);
}

void PetInspectionGui::ResearchClick() {
  TechnologyGui::Get()->ShowYourselfYouCoward();
}

void PetInspectionGui::CloseClick() {
  if (WatchedPet && MayLeaveFirstInspection() && MayLeaveFirstGoal() && MayLeaveCattenball())
    HideYourselfYouBraver();
}

void PetInspectionGui::HideYourselfYouBraver() {
  WatchedPet = nullptr;
  Jukebox::Get()->Play("smooth_button_click05");
  GoalerPanel->MaybeForceFinishGoalerReveal();
  FirstGeneratorPanel->NotifyInspectionGuiClose();
  SecondGeneratorPanel->NotifyInspectionGuiClose();
  BaseUI::HideYourselfYouBraver();
  if (InputManager::Get()->CurrentState == GameState::HandlingSingleGuiPull)
    InputManager::Get()->TransitionTo(GameState::ViewingHome, false);
}

void PetInspectionGui::NotifyPetLeaves(std::string_view petName) {
  if (!PetOnShow() || PetOnShow()->PetName != petName) return;
  if (IsLive<OutfitterUI>()) OutfitterUI::Get()->CloseClick();
  if (IsLive<PetInteractableSelectionGui>()) PetInteractableSelectionGui::Get()->CloseClicked();
  // Below somebody else's screen it has to wait for its turn.
  Get()->hasPetLeft_ = true;
  if (IsLive<PetInspectionGui>()) Get()->HideYourselfYouBraver();
}

}  // namespace omnira
