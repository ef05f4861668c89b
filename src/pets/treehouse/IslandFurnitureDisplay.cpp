/*
 * Shows one piece of furniture in the world and registers its passive bonuses, following the state
 * in the player's records. Init finds the template, builds the child objects and makes the first
 * transition; from then on OnStep compares the recorded state with the shown one and calls
 * TransitionTo when they differ. Code that changes the record therefore needn't tell the display.
 * The level's template is looked up again only in a transition.
 */
#include "pets/treehouse/IslandFurnitureDisplay.h"

#include "engine/tween/Tween.h"
#include "engine/world/Caption.h"
#include "engine/world/Particles.h"
#include "engine/world/Sprite.h"
#include "foundation/Texts.h"
#include "foundation/Transforms.h"
#include "foundation/definitions/Database.h"
#include "pets/island/FloatingText.h"
#include "pets/island/IslandOrder.h"
#include "pets/records/BuildingTemplate.h"
#include "pets/treehouse/Construction.h"
#include "shell/juice/Ephemerals.h"
#include "state/player/ThePlayer.h"
#include "state/stats/BattlefieldFilter.h"

namespace omnira {
namespace {

// The tallest totem fits under a ceiling.
constexpr float LookScale = 0.8f;
constexpr float HoardingSize = 0.72f, TotemSize = 1.3f, TotemIconSize = 0.52f;

}  // namespace

// Has to run before Status or OnStep, which both read MyBT. The parts come before the transition
// because that switches them on and off, and the transition is made even for an unbuilt piece, to
// hide what doesn't apply. An unknown name throws before any part is made.
void IslandFurnitureDisplay::Init() {
  MyBT = Database::Get()->GetBuildingByName(FurnitureName);
  if (!MyBT) throw std::out_of_range("there is no furniture \"" + FurnitureName + "\"");
  AddParts();
  TransitionTo(Status().MyState);
}

// Only the two sprites hang below the scaled Look; the caption and the particles keep their own
// scale.
void IslandFurnitureDisplay::AddParts() {
  SceneObject& look = SceneObject::Create("Look", &Object());
  look.SetLocalScale(LookScale);
  FurnitureSprite = &SceneObject::Create("FurnitureSprite", &look).Add<Sprite>();
  FurnitureSprite->Place = IslandOrder::Furniture();
  SupplementalSprite = &SceneObject::Create("SupplementalSprite", &look).Add<Sprite>();
  SupplementalSprite->Place = IslandOrder::OnFurniture();
  SupplementalSprite->SetSize({TotemIconSize, TotemIconSize});

  BuildTimeDisplay =
      &SceneObject::Create("BuildTimeDisplay", &Object())
           .Add<Caption>(IslandOrder::Markers(), TextLook{.Font = "qzBorder", .Size = 26, .Wrap = false});
  BuildTimeDisplay->Object().SetLocalPosition({0, 0.66f});
  BuildParticles = &SceneObject::Create("BuildParticles", &Object());
  BuildParticles->SetActive(false);
  BuildParticles->SetLocalScale(0.4f);
  Particles::AddTo(*BuildParticles, "BuildParticles", IslandOrder::OnFurniture());
}

FurnitureStatus& IslandFurnitureDisplay::Status() const {
  return *ThePlayer::Get()->data.FurnitureStatus.At(MyBT->FurnitureGroupID);
}

// Sets each part anew from the new state alone, so any state may follow any other.
void IslandFurnitureDisplay::TransitionTo(FurnitureState newState) {
  using enum FurnitureState;
  MyState = newState;
  // Must be fresh before the picture and the bonuses below are chosen from it.
  MyUpgradeAwareBT = &ThePlayer::Get()->GetUpgradeAwareBT(*MyBT);

  const bool isFenced = MyState == UnderConstruction || MyState == ConstructedNotClaimed;
  BuildParticles->SetActive(MyState == UnderConstruction);
  BuildTimeDisplay->Object().SetActive(isFenced);
  FurnitureSprite->Object().SetActive(MyState != Unbuilt);
  // Off in every state at first; only an active totem switches it on again.
  SupplementalSprite->Object().SetActive(false);
  if (isFenced) Stand("ConstructionHoarding", HoardingSize);
  if (MyState == UnderConstruction) ShowProgress();
  if (MyState == ConstructedNotClaimed) {
    // Written once here, since OnStep updates the text only during construction.
    BuildTimeDisplay->SetText("100%");
    tween::PunchScale(&BuildTimeDisplay->Object(), {0.1f, 0.1f, 0.1f}, 0.5f);
  }
  if (MyState == Active) SetFurnitureActiveSprite();
  UpdateFilterEffects();
}

// Only totems look different at each level: they grow, and carry the sign of their biome.
void IslandFurnitureDisplay::SetFurnitureActiveSprite() {
  // The present level tells whether this is a totem, but other pieces keep the picture of their
  // first level.
  if (MyUpgradeAwareBT->WorldSpriteName != "TotemSpecial") return Stand(MyBT->WorldSpriteName, size_);
  const int level = Status().FurnitureDevelopmentLevel;
  Stand("BaseTotem" + PlainText(level), TotemSize);
  SupplementalSprite->SetPicture("BiomeIcon_" + MyBT->WreckHelper);
  SupplementalSprite->Object().SetActive(true);
  // The icon climbs with the totem: at level 2 it sits at 2 * 0.18 + 0.4 = 0.76.
  SetLocalY(SupplementalSprite->Object(), float(level) * 0.18f + 0.4f);
}

void IslandFurnitureDisplay::Stand(std::string_view picture, float size) {
  FurnitureSprite->SetPicture(picture);
  FurnitureSprite->SetSize({size, size});
  // Moves the picture up with its size, so that hoarding and totem rest at the same floor: 0.72
  // gives about 0.35, 1.3 gives about 0.62.
  SetLocalY(FurnitureSprite->Object(), size * 0.48f);
}

// An upgrade leaves the bonuses of the old level until it is claimed.
void IslandFurnitureDisplay::UpdateFilterEffects() {
  // Level 0 has no bonuses yet, even while the hoarding of the first build stands.
  if (MyState == FurnitureState::Unbuilt || Status().FurnitureDevelopmentLevel == 0) return;
  for (const auto& [tag, value] : MyUpgradeAwareBT->PassiveEffects)
    BattlefieldFilter::Get()->RegisterPersistentEffect(MyUpgradeAwareBT->BuildingGroupName, tag, value);
}

void IslandFurnitureDisplay::ShowProgress() {
  const std::optional<double> done = Construction::ShareDone(*MyBT);
  // The share is cut, not rounded, so 0.999 reads 99% and the full hundred is left to the next
  // state.
  BuildTimeDisplay->SetText(done ? PlainText(int(*done * 100)) + "%" : "???");
}

void IslandFurnitureDisplay::OnStep() {
  const FurnitureState state = Status().MyState;
  if (state != MyState) TransitionTo(state);
  if (state == FurnitureState::UnderConstruction) ShowProgress();
}

void IslandFurnitureDisplay::ShowStringProc(std::string procTxt) {
  FloatingText& text = FloatingText::Create(&Object());
  text.Show(std::move(procTxt));
  DestroyAfter(text.Object(), FloatingText::LifeSeconds);
}

}  // namespace omnira
