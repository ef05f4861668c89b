/*
 * Follows achievements from measured progress through claims to the rows and headings that the
 * player sees. Headings reads the list straight from Cheevos without a screen, while other tests
 * tap buttons in CheevoGui. The tests open the same save and then set counters, upgrades or claim
 * states directly, to reach a situation without playing for it. Claims bring points, points bring
 * levels, and levels open tiers, which several tests trace from different ends.
 */
#include <algorithm>

#include "ScreenChecks.h"
#include "Shortcuts.h"
#include "engine/ui/Layouts.h"
#include "engine/ui/ScrollView.h"
#include "events/tickets/OverlayMachineAnimator.h"
#include "prestige/PrestigeFixture.h"
#include "prestige/achievements/CheevoGui.h"
#include "service/ProfileViewGui.h"
#include "shell/start/Markers.h"
#include "upgrades/records/UpgradeStatus.h"

namespace omnira {
namespace {

class CheevoGuiTest : public PrestigeFixture {
 protected:
  CheevoGuiTest() { Open("cast-ten"); }

  // Keeps the rows that carry a SpecialIdentity, in list order, and drops the rest. The argument
  // passes on the ids of achievements that were claimed a moment ago.
  static std::vector<std::string> Headings(std::vector<int> justClaimed = {}) {
    std::vector<std::string> headings;
    for (const SuperscrollCheevoInfo& row : Cheevos::List(justClaimed))
      if (!row.SpecialIdentity.empty()) headings.push_back(row.SpecialIdentity);
    return headings;
  }
  // Sets the counter to exactly what is required. Types other than Int and Double are left alone,
  // so those achievements stay as the save has them.
  static void Fulfil(const CheevoTemplate& cheevo) {
    if (cheevo.StatType == "Int") Me().SetSimpleStat(cheevo.StatToCheck, int(cheevo.StatValueRequired));
    if (cheevo.StatType == "Double") Me().SetDoubleStat(cheevo.StatToCheck, cheevo.StatValueRequired);
  }
};

TEST_F(CheevoGuiTest, ProgressIsMeasured) {
  Me().SetSimpleStat("Count", 1);
  Me().SetDoubleStat("Gold", 450'000);
  // Two upgrades in different states, of which one counts: the SpecialCount-Upgrades case below
  // expects 1/5, not 2/5.
  Data().UpgradeStatus = {{"A", UpgradeStatus::Purchased}, {"B", UpgradeStatus::OwnedButInRecovery}};
  // A requirement of 2.5 is shown cut to 2, and 1 of 3 as a percentage gives 33. The last case has
  // an unknown type: it isn't complete even though it requires 0.
  const struct {
    const char *Type, *Stat;
    double Required;
    bool AsPercent;
    const char* Text;
    bool IsComplete;
  } cases[] = {{"Int", "Count", 2.5, false, "1/2", false},
               {"Int", "Count", 3, true, "33", false},
               {"Double", "Gold", 1e6, false, "450.0k/1.00m", false},
               {"Special-LTC", "", 10, false, "10/10", true},
               {"SpecialCount-Upgrades", "", 5, false, "1/5", false},
               {"Other", "", 0, false, "Hmm", false}};
  for (const auto& each : cases) {
    const CheevoTemplate cheevo{.StatType = each.Type,
                                .StatToCheck = each.Stat,
                                .StatValueRequired = each.Required,
                                .ShowAsPercent = each.AsPercent};
    EXPECT_EQ(cheevo.GetCompletionData().ProgressText, each.Text);
    EXPECT_EQ(cheevo.GetCompletionStatus(), each.IsComplete) << each.Text;
  }
}

TEST_F(CheevoGuiTest, ClaimsPayOnceAndOpenTheNextTier) {
  using Lines = std::vector<std::string>;
  EXPECT_EQ(Headings(), (Lines{"Level 1", "<size=90%>Complete up to 6 more to Unlock Level 2:"}));
  const int tickets = Data().BankedTickets, machine = Data().TicketMachineContents;
  ProfileViewGui::Get()->ShowYourselfYouCoward();
  CheevoGui& gui = *CheevoGui::Get();
  gui.ShowYourselfYouCoward();
  Player.Tap("ClaimButton");
  // Rows are found by the id they show. The tap above and this click together must bring 5 tickets
  // and 50 for the machine, no more.
  for (auto* panel : gui.Object().AllBelow<CheevoDisplayPanel>())
    if (panel->MySyncedCheevo->ID == 101) panel->ClaimClick();
  EXPECT_EQ(Data().BankedTickets, tickets + 5);
  EXPECT_EQ(Data().TicketMachineContents, machine + 50);
  EXPECT_EQ(TextOf("CloseButton", gui), "Collect <style=Ticket>5");
  // Still two headings, as before the claim, when 101 is passed as just claimed.
  EXPECT_EQ(Headings({101}).size(), 2u);

  for (const auto& [id, cheevo] : Database::Get()->CheevoLookup) {
    Fulfil(*cheevo);
    // Claims stop as soon as level 2 is reached. The check below can then show that tiers above 2
    // stay closed, although their counters are fulfilled as well.
    if (Cheevos::Level() == 1 && Cheevos::CanClaim(*cheevo)) Cheevos::Claim(*cheevo);
    EXPECT_FALSE(cheevo->Tier > 2 && Cheevos::CanClaim(*cheevo));
  }
  EXPECT_EQ(std::ranges::count(Headings(), "Level 2"), 1);
  EXPECT_EQ(std::ranges::count(Headings(), "Claimed Achievements"), 1);

  Player.Strike(Key::Escape);
  EXPECT_FALSE(qzCanvasManager::Get()->IsLive()) << "the hub closes too";
  EXPECT_TRUE(OverlayMachineAnimator::IsShown());
}

TEST_F(CheevoGuiTest, TheNextLevelComesNearerWithEachClaim) {
  CheevoGui& gui = *CheevoGui::Get();
  gui.ShowYourselfYouCoward();
  Seconds(0.5);
  Player.Tap("ClaimButton");
  ASSERT_EQ(Cheevos::Points(), 1);
  ScrollView& list = gui.Object().GetBelow<ScrollView>();
  // The heading is searched among the labels on the screen, so the list is first moved by half its
  // height and given a moment to follow.
  list.Content->SetAnchoredPosition({0, list.Content->Size().Y / 2});
  Seconds(0.1);
  // Before a claim the heading asks for 6 more; the one point just earned leaves 5.
  EXPECT_TRUE(std::ranges::any_of(gui.Object().AllBelow<Label>(), [](const Label* label) {
    return Contains(label->Text(), "Complete up to 5 more");
  }));
}

TEST_F(CheevoGuiTest, TheLessonWaitsForTheClaim) {
  Markers::Set(Markers::CheevWorkflow2);
  CheevoGui::Get()->ShowYourselfYouCoward();
  Player.Tap("CheevoGui/CloseButton");
  // While the lesson holds the screen open, the close button has no effect and another claim is
  // made. The limit of five keeps a screen that won't close from looping forever.
  for (int claims = 0; qzCanvasManager::Get()->IsLive(); ++claims) {
    ASSERT_LT(claims, 5);
    Player.Tap("ClaimButton");
    Player.Tap("CheevoGui/CloseButton");
  }
  EXPECT_GT(Me().GetSimpleStat(Counters::LifetimeCheevsClaimed), 0);
  EXPECT_FALSE(Markers::Exists(Markers::CheevWorkflow2));
}

TEST_F(CheevoGuiTest, WhoHasAllIsToldSo) {
  for (const auto& [id, cheevo] : Database::Get()->CheevoLookup) {
    // Checked before each claim is set, so the heading must still be missing when a single
    // achievement is left.
    EXPECT_EQ(std::ranges::count(Headings(), "You have them all!"), 0);
    Data().CheevStati.Set(id, CheevStatus::Claimed);
  }
  EXPECT_EQ(Headings().front(), "You have them all!");
  CheevoGui::Get()->ShowYourselfYouCoward();
  EXPECT_FALSE(IsThere("CheevoRankTrack")) << "no level follows";
}

TEST_F(CheevoGuiTest, EveryAchievementFitsItsRow) {
  // One panel is synced to each definition in turn, so anything left over from the previous one
  // would be found too.
  auto& panel = Layouts::Make<CheevoDisplayPanel>(Bossman::Get()->FlasherCanvas.Get());
  for (const auto& [id, cheevo] : Database::Get()->CheevoLookup) {
    panel.SyncToCheev(*cheevo, CheevStatus::InProgress, false);
    EXPECT_EQ(FindBlemishes(panel.Object()), std::vector<std::string>());
  }
}

}  // namespace
}  // namespace omnira
