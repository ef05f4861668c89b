/*
 * Fills the tables whose content is written in code: the switchboards, the catalogue trees and the
 * pets' outfits. Switchboards and outfits are first collected in containers that the Database
 * owns, and their lookups then receive pointers into those. InitOutfits reads the pets and finds
 * wrecks by name, so both must be loaded before it runs.
 */
#include <stdexcept>

#include "foundation/definitions/Database.h"
#include "pets/records/CatalogTreeItemDefinition.h"
#include "pets/records/OutfitDefinition.h"
#include "pets/records/PetTemplate.h"
#include "upgrades/records/SwitchboardDefinition.h"

// Definitions that are no data but part of the game itself.
namespace omnira {

void Database::GenerateSwitchboardDefs() {
  // One row for each board: its header, the tag that all its options share, and the options with
  // their values. Options of a board differ only in the value they give to that tag.
  const struct {
    std::string Header, Tag;
    std::vector<std::pair<std::string, int>> Options;
  } boards[] = {
      {"Home Zoom Level", "HomeZoomLevelFlat", {{"Normal", 100}, {"Far", 110}, {"Furthest", 120}}},
      {"Combo Priority",
       "ComboPriorityFlat",
       {{"<style=GoldRate>Income</style>", 0},
        {"<font=qzBorder><size=90%><style=TouchPower>Touch Power</style></font>", 1},
        {"<font=qzBorder><size=90%><style=BuildSpeed>Build Speed</style></font>", 2},
        {"<style=Gold>Gold</style>", 3}}},
      {"Quick Feed", "QuickFeedActiveFlat", {{"Off", 0}, {"On", 1}}},
      {"Build Time Display", "ShowRealBuildTimeFlat", {{"Standard", 0}, {"Real World", 1}}},
      {"Quick Play", "QuickPlayActiveFlat", {{"Off", 0}, {"On", 1}}},
      {"Radozi Visit Frequency", "RadoziVisitFrequencyFlat", {{"Standard", 0}, {"More", -3}, {"Less", 6}}},
      {"Master Chest Frequency", "MasterChestFrequencyFlat", {{"Standard", 0}, {"More", -3}, {"Less", 6}}},
      {"Shop Animation Speed",
       "LauncherShopAnimationSpeedPercent",
       {{"Standard", 0}, {"Fast", 100}, {"Fastest", 200}}},
      {"Rerav Message Threshold",
       "ReravMessageThresholdFlat",
       {{"Any", 0}, {"Maybe", 1}, {"Yes", 2}, {"Never", 3}}},
      {"Quest Omnira Behaviour", "QuestPersistThroughOmniraFlat", {{"Reset", 0}, {"Persist", 1}}},
      {"Australia Mode", "AustraliaModeFlat", {{"Off", 0}, {"On", 1}}},
  };
  for (const auto& board : boards) {
    SwitchboardDefinition& definition = switchboards_.emplace_back();
    // The id is the board's place in the container, so Home Zoom Level gets 0 and Australia Mode
    // 10. A row put in the middle shifts the ids of all that follow. A second run would append the
    // boards again and add the earlier ids twice.
    definition.SwitchboardID = static_cast<int>(switchboards_.size()) - 1;
    definition.MainHeader = board.Header;
    for (const auto& [name, value] : board.Options) definition.MyOptions.push_back({name, board.Tag, value});
  }
  // Done in a pass of its own, once the container has stopped growing, because growth could move
  // the boards and leave the lookup with dangling pointers.
  for (const SwitchboardDefinition& board : switchboards_)
    SwitchboardTemplates.Add(board.SwitchboardID, &board);
}

// The furniture of each catalogue: column, row, name, and what has to be built before.
void Database::GenerateCatalogTreeDefs() {
  // Prerequisites are plain names and must match an entry's spelling exactly. They chain:
  // Cartography Table names Cushion and Ice Totem, and through them also needs Home Totem and
  // Pirate Totem. Names should stay unique across the catalogues too, as
  // GetCatalogTreeItemForFurniture returns the first match.
  CatalogTreeLookup.Add("Treehouse", {
                                         {0, 0, "Home Totem", {}},
                                         {0, 1, "Pirate Totem", {"Home Totem"}},
                                         {0, 3, "Ice Totem", {"Pirate Totem"}},
                                         {0, 5, "Museum Totem", {"Ice Totem"}},
                                         {0, 7, "Candy Totem", {"Museum Totem"}},
                                         {-3, 1, "Piggy Bank", {"Home Totem"}},
                                         {-3, 2, "Golden Idol", {"Piggy Bank"}},
                                         {3, 1, "Cushion", {"Home Totem"}},
                                         {3, 3, "Cartography Table", {"Cushion", "Ice Totem"}},
                                         {3, 6, "Oven", {"Cartography Table", "Museum Totem"}},
                                         {-3, 4, "Solar Panel", {"Ice Totem"}},
                                         {-3, 6, "Crystal Ball", {"Solar Panel"}},
                                         {-3, 8, "Hatchery", {"Crystal Ball"}},
                                     });
  // Everything grows from Weight Rack. Rainy Day Jar joins the three branches again, so every
  // other item here except Diamond Idol comes before it.
  CatalogTreeLookup.Add("Loft Conversion",
                        {
                            {0, 0, "Weight Rack", {}},
                            {-3, 2, "Magic Totem", {"Weight Rack"}},
                            {-3, 4, "Dungeon Totem", {"Magic Totem"}},
                            {-3, 6, "Forest Totem", {"Dungeon Totem"}},
                            {-3, 8, "Space Totem", {"Forest Totem"}},
                            {3, 1, "Fairy Lights", {"Weight Rack"}},
                            {3, 7, "Workbench", {"Fairy Lights"}},
                            {0, 2, "Radio", {"Weight Rack", "Magic Totem", "Fairy Lights"}},
                            {0, 4, "Punching Bag", {"Radio"}},
                            {0, 5, "Rowing Machine", {"Punching Bag"}},
                            {2, 3, "Diamond Idol", {"Radio"}},
                            {0, 8, "Rainy Day Jar", {"Space Totem", "Rowing Machine", "Workbench"}},
                        });
  // This tree has two starting points, Telescope and Hammock. Balloon and Platinum Idol need
  // something from both sides, and Desk does so by way of Balloon.
  CatalogTreeLookup.Add("Annexe", {
                                      {-2, 0, "Telescope", {}},
                                      {2, 0, "Hammock", {}},
                                      {-3, 1, "Library Totem", {"Telescope"}},
                                      {-3, 3, "Superhero Totem", {"Library Totem"}},
                                      {-3, 5, "Frontier Totem", {"Superhero Totem"}},
                                      {-3, 7, "Steampunk Totem", {"Frontier Totem"}},
                                      {0, 8, "Still", {"Steampunk Totem"}},
                                      {3, 1, "Soda Fountain", {"Hammock"}},
                                      {0, 2, "Balloon", {"Telescope", "Hammock"}},
                                      {0, 4, "Platinum Idol", {"Library Totem", "Soda Fountain"}},
                                      {3, 4, "Desk", {"Soda Fountain", "Balloon"}},
                                      {3, 6, "Writing Materials", {"Desk"}},
                                  });
  // All but Lucky Charm depend on Storage Boxes, directly or through others. Toolbox and Tesseract
  // stand in the same row as Storage Boxes though they need it, so the row alone doesn't tell the
  // order of building.
  CatalogTreeLookup.Add("Parapet", {
                                       {0, 0, "Lucky Charm", {}},
                                       {0, 2, "Storage Boxes", {"Lucky Charm"}},
                                       {0, 4, "Health Totem", {"Storage Boxes"}},
                                       {0, 5, "Medieval Totem", {"Health Totem"}},
                                       {0, 7, "Submarine Totem", {"Medieval Totem"}},
                                       {0, 9, "Desert Totem", {"Submarine Totem"}},
                                       {-3, 2, "Toolbox", {"Storage Boxes"}},
                                       {-3, 6, "Artwork", {"Toolbox"}},
                                       {3, 2, "Tesseract", {"Storage Boxes"}},
                                       {3, 7, "Lightning Rod", {"Tesseract"}},
                                   });
}

void Database::InitOutfits() {
  for (const auto& [name, pet] : PetLookup) {
    // Checked before anything is built from the name, since the outfit's icon is named after the
    // home wreck. The error gives both the pet and the wreck, so that the faulty record can be
    // found.
    if (!GetWreckByName(pet->HomeWreckName))
      throw std::invalid_argument("PetDefinitions \"" + name + "\": HomeWreckName: no wreck \"" +
                                  pet->HomeWreckName + '"');
    // The outfit's name begins with the pet's name and a space, which is what GetOutfitsForPet
    // searches for. The rig of the classic outfit is the pet's plain name.
    outfits_.push_back({.OutfitName = name + " Classic",
                        .PetBuddyRigName = name,
                        .HintSpriteName = "BiomeIcon_" + pet->HomeWreckName});
    // Only for pets that have the variant. The rig name has no space: a pet called Gaze would get
    // "Gaze Excel" with the rig "GazeExcel".
    if (pet->HasExcelVariant())
      outfits_.push_back({.OutfitName = name + " Excel",
                          .PetBuddyRigName = name + "Excel",
                          .HintSpriteName = "ExcelOutfitIcon"});
  }
  // A fixed list that isn't compared with PetLookup, so a renamed pet has to be changed here as
  // well. These outfits carry a special filter, and its text says "doubled" because the value is
  // 2: change both together.
  for (const std::string name : {"Egghog", "Gobble", "Wriggle", "Atlante", "Gaze", "Hardhat"})
    outfits_.push_back({.OutfitName = name + " Hoho",
                        .PetBuddyRigName = name + "Hoho",
                        .HintSpriteName = "BiomeIcon_Jingles",
                        .SpecialFilterText = "<style=Jingle>Jingle</style> gain is <i>doubled!</i>",
                        .SpecialFilterTag = "JingleValueMulti",
                        .SpecialFilterValue = 2});
  // The pointers are taken only after the last push_back, as a growing container could move the
  // outfits.
  for (const OutfitDefinition& outfit : outfits_) OutfitLookup.Set(outfit.OutfitName, &outfit);
}

}  // namespace omnira
