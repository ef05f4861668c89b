#include <algorithm>
#include <cstdlib>
#include <regex>

#include "scenes/samples/ScreenSamples.h"
#include "whole/PartingFixture.h"

namespace omnira {
namespace {

// What the rules explain: paths of the record, the moments it is true for (all if empty), and why.
struct Exception {
  const char *Paths, *Moments, *Reason;
};
constexpr Exception Exceptions[] = {
    {"^/(LastSaveTime|PlaytimeSince.*|TimeUntil.*|WanderingPet.*)$|TimeAtCurrentAdvancementLevel$", "",
     "clocks"},
    {"Cooldown(/.*)?$|^/UnfinishedCast|Time(Remaining|Register)?$|ExpiryValue$", "", "clocks"},
    {"^/ActiveBuffs/.*/(BuffSpriteName|Friendly.*|Filter.*|Is.*|Persist.*|ExpiryType)$", "",
     "told by its name"},
    {"^/(LoveBattery|OwnedJingle)$|CurrentLove$|DoubleRegister$", "", "grows with time"},
    {"BankedGold|PowerCharges|Gold|OmniraPoint", "AdCard|EggHatch", "time stands under these"},
    {"TimeUntilNextCurrencyGenerationEvent$|/Cached[^/]*$|OccupiedHardpointIndex$", "",
     "rolled at each start"},
    {"CurrentPerlinValue$|^/PlayerHardpoints", "", "where things sway and stand"},
    {"TouchPower|BoxTouches|BestLauncherSpeed", "", "touches are rolled, speeds measured"},
    {"^/ActiveMessages|^/(Common|Uncommon|Rare)QuestPointer|^/EventQuestLookup", "",
     "dealt some time after a start"},
    {"^/Slot(One|Two)UpgradeName$", "", "the shop deals its cards while it is open"},
    {"CountsAsPersistent[^/]*$", "", "an accumulator that a start registers is no lasting bonus"},
    {"^/(LifetimeOmniraPointGain|OmniraPointGain|ActualOmniraPoints)", "", "follows the gold"},
    {"PetVisits$", "", "who is on the island at a start counts as a visitor once more"},
    {"(hintedHP|didBeginTouch)$|BoxesOpened", "",
     "boxes that nobody has touched open by themselves after a start"},
    {"^/HighestIslandDevelopment|(Spent|Gained)ThisPrestige$|^/TechnologyPoints$", "^(home|the)",
     "a room is paid for and built when the saw stops"},
    {"^/ActiveQuest", "EggHatch", "a quest that the egg fulfils becomes a letter"},
    {"ClaimedStattacos|(LifetimeCasts|LTC|PowerCharges|SpeedBonus|Completed)$|Perfect|Distance|Casts[ATS]",
     "way out", "a hook with nothing on it was never thrown"},
    {"^/(MapStack|WaiterDefinitions)|NextForcedRerav$", "way out", "the same"},
    {"^/"
     "(nPendingCatch|Inventory|ComboInventory|ActiveQuest|NextForced)|MapMod|Perfect|Rush|Combos|Collected|"
     "Extracted|Since|Spawns",
     "way home", "boxes are rolled when they come up"},
    {"Inventory|^/Accumulator|TutorialsViewed|BankedTickets|TicketMachine|PowerCharges|MapMod|Trail",
     "EggHatch|ReportCard|Perkflow|AdCard", "copies of items, perks and lessons are dealt with dice"},
    {"^/PetStatuses/.*(LoveValue|GenerationRate)$|(Outfit|Primary|Secondary)/", "", "who visits is rolled"},
    {"PetStatuses/|PetsHatched/", "(EggHatch|ReportCard|Perkflow).* over the boxes",
     "further eggs are rolled: only how many hatch must agree"},
    {"Potion|BankedTickets|TicketMachine", "^(AdCard|MessageTickerMessage|RaraGui)",
     "who leaves an ad before its end hasn't watched it"},
    {"Soda|Workout|MasterChest|^/ProgressiveStat|Inventory/(Food|Toy): ", "",
     "furniture and chests roll what they give"},
    {"^/MapStack|MapsFound$", " over ", "furniture offers its maps only to who looks at the island"},
    {"^/CurrentCombiner", "", "made anew from the names in the catch"},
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
  bool IsExplained(const std::string& path, const std::string& moment) const override {
    static const std::vector<std::pair<std::regex, std::regex>> known = [] {
      std::vector<std::pair<std::regex, std::regex>> all;
      for (const Exception& each : Exceptions) all.emplace_back(each.Paths, each.Moments);
      return all;
    }();
    return std::ranges::any_of(known, [&](const auto& each) {
      return std::regex_search(path, each.first) && std::regex_search(moment, each.second);
    });
  }
};

TEST_F(LeaveTest, WhoLeavesAtAnyMomentHasWhatWhoStaysHas) {
  Play(Exit::Leave);
  Report();
}

TEST_F(LeaveTest, ASaveNeverHoldsHalfOfOneThing) {
  Play(Exit::Crash);
  Report();
}

TEST_F(LeaveTest, WhoLeavesFromAnyScreenHasItToo) {
  const char* asked = std::getenv("LEAVE_SCREENS");
  if (!asked) GTEST_SKIP() << "LEAVE_SCREENS=Quiz tries those, and LEAVE_SCREENS= all";
  constexpr int MomentsEach = 3;
  for (const ScreenSample& sample : ScreenSamples::All()) {
    if (sample.Name.find(asked) == sample.Name.npos) continue;
    Resume(sample.From);
    Seconds(1);
    OpenedBy = std::string(sample.Name) + '>';
    sample.Open();
    PlayOn(Exit::Leave, MomentsEach);
  }
  Report();
}

}  // namespace
}  // namespace omnira
