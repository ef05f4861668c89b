#pragma once

#include <string>

#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/ui/Widget.h"
#include "foundation/Prelude.h"

namespace omnira {

struct FightbarIntermediateTemplate;

// A present on the ring of a fight. It opens when the gold gets there, however the fight ends, and never
// comes again.
class FightbarIntermediate final : public Component {
 public:
  const FightbarIntermediateTemplate* SyncedTemplate = nullptr;

  // Turns about the middle of the ring to its place.
  void SyncToTemplate(const FightbarIntermediateTemplate& present);
  void ProcCollect();
  bool IsPaid() const { return handled_; }

  // Gives the player what is in it, and answers what that was.
  static std::string Pay(const FightbarIntermediateTemplate& present);

 private:
  Widget<Image> HelperLine{this, "HelperLine"}, PresentImage{this, "PresentImage"};
  Widget<CanvasGroup> CollectGroup{this, "CollectParent"};
  Widget<Label> CollectText{this, "CollectText"};

  void ShowReward(std::string words);

  bool handled_ = false;
};

}  // namespace omnira
