/*
 * Builds a pet's figure in the right outfit and plays its clips. ConstructBuddy picks the picture,
 * makes the figure and adds this component and a sorting group to the figure's object, so they
 * share one object. Body clips are handed to the figure by name, while happy eyes are a tween of
 * their own on the eye sprite. IsAtRest therefore has to ask both.
 */
#include "pets/island/PetAnimationBuddy.h"

#include "engine/scene/Log.h"
#include "engine/scene/Random.h"
#include "engine/world/Figure.h"
#include "engine/world/SortingGroup.h"
#include "foundation/Texts.h"
#include "foundation/Transforms.h"
#include "foundation/WorldOrder.h"
#include "foundation/definitions/Database.h"
#include "pets/records/OutfitDefinition.h"
#include "pets/records/PetStatus.h"
#include "shell/screens/Bossman.h"
#include "state/player/ThePlayer.h"

namespace omnira {
namespace {

// Shared by all figures and never set back; the first gets 100, the next 101.
int NextSortingOrder = 100;

// For an Excel pet "Egghog" becomes the outfit "Egghog Excel", and the player's status isn't
// asked. The outfit must be in OutfitLookup, as its rig name, without spaces, leads to the
// picture.
std::string PictureOf(const std::string& petName, bool forceExcel) {
  const std::string outfit =
      forceExcel ? petName + " Excel" : ThePlayer::Get()->SafeGetPetStatus(petName)->GetActiveOutfit(petName);
  return Bossman::GetPetPackage(
      ReplaceAll(Database::Get()->OutfitLookup.At(outfit)->PetBuddyRigName, " ", ""));
}

}  // namespace

PetAnimationBuddy& PetAnimationBuddy::ConstructBuddy(std::string_view petName, bool forceExcel,
                                                     SceneObject* parent) {
  if (Contains(petName, "Excel")) Log::Error("Asked for an Excel PAB: ask for a non-excel one instead doof");
  const std::string name = ReplaceAll(std::string(petName), "Excel", "");

  Figure& figure = Figure::Create(name, PictureOf(name, forceExcel), parent);
  auto& buddy = figure.Object().Add<PetAnimationBuddy>();
  buddy.figure_ = &figure;
  buddy.MyPetName = name;
  buddy.MainSortingGroup =
      &figure.Object().Add<SortingGroup>(Sorting(Layers::IslandMoreActor, NextSortingOrder++));
  return buddy;
}

void PetAnimationBuddy::PlayBlink() {
  figure_->Play("BlinkClip");
}

void PetAnimationBuddy::PlayDoubleBlink() {
  figure_->Play("DoubleBlink");
}

void PetAnimationBuddy::PlayJoggle() {
  figure_->Play("JoggleClip");
}

void PetAnimationBuddy::PlayWave() {
  figure_->Play("WaveAnimationClip");
}

void PetAnimationBuddy::PlayDance() {
  figure_->Play("DanceClip");
}

// Position and rotation are set back first, so that nothing an owner's movement left on the object
// stays.
void PetAnimationBuddy::PlayMean() {
  Object().SetLocalPosition({});
  Object().SetLocalRotation(0);
  figure_->Play("MeanClip");
}

void PetAnimationBuddy::PlayHappyEyes() {
  // An earlier run is finished first, or the height and picture read below could be those of eyes
  // in mid-move, and the eyes would keep them.
  happyEyes_.Complete();
  Sprite& eyes = figure_->Eyes();
  const float rest = eyes.Object().LocalPosition().Y;
  // The picture is copied now, before the happy one replaces it.
  const auto lookAsBefore = [&eyes, rest, picture = eyes.Picture()] {
    eyes.SetPicture(picture);
    SetLocalY(eyes.Object(), rest);
  };
  eyes.SetPicture("HappyEyeSprite");
  // The curve ends at 0, so the eyes come back to rest and never reach the full 0.5. A peak of 0.1
  // lifts them by 0.05.
  happyEyes_ = tween::MoveLocalYTo(&eyes.Object(), rest + 0.5f, 1.2f)
                   .With(Curve{{0, 0}, {0.15f, 0.1f}, {0.35f, 0.02f}, {0.55f, 0.1f}, {1, 0}})
                   .OnEnd({&eyes, lookAsBefore});
}

bool PetAnimationBuddy::IsAtRest() const {
  return figure_->JustBreathes() && !happyEyes_.Running();
}

// Eyes and lids would show through a shadow that is faded.
void PetAnimationBuddy::GoDark() {
  for (Sprite* sprite : Object().AllBelow<Sprite>(true)) {
    const bool isFace = sprite == &figure_->Eyes() || sprite->Object().Name == "Lid";
    sprite->SetColor({0, 0, 0, isFace ? 0 : sprite->Alpha()});
  }
}

// Every sprite gets the same opacity, so after GoDark this would bring eyes and lids back.
void PetAnimationBuddy::GoAlpha(float opacity) {
  for (Sprite* sprite : Object().AllBelow<Sprite>(true)) sprite->SetAlpha(opacity);
}

Routine PetAnimationBuddy::InspectionGuiIdleAnimation() {
  Random& random = Random::Looks();
  // Starting at 40 makes the first move a joggle. After that, rolls below 40 blink, 40 to 79
  // joggle, and 80 or more blink twice.
  for (int roll = 40;; roll = random.Range(1, 101)) {
    if (roll >= 40 && roll < 80) {
      PlayJoggle();
      co_await Seconds{random.Range(4.0, 6.0)};
    } else {
      roll < 40 ? PlayBlink() : PlayDoubleBlink();
      co_await Seconds{random.Range(2.0, 5.0)};
    }
  }
}

}  // namespace omnira
