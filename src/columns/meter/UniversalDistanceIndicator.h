#pragma once

#include "engine/scene/Component.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/ui/Widget.h"
#include "foundation/Prelude.h"

namespace omnira {

// A distance in large digits. Each has its place, so that they don't dance while it runs.
class UniversalDistanceIndicator final : public Component {
 public:
  Widget<CanvasGroup> FadeGroup{this, "FadeGroup"};

  void SetDistance(float metres);

  void OnStep() override;

 private:
  Widget<Image> BackerImage{this, "BackerImage"};
  Widget<Label> UnitText{this, "UnitText"};
  // From right to left. A decimal point stands before the digit of its number.
  Widgets<Label> Digits{this, "Digit"}, Decimals{this, "Decimal"};
};

}  // namespace omnira
