/*
 * Lists the pets for one favourite slot and hands the pick to the profile screen. Opening
 * remembers the slot's button and rebuilds the entries; the list asks SetCell for them by index,
 * and a pick comes back through NotifySelection. Markers carry the lesson from one step to the
 * next.
 */
#include "pets/teams/FavouritePetSelectionGui.h"

#include <algorithm>
#include <utility>

#include "columns/records/AugmentedWreckTemplate.h"
#include "columns/records/WreckTemplate.h"
#include "foundation/definitions/Database.h"
#include "pets/records/PetTemplate.h"
#include "pets/teams/FavouritePetButton.h"
#include "service/ProfileViewGui.h"
#include "shell/juice/Pulse.h"
#include "shell/start/Markers.h"
#include "shell/widgets/ListLines.h"
#include "state/player/ThePlayer.h"

namespace omnira {
namespace {

// The words at the end stand in the middle of a line of their own.
std::vector<SuperscrollPetInfo> CompileData(std::size_t columns) {
  const Database& database = *Database::Get();
  std::vector<SuperscrollPetInfo> entries;
  for (const auto& [name, pet] : database.PetLookup) entries.push_back({.Pet = pet});
  // False sorts before true, so Aurion comes last whatever its WreckID.
  std::ranges::stable_sort(entries, {}, [](const SuperscrollPetInfo& entry) {
    return std::pair(entry.Pet->PetName == "Aurion", entry.Pet->Home().WreckID);
  });
  // Counted before fillers and words join the entries and spoil the comparison.
  const bool hasAll = ThePlayer::Get()->GetPetDiscoveredNames().size() == entries.size();
  while (entries.size() % columns != 0) entries.emplace_back();
  // With 3 columns and 7 pets, two fillers make 9 entries, and the words land at index 10, the
  // middle of the next line.
  entries.insert(entries.end(), {{}, {.Words = ListLines::LastWords(hasAll)}, {}});
  return entries;
}

}  // namespace

void FavouritePetSelectionGui::OnCreated() {
  Pets->FillWith(this, &FavouritePetSelectionGui::SetCell);
}

void FavouritePetSelectionGui::ShowYourselfYouCoward(FavouritePetButton& sourceButton) {
  sourceButton_ = &sourceButton;
  if (Markers::Take(Markers::FavouritePetWorkflow2)) {
    Pulse::Stop(sourceButton.Object());
    Markers::Set(Markers::FavouritePetWorkflow3);
  }
  BaseUI::ShowYourselfYouCoward();
  // Comes after the marker is set above, so the button is already hidden when the lesson reaches
  // this screen.
  CloseButton->Object().SetActive(!Markers::Exists(Markers::FavouritePetWorkflow3));
  Pets->ScrollToTop();
  SetPetStati();
}

void FavouritePetSelectionGui::SetPetStati() {
  // The entries have to be replaced before the reload, since SetCell reads them.
  infoList_ = CompileData(Pets->Columns);
  Pets->Reload(int(infoList_.size()));
}

void FavouritePetSelectionGui::NotifySelection(const FavouritePetSelectorButton& chosen) {
  HideYourselfYouBraver();
  ProfileViewGui::Get()->NotifyPetChange(*sourceButton_, *chosen.MySyncedPet);
}

void FavouritePetSelectionGui::CloseClick() {
  if (!Markers::Exists(Markers::FavouritePetWorkflow3)) HideYourselfYouBraver();
}

}  // namespace omnira
