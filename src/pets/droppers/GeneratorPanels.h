#pragma once

#include <memory>

#include "engine/scene/Callback.h"
#include "engine/ui/Label.h"
#include "foundation/Prelude.h"
#include "pets/droppers/GeneratorPanel.h"

namespace omnira {

struct LootItemTemplate;
struct PetStatus;
struct PetTemplate;

// Both generators of the watched pet, and the items for new droppers that levels and limit breaks bring.
// While the pet's home is out of reach, a notice lies over them.
class GeneratorPanels final : public Component {
 public:
  static constexpr float ForSecondGenerator = 170;  // the height that it adds

  void SyncTo(const PetTemplate& pet, std::shared_ptr<PetStatus> status);
  void SyncCounts();
  void NotifyInspectionGuiClose();
  // A goal has raised the rates.
  void NotifyGoalerGet();
  // The items fly from the pet to the island's button. So many more or fewer of them for each generator than
  // for a level.
  void GenerateLevelupBonusItems(int primaryMassage, int secondaryMassage);
  void DoGeneratorPrestigeItems(bool primary);

  Event<> LimitBroken;  // of either

  void OnCreated() override;

 private:
  void SyncGenerator();
  void PunchGenerator(const LootItemTemplate& item);
  void PunchIncome(GeneratorPanel& panel);

  Widget<GeneratorPanel> FirstGeneratorPanel{this, "FirstGeneratorPanel"};
  Widget<GeneratorPanel> SecondGeneratorPanel{this, "SecondGeneratorPanel"};
  Widget<Rectangle> GeneratorLockPanel{this, "GeneratorLockPanel"};
  Widget<Label> GeneratorLockedText{this, "GeneratorLockPanel"};
  Widget<SceneObject> Treats{this, "Treats"};

  const PetTemplate* pet_ = nullptr;
  std::shared_ptr<PetStatus> status_;
};

}  // namespace omnira
