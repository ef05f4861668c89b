#pragma once

#include <memory>
#include <string_view>

#include "engine/ui/Label.h"
#include "pets/care/CarePanel.h"
#include "pets/care/InspectionLessons.h"
#include "pets/care/LovePanel.h"
#include "pets/care/PetGoalerPanel.h"
#include "pets/droppers/GeneratorPanels.h"
#include "pets/island/PetView.h"
#include "pets/records/PetAction.h"
#include "shell/screens/Screen.h"
#include "shell/screens/WayOut.h"

namespace omnira {

struct LootItemTemplate;
struct PetStatus;
struct PetTemplate;

// Where the player looks after one visiting pet. What can be done there is up to its panels; the screen steps
// from pet to pet, and tells about the one on show.
class PetInspectionGui final : public Screen<PetInspectionGui>, public IKeepsPlayerIn {
 public:
  static constexpr int HiddenItemIndex = 12;

  const PetTemplate* WatchedPet = nullptr;  // none while it is closed
  // The same, without making the screen.
  static const PetTemplate* PetOnShow() { return IsShown() ? Get()->WatchedPet : nullptr; }

  Widget<GeneratorPanels> Generators{this, "PetInspectionGui"};

  void ShowYourselfYouCoward(const PetTemplate& pet);
  void SetupForPet(const PetTemplate& pet);
  void NextPet() { UpdatePetIndex(1); }
  void PrevPet() { UpdatePetIndex(-1); }
  void CloseClick() override;
  bool KeepsPlayerIn() const override { return WatchedPet && TheLessons->KeepPlayerIn(*WatchedPet); }
  void HideYourselfYouBraver() override;
  // If it is open on that pet, it closes with all that was opened from it, whatever a lesson says.
  static void NotifyPetLeaves(std::string_view petName);

  // The item arrives a moment later, wherever the player is by then.
  void DoFeed(const LootItemTemplate& item) { Care->Serve(PetAction::Feed, item); }
  void DoPlay(const LootItemTemplate& item) { Care->Serve(PetAction::Play, item); }
  static void Deliver(const PetTemplate& pet, PetAction action, const LootItemTemplate& item);
  void ResearchClick();  // never in play

  // Each shows one part of the watched pet anew.
  void SyncDetails();
  void SyncPetPackage();
  void UpdateOutfitName();
  void UpdateEffects();
  void UpdateGuiSize();
  void ResetModifierListPosition();

  void OnCreated() override;
  void OnStep() override;

 private:
  void UpdatePetIndex(int indexChange);
  void OutfitClick();
  void UpdateRemainTime();
  void LoveProgressBarLevelUpReached(int /*level*/) { SyncDetails(); }
  void CelebrateLevel();
  void PetInspectionGui_CooldownComplete(const std::shared_ptr<TimedEvent>& cooldown);

  Widget<CarePanel> Care{this, "PetInspectionGui"};
  Widget<LovePanel> Love{this, "PetInspectionGui"};
  Widget<InspectionLessons> TheLessons{this, "PetInspectionGui"};
  Widget<PetGoalerPanel> GoalerPanel{this, "GoalerPanel"};
  Widget<PetView> Pet{this, "Pet"};
  Widget<SceneObject> PetEffectPanel{this, "PetEffectPanel"};
  Widget<Label> InspectionHeader{this, "InspectionHeader"};
  Widget<Label> ModifierList{this, "ModifierList"};
  Widget<Label> RemainTimeMesh{this, "RemainTimeMesh"};
  Widget<Label> PetEffectText{this, "PetEffectPanel"};
  Widget<Label> OutfitText{this, "OutfitButton"};
  ButtonWidget OutfitButton{this, "OutfitButton", &PetInspectionGui::OutfitClick};
  ButtonWidget NextPetButton{this, "NextPetButton", &PetInspectionGui::NextPet};
  ButtonWidget PrevPetButton{this, "PrevPetButton", &PetInspectionGui::PrevPet};

  std::shared_ptr<PetStatus> status_;
  bool hasPetLeft_ = false;
  float sinceEffects_ = 0;  // seconds
};

}  // namespace omnira
