/*
 * Turns a flat table of boxes into nested hints: a pull holds casts, a cast holds boxes, a box
 * holds loot. CreatePullableSchedule has to run before GetPullHint can find any of these pulls by
 * name.
 */
#include "missions/dormant/TutorialScheduler.h"

#include "cast/records/AugmentedPullableTemplate.h"
#include "foundation/definitions/Database.h"

namespace omnira {

namespace {

struct ScriptedBox {
  std::string_view Pull;
  std::size_t Cast;
  std::string_view Kind;
  std::string_view Items[3];
};
constexpr ScriptedBox Schedule[] = {
    {"Pull1", 1, "PirateBox", {"Bandana", "Eyepatch", "Bandana"}},
    {"Pull1", 1, "PirateBarrel", {"CannonBall", "Cutlass"}},
    {"Pull1", 2, "PirateBarrel", {"Powder", "Cutlass"}},
    {"Pull1", 2, "PirateBarrel", {"Flag", "Goblet"}},
    {"Pull2", 1, "PirateBox", {"Anchor", "Eyepatch", "Necklace"}},
    {"Pull2", 1, "PirateBarrel", {"Telescope"}},
    {"Pull2", 2, "PirateBox", {"Anchor", "Cutlass", "Rapier"}},
    {"Pull2", 2, "PirateBarrel", {"Lantern", "Necklace"}},
    {"Pull2", 2, "PirateBox", {"Powder", "Rapier"}},
    {"Pull3a", 1, "PirateBox", {"Flag", "Eyepatch", "Musket"}},
    {"Pull3a", 1, "PirateBox", {"Pegleg", "Telescope", "Telescope"}},
    {"Pull3a", 2, "PirateBarrel", {"Lantern", "Bandana"}},
    {"Pull3a", 2, "PirateBarrel", {"Powder"}},
    {"Pull3a", 3, "PirateBarrel", {"Anchor", "Pegleg"}},
    {"Pull3b", 1, "IceBox", {"Frozen Teardrop"}},
    {"Pull3b", 1, "IceBox", {"Hat", "Gloves", "Hot Chocolate"}},
    {"Pull3b", 2, "IceBox", {"Ice Cube", "Ski Boots"}},
    {"Pull3b", 3, "IceBox", {"Hail", "Ice Cube"}},
    {"Pull4a", 1, "IceBox", {"Hail", "Hat", "Hot Chocolate"}},
    {"Pull4a", 1, "IceBox", {"Gloves", "Ice Cream"}},
    {"Pull4a", 2, "IceBox", {"Ice Cream", "Hail", "Home Egg"}},
    {"Pull4a", 3, "IceBox", {"Hot Chocolate", "Ice Cream"}},
    {"Pull5b", 1, "MuseumBox", {"Hail", "Hat", "Hot Chocolate"}},
    {"Pull5b", 1, "MuseumBox", {"Gloves", "Ice Cream"}},
    {"Pull5b", 2, "MuseumBox", {"Ice Cream", "Hail", "Home Egg"}},
};

std::shared_ptr<TutorialPullHint> BuildPull(std::string_view name) {
  auto pull = std::make_shared<TutorialPullHint>();
  for (const ScriptedBox& row : Schedule) {
    if (row.Pull != name) continue;
    // Rows of a pull must stand in cast order without gaps, since a cast is opened when its number
    // exceeds the count so far. Pull1 has casts 1, 1, 2, 2: the first and third rows add a node,
    // the others join the last one.
    TutorialNode& cast = pull->Nodes.size() < row.Cast ? pull->AddNode() : pull->Nodes.back();
    HintedPullable& box = cast.AddPullable(TutorialScheduler::GetPT(row.Kind));
    for (const std::string_view item : row.Items)
      if (!item.empty()) box.AddLootItem(item);
  }
  return pull;
}

}  // namespace

TutorialScheduler* TutorialScheduler::Get() {
  // Made on the first request, then looked up again through the base class, whose Get this one
  // hides.
  if (!Manager::Get()) SceneObject::Create("TutorialScheduler").Add<TutorialScheduler>();
  return Manager::Get().Get();
}

const AugmentedPullableTemplate& TutorialScheduler::GetPT(std::string_view pullableName) {
  return Database::Get()->GetPullableByName(pullableName);
}

void TutorialScheduler::CreatePullableSchedule() {
  for (const char* name : {"Pull1", "Pull2", "Pull3a", "Pull3b", "Pull4a", "Pull5b"})
    PullHints.Set(name, BuildPull(name));
  // Has to follow the loop, or there would be no Pull4a to find. Both names then share one object,
  // so a change through either shows in both.
  PullHints.Set("Pull4b", GetPullHint("Pull4a"));
  // Built anew from the same rows, so Pull5a can change without touching Pull4a.
  PullHints.Set("Pull5a", BuildPull("Pull4a"));
}

}  // namespace omnira
