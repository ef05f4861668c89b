/*
 * Fills the outfit screen for one pet and puts on what the player picks. SyncToPet sets the pet
 * that all the other methods read, then fills the outfit buttons, the trinkets and the large
 * picture. A pick is written to the pet's status at once and the picture is rebuilt from there.
 * The pet on the island is told only when the screen closes.
 */
#include "pets/outfits/OutfitterUI.h"

#include "foundation/definitions/Database.h"
#include "pets/care/PetInspectionGui.h"
#include "pets/island/IslandManager.h"
#include "pets/records/OutfitDefinition.h"
#include "pets/records/PetStatus.h"
#include "pets/records/PetTemplate.h"
#include "shell/juice/Jukebox.h"
#include "state/player/ThePlayer.h"

namespace omnira {
namespace {

// The last one is for Excel pets.
constexpr const char* TrinketSuffix[] = {"-BronzeTrinket", "-SilverTrinket", "-GoldTrinket",
                                         "-PlatinumTrinket"};

PetStatus& StatusOf(const PetTemplate& pet) {
  return *ThePlayer::Get()->SafeGetPetStatus(pet.PetName);
}

}  // namespace

void OutfitterUI::ShowYourselfYouCoward(const PetTemplate& pet) {
  BaseUI::ShowYourselfYouCoward();
  SyncToPet(pet.PetName);
}

// The outfits go before SyncPetPackage, which compares the definition on each button with the one
// that is worn.
void OutfitterUI::SyncToPet(std::string_view petName) {
  SyncedPet = &Database::Get()->GetPetByName(petName);
  SyncOutfits();
  SyncTrinkets();
  SyncPetPackage();
}

void OutfitterUI::SyncOutfits() {
  const auto outfits = Database::Get()->GetOutfitsForPet(*SyncedPet);
  // Buttons beyond the pet's outfits are hidden; outfits beyond the last button aren't shown.
  for (std::size_t i = 0; i < OutfitDisplays.size(); ++i) {
    OutfitDisplays[i]->Object().SetActive(i < outfits.size());
    if (i < outfits.size())
      OutfitDisplays[i]->SyncToOutfit(*outfits[i],
                                      ThePlayer::Get()->PlayerOwnsOutfit(*SyncedPet, *outfits[i]));
  }
}

void OutfitterUI::SyncTrinkets() {
  const std::string& itemName = SyncedPet->GeneratorFirstItem;
  for (std::size_t i = 0; i < std::size(TrinketSuffix); ++i) {
    // Trinkets are counted under the item's name plus the metal's suffix, and no entry counts as
    // 0.
    const int* count = ThePlayer::Get()->data.TrinketInventory.Find(itemName + TrinketSuffix[i]);
    TrinketDisplays.at(i)->SyncToTrinket(*SyncedPet, Database::Get()->GetLootItemByName(itemName),
                                         count ? *count : 0);
  }
  TrinketDisplays.back()->Object().SetActive(StatusOf(*SyncedPet).IsExcel);
}

void OutfitterUI::SyncPetPackage() {
  const std::string& name = SyncedPet->PetName;
  const OutfitDefinition& worn =
      *Database::Get()->OutfitLookup.At(StatusOf(*SyncedPet).GetActiveOutfit(name));
  const std::string& bonus = worn.SpecialFilterText;
  ActiveOutfitText->SetText(worn.OutfitName + (bonus.empty() ? "" : "\n<size=70%>" + bonus + "</size>"));
  // This compares addresses, not names, so the buttons must hold the database's own definitions.
  for (const auto& button : OutfitDisplays) button->WornMark->SetActive(button->SyncedDef == &worn);

  Pet->Show(name);
  auto* holder = &Pet->Object().Get<Rectangle>();
  // A drop still under way is stopped before the next one starts from -35, as both would move the
  // same holder.
  tween::Kill(&Pet->Object());
  holder->SetAnchoredPosition({0, -35});
  tween::MoveAnchoredTo(holder, {0, -65}, 0.3f).With(Ease::OutBounce);
}

void OutfitterUI::PreviewOutfit(const OutfitDefinition& outfit) {
  PetStatus& status = StatusOf(*SyncedPet);
  // The outfit is stored first, because SyncPetPackage reads it back from the status.
  status.ActiveOutfit = outfit.OutfitName;
  status.RegisterBuffs(*SyncedPet);
  SyncPetPackage();
  Jukebox::Get()->Play("smooth_button_click04");
}

void OutfitterUI::CloseClick() {
  if (PetInspectionGui::PetOnShow()) PetInspectionGui::Get()->SyncPetPackage();
  const auto* actor = IslandManager::Get()->LiveActors.Find(SyncedPet->PetName);
  // The entry may be missing or hold no actor, so both are checked.
  if (actor && *actor) (*actor)->DoPeriOutfitChange(false);
  HideYourselfYouBraver();
}

}  // namespace omnira
