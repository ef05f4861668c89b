#pragma once

#include <memory>

#include "engine/scene/Callback.h"
#include "engine/ui/ButtonWidget.h"
#include "engine/ui/Label.h"
#include "foundation/Prelude.h"
#include "shell/widgets/MultilevelProgressBar.h"

namespace omnira {

struct PetStatus;
struct PetTemplate;

// The love of the watched pet: the bar over its levels, and the button that raises the level. Until that is
// pressed it takes the place of the care buttons.
class LovePanel final : public Component {
 public:
  Widget<MultilevelProgressBar> LoveProgressBar{this, "LoveProgressBar"};
  Event<> LevelRaised;

  void SyncTo(const PetTemplate& pet, std::shared_ptr<PetStatus> status);
  // In each frame in which the pet is watched.
  void FollowLove();

 private:
  void CheckAwaitingLevelUp();
  void UpdateContinuousLevel();
  void OfferCare();
  void DoLevelUp();

  Widget<SceneObject> Sheet{this, "Sheet"}, Actions{this, "Actions"}, LoveParticles{this, "LoveParticles"};
  Widget<SceneObject> LevelUpPulse{this, "LevelUpPulse"};
  Widget<Label> BarText{this, "LoveProgressBar"};
  ButtonWidget LevelUpButton{this, "LevelUpButton", &LovePanel::DoLevelUp};

  const PetTemplate* pet_ = nullptr;
  std::shared_ptr<PetStatus> status_;
  double boostTarget_ = 0;  // the love that the bar was last sent to
};

}  // namespace omnira
