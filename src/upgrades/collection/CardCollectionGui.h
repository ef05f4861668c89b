#pragma once

#include "engine/ui/Label.h"
#include "foundation/Prelude.h"
#include "shell/screens/Screen.h"
#include "upgrades/collection/CardSuperscrollController.h"

namespace omnira {

struct UpgradeTemplate;

// All cards up to the tier that the player has reached. Those of the merchant can be bought here, for half as
// many tickets again.
class CardCollectionGui final : public Screen<CardCollectionGui> {
 public:
  static constexpr int HiddenItemIndex = 1;

  Widget<CardSuperscrollController> Cards{this, "Cards"};

  void ShowYourselfYouCoward();
  // Who has too few tickets is shown where to get more.
  void PlayerRequestedPurchaseOf(const UpgradeTemplate& card);
  void JustBoughtTicketsSoPleaseBuy(const UpgradeTemplate& card) { PlayerRequestedPurchaseOf(card); }
  void ProcessOOBPurchase(const UpgradeTemplate& card);

  void OnStep() override;

 private:
  void CountOwned();

  Widget<Label> OwnedText{this, "OwnedText"}, Tickets{this, "Tickets"};
};

}  // namespace omnira
