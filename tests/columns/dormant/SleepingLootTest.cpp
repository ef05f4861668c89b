/*
 * Opens caught boxes that hold fragments or a bottled message, and checks a celebration, a biome
 * notification and a graph written as DOT text. The box tests share one path: ShowEmptyBox shows a
 * lone box through CatchController, the test adds the contents, and Break opens it, after which
 * its Guts can be tapped. The contents have to go in before Break.
 */
#include <regex>
#include <sstream>

#include "GameFixture.h"
#include "cast/catch/CatchCalculator.h"
#include "cast/catch/CatchController.h"
#include "columns/dormant/BiomeUnlockNotification.h"
#include "columns/dormant/EventTicker.h"
#include "columns/dormant/FragmentsUI.h"
#include "columns/dormant/JuicyFragmentCollection.h"
#include "columns/dormant/TierGraphLogger.h"
#include "columns/loot/ActiveLootItem.h"
#include "engine/ui/Layouts.h"
#include "foundation/Texts.h"
#include "foundation/definitions/Database.h"
#include "missions/records/PulledMessageTemplate.h"
#include "shell/input/PlayerActivity.h"

namespace omnira {
namespace {

class SleepingLootTest : public GameFixture {
 protected:
  SleepingLootTest() { Open("cast-ten"); }

  static ActivePullable& ShowEmptyBox() {
    CatchController::Get()->ShowCatch({std::make_shared<HintedPullable>(HintedPullable{"HomeBox"})});
    return *CatchController::Get()->PullablesCaught.front();
  }
  // The second of waiting on either side lets the catch settle before the tap and the contents
  // settle before a test reaches into Guts.
  void Break(ActivePullable& box) {
    Seconds(1);
    box.Tappable_OnTap();
    Player.WaitUntil([&] { return box.IsOpen(); }, "the open box");
    Seconds(1);
  }
};

TEST_F(SleepingLootTest, ACollectionIsCompletedPieceByPiece) {
  EXPECT_FALSE(SceneObject::FindByName("EventTicker")) << "it costs a player nothing";
  const FragmentCollectionTemplate& collection = *CatchCalculator::GetUnstartedFragmentCollection();
  const Ref<ActivePullable> box = &ShowEmptyBox();
  for (const Fragment& piece : collection.Fragments) box->AddFragment(piece);
  Break(*box);

  EventTicker& ticker = *EventTicker::Get();
  // Four of the five pieces are taken, so the one at index 4 is what the ticker must name as
  // missing and the count reads 4/5.
  for (std::size_t piece = 0; piece < 4; ++piece) Player.Tap(box->Guts.at(piece)->Object());
  Seconds(0.5);
  EXPECT_EQ(ticker.ActiveEvents.size(), 1u);
  EXPECT_EQ(ticker.GetUnacquiredFragmentInCollection(collection), &collection.Fragments[4]);
  EXPECT_EQ(ticker.GetRandomFragmentCollectionInProgress(), &collection);
  EXPECT_NE(CatchCalculator::GetUnstartedFragmentCollection(), &collection);
  Player.Tap("ButtonBack");
  EXPECT_EQ(FragmentsUI::Get()->CurrentCountHelper->Text(), "4/5");
  Player.Tap("FragmentsUI/DismissButton");

  Seconds(0.3);
  box->Guts.at(4)->Tappable_OnTap();
  Seconds(0.5);
  EXPECT_EQ(ticker.GetFragmentCollectionsInProgressCount(), 0);
  EXPECT_EQ(PlayerActivity::CurrentState(), GameState::ViewingHome);

  const double gold = Data().BankedGold;
  JuicyFragmentCollection::Get()->ShowYourself();
  Seconds(8);
  EXPECT_GE(Data().BankedGold, gold + 500);
}

TEST_F(SleepingLootTest, TheCelebrationEndsAlsoWhenAScreenCameOverIt) {
  JuicyFragmentCollection::Get()->ShowYourself();
  Seconds(1);
  // Opened one second into the celebration so that the two overlap. After Escape neither the
  // celebration nor a live canvas may be left.
  FragmentsUI::Get()->PopupFor({CatchCalculator::GetUnstartedFragmentCollection(), {}});
  Seconds(4);
  Player.Strike(Key::Escape);
  Seconds(0.5);
  EXPECT_FALSE(JuicyFragmentCollection::IsShown());
  EXPECT_FALSE(qzCanvasManager::Get()->IsLive());
}

TEST_F(SleepingLootTest, ABottleKeepsItsBoxUntilItIsRead) {
  const Ref<ActivePullable> box = &ShowEmptyBox();
  Data().LifetimeCasts = 1000;
  const PulledMessageTemplate* message = CatchCalculator::GetScheduledBottle(1000);
  ASSERT_TRUE(message);
  const int id = message->MessageID;
  box->AddMessage(*message);
  Break(*box);
  Player.Tap(box->Guts.at(0)->Object());
  EXPECT_FALSE(box->IsFinished());
  // Turns pages until the message counts as viewed; the limit of six ends the loop even if that
  // never happens.
  for (int page = 0; page < 6 && !ThePlayer::Get()->HasViewedMessage(id); ++page) {
    Seconds(0.5);
    Player.Tap("PulledMessageUI/ContinueButton");
  }
  EXPECT_NE(CatchCalculator::GetScheduledBottle(1000), message);
  Seconds(0.5);
  EXPECT_EQ(PlayerActivity::CurrentState(), GameState::ViewingHome);
}

TEST_F(SleepingLootTest, ANewBiomeIsToldAndGoes) {
  const Ref popup = &Layouts::Make<BiomeUnlockNotification>(Bossman::Get()->FlasherCanvas.Get());
  popup->Popper(*Database::Get()->GetWreckByName("Pirate"));
  Seconds(1);
  EXPECT_EQ(popup->BiomeNameMesh->Text(), "Pirate Biome Unlocked!");
  EXPECT_EQ(popup->cg->Alpha(), 1);
  Seconds(8.1);
  // The Ref turns false once the notification is destroyed, which is how the test sees that it has
  // gone.
  EXPECT_FALSE(popup);
}

TEST_F(SleepingLootTest, TheTierGraphIsValidDot) {
  const auto& logger = SceneObject::Create("Tiers").Add<TierGraphLogger>();
  Frames(2);
  const std::string text = logger.RenderText();
  ASSERT_TRUE(text.starts_with("digraph {\n") && text.ends_with("\n}\n\n"));
  // Three kinds of line pass: an empty one, a rank group whose names each end in a semicolon, and
  // a chain with at least one arrow. A lone node name fails.
  const std::regex statement(R"(|\{rank=same;([A-Za-z]\w*;)+\}|[A-Za-z]\w*(->[A-Za-z]\w*)+)");
  // Cuts off the 10 characters of the opening line and the last 3, the brace and two newlines,
  // hence 13. The newline before the brace stays and ends the last statement.
  std::istringstream lines(text.substr(10, text.size() - 13));
  for (std::string line; std::getline(lines, line);) EXPECT_TRUE(std::regex_match(line, statement)) << line;
  for (const char* part : {"{rank=same;T4;", "\nHomeGen->HomeGenPlus1\n",
                           "\nPirateGenPlus2->ComboGen123Plus2\n", "\nResonatorPlus3->ResonatorPlus4\n"})
    EXPECT_TRUE(Contains(text, part)) << part;
}

}  // namespace
}  // namespace omnira
