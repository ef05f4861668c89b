#pragma once

#include <memory>
#include <string_view>

#include "engine/ui/Label.h"
#include "engine/world/Particles.h"
#include "pets/care/CareButton.h"
#include "pets/care/GeneratorPanel.h"
#include "pets/care/PetGoalerPanel.h"
#include "pets/island/PetView.h"
#include "pets/records/PetAction.h"
#include "shell/screens/Screen.h"
#include "shell/widgets/MultilevelProgressBar.h"

namespace omnira {

struct LootItemTemplate;
struct PetStatus;
struct PetTemplate;
struct TimedEvent;

// Where the player looks after one visiting pet: pets it, feeds it, plays with it and raises its level,
// builds its droppers and claims its goal. In three early lessons it stays open until all that is taught is
// done.
class PetInspectionGui final : public Screen<PetInspectionGui> {
 public:
  static constexpr int HiddenItemIndex = 12;

  const PetTemplate* WatchedPet = nullptr;  // none while it is closed
  // The same, without making the screen.
  static const PetTemplate* PetOnShow() { return IsShown() ? Get()->WatchedPet : nullptr; }

  void ShowYourselfYouCoward(const PetTemplate& pet);
  void SetupForPet(const PetTemplate& pet);
  void NextPet() { UpdatePetIndex(1); }
  void PrevPet() { UpdatePetIndex(-1); }
  void CloseClick() override;
  void HideYourselfYouBraver() override;
  // If it is open on that pet, it closes with all that was opened from it, whatever a lesson says.
  static void NotifyPetLeaves(std::string_view petName);

  // The item arrives a moment later, wherever the player is by then.
  void DoFeed(const LootItemTemplate& item) { Serve(PetAction::Feed, item); }
  void DoPlay(const LootItemTemplate& item) { Serve(PetAction::Play, item); }
  void Deliver(const PetTemplate& pet, PetAction action, const LootItemTemplate& item);
  // How many the player has that aren't on their way to a pet.
  int CountUnserved(const LootItemTemplate& item) const;
  void DoGeneratorPrestigeItems(bool primary);
  void PunchGenerator(const LootItemTemplate& item);
  void ResearchClick();

  // Each shows one part of the watched pet anew.
  void SyncDetails();
  void SyncGenerator();
  void SyncPetPackage();
  void UpdateOutfitName();
  void UpdateEffects();
  void UpdateGuiSize();
  void ResetModifierListPosition();
  void NotifyGoalerGet();

  void OnCreated() override;
  void OnStep() override;

 private:
  void UpdatePetIndex(int indexChange);
  void OutfitClick();

  // Care.
  CareButton& ButtonFor(PetAction action) const;
  void UpdateLockVisibility();
  void PetClick();
  void MultiAction(PetAction action);
  void Serve(PetAction action, const LootItemTemplate& item);
  void ShowJoy();
  void DoAffinityPopup(std::string_view text);
  void PetInspectionGui_CooldownComplete(const std::shared_ptr<TimedEvent>& cooldown);

  // Love levels.
  void FollowLove();
  void LoveProgressBarLevelUpReached(int /*level*/) { SyncDetails(); }
  void CheckAwaitingLevelUp();
  void OfferCare();
  void DoLevelUp();
  void GenerateLevelupBonusItems(int primaryMassage, int secondaryMassage);
  void ShowBonusItem(const LootItemTemplate& item);

  // Details.
  void UpdateContinuousLevel();
  void UpdateRemainTime();
  void PunchIncome(GeneratorPanel& panel);

  // The lessons that hold the player here. Each answers whether it lets go.
  bool MayLeaveFirstInspection();
  bool MayLeaveFirstGoal();
  bool MayLeaveCattenball();
  // Each answers whether there is something left to do, and points at it.
  bool NudgeBuild();
  bool NudgePetting();

  Widget<SceneObject> Sheet{this, "Sheet"};
  Widget<SceneObject> Actions{this, "Actions"};
  Widget<SceneObject> LoveParticles{this, "LoveParticles"};
  Widget<SceneObject> PetEffectPanel{this, "PetEffectPanel"};
  Widget<SceneObject> Treats{this, "Treats"};
  Widget<SceneObject> LevelUpPulse{this, "LevelUpPulse"};
  Widget<Particles> JoyParticles{this, "JoyParticles"};
  Widget<Label> InspectionHeader{this, "InspectionHeader"};
  Widget<Label> ModifierList{this, "ModifierList"};
  Widget<Label> RemainTimeMesh{this, "RemainTimeMesh"};
  Widget<Label> PetEffectText{this, "PetEffectPanel"};
  Widget<Label> OutfitText{this, "OutfitButton"};
  Widget<Label> GeneratorLockedText{this, "GeneratorLockPanel"};
  Widget<Rectangle> GeneratorLockPanel{this, "GeneratorLockPanel"};
  Widget<PetView> Pet{this, "Pet"};
  Widget<MultilevelProgressBar> LoveProgressBar{this, "LoveProgressBar"};
  Widget<CareButton> PetButton{this, "PetButton"};
  Widget<CareButton> FeedButton{this, "FeedButton"};
  Widget<CareButton> PlayButton{this, "PlayButton"};
  Widget<GeneratorPanel> FirstGeneratorPanel{this, "FirstGeneratorPanel"};
  Widget<GeneratorPanel> SecondGeneratorPanel{this, "SecondGeneratorPanel"};
  Widget<PetGoalerPanel> GoalerPanel{this, "GoalerPanel"};
  ButtonWidget LevelUpButton{this, "LevelUpButton", &PetInspectionGui::DoLevelUp};
  ButtonWidget OutfitButton{this, "OutfitButton", &PetInspectionGui::OutfitClick};
  ButtonWidget NextPetButton{this, "NextPetButton", &PetInspectionGui::NextPet};
  ButtonWidget PrevPetButton{this, "PrevPetButton", &PetInspectionGui::PrevPet};

  std::shared_ptr<PetStatus> status_;
  bool hasPetLeft_ = false;
  double boostTarget_ = 0;  // the love that the bar was last sent to
  float sinceEffects_ = 0;  // seconds
};

}  // namespace omnira
