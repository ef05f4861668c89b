/*
 * Runs the screen for one pet: it chooses the pet, hands it and its status to the panels, keeps
 * the display current and closes. Opening the screen and stepping to a neighbour both go through
 * SetupForPet. After that OnStep refreshes what changes with time, while the events joined in
 * OnCreated carry news between panels. WatchedPet is null from closing until the next pet is set
 * up, and OnStep does nothing meanwhile.
 */
#include "pets/care/PetInspectionGui.h"

#include <algorithm>
#include <utility>

#include "cast/launch/ComeHome.h"
#include "engine/scene/Time.h"
#include "foundation/Decoration.h"
#include "foundation/Texts.h"
#include "foundation/definitions/Database.h"
#include "missions/lessons/ThirdTutorialScheduler.h"
#include "missions/lessons/TutorialAreaHighligher.h"
#include "pets/care/PetCare.h"
#include "pets/care/PetInteractableSelectionGui.h"
#include "pets/care/PetTexts.h"
#include "pets/island/IslandManager.h"
#include "pets/outfits/OutfitterUI.h"
#include "pets/records/PetStatus.h"
#include "pets/records/PetTemplate.h"
#include "shell/bus/EventPublisher.h"
#include "shell/input/PlayerActivity.h"
#include "shell/input/qzInputModule.h"
#include "shell/juice/Jukebox.h"
#include "shell/screens/ScreenStack.h"
#include "state/player/ThePlayer.h"
#include "state/stats/Stat.h"
#include "upgrades/enchantments/TechnologyGui.h"

namespace omnira {
namespace {

constexpr float Width = 860, LeastHeight = 1280, ForEffects = 82;

// A lesson may have pointed at the pet, and blocked all else.
void EndPointing() {
  if (TutorialAreaHighligher::Get()->demo) TutorialAreaHighligher::Get()->GracefulStop();
  qzInputModule::Get()->EndLessonLock();
}

template <class T>
bool IsLive() {
  // IsShown is asked first, so Get is called only for a screen that is there.
  return T::IsShown() && ScreenStack::IsOnTop(*T::Get());
}

}  // namespace

void PetInspectionGui::OnCreated() {
  Care->PickerOpened.Add({this, &PetInspectionGui::ResetModifierListPosition});
  GoalerPanel->MultiplierRaised.Add({this, [this] { Generators->NotifyGoalerGet(); }});
  Generators->LimitBroken.Add({this, &PetInspectionGui::UpdateEffects});
  Love->LevelRaised.Add({this, &PetInspectionGui::CelebrateLevel});
  Love->LoveProgressBar->LevelUpReached.Add({this, &PetInspectionGui::LoveProgressBarLevelUpReached});
  EventPublisher::Get()->CooldownComplete.Add({this, &PetInspectionGui::PetInspectionGui_CooldownComplete});
}

void PetInspectionGui::ShowYourselfYouCoward(const PetTemplate& pet) {
  EndPointing();
  BaseUI::ShowYourselfYouCoward();
  SetupForPet(pet);
}

void PetInspectionGui::SetupForPet(const PetTemplate& pet) {
  WatchedPet = &pet;
  // A departure noted for the former pet would otherwise close the screen on this one.
  hasPetLeft_ = false;
  status_ = ThePlayer::Get()->SafeGetPetStatus(pet.PetName);
  // The status and its rates have to be ready before the panels below are given them.
  status_->RecalculateGeneratorRates(pet);

  // Stepping takes a second pet on the island and at least six casts.
  const bool hasCompany =
      IslandManager::Get()->LiveActors.Size() > 1 && ThePlayer::Get()->data.LifetimeCasts > 5;
  PrevPetButton->Object().SetActive(hasCompany);
  NextPetButton->Object().SetActive(hasCompany);
  OutfitButton->Object().SetActive(Stat(FilterRequest::OutfitterEnabled) > 0);

  ResetModifierListPosition();
  SyncDetails();
  SyncPetPackage();
  Care->SyncTo(pet);
  Love->SyncTo(pet, status_);
  GoalerPanel->SyncToPet(pet, status_);
  Generators->SyncTo(pet, status_);
  // This may have Generators renew its counts, so it follows the SyncTo that gives that panel its
  // pet.
  UpdateEffects();
  if (status_->IsExcel) ThirdTutorialScheduler::Get()->MaybeShowExcelTutorial();
}

void PetInspectionGui::OnStep() {
  if (!WatchedPet) return;
  // The pet left while another screen lay on top. This doesn't go through CloseClick, where a
  // lesson could refuse.
  if (hasPetLeft_ && ScreenStack::IsOnTop(*this)) return HideYourselfYouBraver();
  Love->FollowLove();
  if (Time::Frame() % 10 == 0) UpdateRemainTime();
  if ((sinceEffects_ += Time::Delta()) > 1) UpdateEffects();
  UpdateGuiSize();
}

void PetInspectionGui::UpdatePetIndex(int indexChange) {
  std::vector<std::string> names = IslandManager::Get()->VisitorNames();
  // Sorting gives the pets a fixed order to step through, whatever order the island names them in.
  std::ranges::sort(names);
  const auto watched = std::ranges::find(names, WatchedPet->PetName);
  if (watched == names.end()) return;
  const int count = int(names.size()), index = int(watched - names.begin());
  // Adding the count keeps the remainder from going negative: of three pets, one step back from
  // index 0 gives (0 - 1 + 3) % 3 = 2.
  const PetTemplate& next = Database::Get()->GetPetByName(names[(index + indexChange + count) % count]);
  if (&next != WatchedPet) SetupForPet(next);
}

void PetInspectionGui::SyncDetails() {
  if (!WatchedPet) return;
  const int level = status_->ActiveLoveLevel;
  InspectionHeader->SetText(Helpers::GenericDecorateString(WatchedPet->HomeWreckName, WatchedPet->PetName) +
                            " Lv.  " + std::to_string(level));
  ModifierList->SetText(Helpers::OutlineStyles(WatchedPet->GetSimpleFormattedText(level)));
  UpdateRemainTime();
  status_->RecalculateLoveGenerationRate(*WatchedPet);
}

void PetInspectionGui::ResetModifierListPosition() {
  // A jump begun by CelebrateLevel would go on moving the list after it is put back, so it is
  // killed first.
  tween::Kill(&ModifierList->Object());
  ModifierList->Frame().SetAnchoredPosition({375, 69});
}

void PetInspectionGui::UpdateRemainTime() {
  RemainTimeMesh->SetText(PetTexts::VisitLabel(*WatchedPet, *status_));
}

// Effects change the rates, too.
void PetInspectionGui::UpdateEffects() {
  sinceEffects_ = 0;
  const auto effects = PetTexts::EffectsOn(*WatchedPet);
  const std::string list = effects.empty() ? "" : PetTexts::EffectList(effects);
  PetEffectPanel->SetActive(!effects.empty());
  // The size depends on whether the effect panel is active, so it is settled before the early
  // return. That return spares the text and the generator counts when the list hasn't changed.
  UpdateGuiSize();
  if (list == PetEffectText->Text()) return;
  PetEffectText->SetText(list);
  PetEffectText->Block.Look.LineSpacing = effects.size() < 3 ? -30 : -20;
  Generators->SyncCounts();
}

void PetInspectionGui::UpdateGuiSize() {
  // A pet with effects and no second generator gets 1280 + 82 = 1362 in height.
  const Vec2 size{Width, LeastHeight + (status_->IsExcel ? GeneratorPanels::ForSecondGenerator : 0) +
                             (PetEffectPanel->ActiveSelf() ? ForEffects : 0)};
  const Vec3 place{0, status_->IsExcel ? 10.0f : 30.0f};
  auto& frame = Object().Get<Rectangle>();
  // OnStep comes here on each step, so size and place are written only when they differ.
  if (frame.Size() != size) frame.SetSize(size);
  if (Object().LocalPosition() != place) Object().SetLocalPosition(place);
}

void PetInspectionGui::UpdateOutfitName() {
  const std::string& name = WatchedPet->PetName;
  // The pet's own name is cut out: for Egghog, an outfit called "Egghog Pirate" would read
  // "Pirate".
  OutfitText->SetText(ReplaceAll(status_->GetActiveOutfit(name), name + " ", ""));
}

void PetInspectionGui::SyncPetPackage() {
  if (!WatchedPet) return;
  Start(Pet->Show(WatchedPet->PetName).InspectionGuiIdleAnimation());
  UpdateOutfitName();
}

void PetInspectionGui::CelebrateLevel() {
  Care->UpdateLockVisibility();
  SyncDetails();
  // The list returns to its resting place before the jump, or a second level in quick succession
  // would start from mid-air.
  ResetModifierListPosition();
  SceneObject& list = ModifierList->Object();
  tween::JumpLocalTo(&list, list.LocalPosition(), 24, 1, 0.4f);
  Pet->Buddy()->PlayJoggle();
  Jukebox::Get()->Play("qzPowerup");
  Generators->GenerateLevelupBonusItems(0, 0);
}

void PetInspectionGui::Deliver(const PetTemplate& pet, PetAction action, const LootItemTemplate& item) {
  const PetCare::Treat treat{&pet, action, &item};
  // By now the player may have closed the screen or stepped to another pet. PetOnShow finds that
  // out without making the screen, and Get is used only once it is known to be shown.
  if (PetOnShow() != &pet) return PetCare::GiveUnwatched(treat);
  Get()->Care->ShowLiking(item, PetCare::GiveWatched(treat));
}

void PetInspectionGui::PetInspectionGui_CooldownComplete(const std::shared_ptr<TimedEvent>&) {
  // Cooldowns also end while the screen is closed, when there is no pet to show locks for.
  if (WatchedPet) Care->UpdateLockVisibility();
}

void PetInspectionGui::OutfitClick() {
  OutfitterUI::Get()->ShowYourselfYouCoward(*WatchedPet);
}

void PetInspectionGui::ResearchClick() {
  TechnologyGui::Get()->ShowYourselfYouCoward();
}

void PetInspectionGui::CloseClick() {
  if (WatchedPet && TheLessons->MayLeave(*WatchedPet)) HideYourselfYouBraver();
}

void PetInspectionGui::HideYourselfYouBraver() {
  // Cleared first, so that PetOnShow answers none during the rest of the closing.
  WatchedPet = nullptr;
  Jukebox::Get()->Play("smooth_button_click05");
  GoalerPanel->MaybeForceFinishGoalerReveal();
  Generators->NotifyInspectionGuiClose();
  BaseUI::HideYourselfYouBraver();
  if (PlayerActivity::CurrentState() == GameState::HandlingSingleGuiPull) ComeHome(false);
}

void PetInspectionGui::NotifyPetLeaves(std::string_view petName) {
  if (!PetOnShow() || PetOnShow()->PetName != petName) return;
  // The screens opened from this one go first. Only when none of them lies on top can the last
  // check find this screen there and close it in the same call; otherwise OnStep does it later.
  if (IsLive<OutfitterUI>()) OutfitterUI::Get()->CloseClick();
  if (IsLive<PetInteractableSelectionGui>()) PetInteractableSelectionGui::Get()->CloseClicked();
  // Below somebody else's screen it has to wait for its turn.
  Get()->hasPetLeft_ = true;
  if (IsLive<PetInspectionGui>()) Get()->HideYourselfYouBraver();
}

}  // namespace omnira
