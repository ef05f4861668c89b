/*
 * Turns the raw data sets into the tables that the game looks things up in. Init takes over the
 * data, sorts three lists, indexes them, and then builds combos, triples, boxes and wrecks on top.
 * The tables hold plain pointers into the data and into the vectors made from it, so sorting comes
 * first and those vectors reserve their full size before anything points into them. Records wraps
 * most of these walks, so that an exception from a single record leaves with its data set and key
 * in front.
 */
#include "foundation/definitions/Database.h"

#include <algorithm>
#include <stdexcept>

#include "cast/records/AugmentedPullableTemplate.h"
#include "columns/records/AugmentedWreckTemplate.h"
#include "columns/records/WreckController.h"
#include "engine/scene/Log.h"
#include "foundation/definitions/DataSets.h"
#include "pets/records/CatalogTreeItemDefinition.h"
#include "pets/records/OutfitDefinition.h"
#include "upgrades/records/SwitchboardDefinition.h"

namespace omnira {

namespace {

// Goes through the records of a list. What is wrong with one names its data set and itself:
// Wrecks "Home": AllPullables: no box "HomeBux".
class Records {
 public:
  explicit Records(const DataSets& data) : data_(data) {}

  // The first record that fails ends the walk. The key serves only to name that record, so it may
  // differ from the one a table is indexed by.
  template <class Definition, class Key, class Step>
  void ForEach(std::vector<Definition>& list, Key Definition::* key, Step step) const {
    for (Definition& record : list) {
      try {
        step(record);
      } catch (const std::exception& error) {
        throw std::runtime_error(NameOf(&list) + " \"" + KeyText(record.*key) + "\": " + error.what());
      }
    }
  }
  template <class Definition, class Key>
  void Index(std::vector<Definition>& list, Key Definition::* key,
             Database::Lookup<Key, Definition>& table) const {
    // Stores the address of the record inside the list, not a copy; the table follows the list's
    // order.
    ForEach(list, key, [&](const Definition& record) { table.Add(record.*key, &record); });
  }
  // Here a later record replaces an earlier one.
  template <class Definition, class Key>
  void IndexLast(std::vector<Definition>& list, Key Definition::* key,
                 Database::Lookup<Key, Definition>& table) const {
    for (const Definition& record : list) table.Set(record.*key, &record);
  }
  template <class Definition, class Key>
  void Compile(std::vector<Definition>& list, Key Definition::* key) const {
    ForEach(list, key, [](Definition& record) { record.Compile(); });
  }

 private:
  std::string NameOf(const void* list) const {
    std::string found;
    DataSets::ForEach(data_, [&](const char* name, const auto& each) {
      // Compares addresses, since several lists have the same element type. It therefore works
      // only for lists that belong to this very data set; for a copy the name would be empty.
      if (&each == list) found = name;
    });
    return found;
  }

  const DataSets& data_;
};

// The recipes that the store makes itself are numbered from here on, for as long as the program runs.
constexpr int FirstTripleNumber = 10'001;
// Counts on from one store to the next: if the first makes 300 triples, 10001 to 10300, the next
// begins at 10301. A number thus stands for a triple only as long as its store lives.
int nextTripleNumber = FirstTripleNumber;

}  // namespace

// Defined here, where the record types are complete; the header only declares them, which isn't
// enough to destroy the vectors and the data set.
Database::Database() = default;
Database::~Database() = default;

void Database::Init() {
  Init(RefreshListCache());
}

DataSets Database::RefreshListCache() {
  return DataSets::Read();
}

void Database::Init(DataSets data) {
  // On the heap, the set keeps its address, and with it every record, for as long as the store
  // holds it.
  data_ = std::make_unique<DataSets>(std::move(data));
  // Sorting after indexing would leave the tables pointing at the wrong records. A stable sort
  // keeps the order of the data between equals.
  std::ranges::stable_sort(data_->Wrecks, {}, &WreckTemplate::StartDepth);
  std::ranges::stable_sort(data_->ExperienceLevels, {}, &ExperienceLevel::LevelNumber);
  std::ranges::stable_sort(data_->ExperienceBreakpoints, {}, &ExperienceBreakpoint::BreakpointID);
  IndexData();
  CompileCombos();
  DoAlgoTripleCreation();
  CompileBoxesAndWrecks();
  // The controller may be absent; where there is one, its chart is made once the wrecks are
  // compiled.
  if (const auto& wrecks = WreckController::Get()) wrecks->GenerateMasterChart();
  GenerateSwitchboardDefs();
  GenerateCatalogTreeDefs();
  InitOutfits();
}

void Database::IndexData() {
  DataSets& data = *data_;
  const Records records(data);
  records.Index(data.Wrecks, &WreckTemplate::WreckID, WreckTemplates);
  records.Index(data.LootItems, &LootItemTemplate::DisplayName, LootItemTemplates);
  records.Index(data.Pullables, &PullableTemplate::PullableName, PullableTemplates);
  records.Index(data.Upgrades, &UpgradeTemplate::UpgradeName, UpgradeTemplates);
  records.Index(data.TechnologyDefinitions, &UpgradeTemplate::UpgradeID, TechnologyTemplates);
  records.Index(data.DadozudazDefinitions, &UpgradeTemplate::UpgradeID, DadozudazTemplates);
  records.IndexLast(data.ResearchDefinitions, &UpgradeTemplate::UpgradeID, ResearchTemplates);
  records.IndexLast(data.SUFDefinitions, &UpgradeTemplate::UpgradeID, SUFTemplates);
  records.Index(data.FragmentCollections, &FragmentCollectionTemplate::FragmentCollectionName,
                FragmentCollectionTemplates);
  records.Index(data.Messages, &PulledMessageTemplate::MessageID, PullableMessages);
  records.Index(data.Jobs, &JobTemplate::JobFriendlyName, JobLookup);
  records.Index(data.PetDefinitions, &PetTemplate::PetName, PetLookup);
  records.Index(data.BuildingDefinitions, &BuildingTemplate::BuildingID, BuildingLookup);
  records.Index(data.Mods, &TreasureMapMod::ModName, TreasureMapModLookup);
  records.Index(data.PetFetchMissions, &PetFetchMissionTemplate::Descriptor, PetFetchMissionLookup);
  records.Index(data.PotionText, &PotionTemplate::PotionName, PotionTemplateLookup);
  records.Index(data.AdvancementLevelsText, &AdvancementLevelTemplate::AdvancementLevel, AdvancementLevels);
  records.Index(data.QualityText, &CatapultRank::Level, LauncherRanks);
  records.Index(data.ExperienceLevels, &ExperienceLevel::LevelNumber, ExperienceLevelLookup);
  records.Index(data.ExperienceBreakpoints, &ExperienceBreakpoint::BreakpointID, ExperienceBreakpointLookup);
  records.Index(data.OmniraCardText, &OmniraCardTemplate::CardName, OmniraCardLookup);
  records.Index(data.LoveProjectText, &LoveProjectTemplate::CardName, LoveProjectLookup);
  records.Index(data.FightbarIntermediateDefinitions, &FightbarIntermediateTemplate::IntermediateID,
                FightbarLookup);
  records.Index(data.FocusMods, &FocusMod::ModID, FocusModLookup);
  records.IndexLast(data.CheevoText, &CheevoTemplate::ID, CheevoLookup);
  records.IndexLast(data.PetTeamText, &PetTeamTemplate::TeamID, PetTeamLookup);
  records.IndexLast(data.PetGoalerDefinitions, &PetGoalerDefinition::GoalerDefinitionName, PetGoalerLookup);
  records.IndexLast(data.StattacoDefinitions, &StattacoDefinition::ID, StattacoLookup);
  // Holds the value itself, and for a repeated tier the last one.
  for (const auto& row : data.TierValueHelperText) TierValueHelperLookup.Set(row.Tier, row.MassageValue);

  // The tables above already point at these records; compiling changes them in place, so lookups
  // see the result.
  records.Compile(data.Upgrades, &UpgradeTemplate::UpgradeName);
  records.Compile(data.ResearchDefinitions, &UpgradeTemplate::UpgradeName);
  records.Compile(data.SUFDefinitions, &UpgradeTemplate::UpgradeName);
  records.Compile(data.FragmentCollections, &FragmentCollectionTemplate::FragmentCollectionName);
  records.Compile(data.Messages, &PulledMessageTemplate::MessageID);
  records.Compile(data.Jobs, &JobTemplate::JobFriendlyName);
}

void Database::CompileCombos() {
  const Records records(*data_);
  records.ForEach(data_->Combos, &ComboTemplate::ComboName, [&](ComboTemplate& combo) {
    // Combos and triples share the recipe tables under their tags, so their numbers must not meet:
    // 10000 passes, 10001 throws.
    if (combo.ComboID >= FirstTripleNumber) throw std::invalid_argument("ComboID: below 10001 expected");
    if (combo.ComboType < ComboTemplate::LumpSum || combo.ComboType > ComboTemplate::BuildSpeed)
      throw std::invalid_argument("ComboType: 0 to 3 expected");
    for (const std::string& name : combo.GetRequiredItems()) {
      // An unknown item doesn't stop the loading: it is logged and left out, and the combo goes on
      // with the items that were found.
      if (const LootItemTemplate* item = LootItemTemplates.Get(name))
        combo.CompiledContents.push_back(item);
      else
        Log::Error("Coulddny find " + name);
    }
    // Has to follow the loop, because the tags come from the compiled contents.
    FileUnderTags(combo, combo.ComboID);
    BasicComboLookup.Add(combo.ComboID, &combo);
    // The first combo of a name keeps it; later ones can still be found by their ID.
    if (!ComboLookupByName.Has(combo.ComboName)) ComboLookupByName.Add(combo.ComboName, &combo);
  });
}

// Three of the same item are a recipe too.
void Database::DoAlgoTripleCreation() {
  // The recipe tables get pointers to these elements. With room for one triple per item the vector
  // never moves them while it fills.
  triples_.reserve(data_->LootItems.size());
  const Records records(*data_);
  records.ForEach(data_->LootItems, &LootItemTemplate::DisplayName, [&](const LootItemTemplate& item) {
    if (item.Rarity < RarityClass::Common || item.Rarity > RarityClass::Relic)
      throw std::invalid_argument("Rarity: 1 to 5 expected");
    if (item.IdentityTags.empty()) throw std::invalid_argument("IdentityTags: a home wreck expected");
    // An item "Shell" gives "3-Shell". As 3 can't turn into a pointer, the braces mean a count and
    // a value: the same item three times.
    triples_.push_back({.ComboName = "3-" + item.DisplayName,
                        .ComboIdentityTags = item.IdentityTags,
                        .IsTriple = true,
                        .CompiledContents = {3, &item}});
    // The number is only the key under the tags; it isn't written into the record, and this step
    // adds triples neither to BasicComboLookup nor to ComboLookupByName.
    FileUnderTags(triples_.back(), nextTripleNumber++);
  });
}

// Files a recipe once under each tag that its items carry. Items often share tags: a triple meets
// each of its tags three times, and the check lets only the first through. A tag not seen before
// gets its table on the way.
void Database::FileUnderTags(const ComboTemplate& combo, int number) {
  for (const LootItemTemplate* item : combo.CompiledContents)
    for (const std::string& tag : item->IdentityTags)
      if (Recipes& recipes = combosForTag_[tag]; !recipes.Has(number)) recipes.Add(number, &combo);
}

void Database::CompileBoxesAndWrecks() {
  // Reserved for the same reason as the triples: AugmentedPullables points into this vector.
  boxes_.reserve(data_->Pullables.size());
  for (const PullableTemplate& pullable : data_->Pullables) {
    // Put in place first and compiled there, so that the table gets the address of the finished
    // box.
    boxes_.push_back({.BaseTemplate = &pullable});
    boxes_.back().Compile(false);
    AugmentedPullables.Add(pullable.PullableName, &boxes_.back());
  }

  // Boxes come before wrecks because a wreck refers to boxes by name, and an unknown one is an
  // error.
  wrecks_.reserve(data_->Wrecks.size());
  const Records records(*data_);
  records.ForEach(data_->Wrecks, &WreckTemplate::WreckName, [&](const WreckTemplate& wreck) {
    wrecks_.push_back({.BaseWreck = &wreck});
    wrecks_.back().Compile();
    AugmentedWrecks.Add(wreck.WreckID, &wrecks_.back());
    // By name the last wreck wins, while the table above goes by WreckID.
    wrecksByName_.Set(wreck.WreckName, &wrecks_.back());
  });
}

// Refreshes the boxes where they lie, so pointers handed out earlier stay good and show the new
// state. Before Init there are no boxes and nothing happens.
void Database::DoPostBattlefieldFilterAugments() {
  for (AugmentedPullableTemplate& box : boxes_) box.Refresh();
}

}  // namespace omnira
