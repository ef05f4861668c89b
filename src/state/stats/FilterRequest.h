/*
 * Numbers everything that the stat engine can compute, and declares the translation between these
 * numbers and their names. The numbers run from 0 without gaps, which the table of names relies
 * on, since it is built by counting up to FilterRequestCount. The spelling of an enumerator is its
 * name at run time, so renaming one also changes which tags and lookups it matches.
 */
#pragma once

#include <optional>
#include <string_view>

namespace omnira {

// What the stat engine can be asked for. The names are part of the data: a request's stat tags begin with its
// name, and a biome's requests are found by the biome's.
// clang-format off
enum class FilterRequest : int {
  // LauncherDistance has to stay first: a static_assert beside the table of names checks it.
  LauncherDistance, LauncherDistanceWithOnlyPersistentBonuses,
  // Some names begin with the whole of another, as here with LauncherDistance. A request is
  // therefore identified by its full name, and a matching beginning is not enough.
  LauncherDistanceIncludingEphemeralButNotSkillBonuses, LauncherFlightSpeed,
  LauncherFlightWithOnlyPersistentBonuses, LauncherFlightIncludingEphemeralButNotSkillBonuses,
  LauncherPullSpeed, LauncherPullWithOnlyPersistentBonuses,
  LauncherPullIncludingEphemeralButNotSkillBonuses, RetractSpeed, UndiscoveredPetChance,
  // LauncherHybrid and ComboEffect are also reached through text, as in "LauncherHybridPercent"
  // and "ComboEffectFlat". The compiler does not notice when such a text no longer fits the name
  // here.
  FocusRadoziDiscount, LauncherHybrid, DropperTTL, DropperAutoCollect, BonusOmniraPointChance, ComboEffect,
  LauncherDistanceCap, BonusUnrolledPullables, BonusUnrolledPullableChance, BankRate, TroveIdentifyChance,
  FavouritePetSlots, PetBonusCapacity, PetAbsentGeneration, RaraRerolls, TouchPowerPerTimesOmniraed,
  // The general tags of PetGenerationSpeed are shared by the pets, each of which adds a percentage
  // for its home wreck.
  EnchantmentGain, EnchantmentDiscount, DropperPrestigeHeadstart, PetGenerationSpeed, OmniraGainBoost,
  MapSlots, CatalogCost, GenericUpgradeCost, LauncherPowerUpgradeCost, LauncherFlightUpgradeCost,
  // GenericBoxValue is asked for with a base of 1 and multiplies the value of items from boxes.
  LauncherPullUpgradeCost, GenericBoxValue, PetVisitTime, GenericItemValue, EchoingTouchInterval,
  GenericWFHCoefficent, FastcastChance, LegendaryPotionsEnabled, PotionDuration, DoubleUpChance,
  // GenericValuePerExcelPet is a percentage for each Excel pet: 3 with 20 pets raises values by 60
  // percent.
  TripleUpChance, GenericValuePerExcelPet, OverchargerEnabled, OverchargeSlots, OverchargeMultiplierEffect,
  OverchargeDiscount, OverchargerFreeChance, OverchargerOmniraBuffEnabled, PowerChargeInterval,
  CatalogBuildSpeed, CatalogSkipThreshold, CatalogFreeChance, BuildSpeedHybrids, CoinAutoclick,
  // The three SecondsGain requests are counted in seconds of the pets' income and set a minimum
  // for items of their tribe that come from boxes.
  GemAutoclick, FossilAutoclick, CoinSecondsGain, GemSecondsGain, FossilSecondsGain, TroveSize,
  GraduationAutotapInterval, GraduationDoubleChance, GraduationTripleChance, OmniraPointCost,
  OnTheRocksUnlocked, PreventerUnlocked, ISSUnlocked, AmbrosiaUnlocked, LiveshipUnlocked,
  NightwolfUnlocked, SixDOFUnlocked, DadozudazUnlocked, TechnoRateReduction, LoveProjectCost,
  // BiomeBoxMultiEnabled is a switch: with 0 the biome's factor for boxes stays at 1.
  BiomeBoxMultiEnabled, PetPassiveLoveGain, PetPetLoveGain, PetPlayLoveGain, PetFeedLoveGain,
  // TechIncomeMultiplier is used as a percentage and not as a factor: 25 means 25 percent more,
  // added to the milestone boosts.
  FoodSpawnWeightMulti, ToySpawnWeightMulti, TechIncomeMultiplier, JumpsPerPet, TouchPower, BoxHP,
  MultihitChance, SweeperChance, YellowCritChance, RedCritChance, PurpleCritChance, BoxHPOverride,
  CanHoldToPurchaseLauncher, CanHoldToPurchaseEnchantments, CanHoldToPurchaseDroppers, CanAutoLimitBreak,
  GumdropBuildRate, BubbleFrenzyEnabled, CritMulti, YellowCritUpgradeChance, RedCritUpgradeChance,
  GeneratorOutput, GoldenTicketDoubleChance, GoldenTicketTripleChance, RecoveriesPerBuildClick,
  FeedEnabled, PlayEnabled, BlitzChance, ReravButtonEnabled, StatButtonEnabled, BonusGuts,
  BonusWrecksInMapColumn, PetEggsAddedToOccupant, GemAddedToAllBoxes, CoinAddedToAllBoxes,
  FossilAddedToAllBoxes, PetMissionReward, MailboxReward, MasterChestPower, CommonItemRejectChance,
  ExtraItemChance, BubbleSpecialGenerationChance, MaxAwayTime, GoldHeadStart, IslandConversionFactor,
  ShineChance, GeneratorRecovery, VictoryRushDuration, ClinkAccuracyEnabled, ScannerEnabled, MapsEnabled,
  AttackDamagePerIslandLevel, AttackDamagePerComboDiscovered, AttackDamagePerBoxOpened, DoubleTouchChance,
  TripleTouchChance, FiveTouchChance, TwelveTouchChance, OccupantRarityFloor, BubbleTimer, ReportCardBonus,
  // The IncomeBoost requests are percentages for each thing counted. They are added together
  // before they are applied.
  GraduationDropperAmount, IncomeBoostPerAchievement, IncomeBoostPerOmniraUpgrade, IncomeBoostPerDropper,
  IncomeBoostPerBoxOpened, LimitBreakDiscount, MachineTicketBoost, LauncherShopRerolls, ClutchChance,
  CoinClutchChance, GemClutchChance, FossilClutchChance, WiredChance, WiredTime, PerfectFeverValue,
  HatchFeverValue, HatchFeverTime, LimitFeverValue, LimitFeverTime, TicketFeverValue, TicketFeverTime,
  LootItemTicketGain, SuperUpgradeChance, RainbowTrailForPerfectCastsEnabled, RuneFreeModChance,
  CharmFreeModChance, CrystalFreeModChance, InstabuildChance, OpenUpMultiplier, EnchantmentFreeChance,
  TroveYSizePerfectConditionalAmount, TroveContentsBuffChance, TroveRarityBuffChance, TroveSizeBuffChance,
  RadoziFoodOfferChance, RadoziToyOfferChance, RadoziTicketBonus, StartJumps, RadoziStackSizeBuff,
  SacrificeBonus, ForgeDiscount, FocusDoubleDustChance, FocusFindChance, FocusQualityTierUpChance,
  // GeneratorOutputPerExcelPet accepts two scales: from 1 upwards it is a percentage for each pet,
  // and below 1 it is multiplied by 50 first.
  PartyDropperMultiplier, GeneratorOutputPerExcelPet, LaunchSpeedBoostPerPet, CommonItemFromBoxValue,
  // The FromBoxValue requests work on the running value of an item of their rarity, not on a base
  // of their own.
  UncommonItemFromBoxValue, RareItemFromBoxValue, EggFocusBonusChance, ToyFoodBonusChance,
  OopsAllCoffeeBeansChance, FavouritePetCooldownDivider, ComboRetainAmount, ForceSuper,
  // The spelling counts even for aaaa: it is what NameOf returns and what FilterRequestNamed
  // finds.
  FocusInventorySlots, Quickclaim, IdolSmite, PartyVolume, aaaa, GemRainbowTrail, StrangePoints,
  FuturePoints, UnusualPoints, SodaEffect, ShatterAvoid, TicketForSuccessfulLaunch, IdolBlessingBonusFlat,
  BubbleFrenzyChance, WhiteTouchModifier, YellowTouchModifier, RedTouchModifier, PurpleTouchModifier,
  TouchGoldCostFactor, OutfitterEnabled,

  // The levels of each biome's boxes.
  HomeBoxLevel, PirateBoxLevel, IceBoxLevel, MuseumBoxLevel, CandyBoxLevel, MagicBoxLevel, DungeonBoxLevel,
  // Each name is the biome followed by BoxLevel, so a new biome needs the same pattern here to be
  // found by name.
  ForestBoxLevel, SpaceBoxLevel, LibraryBoxLevel, SuperheroBoxLevel, FrontierBoxLevel, SteampunkBoxLevel,
  HealthBoxLevel, MedievalBoxLevel, SubmarineBoxLevel, DesertBoxLevel, TombBoxLevel, ModernBoxLevel,
  KitchenBoxLevel, GameBoxLevel, GardenBoxLevel, MiningBoxLevel, ActivityBoxLevel, CoinBoxLevel,
  GemBoxLevel, FossilBoxLevel,

  MasterTrailEnabled, TrailBoxEnabled, TrailBonusTime, TrailOmniraPersist, AccumulatorCarryOverProportion,
  AccumulatorCarryOverCap,

  // The levels of each biome's generators.
  HomeDropperLevel, PirateDropperLevel, IceDropperLevel, MuseumDropperLevel, CandyDropperLevel,
  // The same pattern with DropperLevel, in the same order as the box levels.
  MagicDropperLevel, DungeonDropperLevel, ForestDropperLevel, SpaceDropperLevel, LibraryDropperLevel,
  SuperheroDropperLevel, FrontierDropperLevel, SteampunkDropperLevel, HealthDropperLevel,
  MedievalDropperLevel, SubmarineDropperLevel, DesertDropperLevel, TombDropperLevel, ModernDropperLevel,
  KitchenDropperLevel, GameDropperLevel, GardenDropperLevel, MiningDropperLevel, ActivityDropperLevel,
  CoinDropperLevel, GemDropperLevel, FossilDropperLevel,

  // More nodes of a biome in each column.
  HomeSeekAdditionalWrecks, PirateSeekAdditionalWrecks, IceSeekAdditionalWrecks,
  MuseumSeekAdditionalWrecks, CandySeekAdditionalWrecks, MagicSeekAdditionalWrecks,
  DungeonSeekAdditionalWrecks, ForestSeekAdditionalWrecks, SpaceSeekAdditionalWrecks,
  LibrarySeekAdditionalWrecks, SuperheroSeekAdditionalWrecks, FrontierSeekAdditionalWrecks,
  SteampunkSeekAdditionalWrecks, HealthSeekAdditionalWrecks, MedievalSeekAdditionalWrecks,
  SubmarineSeekAdditionalWrecks, DesertSeekAdditionalWrecks, TombSeekAdditionalWrecks,
  ModernSeekAdditionalWrecks, KitchenSeekAdditionalWrecks, GameSeekAdditionalWrecks,
  GardenSeekAdditionalWrecks, MiningSeekAdditionalWrecks, ActivitySeekAdditionalWrecks,
  // Gem stands before Coin here, unlike in the two groups above. A fixed distance between the
  // groups would mix up these two, so go by the name and not by the number.
  GemSeekAdditionalWrecks, CoinSeekAdditionalWrecks, FossilSeekAdditionalWrecks,

  // The wrecks behind the last biome.
  KitchenPlusBoxLevel, KitchenPlusDropperLevel, KitchenPlusSeekAdditionalWrecks,
  // These are grouped by wreck and not by kind, three requests to each. The first group has no
  // number and the next is 2, so there is no KitchenPlus1.
  KitchenPlus2BoxLevel, KitchenPlus2DropperLevel, KitchenPlus2SeekAdditionalWrecks,
  KitchenPlus3BoxLevel, KitchenPlus3DropperLevel, KitchenPlus3SeekAdditionalWrecks,
  KitchenPlus4BoxLevel, KitchenPlus4DropperLevel, KitchenPlus4SeekAdditionalWrecks,
  KitchenPlus5BoxLevel, KitchenPlus5DropperLevel, KitchenPlus5SeekAdditionalWrecks,
  KitchenPlus6BoxLevel, KitchenPlus6DropperLevel, KitchenPlus6SeekAdditionalWrecks,
  KitchenPlus7BoxLevel, KitchenPlus7DropperLevel, KitchenPlus7SeekAdditionalWrecks,
  KitchenPlus8BoxLevel, KitchenPlus8DropperLevel, KitchenPlus8SeekAdditionalWrecks,
  KitchenPlus9BoxLevel, KitchenPlus9DropperLevel, KitchenPlus9SeekAdditionalWrecks,
  KitchenPlus10BoxLevel, KitchenPlus10DropperLevel, KitchenPlus10SeekAdditionalWrecks,
  KitchenPlus11BoxLevel, KitchenPlus11DropperLevel, KitchenPlus11SeekAdditionalWrecks,
  KitchenPlus12BoxLevel, KitchenPlus12DropperLevel, KitchenPlus12SeekAdditionalWrecks,
  KitchenPlus13BoxLevel, KitchenPlus13DropperLevel, KitchenPlus13SeekAdditionalWrecks,
  KitchenPlus14BoxLevel, KitchenPlus14DropperLevel, KitchenPlus14SeekAdditionalWrecks,
  KitchenPlus15BoxLevel, KitchenPlus15DropperLevel, KitchenPlus15SeekAdditionalWrecks,
  KitchenPlus16BoxLevel, KitchenPlus16DropperLevel, KitchenPlus16SeekAdditionalWrecks,
  KitchenPlus17BoxLevel, KitchenPlus17DropperLevel, KitchenPlus17SeekAdditionalWrecks,
  KitchenPlus18BoxLevel, KitchenPlus18DropperLevel, KitchenPlus18SeekAdditionalWrecks,
  KitchenPlus19BoxLevel, KitchenPlus19DropperLevel, KitchenPlus19SeekAdditionalWrecks,
  KitchenPlus20BoxLevel, KitchenPlus20DropperLevel, KitchenPlus20SeekAdditionalWrecks,

  // Jingles has the same three requests as a biome, followed by some of its own.
  JinglesBoxLevel, JinglesDropperLevel, JinglesSeekAdditionalWrecks, JingleValue, PassiveJingleGeneration,
  // BronzeTrinketChance has to stay last, because FilterRequestCount is derived from it. A request
  // placed behind it would be missing from the table: NameOf would throw for it and
  // FilterRequestNamed would not find it.
  BronzeTrinketChance
};
// clang-format on
inline constexpr int FilterRequestCount = static_cast<int>(FilterRequest::BronzeTrinketChance) + 1;

// The view points into text that lives as long as the program. A number outside the enumeration
// throws.
std::string_view NameOf(FilterRequest request);
// None where there is no such request.
std::optional<FilterRequest> FilterRequestNamed(std::string_view name);

}  // namespace omnira
