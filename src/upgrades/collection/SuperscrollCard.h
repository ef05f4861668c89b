#pragma once

#include "engine/ui/ButtonWidget.h"
#include "foundation/Prelude.h"
#include "upgrades/cards/ShopOptionPanel.h"
#include "upgrades/collection/CardSuperscrollController.h"

namespace omnira {

// A cell of a list of cards: a card, dressed by how far the player has come with it, or a line of text.
class SuperscrollCard final : public Component {
 public:
  Widget<ShopOptionPanel> SOP{this, "SOP"};
  Widget<Label> AlternateText{this, "AlternateText"};
  // In the list of an ascension the whole card can be pressed.
  ButtonWidget HitArea{this, "HitArea", &SuperscrollCard::PurchaseClick};

  void ConfigureCell(const SuperscrollCardInfo& info);
  void DisplayAsSelected(bool selected);
  void PurchaseClick();

  void OnCreated() override;

 private:
  void ShowInCollection(const UpgradeTemplate& card);
  void OfferForTickets(const UpgradeTemplate& card);
  void Dress(float alpha, float scale);

  Widget<SceneObject> TextRow{this, "TextRow"};
  CardDisplayType origin_ = CardDisplayType::CardViewNormals;
};

}  // namespace omnira
