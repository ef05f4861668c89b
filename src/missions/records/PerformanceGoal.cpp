/*
 * Holds the table of goal kinds and turns a quest's line into progress numbers and player-facing
 * text. A line names its kind, Of finds the row, and the row supplies the counter to read and the
 * phrases to fill in. The rows are constant and shared by all quests; whatever differs from quest
 * to quest comes in with the line or as an argument. Progress is the counter's present value less
 * the line's start, so a line has to be given its start before its progress means anything.
 */
#include "missions/records/PerformanceGoal.h"

#include <algorithm>
#include <cstdint>

#include "engine/store/OrderedMap.h"
#include "foundation/Decoration.h"
#include "foundation/Numbers.h"
#include "foundation/Texts.h"
#include "missions/records/MessageBase.h"
#include "state/player/ThePlayer.h"
#include "state/records/Counters.h"

namespace omnira {
namespace {

using enum PerformanceMissionObservationTarget;

// The values are positional: kind, counter, three phrases, then minimum and maximum for the
// mailbox, common, uncommon and rare, and last the sprite. What a row leaves out takes the default
// of the struct, so TotalPetLevels asks for 1 to 3 in the mailbox and keeps 1 to 3, 4 to 8 and 12
// to 16 for the season. Rows that begin their numbers with 0, 0 have no mailbox range. A field
// added in the middle of the struct would shift the numbers of every row that reaches it.
const PerformanceGoal Goals[] = {
    {EggsHatched, Counters::EggsHatched, "Eggs Hatched", "Hatch a Pet Egg", "Hatch @ Pet Eggs", 1, 1, 1, 3, 4,
     8, 12, 16, "Treasure_GardenEgg"},
    {TotalPetLevels, Counters::TotalPetLevels, "Pet Levels Gained", "Gain a Pet Level", "Gain @ Pet Levels",
     1, 3},
    {CombosGained, Counters::CombosGained, "Combos Claimed", "Gain a Combo", "Gain @ Combos", 15, 26},
    {TouchPowerUsed, Counters::TouchPowerUsed, "Touch Power Used", "Use 1 Touch Power", "Use @ Touch Power",
     50, 100},
    {CommonItemsCollected, "CommonItemsCollected", "Common Items Collected", "Collect a Common Item",
     "Collect @ Common Items", 32, 50},
    {UncommonItemsCollected, "UncommonItemsCollected", "Uncommon Items Collected", "Collect an Uncommon Item",
     "Collect @ Uncommon Items", 16, 25},
    {RareItemsCollected, "RareItemsCollected", "Rare Items Collected", "Collect a Rare Item",
     "Collect @ Rare Items", 8, 12},
    {BoxesOpened, Counters::BoxesOpened, "Boxes Opened", "Open a Box", "Open @ Boxes", 16, 26},
    {SpecificBoxesOpened, "#BoxesOpened", "# Boxes Opened", "Open a # Box", "Open @ # Boxes", 5, 12},
    {ItemsCollected, Counters::ItemsCollected, "Items Found", "Find an Item", "Find @ Items", 62, 84},
    {UpgradesPurchased, Counters::UpgradesPurchased, "Upgrades Purchased", "Purchase an Upgrade",
     "Purchase @ Upgrades", 3, 5},
    {GoldGainedThisPrestige, "GoldGainedThisPrestige", "<style=Gold>Gold</style> Gained",
     "Gain 1 <style=Gold>Gold</style>", "Gain @ <style=Gold>Gold</style>", 30, 50},
    {TrovesPulled, Counters::TrovesPulled, "Troves Hooked", "Hook a Trove", "Hook @ Troves", 6, 10},
    {TotalDistanceTraveled, "TotalDistanceTraveled", "Meters Traveled", "Travel 1 Meter", "Travel @ Meters",
     5, 12},
    {BiomeReached, "BiomeReached", "Museum Reached", "Reach the @ Biome", "Reach @ Biomes"},
    {IslandLevelReached, Counters::IslandLevelReached, "Island Level Reached", "Reach Island Level @",
     "Reach Island Level @"},
    {CheevsClaimed, Counters::CheevsClaimed, "\nAchievements Claimed", "Claim an Achievement",
     "Claim @ Achievements"},
    {GoldSpent, Counters::GoldSpentThisPrestige, "\nGold Spent", "Spend 1 Gold", "Spend @ Gold"},
    {ReravSummoned, "ReravSummoned", "Accept Rerav's Offer", "Accept Rerav's Offer", "Accept Rerav's Offer"},
    {Autocomplete, "Autocomplete", "Login Bonus", "Login Bonus", "Login Bonus"},
    {HiddenItemsFound, "HiddenItemsFound", "Tobble Found", "Find Tobble", "Find Tobble", 1, 1, 1, 1},
    {LIFETIME_PetFeedActions, Counters::LifetimePetFeedActions, "Pets Fed", "Feed a pet", "Feed @ Pets"},
    {LIFETIME_PetPlayActions, Counters::LifetimePetPlayActions, "Pets Played With", "Play with a Pet",
     "Play with @ Pets"},
    {LIFETIME_BlessingSeeked, Counters::LifetimeBlessingSeeked, "Blessings Received",
     "Receive a blessing from The Idol", "Receive @ blessings from The Idol", 0, 0, 1, 1},
    {LIFETIME_CatalogsFound, Counters::LifetimeCatalogsFound, "Catalogs Found", "Find a Catalog",
     "Find @ Catalogs", 0, 0, 1, 2},
    {LIFETIME_RaraPulls, Counters::LifetimeRaraPulls, "Radozi Visited", "Visit Radozi",
     "Visit Radozi @ times", 0, 0, 1, 1},
    {LIFETIME_PetLimitBreaks, Counters::LifetimePetLimitBreaks, "Limits Broken", "Perform a Pet Limit Break",
     "Perform @ Pet Limit Breaks", 0, 0, 1, 3, 1, 3},
    {LIFETIME_DoublePrizesGets, Counters::LifetimeDoublePrizesGets, "Double Prizes", "Get Double Prizes",
     "Get @ Double Prizes", 0, 0, 1, 3, 1, 1},
    {LIFETIME_TriplePrizesGets, Counters::LifetimeTriplePrizesGets, "Triple Prizes", "Get Triple Prizes",
     "Get @ Triple Prizes", 0, 0, 1, 3, 4, 8, 1, 1},
    {LIFETIME_EggsHatched, Counters::LifetimeEggsHatched, "Eggs Hatched", "Hatch a Pet Egg",
     "Hatch @ Pet Eggs", 0, 0, 1, 1, 2, 3, 4, 5},
    {LIFETIME_LTC, Counters::LifetimeLTC, "Launches", "Fire the Launcher", "Fire the Launcher @ times", 0, 0,
     3, 8, 15, 15, 30, 30},
    {LIFETIME_PetMissionsCompleted, Counters::LifetimePetMissionsCompleted, "Missions Completed",
     "Complete a Pet Mission", "Complete @ Pet Missions", 0, 0, 1, 2, 3, 4, 5, 6},
    {LIFETIME_MapsFound, Counters::LifetimeMapsFound, "Maps Found", "Find a Map", "Find @ Maps", 0, 0, 1, 2,
     3, 4, 5, 6},
    {LIFETIME_ItemsCollected, Counters::LifetimeItemsCollected, "Items Collected", "Collect an Item",
     "Collect @ Items", 0, 0, 10, 20, 100, 100, 500, 500},
    {LIFETIME_BoxesOpened, "LIFETIME-BoxesOpened", "Boxes Opened", "Open a Box", "Open @ Boxes", 0, 0, 8, 12,
     30, 30, 80, 80},
    {LIFETIME_BubblesPopped, Counters::LifetimeBubblesPopped, "Bubbles Popped", "Pop a Bubble",
     "Pop @ Bubbles", 0, 0, 6, 8, 16, 16, 40, 40},
    {LIFETIME_BossChestsFound, Counters::LifetimeBossChestsFound, "Chests Opened", "Open a Master Chest",
     "Open @ Master Chests", 0, 0, 1, 1, 2, 2, 3, 4},
    {LIFETIME_GeneratorsBuilt, Counters::LifetimeGeneratorsBuilt, "Droppers Built", "Build a Dropper",
     "Build @ Droppers", 0, 0, 20, 20, 60, 60, 100, 100},
    {LIFETIME_LastLTCWeDidThreePerfectLaunchesInARow,
     Counters::LifetimeLastLTCWeDidThreePerfectLaunchesInARow, "Combo Done",
     "Perform 3 Perfect Launches in a Row", "Perform @ Consecutive Perfect Launches", 0, 0, 1, 3, 1, 1, 1, 1},
    {LIFETIME_BoxTouches, Counters::LifetimeBoxTouches, "Box Touches", "Perform a Box Touch",
     "Perform @ Box Touches", 0, 0, 100, 100, 250, 250, 500, 500},
    {LIFETIME_TotalPetLevels, Counters::LifetimeTotalPetLevels, "Pet Levels Gained", "Gain a Pet Level",
     "Gain @ Pet Levels", 0, 0, 1, 1, 3, 3, 8, 8},
    {LIFETIME_OpenSpecificBoxes, "LIFETIME-#BoxesOpened", "# Boxes Opened", "Open a # Box", "Open @ # Boxes",
     0, 0, 1, 3, 4, 5, 6, 8},
    {LIFETIME_PullSpecificTroves, "LIFETIME-#TrovesPulled", "# Troves Pulled", "Pull a # Trove",
     "Pull @ # Troves", 0, 0, 1, 1, 2, 3, 4, 5},
    {LIFETIME_GainSpecificItems, "LIFETIME-#Collected", "# Found", "Find a #", "Find @ #", 0, 0, 1, 2, 3, 5,
     6, 10},
    {LIFETIME_GetSpecificCombos, "#", "# Claimed", "Claim a # Combo", "Claim @ # Combos", 0, 0, 1, 1, 2, 2, 3,
     3},
};

// Serves both counter keys and phrases, so the hint must be spelled as the counter's key has it.
// With the hint "Gold", "#BoxesOpened" becomes "GoldBoxesOpened" and "Open a # Box" becomes "Open
// a Gold Box". A text without "#" comes back unchanged.
std::string About(std::string_view text, std::string_view hint) {
  return ReplaceAll(std::string(text), "#", hint);
}

// Widened before subtracting, so that no pair of int values can overflow. A line from 240 to 255
// needs 15.
std::int64_t Needed(const MessageDefiner& line) {
  return std::int64_t{line.QuantityHint} - line.StartQuantityHint;
}

}  // namespace

// Searches the rows in order, so a second row of the same kind would never be found. The reference
// points into the table and stays valid while the program runs.
const PerformanceGoal& PerformanceGoal::Of(PerformanceMissionObservationTarget kind) {
  const auto* goal = std::ranges::find(Goals, kind, &PerformanceGoal::GoalType);
  if (goal == std::end(Goals)) throw KeyNotFound(std::to_string(int(kind)));
  return *goal;
}

std::span<const PerformanceGoal> PerformanceGoal::All() {
  return Goals;
}

// Two kinds don't read a simple counter: spent gold is fractional and gets rounded, and combos are
// counted by the player under the bare hint. Both must be handled before the last line, which
// treats the row's counter as a key.
int PerformanceGoal::GetCurrentStatForGoal(std::string_view obsHint) const {
  const ThePlayer& player = *ThePlayer::Get();
  if (GoalType == GoldSpent) return RoundToInt(player.GetDoubleStat(Counter));
  if (GoalType == LIFETIME_GetSpecificCombos) return player.GetComboCount(obsHint);
  return player.GetSimpleStat(About(Counter, obsHint));
}

int PerformanceGoal::GetStatProgress(const MessageDefiner& line) const {
  const std::int64_t gained =
      std::int64_t{GetCurrentStatForGoal(line.ObservationHint)} - line.StartQuantityHint;
  // For a start of 240 and a need of 15, a counter at 248 gives 8, at 260 gives 15, and at 230,
  // below the start, gives 0. Taking the minimum first also yields 0 when the need itself is
  // negative.
  return RoundToInt(double(std::max<std::int64_t>(0, std::min(gained, Needed(line)))));
}

std::string PerformanceGoal::GetFormattedPerformanceTextForDefiner(const MessageDefiner& line, bool forceZero,
                                                                   bool forceSuccess,
                                                                   bool doSmallBlurb) const {
  // Success wins if both flags are set. With either flag the counter isn't read, so the text can
  // be made whatever the player's present state.
  const std::int64_t shown = forceSuccess ? Needed(line) : forceZero ? 0 : GetStatProgress(line);
  const std::string count = std::to_string(shown) + '/' + std::to_string(Needed(line));
  // The hint goes in first, so the decoration sees the finished phrase.
  const std::string what = Helpers::DecorateBiome(About(FriendlyTextForDefiner, line.ObservationHint));
  return doSmallBlurb ? count + "\n<size=60%>" + what + "</size>" : count + ' ' + what;
}

std::string PerformanceGoal::GetDirectiveTextForMessage(int quantity, std::string_view obsHint) const {
  // The single phrase has its own wording and gets no number. With the hint "Gold", 1 box gives
  // "Open a Gold Box" and 5 give "Open 5 Gold Boxes". In the plural the number goes in before the
  // hint, so an "@" inside a hint would be left alone.
  if (quantity == 1) return About(FriendlyMessageTextSingle, obsHint);
  return About(ReplaceAll(std::string(FriendlyMessageTextMultiple), "@", std::to_string(quantity)), obsHint);
}

}  // namespace omnira
