/*
 * Covers the two ways pets are singled out: teams, which reveal themselves as members are
 * discovered and pay a reward once, and favourites, which hold a numbered slot and keep their pet
 * on the island. The tests change discovery flags and slots in the saved data, then look at the
 * screens, the counters and the island for the effect. Screens get a fraction of a second to
 * appear before they are read or tapped.
 */
#include <algorithm>

#include "ScreenChecks.h"
#include "engine/ui/Layouts.h"
#include "engine/world/Caption.h"
#include "missions/lessons/HomecomingLessons.h"
#include "missions/lessons/TutorialUI.h"
#include "missions/records/Lessons.h"
#include "pets/care/CareFixture.h"
#include "pets/care/PetCare.h"
#include "pets/island/IslandManager.h"
#include "pets/records/PetTeamTemplate.h"
#include "pets/teams/FavouritePetButton.h"
#include "pets/teams/FavouritePetSelectionGui.h"
#include "pets/teams/Favourites.h"
#include "pets/teams/PetTeamDisplayPanel.h"
#include "pets/teams/PetTeamGui.h"
#include "pets/teams/PetTeams.h"
#include "shell/start/Markers.h"
#include "state/records/Buff.h"
#include "state/records/Counters.h"
#include "upgrades/records/UpgradeStatus.h"

namespace omnira {
namespace {

using TeamsAndFavouritesTest = CareFixture;

TEST_F(TeamsAndFavouritesTest, ATeamTellsMoreWithEachMemberAndPaysOnce) {
  Open("cast-ten");
  const PetTeamTemplate& team = *Database::Get()->PetTeamLookup.At(1);
  const auto members = team.GetMembers();
  // Even with no member discovered the first team is listed, so the player has something to start
  // from.
  for (const PetTemplate* pet : members) Status(pet->PetName).Discovered = false;
  EXPECT_EQ(PetTeams::Known(), std::vector{&team});

  // The card is looked up again on each call, because the list is shown anew in every round.
  const auto card = [] { return Part("Teams").Find<ListView>()->CellOf(0); };
  // The name appears from the second member, the flavour text from the third and the button with
  // the fourth. With met at 2, for example, the name is readable, the flavour text is still
  // question marks and nothing can be claimed.
  for (int met = 1; met <= 4; ++met) {
    Status(members[met - 1]->PetName).Discovered = true;
    PetTeamGui::Get()->ShowYourselfYouCoward();
    Seconds(0.3);
    EXPECT_EQ(card()->Child("TeamNameMesh")->Find<Label>()->Text(), met < 2 ? "???" : team.TeamName);
    EXPECT_EQ(card()->Child("FlavourText")->Find<Label>()->Text(), met < 3 ? "?????" : team.FlavourText);
    EXPECT_EQ(card()->Child("ClaimButton")->Active(), met == 4);
  }
  const int tickets = Data().BankedTickets;
  Player.Tap(*card()->Child("ClaimButton"));
  // The tap has already claimed the team. This direct second call must neither pay again nor raise
  // the counter above 1.
  PetTeamGui::Get()->NotifyClaim(team);
  EXPECT_EQ(Data().BankedTickets, tickets + team.TicketReward);
  EXPECT_EQ(Counter("LIFETIME-PetTeamsDiscovered"), 1);
  EXPECT_EQ(TextOf("CloseButton"), "Collect <style=Ticket>5");
  Player.Tap("PetTeamGui/CloseButton");
  // The wait leaves time for anything still running after the screen closes, so a late second
  // payment would show in the balance.
  Seconds(6);
  EXPECT_EQ(Data().BankedTickets, tickets + team.TicketReward);
}

TEST_F(TeamsAndFavouritesTest, OneMemberIsEnoughToHearOfATeam) {
  Open();
  EXPECT_EQ(PetTeams::Known().size(), 1u);
  const PetTeamTemplate& other = *Database::Get()->PetTeamLookup.At(2);
  // The last member is taken so that a check of the first one alone would not pass.
  Status(other.GetMembers().back()->PetName).Discovered = true;
  EXPECT_EQ(std::ranges::count(PetTeams::Known(), &other), 1);
  EXPECT_FALSE(PetTeams::CanClaim(other));
}

TEST_F(TeamsAndFavouritesTest, LookingAtPetsFromTheDeepDoesNotCountTheirLevels) {
  Open("cast-ten");
  // The screen is shown before the level is raised, so that any levels it might count for display
  // would push the counter past the single one expected.
  PetTeamGui::Get()->ShowYourselfYouCoward();
  PetCare::RaiseLevel(Pet());
  EXPECT_EQ(Counter(Counters::LifetimeTotalPetLevels), 1);
}

TEST_F(TeamsAndFavouritesTest, EveryCardFits) {
  Open("late-game");
  // One card is refilled for all teams, so leftovers of a longer text would show up as blemishes
  // too. It hangs below a lasting object and is therefore destroyed by hand.
  auto& card = Layouts::Make<PetTeamDisplayPanel>(&Bossman::Get()->Object());
  for (const auto& [id, team] : Database::Get()->PetTeamLookup) {
    card.SyncToPetTeam(*team);
    EXPECT_EQ(FindBlemishes(card.Object()), std::vector<std::string>());
  }
  card.Object().Destroy();
}

TEST_F(TeamsAndFavouritesTest, AFavouriteStaysForGoodAndTheOneBeforeGoesHome) {
  Open("cast-ten");
  // Without a name, Pet() and Status() mean Egghog in this fixture, as the next check shows.
  Favourites::Choose(2, Pet());
  EXPECT_EQ(Data().FavouritePet2, "Egghog");
  EXPECT_EQ(Favourites::CooldownOf(2), 300);
  EXPECT_EQ(IslandManager::Get()->CapacityDisplay->Text(), "1/4");
  EXPECT_EQ(Data().ActiveBuffs.At("EgghogPrimary")->ExpiryType, BuffExpiryType::IndefiniteSpecial);

  Status("Pokey").Discovered = true;
  // Stroking starts a cooldown that must have vanished once Egghog has gone home.
  PetCare::Stroke(Pet());
  // Pokey comes to the island by being chosen, which must not be counted as a hatched egg.
  const int hatched = Counter(Counters::LifetimeEggsHatched);
  Favourites::Choose(2, Pet("Pokey"));
  EXPECT_TRUE(IslandManager::Get()->YouGotAnyOfThem("Pokey"));
  EXPECT_EQ(Counter(Counters::LifetimeEggsHatched), hatched);
  EXPECT_FALSE(IslandManager::Get()->YouGotAnyOfThem("Egghog"));
  EXPECT_FALSE(Data().ActiveBuffs.Has("EgghogPrimary"));
  EXPECT_FALSE(Status().PetPetCooldown);
}

TEST_F(TeamsAndFavouritesTest, AFavouriteWithAnotherSlotStays) {
  Open("cast-ten");
  PetCare::Stroke(Pet());
  // Slot 1 is chosen twice to show that a repeat does no harm. When Cattenball then takes slot 1,
  // Egghog still holds slot 2, so it stays and keeps its cooldown.
  for (const int slot : {1, 1, 2}) Favourites::Choose(slot, Pet());
  Favourites::Choose(1, Pet("Cattenball"));
  EXPECT_TRUE(IslandManager::Get()->YouGotAnyOfThem("Egghog"));
  EXPECT_TRUE(Status().PetPetCooldown);
}

TEST_F(TeamsAndFavouritesTest, WhoHasChosenOneNeedsNoGuideToIt) {
  Open("cast-ten");
  // The lesson is marked as unseen and Buddy as purchased, which leaves the favourite already
  // chosen as the reason for no tutorial to appear.
  Data().TutorialsViewed.Remove(Lessons::FavouritePetExplain);
  Data().UpgradeStatus.Set("Buddy", UpgradeStatus::Purchased);
  Favourites::Choose(1, Pet());
  HomecomingLessons::Get()->CheckReturnHomers();
  Seconds(1);
  EXPECT_FALSE(TutorialUI::IsShown());
}

TEST_F(TeamsAndFavouritesTest, AFreeSlotMakesNobodyAFavourite) {
  Open("cast-ten");
  // A free slot holds an empty string, so a bare comparison of names would call the empty name a
  // favourite.
  ASSERT_EQ(Data().FavouritePet3, "");
  EXPECT_FALSE(ThePlayer::Get()->IsThisAFavouritePet(""));
}

TEST_F(TeamsAndFavouritesTest, InTheLessonAPetHasToBePicked) {
  Open("cast-ten");
  auto& slot = Layouts::Make<FavouritePetButton>(&Bossman::Get()->Object());
  Markers::Set(Markers::FavouritePetWorkflow2);
  FavouritePetSelectionGui::Get()->ShowYourselfYouCoward(slot);
  Seconds(0.3);
  // Escape must not get the player out of the lesson; the taps below still need the list.
  Player.Strike(Key::Escape);
  // Buttons are matched by the address of their pet's template. The return ends the search at the
  // first match, so the failure is reached only when no button carries that pet.
  const auto tap = [&](std::string_view pet) {
    for (auto* button : Part("Pets").AllBelow<FavouritePetSelectorButton>())
      if (button->MySyncedPet == &Pet(pet)) return Player.Tap(button->Object());
    FAIL() << pet << " isn't listed";
  };
  // An undiscovered pet leaves the list open, whereas a discovered one is accepted and closes it.
  tap("Bluesky");
  EXPECT_EQ(Screens(), 1u) << "it isn't discovered";
  tap("Egghog");
  Seconds(0.3);
  EXPECT_FALSE(FavouritePetSelectionGui::IsShown());
}

}  // namespace
}  // namespace omnira
