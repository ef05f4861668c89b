/*
 * Gives counter names as constants, so that code in different places reaches the same counter. The
 * text is the key in the player's counter maps, which are saved: a constant can be renamed freely,
 * but a new text starts a new counter and leaves the old value under the old key. The text also
 * decides what lasts, as `CarryOverLifetime` copies the keys that begin with `LifetimePrefix` and
 * leaves the rest behind. `Lifetime` builds such a key from the name of a run's counter.
 */
#pragma once

#include <string>
#include <string_view>

// The names of the counters that more than one place knows. Those of a lifetime survive an Omnira reset.
namespace omnira::Counters {

inline constexpr char AmbrosiaValidated[] = "AmbrosiaValidated";
inline constexpr char BestBiomePulledThisOmnira[] = "BestBiomePulledThisOmnira";
inline constexpr char BoxesOpened[] = "BoxesOpened";
inline constexpr char CastsAtThisIslandLevel[] = "CastsAtThisIslandLevel";
inline constexpr char CastsSinceLastGoldShop[] = "CastsSinceLastGoldShop";
inline constexpr char CastsSinceLastMapFind[] = "CastsSinceLastMapFind";
inline constexpr char CastsSinceLastSonar[] = "CastsSinceLastSonar";
// Has no prefix, so a reset leaves it behind and it counts for the present run alone.
inline constexpr char CastsThisOmnira[] = "CastsThisOmnira";
inline constexpr char CatalogForce[] = "CatalogForce";
inline constexpr char CatapultDistanceReached[] = "CatapultDistanceReached";
inline constexpr char CatchesSinceLastShopVisit[] = "CatchesSinceLastShopVisit";
inline constexpr char CheevsClaimed[] = "CheevsClaimed";
inline constexpr char CombosDiscovered[] = "CombosDiscovered";
inline constexpr char CombosGained[] = "CombosGained";
inline constexpr char CurrentVevuriPhase[] = "CurrentVevuriPhase";
inline constexpr char DoBuddyForces[] = "DoBuddyForces";
inline constexpr char EggsHatched[] = "EggsHatched";
inline constexpr char FightAttemptsThisLevel[] = "FightAttemptsThisLevel";
// Lies in `SimpleDoubleCounters` and begins at 0 in each run. The same text in
// `SimpleStatCounters` would be a separate counter.
inline constexpr char GoldBankedThisPrestige[] = "GoldBankedThisPrestige";
inline constexpr char GoldSpentThisPrestige[] = "GoldSpentThisPrestige";
inline constexpr char ISSValidated[] = "ISSValidated";
// The same text as "Ice" followed by `Pulls`, so code that puts the name together from the biome
// reaches this counter too.
inline constexpr char IcePulls[] = "IcePulls";
// A fresh run starts at 1. `Lifetime` would make "LIFETIME-IslandLevelReached" of it, which is not
// the key of `LifetimeBestIslandLevelReached`.
inline constexpr char IslandLevelReached[] = "IslandLevelReached";
// A double. The first run begins with 1200, the later ones with 0.
inline constexpr char IslandPointsGainedThisPrestige[] = "IslandPointsGainedThisPrestige";
inline constexpr char ItemsCollected[] = "ItemsCollected";
inline constexpr char LifetimeBestBuildSpeed[] = "LIFETIME-BestBuildSpeed";
inline constexpr char LifetimeBestEffectiveBuildSpeed[] = "LIFETIME-BestEffectiveBuildSpeed";
inline constexpr char LifetimeBestIslandLevelCompleted[] = "LIFETIME-BestIslandLevelCompleted";
inline constexpr char LifetimeBestIslandLevelReached[] = "LIFETIME-BestIslandLevelReached";
inline constexpr char LifetimeBestPetLevel[] = "LIFETIME-BestPetLevel";
inline constexpr char LifetimeBestPetsOnIsland[] = "LIFETIME-BestPetsOnIsland";
inline constexpr char LifetimeBlessingSeeked[] = "LIFETIME-BlessingSeeked";
inline constexpr char LifetimeBossChestsFound[] = "LIFETIME-BossChestsFound";
inline constexpr char LifetimeBoxTouches[] = "LIFETIME-BoxTouches";
inline constexpr char LifetimeBubblesPopped[] = "LIFETIME-BubblesPopped";
inline constexpr char LifetimeCasts[] = "LifetimeCasts";
inline constexpr char LifetimeCatalogsFound[] = "LIFETIME-CatalogsFound";
inline constexpr char LifetimeCatapultDistanceReached[] = "LIFETIME-CatapultDistanceReached";
inline constexpr char LifetimeCheevsClaimed[] = "LIFETIME-CheevsClaimed";
inline constexpr char LifetimeCoffeeBeansCollected[] = "LIFETIME-CoffeeBeansCollected";
inline constexpr char LifetimeCombosDiscovered[] = "LIFETIME-CombosDiscovered";
inline constexpr char LifetimeDoublePrizesGets[] = "LIFETIME-DoublePrizesGets";
// Equals `Lifetime(EggsHatched)`, "LIFETIME-" and "EggsHatched" joined. If one of the two texts
// changes, the other has to follow, or the pair falls apart. The same holds for
// `LifetimeItemsCollected`, `LifetimeCheevsClaimed`, `LifetimeCombosDiscovered`,
// `LifetimePetArrivals` and `LifetimeCatapultDistanceReached`.
inline constexpr char LifetimeEggsHatched[] = "LIFETIME-EggsHatched";
inline constexpr char LifetimeExcelPetCount[] = "LIFETIME-ExcelPetCount";
inline constexpr char LifetimeGeneratorsBuilt[] = "LIFETIME-GeneratorsBuilt";
inline constexpr char LifetimeGoldEarned[] = "LIFETIME-GoldEarned";
inline constexpr char LifetimeGoldenMapPulls[] = "LIFETIME-GoldenMapPulls";
inline constexpr char LifetimeItemsCollected[] = "LIFETIME-ItemsCollected";
inline constexpr char LifetimeLTC[] = "LIFETIME-LTC";
inline constexpr char LifetimeLastEggGeneratedAtLTC[] = "LIFETIME-LastEggGeneratedAtLTC";
inline constexpr char LifetimeLastGoldShopOpenedAt[] = "LIFETIME-LastGoldShopOpenedAt";
inline constexpr char LifetimeLastLTCWeDidThreePerfectLaunchesInARow[] =
    "LIFETIME-LastLTCWeDidThreePerfectLaunchesInARow";
inline constexpr char LifetimeLastMilestoneWreck[] = "LIFETIME-LastMilestoneWreck";
inline constexpr char LifetimeMapsFound[] = "LIFETIME-MapsFound";
inline constexpr char LifetimeMostExpensiveUpgradePurchased[] = "LIFETIME-MostExpensiveUpgradePurchased";
inline constexpr char LifetimeMostGoldInBank[] = "LIFETIME-MostGoldInBank";
inline constexpr char LifetimeMostSpentOnLimitBreak[] = "LIFETIME-MostSpentOnLimitBreak";
// `DoPrestigeResets` adds 1 once the old count has been carried over. A fresh player has no entry
// for it yet.
inline constexpr char LifetimeOmnirasPerformed[] = "LIFETIME-OmnirasPerformed";
inline constexpr char LifetimePetArrivals[] = "LIFETIME-PetArrivals";
inline constexpr char LifetimePetFeedActions[] = "LIFETIME-PetFeedActions";
inline constexpr char LifetimePetLimitBreaks[] = "LIFETIME-PetLimitBreaks";
inline constexpr char LifetimePetMissionsCompleted[] = "LIFETIME-PetMissionsCompleted";
inline constexpr char LifetimePetPlayActions[] = "LIFETIME-PetPlayActions";
inline constexpr char LifetimePetTeamsDiscovered[] = "LIFETIME-PetTeamsDiscovered";
inline constexpr char LifetimePetVisits[] = "LIFETIME-PetVisits";
inline constexpr char LifetimePetsDiscovered[] = "LIFETIME-PetsDiscovered";
inline constexpr char LifetimePetsHatched[] = "LifetimePetsHatched";
inline constexpr char LifetimeProfileButtonUnlocked[] = "LIFETIME-ProfileButtonUnlocked";
inline constexpr char LifetimeRaraPulls[] = "LIFETIME-RaraPulls";
inline constexpr char LifetimeTotalPetLevels[] = "LIFETIME-TotalPetLevels";  // the most at one time
inline constexpr char LifetimeTriplePrizesGets[] = "LIFETIME-TriplePrizesGets";
inline constexpr char LiveshipValidated[] = "LiveshipValidated";
inline constexpr char NightwolfValidated[] = "NightwolfValidated";
inline constexpr char OnTheRocksValidated[] = "OnTheRocksValidated";
inline constexpr char OwnedUpgrade[] = "OwnedUpgrade";  // told, not stored: the card that was bought
inline constexpr char PetArrivals[] = "PetArrivals";
inline constexpr char PreventerValidated[] = "PreventerValidated";
// A run starts at 99 instead of 0, as if that many pulls had gone by since the last one.
inline constexpr char PullsSinceLastBoss[] = "PullsSinceLastBoss";
inline constexpr char RunsAtAL5[] = "RunsAtAL5";
inline constexpr char ShopVisitsThisOmnira[] = "ShopVisitsThisOmnira";
inline constexpr char TotalDistanceTravelled[] = "TotalDistanceTravelled";
// `Lifetime` makes the key of `LifetimeTotalPetLevels` from this, but by their notes the two hold
// different things: one adds up, the other is a peak. They are no pair like `EggsHatched` and
// `LifetimeEggsHatched`.
inline constexpr char TotalPetLevels[] = "TotalPetLevels";  // each that was gained
inline constexpr char TouchPowerUsed[] = "TouchPowerUsed";
inline constexpr char TrovesPulled[] = "TrovesPulled";
inline constexpr char UpgradesPurchased[] = "UpgradesPurchased";
inline constexpr char WreckDiscovered[] = "WreckDiscovered";

// These only follow the name of a biome or an item: "IcePulls". Some of those above can, too.
inline constexpr char BoxesOpenedInSingleTouch[] = "BoxesOpenedInSingleTouch";
// `ItemsCollected` and `LifetimeCoffeeBeansCollected` end with this word too, so the ending alone
// does not prove that an item's name stands before it.
inline constexpr char Collected[] = "Collected";
// `LifetimeRaraPulls` and `LifetimeGoldenMapPulls` have this ending as well.
inline constexpr char Pulls[] = "Pulls";
inline constexpr char ValueExtracted[] = "ValueExtracted";

// Compared letter by letter, with capitals and hyphen: "LIFETIME-CheevsClaimed" passes,
// "LifetimeCasts" and "CheevsClaimed" do not. Counters in existing saves carry this text, so
// changing it would cut them off at the next reset.
inline constexpr char LifetimePrefix[] = "LIFETIME-";

// The twin of a run's counter that goes on counting.
inline std::string Lifetime(std::string_view counter) {
  // The name becomes a `std::string` first, because an array of characters and a `string_view`
  // cannot be joined with a plus.
  return LifetimePrefix + std::string(counter);
}

}  // namespace omnira::Counters
