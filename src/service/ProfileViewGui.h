/*
 * Declares the profile screen, whose buttons are members bound by name to objects in the layout
 * and to a private click handler. Other code opens it through ShowYourselfYouCoward and reports a
 * picked favourite through NotifyPetChange. The private Sync methods each bring one part of the
 * screen up to date.
 */
#pragma once

#include "engine/ui/Label.h"
#include "engine/ui/LayoutGroup.h"
#include "pets/teams/FavouritePetButton.h"
#include "shell/screens/Screen.h"

namespace omnira {

// A forward declaration is enough, because this header only passes the type by reference.
struct PetTemplate;

// The hub behind the island level: the way to half of the game's screens, and the place of the favourite
// pets. Four lessons lead through it.
class ProfileViewGui final : public Screen<ProfileViewGui> {
 public:
  static constexpr int HiddenItemIndex = 8;

  void ShowYourselfYouCoward();
  void SyncFavouritePets();
  void FavouriteButtonClick(FavouritePetButton& slot);
  // The player has picked a favourite for the slot.
  void NotifyPetChange(FavouritePetButton& sourceButton, const PetTemplate& selected);

  // Numbers the favourite slots and connects their clicks, which can't be bound in the declaration
  // like those of the single buttons.
  void OnCreated() override;
  // Keeps the ticket count current while the hub is open.
  void OnStep() override { SyncTickets(); }

 private:
  void SyncTickets();
  void SyncTiles();
  void SyncCommunityContents();
  // Call it after the Sync methods, as it relies on which slots are active.
  void FollowLessons();

  void CheevoClick();
  void PetClick();
  void CardClick();
  void StatClick();
  void ActualStatClick();
  void SettingsClick();
  void TicketClick();
  void QuizClick();
  void OmniraNowClick();
  void AscensionClick();
  void ChatClick();
  void ForumClick();
  void AdTest();
  void SuperResetClick();
  void SuperReset();

  Widget<LayoutGroup> Tiles{this, "Tiles"};
  ButtonWidget CheevoButton{this, "CheevoButton", &ProfileViewGui::CheevoClick};
  ButtonWidget PetButton{this, "PetButton", &ProfileViewGui::PetClick};
  ButtonWidget CardButton{this, "CardButton", &ProfileViewGui::CardClick};
  ButtonWidget StatButton{this, "StatButton", &ProfileViewGui::StatClick};  // the enchantments
  ButtonWidget ActualStatButton{this, "ActualStatButton", &ProfileViewGui::ActualStatClick};
  ButtonWidget SettingsButton{this, "SettingsButton", &ProfileViewGui::SettingsClick};
  ButtonWidget TicketButton{this, "TicketButton", &ProfileViewGui::TicketClick};
  ButtonWidget QuizButton{this, "QuizButton", &ProfileViewGui::QuizClick};
  // Hidden unless an effect unlocks it or the developer keys are on.
  ButtonWidget OmniraNowButton{this, "OmniraNowButton", &ProfileViewGui::OmniraNowClick};
  // Takes the place of the two community buttons below when the player may ascend.
  ButtonWidget AscensionButton{this, "AscensionButton", &ProfileViewGui::AscensionClick};
  ButtonWidget DiscordButton{this, "DiscordButton", &ProfileViewGui::ChatClick};
  ButtonWidget RedditButton{this, "RedditButton", &ProfileViewGui::ForumClick};
  ButtonWidget AdTestButton{this, "AdTestButton", &ProfileViewGui::AdTest};
  ButtonWidget SuperResetButton{this, "SuperResetButton", &ProfileViewGui::SuperResetClick};
  // Uses the same name as the button above, because the count is written on the button itself.
  Widget<Label> TicketText{this, "TicketButton"};
  Widget<SceneObject> CheevNotificationDot{this, "CheevNotificationDot"}, TicketDot{this, "TicketDot"};
  Widget<SceneObject> CommunityParent{this, "CommunityParent"};
  Widget<SceneObject> CommunityHeaderText{this, "CommunityHeaderText"};
  // The order of the slots matters: the first gets index 1, is unlocked first and is the one a
  // lesson points at.
  Widgets<FavouritePetButton> FavouritePetButtons{this, "FavouriteSlot"};
  Widget<SceneObject> FavouritePetsLockPanel{this, "FavouritePetsLockPanel"};
};

}  // namespace omnira
