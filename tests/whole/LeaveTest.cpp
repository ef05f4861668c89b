/*
 * Compares a player who leaves the game with one who stays, and holds the table of differences
 * that are accepted. The playing, parting and comparing is done by PartingFixture, which asks
 * IsExplained about a path that came out different. Play or PlayOn gathers the findings and Report
 * turns them into failures, so it has to come last.
 */
#include <algorithm>
#include <cstdlib>
#include <regex>

#include "scenes/samples/ScreenSamples.h"
#include "whole/PartingFixture.h"

namespace omnira {
namespace {

// What the rules explain: paths of the record, the moments or samples it is true for (all if empty), and why.
struct Exception {
  // Paths and Moments are regular expressions that may match anywhere in the text, so a row needs
  // ^ or $ to hold on to an end. The reason is for the reader; IsExplained doesn't look at it.
  const char *Paths, *Moments, *Reason;
  bool IsNew = false;  // true only for what wasn't there before
};
// One fitting row is enough, so their order doesn't matter. Moments are matched against the text
// of PartingFixture::Moment, such as "AdCard over home": "way home" fits whatever screen is open,
// while "^(home|the)" wants the text to begin with the place, with no screen named before it.
// Rewording those texts makes rows here stop matching.
constexpr Exception Exceptions[] = {
    {"^/(LastSaveTime|PlaytimeSince.*|TimeUntil.*|WanderingPet.*)$|TimeAtCurrentAdvancementLevel$", "",
     "clocks"},
    {"Cooldown(/.*)?$|^/UnfinishedCast|Time(Remaining|Register)?$|ExpiryValue$", "", "clocks"},
    {"^/ActiveBuffs/.*/(BuffSpriteName|Friendly.*|Filter.*|Is.*|Persist.*|ExpiryType)$", "",
     "told by its name"},
    {"^/(LoveBattery|OwnedJingle)$|CurrentLove$|DoubleRegister$", "", "grows with time"},
    {"Love(Value|GenerationRate)$", "", "how fast it grew at the last tick"},
    {"^/(MapStack|ActiveMessages)/", "", "the day's golden map and letters have their hour", true},
    {"^/ActiveMessages/#Top Tip", "", "a tip comes with what it is about"},
    {"^/TutorialsViewed/", "", "a lesson that was left is given again", true},
    {"^/TutorialsViewed/Idol2$", "FocusForgeGui", "also if its last page was just closed"},
    {"BestLauncherSpeed$", "", "noted when somebody asks how fast it is"},
    {"TimeUntilNextCurrencyGenerationEvent$|/Cached[^/]*$|OccupiedHardpointIndex$", "",
     "rolled at each start"},
    {"CurrentPerlinValue$|^/PlayerHardpoints", "", "where things sway and stand"},
    {"^/Slot(One|Two)UpgradeName$", "", "the shop deals its cards while it is open"},
    {"^/(CommonQuestPointer|EventQuestLookup)/", "EventBattlepassGui", "so does the season its quests"},
    {"CountsAsPersistent[^/]*$", "", "an accumulator that a start registers is no lasting bonus"},
    {"^/CurrentCombiner", "", "made anew from the names in the catch"},
    {"(BoxesOpenedInSingleTouch|BoxTouches)$", "", "the touches of a box begin anew with a start"},
    {"ValueExtracted$", "^EggHatchAnimator over the boxes",
     "so it does before the egg is hatched, whose pet can make treasures dearer"},
    {"^/HasRequestedReview$", "", "the question waits for the next egg"},
    {"^/nPendingCatch/.*/items/", "way home", "an egg that each scene brings once"},
    {"^/(ActiveBuffs/(MasterChest|TrailCollector)|ProgressiveStat|BankedTickets|TicketMachineContents)|"
     "(ValueExtracted|BestSingleValue|MostGoldInBank)$",
     "Perkflow", "who comes back is dealt other perks"},
    {"^/(BankedTickets|TicketMachineContents)", "^(RaraGui|AdCard) over the boxes",
     "who leaves the merchant during her ad has met her"},
    {"^/NextForcedRerav$", "way home", "Rerav writes after the next cast"},
    {"^/ActiveBuffs/Potion of ", "^(AdCard over )?home", "the letter offers it once more"},
    {"^/(HighestIslandDevelopment|TechnologyPoints)|(Spent|Gained)ThisPrestige$", "^(home|the)",
     "a room is paid for and built when the saw stops"},
    {"^/StringStatCounters/.*Discovered/", "over the boxes",
     "treasures that come one by one make other combos on the way", true},
    {"^/(LifetimeCasts|PowerCharges|ActiveBuffs/MasterChest|MapStack|WaiterDefinitions|SonarBoxes|"
     "ClaimedStattacos|NextForcedRerav|ProgressiveStat(IncomeBonus|TestSpeedBonus))|Casts(At|This|Since)|LTC|"
     "Distance|Perfect|Gold|ProfileButtonUnlocked|Completed$",
     "way out", "a hook with nothing on it was never thrown, and meets what it passed once more"},
    {"^/FocusInventorySlots/|Doorbell$", "^(FocusForgeGui:first|TutorialUI:)",
     "shown as if the idol hadn't woken: it does at the start, and brings its gifts"},
    {"", "RealtimePrestigeUpAnimator",
     "a fight that is left is lost, and a level is the player's when collected"},
    {"", "OmniraGui|AscensionGui", "until a reset is over, the old run comes back whole"},
    {"OmniraPoint", "YesNoBox", "the same, in the moment of the answer"},
};

// The player leaves at any moment and comes back, and has what the same player has who stayed.
class LeaveTest : public PartingFixture {
 protected:
  void SetUp() override {
#if __has_feature(address_sanitizer)
    GTEST_SKIP() << "too slow under the sanitizers";
#endif
  }

 private:
  // A row's moment may fit either the current moment or the sample that the screen was opened
  // from, so a difference stays explained after the finger has moved on from that sample.
  bool IsExplained(const std::string& path, const std::string& moment, bool isNew) const override {
    struct Known {
      std::regex Paths, Moments;
      bool IsNew;
    };
    // Compiled once and kept, since building regular expressions is slow and this is asked for
    // many paths.
    static const std::vector<Known> known = [] {
      std::vector<Known> all;
      for (const Exception& each : Exceptions)
        all.push_back({std::regex(each.Paths), std::regex(each.Moments), each.IsNew});
      return all;
    }();
    return std::ranges::any_of(known, [&](const Known& each) {
      // A row without the flag holds for old and new paths alike. One with it needs isNew: true <=
      // false fails, so a lesson that was in the record before the parting and then changed isn't
      // excused by the row for lessons.
      return each.IsNew <= isNew && std::regex_search(path, each.Paths) &&
             (std::regex_search(moment, each.Moments) || std::regex_search(OpenedBy, each.Moments));
    });
  }
};

TEST_F(LeaveTest, WhoLeavesAtAnyMomentHasWhatWhoStaysHas) {
  Play(Exit::Leave);
  Report();
}

// With Crash the fixture parts just after a save was made, and the game isn't told that it ends.
// So what comes back is what that save holds.
TEST_F(LeaveTest, ASaveNeverHoldsHalfOfOneThing) {
  Play(Exit::Crash);
  Report();
}

TEST_F(LeaveTest, WhoLeavesFromAnyScreenHasItToo) {
  const char* asked = std::getenv("LEAVE_SCREENS");
  if (!asked) GTEST_SKIP() << "LEAVE_SCREENS=Quiz tries those, and LEAVE_SCREENS= all";
  constexpr int MomentsEach = 3;
  for (const ScreenSample& sample : ScreenSamples::All()) {
    // An empty LEAVE_SCREENS is found in each name and therefore runs all samples.
    if (sample.Name.find(asked) == sample.Name.npos) continue;
    Begin(sample.From);
    Seconds(1);
    // Set before playing on, because IsExplained reads it during the comparisons. The rows for
    // "FocusForgeGui:first" and "TutorialUI:" rely on this text beginning with the sample's name.
    OpenedBy = std::string(sample.Name) + '>';
    sample.Open();
    PlayOn(Exit::Leave, MomentsEach);
  }
  // Findings add up over the samples, so one report at the end covers them all.
  Report();
}

}  // namespace
}  // namespace omnira
