/*
 * Stages the pet screens by changing the player's record of a pet and then opening the screen on
 * it. Most samples use one pet, reached through Egghog for its definition and EgghogStatus for the
 * player's own record. The inspection samples end in Inspect, and the food and outfit screens are
 * opened on top of it. The record is filled before a screen opens, so the screen shows the staged
 * values from the start.
 */
#include "columns/records/LootItemTemplate.h"
#include "engine/ui/Layouts.h"
#include "foundation/NumberTexts.h"
#include "foundation/definitions/Database.h"
#include "pets/care/AdvancedFoodAndToyController.h"
#include "pets/care/PetInspectionGui.h"
#include "pets/care/PetInteractableSelectionGui.h"
#include "pets/eggs/EggHatchAnimator.h"
#include "pets/outfits/OutfitterUI.h"
#include "pets/records/Generator.h"
#include "pets/records/PetStatus.h"
#include "pets/records/PetTemplate.h"
#include "pets/teams/FavouritePetButton.h"
#include "pets/teams/FavouritePetSelectionGui.h"
#include "pets/teams/PetTeamGui.h"
#include "scenes/samples/ScreenSamples.h"
#include "state/player/ThePlayer.h"

namespace omnira {
namespace {

const PetTemplate& Egghog() {
  return Database::Get()->GetPetByName("Egghog");
}

// Returns the live record, so writing through it changes the player's data. The player must have a
// record of this pet, as the pointer is dereferenced unchecked.
PetStatus& EgghogStatus() {
  return *ThePlayer::Get()->SafeGetPetStatus("Egghog");
}

void Inspect() {
  PetInspectionGui::Get()->ShowYourselfYouCoward(Egghog());
}

// Feeds in the order given and opens the screen last, so the effects of all foods are in place
// when it shows.
void InspectAfter(std::initializer_list<const char*> foods) {
  for (const char* food : foods)
    AdvancedFoodAndToyController::MaybeProcAdvanced(Database::Get()->GetLootItemByName(food), Egghog(),
                                                    EgghogStatus());
  Inspect();
}

void InspectReadyForMore() {
  // One more love than the current level asks for, so the requirement is passed and not just met.
  EgghogStatus().CurrentLove = Egghog().GetCurrentLevelData().LoveRequired + 1;
  EgghogStatus().VisitTimeRemaining = 10.5f * Helpers::OneHour;
  // The generator reads the same status record, so its answer is taken after love and visit time
  // have been set.
  EgghogStatus().PrimaryGeneratorCount = Generator{&Egghog(), &EgghogStatus()}.GetDroppersForLimitBreak();
  InspectAfter({"Food: Nectar"});
}

// With the longest of all combos.
void InspectBusyPet() {
  EgghogStatus().CurrentGoaler = "ComboGained";
  EgghogStatus().CurrentGoalerLevel = 14;
  InspectAfter({"Food: Royal Jelly", "Food: Nectar", "Food: Fudge"});
}

// Three of each food go into the inventory first, so the picker has six items of two kinds to
// offer.
void PickFood() {
  for (const char* food : {"Food: Pizza", "Food: Ambrosia"})
    ThePlayer::Get()->AddInventoryItem(Database::Get()->GetLootItemByName(food), 3);
  Inspect();
  // The picker's opening call takes just the mode. The pet reaches it through this field, which
  // therefore has to be set before.
  PetInteractableSelectionGui::Get()->MyPendingPet = &Egghog();
  PetInteractableSelectionGui::Get()->ShowYourselfYouCoward(PetInteractableGuiModeType::Feed);
}

void Dress() {
  Inspect();
  OutfitterUI::Get()->ShowYourselfYouCoward(Egghog());
}

void Hatch() {
  EggHatchAnimator::Get()->ShowEggHatch(Database::Get()->GetPetByName("Pokey"),
                                        Database::Get()->GetLootItemByName("Fantasy Egg"));
}

// Two earlier hatchings are put on record before the animation starts. QuickHooray comes last, as
// it acts on the animator that Hatch has set going.
void HatchForTheThirdTime() {
  ThePlayer::Get()->SafeGetPetStatus("Pokey")->TimesHatched = 2;
  Hatch();
  EggHatchAnimator::Get()->QuickHooray();
}

// The selection screen needs a slot to work for. This one is made for the sample and kept
// inactive, so it doesn't appear itself.
void PickFavourite() {
  auto& slot = Layouts::Make<FavouritePetButton>(&Bossman::Get()->Object());
  slot.Object().SetActive(false);
  FavouritePetSelectionGui::Get()->ShowYourselfYouCoward(slot);
}

}  // namespace

std::vector<ScreenSample> ScreenSamples::OfPets() {
  return {
      {"PetInspectionGui", "cast-ten", Inspect},
      {"PetInspectionGui:ready", "before-reset", InspectReadyForMore},
      {"PetInspectionGui:effects", "late-game", InspectBusyPet},
      {"PetInspectionGui:far", "before-reset",
       [] { PetInspectionGui::Get()->ShowYourselfYouCoward(Database::Get()->GetPetByName("Whinnifred")); }},
      {"PetInteractableSelectionGui", "before-reset", PickFood},
      {"OutfitterUI", "before-reset", Dress},
      {"EggHatchAnimator", "cast-ten", Hatch},
      {"EggHatchAnimator:hatched", "cast-ten", HatchForTheThirdTime},
      {"PetTeamGui", "cast-ten", JustShow<PetTeamGui>},
      {"FavouritePetSelectionGui", "before-reset", PickFavourite},
  };
}

}  // namespace omnira
