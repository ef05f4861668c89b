#pragma once

#include "engine/ui/Image.h"
#include "engine/ui/Widget.h"
#include "foundation/Prelude.h"

namespace omnira {

struct WreckTemplate;

// The grades of the ticks on the depth meter, from the rarest to the commonest.
enum class MeterHintType : int {
  Zeta = 0,
  Omega = 1,
  Kappa = 2,
  Iotas = 3,
  Delta = 4,
  Beta = 5,
  Alpha = 6,
  Major = 7,
  Minor = 8,
  None = 9
};

// One tick of the depth meter, in the colour of the wreck that lies at its depth.
class MeterHinter final : public Component {
 public:
  Widget<Image> HinterImage{this, "HinterImage"};
  double HomeDepth = 0;  // metres
  Color MyCalcedColor;

  // A forced wreck gives its colour whatever the depth.
  void SyncTo(MeterHintType grade, double depth, const WreckTemplate* forcedWreck);
  // Throws for what is no grade.
  static const char* GetSpriteForMHT(MeterHintType meterHintType);
};

}  // namespace omnira
