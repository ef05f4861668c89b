/*
 * Runs the profile hub: it shows what the player has unlocked and leads on to other screens.
 * ShowYourselfYouCoward brings dots, tickets, tiles, community links and favourite slots up to
 * date, then opens the screen and lets FollowLessons point at a button if a lesson is under way.
 * After that just the ticket count is refreshed on each step. Markers carry a lesson from one
 * screen to the next, and the click handlers stop the pulse that a lesson may have started on
 * their button.
 */
#include "service/ProfileViewGui.h"

#include <algorithm>
#include <string>

#include "engine/device/Device.h"
#include "engine/scene/Log.h"
#include "engine/scene/Time.h"
#include "engine/ui/Rectangle.h"
#include "events/tickets/GetTicketsGui.h"
#include "foundation/Configuration.h"
#include "missions/lessons/ThirdTutorialScheduler.h"
#include "missions/mailbox/MessageController.h"
#include "missions/mailbox/ReravLetters.h"
#include "pets/teams/FavouritePetSelectionGui.h"
#include "pets/teams/Favourites.h"
#include "pets/teams/PetTeamGui.h"
#include "prestige/achievements/CheevoGui.h"
#include "prestige/ascension/AscensionGui.h"
#include "prestige/levels/PrestigeButton.h"
#include "service/SettingsGui.h"
#include "service/StatGui.h"
#include "service/quiz/QuizUI.h"
#include "shell/ads/AdManager.h"
#include "shell/dialogs/YesNoBox.h"
#include "shell/input/DeveloperKeys.h"
#include "shell/input/qzInputModule.h"
#include "shell/juice/Pulse.h"
#include "shell/start/Markers.h"
#include "state/player/ThePlayer.h"
#include "state/stats/Stat.h"
#include "upgrades/collection/CardCollectionGui.h"
#include "upgrades/enchantments/TechnologyGui.h"

namespace omnira {
namespace {

// Either count is enough, so a player who has ascended still passes with no omniras left.
bool HasBegunAnew() {
  const ThePlayer& player = *ThePlayer::Get();
  return player.GetOmniras() > 0 || player.data.timesAscended > 0;
}

// Restricts input to this button for the lesson and makes it pulse. CheevoClick, StatClick and
// TicketClick stop the pulse again.
void PointAt(Button& button) {
  qzInputModule::Get()->SetTutorialExclusive(button.Object(), true, true);
  Pulse{}.Start(button.Object());
}

}  // namespace

void ProfileViewGui::OnCreated() {
  for (int index = 0; const Ref<FavouritePetButton>& slot : FavouritePetButtons) {
    // Slots count from 1, so `MyIndex <= unlocked` can compare them with a number of slots: with 2
    // unlocked, slots 1 and 2 are shown.
    slot->MyIndex = ++index;
    slot->TheButton().Clicked.Add({this, [this, slot] { FavouriteButtonClick(*slot); }});
  }
}

void ProfileViewGui::ShowYourselfYouCoward() {
  ThePlayer& player = *ThePlayer::Get();
  Object().SetActive(true);
  CheevNotificationDot->SetActive(player.SyncCheevStatus() > 0);
  TicketDot->SetActive(player.IsTicketMachineFull());
  SyncTickets();
  SyncTiles();
  SyncCommunityContents();
  SyncFavouritePets();
  BaseUI::ShowYourselfYouCoward();
  // The pulse on the prestige button ends once the hub is open.
  Pulse::Stop(PrestigeButton::Get()->CircleImage->Object());
  // Has to come after SyncFavouritePets, because the first lesson asks whether the first slot is
  // active.
  FollowLessons();
}

void ProfileViewGui::SyncTickets() {
  TicketText->SetText("<style=Ticket>" + std::to_string(ThePlayer::Get()->data.BankedTickets) + "</style>");
}

// They always fill three lines.
void ProfileViewGui::SyncTiles() {
  // Developers see the tiles for the instant prestige offer and the statistics even without the
  // effects that unlock them.
  const bool isDeveloper = DeveloperKeys::AreOn();
  OmniraNowButton->Object().SetActive(isDeveloper || Stat(FilterRequest::ReravButtonEnabled) > 0);
  ActualStatButton->Object().SetActive(isDeveloper || Stat(FilterRequest::StatButtonEnabled) > 0);
  QuizButton->Object().SetActive(HasBegunAnew());
  // A quiz already played in this run stays visible but can't be clicked.
  QuizButton->SetInteractable(!QuizUI::WasPlayedThisRun());
  AdTestButton->Object().SetActive(isDeveloper);
  SuperResetButton->Object().SetActive(isDeveloper);

  const SceneObject::Siblings& tiles = Tiles->Object().Children();
  // Counts the tiles after all of them have been switched on or off above; counted earlier, the
  // columns would fit the previous state.
  const auto shown = std::ranges::count_if(tiles, [](const auto& tile) { return tile->ActiveSelf(); });
  // Six tiles make three lines of two, while seven to nine make three lines of three.
  Tiles->Columns = shown > 6 ? 3 : 2;
  const float gap = Tiles->Spacing.X, room = Tiles->Object().Get<Rectangle>().Size().X;
  for (const auto& tile : tiles) {
    Rectangle& frame = tile->Get<Rectangle>();
    // The columns and the gaps between them fill the room exactly. With a room of 800, a gap of 20
    // and two columns, each tile is 820 / 2 - 20 = 390 wide, and 390 + 20 + 390 is 800 again.
    // Hidden tiles are resized too.
    frame.SetSize({(room + gap) / float(Tiles->Columns) - gap, frame.Size().Y});
  }
}

void ProfileViewGui::SyncCommunityContents() {
  const Configuration& configuration = Configuration::Get();
  // A player who may ascend sees the ascension button in place of the header and both links. A
  // link that isn't configured hides its button.
  const bool mayAscend = ThePlayer::Get()->IsEligibleForAscension();
  const bool hasChat = !mayAscend && !configuration.CommunityChatLink.empty();
  const bool hasForum = !mayAscend && !configuration.CommunityForumLink.empty();
  AscensionButton->Object().SetActive(mayAscend);
  DiscordButton->Object().SetActive(hasChat);
  RedditButton->Object().SetActive(hasForum);
  CommunityHeaderText->SetActive(!mayAscend);

  // The section is hidden for new players, and also when it would have nothing in it. The window
  // is then 170 lower, so no gap is left.
  const bool isShown = (HasBegunAnew() || DeveloperKeys::AreOn()) && (mayAscend || hasChat || hasForum);
  CommunityParent->SetActive(isShown);
  Object().Get<Rectangle>().SetSize({860, isShown ? 1420.f : 1250.f});
}

void ProfileViewGui::SyncFavouritePets() {
  const int unlocked = ThePlayer::Get()->GetFavouritePetSlotsUnlocked();
  // With no slot unlocked the panel covers the place of the slots, all of which are hidden below.
  FavouritePetsLockPanel->SetActive(unlocked == 0);
  for (const Ref<FavouritePetButton>& slot : FavouritePetButtons) {
    slot->Object().SetActive(slot->MyIndex <= unlocked);
    if (slot->MyIndex <= unlocked) slot->SyncToPet(Favourites::NameIn(slot->MyIndex));
  }
}

// Each lesson has a marker of its own. Following it points at the button and sets the next marker,
// for the screen that the button opens.
void ProfileViewGui::FollowLessons() {
  FavouritePetButton& firstSlot = *FavouritePetButtons.front();
  if (Markers::Take(Markers::FavouritePetWorkflow) && firstSlot.Object().Active() && firstSlot.Clickable()) {
    PointAt(firstSlot.TheButton());
    Markers::Set(Markers::FavouritePetWorkflow2);
  }
  if (Markers::Take(Markers::TicketMachineWorkflow)) {
    PointAt(*TicketButton);
    Markers::Set(Markers::TicketMachineWorkflow2);
  }
  if (Markers::Take(Markers::EnchantmentWorkflow)) {
    PointAt(*StatButton);
    Markers::Set(Markers::EnchantmentWorkflow2);
  }
  if (Markers::Take(Markers::CheevWorkflow)) {
    PointAt(*CheevoButton);
    // The achievements lesson goes on only for a player without omniras; for others it ends with
    // the pulsing button.
    if (ThePlayer::Get()->GetOmniras() == 0) Markers::Set(Markers::CheevWorkflow2);
  }
}

void ProfileViewGui::FavouriteButtonClick(FavouritePetButton& slot) {
  if (!slot.Clickable()) return;
  Pulse::Stop(slot.Object());
  FavouritePetSelectionGui::Get()->ShowYourselfYouCoward(slot);
}

// The choice is stored first, since SyncFavouritePets reads the names from Favourites the next
// time the hub opens. The button itself is updated at the end, without waiting for that.
void ProfileViewGui::NotifyPetChange(FavouritePetButton& sourceButton, const PetTemplate& selected) {
  Favourites::Choose(sourceButton.MyIndex, selected);
  if (Markers::Take(Markers::FavouritePetWorkflow3)) {
    Log::Info("die fpf3");
    ThirdTutorialScheduler::Get()->ShowFavouritePetSelectionInfo();
  }
  sourceButton.SyncToChosen(selected);
}

void ProfileViewGui::CheevoClick() {
  Pulse::Stop(CheevoButton->Object());
  CheevoGui::Get()->ShowYourselfYouCoward();
}

void ProfileViewGui::PetClick() {
  PetTeamGui::Get()->ShowYourselfYouCoward();
}

void ProfileViewGui::CardClick() {
  CardCollectionGui::Get()->ShowYourselfYouCoward();
}

void ProfileViewGui::StatClick() {
  Pulse::Stop(StatButton->Object());
  TechnologyGui::Get()->ShowYourselfYouCoward();
}

void ProfileViewGui::ActualStatClick() {
  StatGui::Get()->ShowYourselfYouCoward();
}

void ProfileViewGui::SettingsClick() {
  SettingsGui::Get()->ShowYourselfYouCoward();
}

void ProfileViewGui::TicketClick() {
  Pulse::Stop(TicketButton->Object());
  // The dot stays off until the hub is opened again, because OnStep refreshes the number and not
  // the dot.
  TicketDot->SetActive(false);
  GetTicketsGui::Get()->ShowYourselfYouCoward();
}

void ProfileViewGui::QuizClick() {
  // Disabled at once; SyncTiles decides anew at the next opening, by whether the quiz was played
  // in this run.
  QuizButton->SetInteractable(false);
  QuizUI::Get()->ShowYourselfYouCoward();
}

// Closes the hub first, then puts the letter in the mailbox before pressing its main button, so
// the press finds the letter there.
void ProfileViewGui::OmniraNowClick() {
  HideYourselfYouBraver();
  MessageController& mailbox = *MessageController::Get();
  mailbox.AddMessage(ReravLetters::GenerateReravPrestige());
  mailbox.MainButtonClick();
}

void ProfileViewGui::AscensionClick() {
  AscensionGui::Get()->ShowYourselfYouCoward();
}

void ProfileViewGui::ChatClick() {
  Device::Links().Open(Configuration::Get().CommunityChatLink);
}

void ProfileViewGui::ForumClick() {
  Device::Links().Open(Configuration::Get().CommunityForumLink);
}

void ProfileViewGui::AdTest() {
  // Both callbacks just write to the log, so a watched ad gives nothing here.
  AdManager::Get()->ShowRewardedAdPlease({this, [] { Log::Info("success"); }},
                                         {this, [] { Log::Info("fail"); }}, AdPlacements::MasterChest);
}

void ProfileViewGui::SuperResetClick() {
  YesNoBox::Ask("Begin again as a new player, with nothing at all?", {this, &ProfileViewGui::SuperReset});
}

void ProfileViewGui::SuperReset() {
  // Nothing is erased here. The flag is left for the next scene and has to be set before that
  // scene is loaded.
  Markers::SetForNextScene(Markers::ForceFreshFlag);
  Scenes::Load("MainScene");
}

}  // namespace omnira
