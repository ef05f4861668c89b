#pragma once

#include <string>

#include "engine/ui/ButtonWidget.h"
#include "engine/ui/Label.h"
#include "foundation/Prelude.h"

namespace omnira {

struct UpgradeTemplate;

// The merchant's offer of the next rank of one dadozudaz. Ranks that an ascension took are given back for
// nothing.
class DadozudazDisplay final : public Component {
 public:
  // With the value in place of "$" within its square brackets. Play never calls this.
  static std::string SingleInlineBoostText(const std::string& mainText, double value);

  // Hides it where the last rank is owned.
  void SyncTo(const UpgradeTemplate& ut);
  void BuyClick();

 private:
  ButtonWidget BuyButton{this, "BuyButton", &DadozudazDisplay::BuyClick};
  Widget<Label> BuyText{this, "BuyButton"}, DescriptionText{this, "DescriptionText"};

  const UpgradeTemplate* SyncedTemplate = nullptr;
};

}  // namespace omnira
