#pragma once

#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/world/Particles.h"
#include "pets/island/PetView.h"
#include "shell/screens/Screen.h"
#include "shell/widgets/MultilevelProgressBar.h"

namespace omnira {

struct LootItemTemplate;
struct PetTemplate;

// Turns an egg into a pet: the player taps until it cracks, meets who was inside and places it on the island.
// There is no other way out: who leaves the game finds the egg again.
class EggHatchAnimator final : public Screen<EggHatchAnimator, Component> {
 public:
  static constexpr int TargetProgress = 100;
  int CurrentProgress = 0;
  bool IsAGoodTimeToReview = false;  // a pet has come once more

  // The callback runs when the pet is placed. An egg that comes during another one waits for its turn.
  void ShowEggHatch(const PetTemplate& forPet, const LootItemTemplate& originEgg, Callback<> callback = {});
  // With whichever pet the island rolls for it.
  void RollAndShow(const LootItemTemplate& egg, Callback<> callback = {});
  // The same, at the next start.
  static void RollForNextStart(const LootItemTemplate& egg);
  // What was on show when the game ended comes again as soon as the player is free.
  void MendAfterStart();
  // Whether there was one to open.
  bool ShowNext();
  void EggClick();
  // Without the tapping.
  void QuickHooray();
  void PlaceClick();
  // When no egg is left to open.
  void MaybeAskForReview();

  void OnCreated() override;
  void OnStep() override;

 private:
  enum class Stage { Closed, Tapping, Revealing };

  void Open();
  void ShowEgg(const LootItemTemplate& egg);
  void ShowProgress();
  Routine Reveal();
  void HatchLevelAnimateUp();
  void AnnounceHatchLevel(int level);
  void Close();

  Widget<Image> DarkenerImage{this, "DarkenerImage"}, EggImage{this, "EggImage"};
  Widget<Image> Cracks{this, "Cracks"}, EggGlow{this, "EggGlow"};
  Widget<SceneObject> EggImageParent{this, "EggImageParent"}, OpenParticles{this, "OpenParticles"};
  Widget<Particles> MajorHitParticles{this, "MajorHitParticles"};
  Widget<Label> EggNameText{this, "EggNameText"}, TapHint{this, "TapHint"}, CollectText{this, "CollectText"};
  Widget<Label> DropperLevelUpText{this, "DropperLevelUpText"}, HatchLevelText{this, "HatchLevelMLPB"};
  Widget<MultilevelProgressBar> HatchLevelMLPB{this, "HatchLevelMLPB"};
  Widget<PetView> PetrigParent{this, "PetrigParent"};
  Widget<CanvasGroup> PlaceGroup{this, "PlaceButton"};
  ButtonWidget EggButton{this, "EggButton", &EggHatchAnimator::EggClick};
  ButtonWidget PlaceButton{this, "PlaceButton", &EggHatchAnimator::PlaceClick};

  Stage stage_ = Stage::Closed;
  const PetTemplate* pet_ = nullptr;  // that is in the egg
  bool wasCastShown_ = false;
  float perlinSeed_ = 0;
};

}  // namespace omnira
