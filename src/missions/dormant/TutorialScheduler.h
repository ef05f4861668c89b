#pragma once

#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/scene/Manager.h"
#include "engine/store/OrderedMap.h"
#include "foundation/Prelude.h"
#include "missions/records/TutorialNode.h"

namespace omnira {

struct TreasureMap;

// The casts of one named pull.
struct TutorialPullHint {
  std::vector<TutorialNode> Nodes;

  TutorialNode& AddNode() { return Nodes.emplace_back(TutorialNode{.PullHintParent = this}); }
};

// An earlier way to lead a newcomer: scripted catches by the name of the pull, and maps for given casts. Both
// tables are empty until somebody fills them.
class TutorialScheduler final : public Manager<TutorialScheduler> {
 public:
  OrderedMap<std::string, std::shared_ptr<TutorialPullHint>> PullHints;
  OrderedMap<std::string, std::shared_ptr<TreasureMap>> MapForCast;

  // The scene has none until somebody asks.
  static TutorialScheduler* Get();

  std::shared_ptr<TreasureMap> GetPredeterminedMapForCast(std::string_view pullID) const {
    return MapForCast.Has(pullID) ? MapForCast.At(pullID) : nullptr;
  }
  std::shared_ptr<TutorialPullHint> GetPullHint(std::string_view pullName) const {
    return PullHints.Has(pullName) ? PullHints.At(pullName) : nullptr;
  }
  static const AugmentedPullableTemplate& GetPT(std::string_view pullableName);
  void CreatePullableSchedule();
};

}  // namespace omnira
