/*
 * Builds a graph of which building leads to which and logs it as text in the DOT language of
 * Graphviz. OnFirstRun collects names by tier in tierList_ and arrows in linkList_, first for the
 * tiers, then for the wrecks' generators, their combinations and the special buildings. RenderText
 * comes last, since it writes only what has been collected by then.
 */
#include "columns/dormant/TierGraphLogger.h"

#include <utility>

#include "columns/records/AugmentedWreckTemplate.h"
#include "columns/records/WreckTemplate.h"
#include "engine/scene/Log.h"
#include "foundation/Texts.h"
#include "foundation/definitions/Database.h"

namespace omnira {
namespace {

constexpr int FirstTier = 4, LastTier = 30;

// The stages of a generator, and how many tiers above its wreck each stands.
struct Stage {
  const char* Suffix;
  // Combined is added to the ID of the first wreck of three, not to each one's own.
  int Alone, Combined;
};
// A wreck with ID 2 has its generators at tiers 5, 7, 11 and 16. If it leads a group of three, the
// combined ones stand at 9, 11, 15 and 20.
constexpr Stage Stages[] = {{"", 3, 7}, {"Plus1", 5, 9}, {"Plus2", 9, 13}, {"Plus3", 14, 18}};

// A chain takes its suffixes from here by position, so it can have five tiers at most.
constexpr const char* BuildingStages[] = {"", "Plus", "Plus2", "Plus3", "Plus4"};

}  // namespace

void TierGraphLogger::OnFirstRun() {
  std::vector<const WreckTemplate*> wrecks;
  for (const auto& [id, wreck] : Database::Get()->AugmentedWrecks)
    if (wreck->BaseWreck->IsProperWreck) wrecks.push_back(wreck->BaseWreck);

  // Puts a T node into each tier, for RenderText to string together as a scale.
  for (int tier = FirstTier; tier <= LastTier; ++tier) AddAtTier(tier, "T" + PlainText(tier));
  for (const WreckTemplate* wreck : wrecks) AddGenerators(*wreck);
  // Threes in the order of the database. One or two left over at the end get no combined
  // generator: 8 wrecks make 2 groups.
  for (std::size_t first = 0; first + 3 <= wrecks.size(); first += 3)
    AddCombined(std::span(wrecks).subspan(first, 3));
  DoSpecials();
  RenderText();
}

void TierGraphLogger::AddAtTier(int tier, std::string name) {
  tierList_[tier].push_back(std::move(name));
}

void TierGraphLogger::AddLink(int tier, const std::string& from, const std::string& to) {
  linkList_[tier].push_back(from + "->" + to);
}

void TierGraphLogger::AddGenerators(const WreckTemplate& wreck) {
  const std::string name = wreck.WreckName + "Gen";
  const Stage* last = nullptr;
  for (const Stage& stage : Stages) {
    AddAtTier(wreck.WreckID + stage.Alone, name + stage.Suffix);
    // The arrow is filed under the tier it starts from. That only decides where its line stands in
    // the text, not where the graph draws it.
    if (last) AddLink(wreck.WreckID + last->Alone, name + last->Suffix, name + stage.Suffix);
    last = &stage;
  }
}

void TierGraphLogger::AddCombined(std::span<const WreckTemplate* const> three) {
  std::string name = "ComboGen";
  // The IDs make the name unique to its group: 1, 2 and 3 give ComboGen123.
  for (const WreckTemplate* wreck : three) name += PlainText(wreck->WreckID);
  const int base = three.front()->WreckID;
  const Stage* last = nullptr;
  for (const Stage& stage : Stages) {
    AddAtTier(base + stage.Combined, name + stage.Suffix);
    // Each stage is fed by the same stage of all three wrecks, and below also by the combined
    // stage before it.
    for (const WreckTemplate* wreck : three)
      AddLink(base + stage.Combined, wreck->WreckName + "Gen" + stage.Suffix, name + stage.Suffix);
    if (last) AddLink(base + last->Combined, name + last->Suffix, name + stage.Suffix);
    last = &stage;
  }
}

void TierGraphLogger::DoSpecials() {
  const auto addChain = [this](const std::string& name, std::vector<int> tiers) {
    for (std::size_t stage = 0; stage < tiers.size(); ++stage) {
      AddAtTier(tiers[stage], name + BuildingStages[stage]);
      if (stage + 1 < std::size(BuildingStages))
        AddLink(tiers[stage], name + BuildingStages[stage], name + BuildingStages[stage + 1]);
    }
  };
  addChain("HabModule", {4, 7, 14, 19, 27});
  addChain("Bank", {5, 8, 15, 20, 28});
  // Each stage comes from the same stage of both other buildings. Its own stages aren't linked to
  // each other, so addChain doesn't fit.
  for (std::size_t stage = 0; const int tier : {6, 9, 16, 21}) {
    const std::string suffix = BuildingStages[stage++];
    AddAtTier(tier, "StockExchange" + suffix);
    for (const char* source : {"HabModule", "Bank"}) AddLink(tier, source + suffix, "StockExchange" + suffix);
  }
  addChain("Resonator", {7, 10, 18, 25});
}

std::string TierGraphLogger::RenderText() const {
  std::string text = "digraph {\n\n";
  for (const auto& [tier, names] : tierList_) {
    // Graphviz sets the nodes of such a group on one level, here a tier with its T node.
    text += "{rank=same;";
    for (const std::string& name : names) text += name + ";";
    text += "}\n";
  }
  text += "\n\n\n";
  for (const auto& [tier, links] : linkList_) {
    for (const std::string& link : links) text += link + "\n";
    text += "\n\n";
  }
  text += "\n\n\nT" + PlainText(FirstTier);
  // The chain from T4 to T30 keeps the levels in order, even where no building links two of them.
  for (int tier = FirstTier + 1; tier <= LastTier; ++tier) text += "->T" + PlainText(tier);
  text += "\n\n}\n\n";
  Log::Info(text);
  return text;
}

}  // namespace omnira
