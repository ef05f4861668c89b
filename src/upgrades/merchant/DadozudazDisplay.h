#pragma once

#include "engine/scene/Component.h"
#include "foundation/Prelude.h"

namespace omnira {

struct UpgradeTemplate;

// The merchant's offer of the next dadozudaz rank.
class DadozudazDisplay : public Component {
 public:
  // What a rank gives: a factor, and the second bonus that some have.
  static double GetDadozudazFilterValueForRank(const UpgradeTemplate& dadozudaz, int rank);
  static double GetSecondaryDadozudazFilterValueForRank(const UpgradeTemplate& dadozudaz, int rank);
};

}  // namespace omnira
