/*
 * Checks that pictures can be found under the names that the game data and the rules use for them.
 * One test reads the definition files as raw JSON and looks up what stands in fields with a
 * telling name. The other takes the names listed below and those put together from a prefix, a
 * record's field and a suffix, using the tables of Data. Both rest on Pictures::Find, mostly
 * through ExpectPicture. A new naming pattern needs its own loop in the second test, because the
 * first sees whole names alone.
 */
#include <filesystem>
#include <fstream>
#include <nlohmann/json.hpp>

#include "columns/records/LootItemTemplate.h"
#include "columns/records/WreckTemplate.h"
#include "engine/store/Folders.h"
#include "engine/world/Pictures.h"
#include "foundation/definitions/DataTest.h"
#include "pets/records/CatalogTreeItemDefinition.h"
#include "pets/records/OutfitDefinition.h"
#include "pets/records/PetTemplate.h"
#include "upgrades/records/CatapultRank.h"

namespace omnira {
namespace {

// Those that the rules name themselves.
constexpr std::string_view NamesInCode[] = {"ArrowImage",
                                            "BackButton",
                                            "BasicTreasureMap",
                                            "BossChest",
                                            "BubbleSprite",
                                            "BuildupHelper",
                                            "CardBackBig",
                                            "CastButton",
                                            "CastButtonSpinner",
                                            "CharacterSelector",
                                            "ConstructionHoarding",
                                            "ContinueButton",
                                            "DepthMeter3",
                                            "DepthMeter4",
                                            "DiamondGenesis",
                                            "DustIcon",
                                            "EnergyIcon",
                                            "ExcelOutfitIcon",
                                            "FailHint",
                                            "FeatureLockedIcon",
                                            "FocusInventorySlot",
                                            "FullHeightScrollingHeader",
                                            "GemstoneBox1",
                                            "GoldCoinBooster",
                                            "GoldCoinIcon",
                                            "GoldGenesis",
                                            "GoldIcon",
                                            "GoldRateBooster",
                                            "HappyEyeSprite",
                                            "HiddenImage",
                                            "HighlighterImage",
                                            "HookType_Mystery",
                                            "Icon_Fossil",
                                            "IslandIcon",
                                            "JingleIcon",
                                            "LetterIconSS",
                                            "LifetimeCard",
                                            "LifetimeUniqueCard",
                                            "LockNotifier",
                                            "LoveIcon",
                                            "MessageInABottle",
                                            "MysteryBooster",
                                            "MysteryLineNode",
                                            "NoAuthorAvailable",
                                            "NotificationDot",
                                            "OmniraIcon",
                                            "PartyInvitation",
                                            "PlatinumGenesis",
                                            "Portrait_Rerav",
                                            "Portrait_Varazerod",
                                            "Portrait_Vevuri",
                                            "Portrait_Zazezu",
                                            "Portrait_Zazudevod",
                                            "Portrait_Zivodez",
                                            "Portrait_Zuridar",
                                            "Present",
                                            "Present2",
                                            "Present3",
                                            "PurchaseButton",
                                            "QuestIcon",
                                            "Radozi",
                                            "RadoziSitting",
                                            "RaraCard",
                                            "RopeTopperInnerClosed",
                                            "RopeTopperInnerOpen",
                                            "RopeTopperOuterClosed",
                                            "RopeTopperOuterOpen",
                                            "ShopButton",
                                            "SoldImage",
                                            "SonarIcon",
                                            "SonarTutorialHelper",
                                            "SpriteNotFound",
                                            "TickButton",
                                            "TickIcon",
                                            "TicketIcon",
                                            "TicketMachine",
                                            "TouchPowerIcon",
                                            "Treasure_ArcLamp",
                                            "Treasure_Chronograph",
                                            "Treasure_Clock",
                                            "Treasure_CoffeeBean",
                                            "Treasure_Cutlass",
                                            "Treasure_DNA",
                                            "Treasure_GardenEgg",
                                            "Treasure_Goldshop",
                                            "Treasure_HomeEgg",
                                            "Treasure_LightningBolt",
                                            "Treasure_Magnifier",
                                            "Treasure_MysteryHook",
                                            "Treasure_Nebula",
                                            "Treasure_PerkSpecial",
                                            "Treasure_Robot",
                                            "Treasure_Sarcophagus",
                                            "Treasure_SpecialGoldenMap",
                                            "Treasure_Sprinkles",
                                            "Treasure_Telescope",
                                            "Treasure_Trinket",
                                            "Treasure_Warhammer",
                                            "Treasure_WorkoutMix",
                                            "Treasure_YellowPotion",
                                            "UpgradeCard",
                                            "UpgradeIcon",
                                            "UpgradePipLit",
                                            "UpgradePipUnlit",
                                            "VeryTallUIBackNoHeader"};

// Find's result is used as a yes or no, and the name is printed because a bare false would not
// tell which picture is missing. EXPECT lets the calling loop go on, so one run can list many
// missing names.
void ExpectPicture(const std::string& name) {
  EXPECT_TRUE(Pictures::Find(name)) << name;
}

}  // namespace

using PictureNamesTest = DataTest;

// Reading the files rather than the tables of Data covers a new file or field without a change
// here. Subfolders are searched too, and fields are looked at one level deep, directly in each
// record. A missing definitions folder makes the iterator throw, which fails the test.
TEST_F(PictureNamesTest, EveryPictureThatTheDataNamesExists) {
  for (const auto& entry : std::filesystem::recursive_directory_iterator(Folders::Data() + "/definitions")) {
    if (entry.path().extension() != ".json") continue;
    std::ifstream file(entry.path());
    // Malformed JSON throws here and fails the test instead of passing the file over. The loop
    // below takes the elements of a list, or the values if the file holds an object.
    const auto records = nlohmann::json::parse(file);
    for (const auto& record : records) {
      for (const auto& [field, value] : record.items()) {
        // Either word may stand anywhere in the field name, but with this capital letter:
        // HintSpriteName counts, a field with a lower-case icon does not. A field so named must
        // hold a string, since the value is converted for ExpectPicture and a number or null would
        // throw.
        const bool namesPicture = field.find("Sprite") != field.npos || field.find("Icon") != field.npos;
        // What is drawn as a totem has its pictures by level.
        if (namesPicture && value != "TotemSpecial") ExpectPicture(value);
      }
    }
  }
}

// Each loop repeats how one kind of name is built, so its prefix, order of parts and suffix have
// to change together with the rules that use the pattern.
TEST_F(PictureNamesTest, EveryPictureThatIsNamedByAPatternExists) {
  // The conversion is spelled out because a string_view does not turn into a std::string by
  // itself.
  for (const std::string_view name : NamesInCode) ExpectPicture(std::string(name));
  // WreckName goes in as it stands, so renaming a wreck calls for a picture under the new name.
  for (const auto& [id, wreck] : Data.WreckTemplates) ExpectPicture("BiomeIcon_" + wreck->WreckName);
  // These share the wrecks' prefix but are listed by hand. The loop variable is a std::string
  // because two plain character pointers cannot be joined with a plus; the lists further down do
  // the same.
  for (const std::string special : {"Coin", "Gem", "Fossil", "Rara", "Jingles"})
    ExpectPicture("BiomeIcon_" + special);

  // The second picture is asked for only where the pet says it has the variant. A PetSpriteName of
  // "Mole" would need "MoleExcel".
  for (const auto& [name, pet] : Data.PetLookup)
    if (pet->HasExcelVariant()) ExpectPicture(pet->PetSpriteName + "Excel");
  for (const auto& [name, outfit] : Data.OutfitLookup) {
    // The figure is found by the rig name and not by the outfit's own, so outfits with the same
    // rig share one figure.
    const Picture* figure = Pictures::Find("Pet_" + outfit->PetBuddyRigName);
    // Has to stay fatal, because the next line reads through the pointer, which is null if nothing
    // was found. A failure here ends the whole test and leaves the later patterns unchecked.
    ASSERT_TRUE(figure) << name;
    // A picture alone is not enough for a figure: it must also carry a mark with exactly this
    // name.
    EXPECT_TRUE(figure->Marks.contains("Eyes")) << name;
    ExpectPicture(outfit->HintSpriteName);
    // The space belongs to the ending, so a key must have Hoho as a separate last word. Such
    // outfits need this hint, named after the rig, on top of their HintSpriteName.
    if (name.ends_with(" Hoho")) ExpectPicture("Skinhint_" + outfit->PetBuddyRigName);
  }
  // An eligible item needs four pictures, one for each metal. A SpriteName of "Comb" leads to
  // "Comb-BronzeTrinket" and so on up to "Comb-PlatinumTrinket".
  for (const auto& [name, item] : Data.LootItemTemplates) {
    if (!item->EligibleForTrinket) continue;
    for (const std::string metal : {"Bronze", "Silver", "Gold", "Platinum"})
      ExpectPicture(item->SpriteName + "-" + metal + "Trinket");
  }

  // The key of the tree completes the name, so a new tree needs a picture even before its items
  // matter.
  for (const auto& [name, items] : Data.CatalogTreeLookup) ExpectPicture("Treasure_Catalog" + name);
  // Five slots times three varieties make fifteen pictures, from Treasure_HeartCrystal to
  // Treasure_PrismaticCharm.
  for (const std::string slot : {"Heart", "Action", "Soul", "Mind", "Prismatic"})
    for (const std::string variety : {"Crystal", "Rune", "Charm"})
      ExpectPicture("Treasure_" + slot + variety);
  for (const std::string soda : {"Yellow", "Pink", "Green", "Purple", "Olive", "Gold"})
    ExpectPicture("Soda_" + soda);
  // Five levels share a star, as the whole-number division rounds down: levels 1 to 5 give 1 and
  // level 6 gives 10 / 5 = 2. Level 0 gives 4 / 5 = 0, so a picture for Rank0 is needed as well.
  for (const auto& [level, rank] : Data.LauncherRanks)
    ExpectPicture("CastQualityStar-Rank" + std::to_string((level + 4) / 5));
  // The first test passes over TotemSpecial, so the numbered totem pictures are checked here, from
  // BaseTotem1 to BaseTotem5.
  for (int level = 1; level <= 5; ++level) ExpectPicture("BaseTotem" + std::to_string(level));
}

}  // namespace omnira
