#pragma once

#include <map>
#include <span>
#include <string>
#include <vector>

#include "engine/scene/Component.h"
#include "foundation/Prelude.h"

namespace omnira {

struct WreckTemplate;

// For whoever balances the game: put into a scene, it logs a graph in the dot language of which generators
// and buildings would stand at which tier, and what leads to what.
class TierGraphLogger final : public Component {
 public:
  void AddAtTier(int tier, std::string name);
  void AddLink(int tier, const std::string& from, const std::string& to);
  void DoSpecials();
  // Answers what it has logged.
  std::string RenderText() const;

  void OnFirstRun() override;

 private:
  void AddGenerators(const WreckTemplate& wreck);
  void AddCombined(std::span<const WreckTemplate* const> three);

  std::map<int, std::vector<std::string>> tierList_, linkList_;
};

}  // namespace omnira
