/*
 * Plays the hub, the screen of ProfileViewGui, and the screens behind it as a finger and the back
 * key would. A typical test opens a ready state, changes the player data or the markers, shows the
 * hub and then looks at the top of the canvas stack or at single widgets. Waits follow the taps
 * because screens need game time to come and go. Developer keys and configuration outlive a single
 * test, so the fixture puts them back after each one.
 */
#include "GameFixture.h"
#include "ScreenChecks.h"
#include "Shortcuts.h"
#include "engine/device/Device.h"
#include "engine/ui/Layouts.h"
#include "events/tickets/TicketMachine.h"
#include "foundation/Configuration.h"
#include "foundation/Texts.h"
#include "missions/records/MessageBase.h"
#include "service/ProfileViewGui.h"
#include "service/SettingsGui.h"
#include "service/StatGui.h"
#include "service/dormant/ProfileViewLine.h"
#include "session/start/GameCoordinator.h"
#include "shell/dialogs/MessageBox.h"
#include "shell/input/DeveloperKeys.h"
#include "shell/input/qzInputModule.h"
#include "shell/screens/qzCanvasManager.h"
#include "shell/start/Markers.h"
#include "shell/start/PrivacyChoices.h"
#include "state/saves/SaveGameManager.h"
#include "state/stats/BattlefieldFilter.h"

namespace omnira {
namespace {

class HubTest : public GameFixture {
 protected:
  ~HubTest() override {
    DeveloperKeys::Enable(false);
    Configuration::Get() = {};
  }

  static std::string Top() {
    const auto& stack = qzCanvasManager::Get()->CanvasStack;
    return stack.empty() ? "" : stack.back()->Object().Name;
  }
  void OpenHub() {
    ProfileViewGui::Get()->ShowYourselfYouCoward();
    Seconds(0.3);
  }
  void Tap(const std::string& widget) {
    Player.Tap(widget);
    Seconds(0.3);
  }
};

TEST_F(HubTest, EveryButtonOpensItsScreenAndTheBackKeyReturns) {
  Open("late-game");
  Data().League = "Genesis";
  OpenHub();
  for (const auto& [button, screen] : {std::pair{"CheevoButton", "CheevoGui"},
                                       {"PetButton", "PetTeamGui"},
                                       {"CardButton", "CardCollectionGui"},
                                       {"StatButton", "TechnologyGui"},
                                       {"ActualStatButton", "StatGui"},
                                       {"TicketButton", "GetTicketsGui"},
                                       {"SettingsButton", "SettingsGui"},
                                       {"AscensionButton", "AscensionGui"},
                                       {"FavouriteSlot", "FavouritePetSelectionGui"}}) {
    Tap(std::string("ProfileViewGui/") + button);
    EXPECT_EQ(Top(), screen);
    Player.Strike(Key::Escape);
    Seconds(0.3);
    // An assertion that ends the test, since the next button can only be tapped with the hub back
    // on top.
    ASSERT_EQ(Top(), "ProfileViewGui") << button;
  }
  // This button differs from those above: it closes the hub and puts a letter first in the list
  // instead of opening a screen.
  Tap("OmniraNowButton");
  EXPECT_FALSE(ProfileViewGui::IsShown());
  EXPECT_EQ(Data().ActiveMessages.front()->identity, MessageIdentity::ReravPrestige);
}

TEST_F(HubTest, TwoOfItsPagesComeWithACard) {
  Open("cast-ten");
  for (const auto& [button, tag] : {std::pair{"OmniraNowButton", "ReravButtonEnabledFlat"},
                                    {"ActualStatButton", "StatButtonEnabledFlat"}}) {
    OpenHub();
    EXPECT_FALSE(IsThere(button));
    Give(tag, 1);
    OpenHub();
    EXPECT_TRUE(IsThere(button));
  }
}

TEST_F(HubTest, TheTicketDotGoesWithTheFullMachine) {
  Open("before-reset");
  Data().TicketMachineContents = BattlefieldFilter::Get()->AdvancedFilterPiggyCapacity(-1);
  OpenHub();
  EXPECT_TRUE(IsThere("TicketDot"));
  Player.Strike(Key::Escape);
  Seconds(0.3);
  TicketMachine::Collect();  // as the merchant, a card or the idol does
  OpenHub();
  EXPECT_FALSE(IsThere("TicketDot"));
}

TEST_F(HubTest, ItOpensForASaveWhoseFavouriteTheGameDoesNotHave) {
  Open("late-game");
  Data().FavouritePet2 = "Nobody";
  Reopen();
  OpenHub();
  EXPECT_EQ(Top(), "ProfileViewGui");
  EXPECT_EQ(Data().FavouritePet2, "Nobody") << "a later game may have that pet again";
}

TEST_F(HubTest, EachLessonLeadsThroughItToItsEnd) {
  // Marker starts the lesson, opening the hub must swap it for Next, and tapping Button must lead
  // to Screen.
  struct Lesson {
    const char *Marker, *Next, *Button, *Screen;
  };
  using namespace Markers;
  for (const Lesson& lesson :
       {Lesson{FavouritePetWorkflow, FavouritePetWorkflow2, "FavouriteSlot", "FavouritePetSelectionGui"},
        {TicketMachineWorkflow, TicketMachineWorkflow2, "TicketButton", "GetTicketsGui"},
        {EnchantmentWorkflow, EnchantmentWorkflow2, "StatButton", "TechnologyGui"},
        {CheevWorkflow, CheevWorkflow2, "CheevoButton", "CheevoGui"}}) {
    SCOPED_TRACE(lesson.Marker);
    Open("before-reset");
    BattlefieldFilter::Get()->RegisterPersistentEffect("Buddy", "FavouritePetSlotsFlat", 1);
    Set(lesson.Marker);
    OpenHub();
    EXPECT_TRUE(Exists(lesson.Next) && !Exists(lesson.Marker));
    // Both ways out are tried while the lesson runs. The tap that follows needs the hub to be open
    // still.
    Player.Tap(ProfileViewGui::Get()->CloseButton->Object());
    Player.Strike(Key::Escape);
    Tap(std::string("ProfileViewGui/") + lesson.Button);
    EXPECT_EQ(Top(), lesson.Screen);

    // Goes on while a screen is open or the input is locked. The limit of 100 turns makes a lesson
    // that never ends fail below instead of hanging the test.
    for (int turn = 0; turn < 100 && (!Top().empty() || qzInputModule::Get()->IsLocked()); ++turn) {
      // With no screen open but the input still locked, there is no object to pass, and back() on
      // the empty stack would be undefined.
      TryToLeave(Player, Top().empty() ? nullptr : &qzCanvasManager::Get()->CanvasStack.back()->Object(),
                 turn);
      Seconds(0.4);
    }
    EXPECT_EQ(Top(), "");
    EXPECT_FALSE(qzInputModule::Get()->IsLocked() || Exists(lesson.Next) || Exists(FavouritePetWorkflow3));
  }
}

TEST_F(HubTest, NoLessonLocksTheFingerToASlotThatIsNotThere) {
  Open("cast-ten");
  Markers::Set(Markers::FavouritePetWorkflow);
  // The marker is set although the lock panel stands in for the slot, so opening the hub must not
  // lock the input.
  OpenHub();
  EXPECT_TRUE(IsThere("FavouritePetsLockPanel"));
  EXPECT_FALSE(qzInputModule::Get()->IsLocked());
}

TEST_F(HubTest, DevelopersSeeMoreAndAreAskedBeforeTheWipe) {
  Open("cast-ten");
  // Only the forum's link is set, so of the two community buttons checked below only one may show.
  Configuration::Get().CommunityForumLink = "https://example.org/forum";
  OpenHub();
  for (const char* widget : {"SuperResetButton", "AdTestButton", "CommunityParent", "QuizButton"})
    EXPECT_FALSE(IsThere(widget)) << widget;
  DeveloperKeys::Enable(true);
  OpenHub();
  EXPECT_TRUE(IsThere("RedditButton") && !IsThere("DiscordButton"));
  EXPECT_EQ(FindBlemishes(ProfileViewGui::Get()->Object()), std::vector<std::string>());
  Tap("SuperResetButton");
  // Still 10 casts after the tap: the wipe waits for the answer to the question box.
  EXPECT_EQ(Data().LifetimeCasts, 10);
  Tap("YesNoBox/AffirmButton");
  EXPECT_EQ(Data().LifetimeCasts, 0);
}

TEST_F(HubTest, SettingsCountAtOnceAndHoldAfterARestart) {
  Open("cast-ten");
  Device::Analytics().SetEnabled(true);
  SaveGameManager::Get()->GetGameSettings().DroneVol = 0.25f;
  SettingsGui::Get()->ShowYourselfYouCoward();
  Seconds(0.3);
  for (const char* button : {"MusicButton", "WavesButton", "ShakeButton", "CreditsButton"}) Tap(button);
  EXPECT_EQ(FindBlemishes(MessageBox::Get()->Object()), std::vector<std::string>());
  Tap("MessageBox/AffirmButton");
  // Only MusicButton starts with an M, so it alone has to read "Off". The waves were tapped too,
  // but go from 0.25 to 0.75 and stay on.
  for (const char* toggle : {"MusicButton", "WavesButton", "ShakeButton", "SFXButton"})
    EXPECT_EQ(SceneObject::FindByName(toggle)->FindBelow<Label>()->Text() == "Off", toggle[0] == 'M')
        << toggle;

  // Each choice is tapped once, so analytics, enabled above, must be off at once and not just
  // after the restart.
  Tap("PrivacyButton");
  for (Toggle* choice : SceneObject::FindByName("ConsentDialog")->AllBelow<Toggle>())
    Player.Tap(choice->Object());
  EXPECT_FALSE(Device::Analytics().Enabled());

  Reopen();
  const GameSettings& settings = SaveGameManager::Get()->GetGameSettings();
  EXPECT_EQ((std::array{settings.MusicVol, settings.DroneVol, settings.SoundVol, settings.ShakeMagnitude}),
            (std::array{0.f, 0.75f, 1.f, 0.2f}));
  for (const ConsentToggle& toggle : PrivacyToggles()) EXPECT_FALSE(toggle.On) << toggle.Id;
}

TEST_F(HubTest, StatisticsNameTheBiomesOfThisRunAndHideADebugMode) {
  Open("cast-ten");
  const auto says = [](const char* words) {
    return Contains(SceneObject::FindByName("BigMesh")->Find<Label>()->Text(), words);
  };
  // The ice count is one of this run and the home count a lifetime one, so only the ice biome may
  // appear.
  ThePlayer::Get()->SetSimpleStat("IceBoxesOpened", 3);
  ThePlayer::Get()->SetSimpleStat("LIFETIME-HomeBoxesOpened", 8);
  StatGui::Get()->ShowYourselfYouCoward();
  Seconds(0.3);
  EXPECT_TRUE(says("Lifetime Launches: 10\n") && says("Ice</style> Biome") && says("\nBoxes Opened: 3\n"));
  EXPECT_FALSE(says("Home"));
  // After seven presses the text must still be gone when the screen is shown anew. One more press
  // brings it up, with IsDebugMode set.
  for (int press = 0; press < 7; ++press) Tap("DebugButton");
  Tap("StatGui/CloseButton");
  StatGui::Get()->ShowYourselfYouCoward();
  Seconds(0.3);
  EXPECT_FALSE(says("Debug Info"));
  Tap("DebugButton");
  EXPECT_TRUE(GameCoordinator::Get()->IsDebugMode && says("Debug Info"));
}

TEST_F(HubTest, ALineHandsItsNextValueOver) {
  Open("cast-ten");
  auto& line = Layouts::Make<ProfileViewLine>(Bossman::Get()->FlasherCanvas.Get());
  // Taken before anything moves, since the label must end where it began.
  const Vec3 home = line.PostValue->Object().LocalPosition();
  line.GoWithWreck("Biome", "Home", "Pirate");
  line.DoTheMoveBoost("Ice", 0.1f);
  Seconds(2);
  // Joined to check both labels at once: "Pirate" has become the current value and "Ice" the one
  // after it.
  EXPECT_EQ(line.CurrentValue->Text() + line.PostValue->Text(), "PirateIce");
  EXPECT_EQ(line.PostValue->Object().LocalPosition(), home);
}

}  // namespace
}  // namespace omnira
