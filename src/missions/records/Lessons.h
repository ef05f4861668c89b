/*
 * Gives the lesson and tip ids one spelling, so that code which records an id and code which asks
 * for it agree. The name of a constant may change freely, but its text may not: a save that holds
 * the old text would no longer match. The entries stand in byte order of their names, capitals
 * before small letters, which puts LTTwo ahead of LetsTryAgain.
 */
#pragma once

// The ids of the lessons and tips that more than one place knows, as the save remembers them.
namespace omnira::Lessons {

// The text differs from the name here, so a search through saved data has to look for "Idol6".
inline constexpr char BlessingExplain[] = "Idol6";
inline constexpr char CastAgain[] = "T4";
inline constexpr char CatalogExplain[] = "CatalogExplain";
inline constexpr char CattenballAgain[] = "CattenballAgain";
inline constexpr char CheevsFYI[] = "CheevsFYI";
inline constexpr char ChooseAHook[] = "T5";
inline constexpr char ComboExplain[] = "ComboExplain";
inline constexpr char ComboExplain2[] = "ComboExplain2";
inline constexpr char CompletedFirstPetInspection[] = "CompletedFirstPetInspection";
inline constexpr char DoneCattenballInspection[] = "DoneCattenballInspection";
inline constexpr char DoneFirstGoalerInspection[] = "DoneFirstGoalerInspection";
inline constexpr char DontBalk[] = "DontBalk";
inline constexpr char DontMiss[] = "DontMiss";
inline constexpr char DropperExplain[] = "DropperExplain";
inline constexpr char EgghogAgain[] = "EgghogAgain";
inline constexpr char EnchantReminder[] = "EnchantReminder";
inline constexpr char EnchantmentsFYI[] = "EnchantmentsFYI";
inline constexpr char EpicHook[] = "T6";
inline constexpr char FavouritePetExplain[] = "FavouritePetExplain";
inline constexpr char FavouritePetSelectExplain[] = "FavouritePetSelectExplain";
inline constexpr char FirstBuildingLockout[] = "FirstBuildingLockout";
inline constexpr char ForgeExplain[] = "Idol5";  // its last page
inline constexpr char GraduationFail[] = "GraduationFail";
inline constexpr char HowToOpenTicketMachine[] = "HowToOpenTicketMachine";
inline constexpr char IdolIntroduction[] = "IdolIntroduction";
inline constexpr char LTTwo[] = "LTTwo";
inline constexpr char LetsTryAgain[] = "LetsTryAgain";
inline constexpr char LimitBreakExplain[] = "LimitBreakExplain";
inline constexpr char OnlyTapOnce[] = "OnlyTapOnce";
inline constexpr char SecondGraduationFail[] = "SecondGraduationFail";
inline constexpr char SpendOnUpgrades[] = "T2";
// The five tips share the prefix "PROTIP-", which keeps their texts apart from those of the
// lessons.
inline constexpr char TipGoHome[] = "PROTIP-GoHome";
inline constexpr char TipMultitouch[] = "PROTIP-Multitouch";
inline constexpr char TipSweeper[] = "PROTIP-Sweeper";
inline constexpr char TipTrailCollector[] = "PROTIP-TrailCollector";
inline constexpr char TipWanderspawn[] = "PROTIP-Wanderspawn";
inline constexpr char TotemGet[] = "TotemGet";
inline constexpr char TreehouseExplain[] = "TreehouseExplain";
inline constexpr char UpgradeQuality[] = "T3";
inline constexpr char WaitForBuild[] = "WaitForBuild";
// T1 to T6 are spread over this list by name: T2 is SpendOnUpgrades, T3 UpgradeQuality, T4
// CastAgain, T5 ChooseAHook and T6 EpicHook. A new id must not reuse any of them.
inline constexpr char Welcome[] = "T1";

}  // namespace omnira::Lessons
