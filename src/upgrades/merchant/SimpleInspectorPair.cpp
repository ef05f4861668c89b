/*
 * Fills the inspector's labels, picture and pet view from the offer in a slot. Inspect sets what
 * the offers have in common, then picks the words by roll type and hands them to Describe.
 */
#include "upgrades/merchant/SimpleInspectorPair.h"

#include <utility>

#include "columns/records/LootItemTemplate.h"
#include "focus/records/FocusItem.h"
#include "foundation/Decoration.h"
#include "pets/records/PetTemplate.h"
#include "upgrades/merchant/RaraSlot.h"

namespace omnira {
namespace {

// The item needs at least one identity tag, because the first is read unchecked.
std::string Decorated(const LootItemTemplate& item) {
  return "<font=qzborder><color=white>" +
         Helpers::GenericDecorateString(item.IdentityTags.front(), item.DisplayName) + "</color></font>";
}

}  // namespace

// The slot must hold an offer; an empty one may not be inspected.
void SimpleInspectorPair::Inspect(const RaraSlot& raraSlot) {
  const RaraOffer& offer = *raraSlot.Offer;
  // Only the Excel upgrade shows a pet, so the one from an earlier offer has to go before the type
  // is known.
  InspectorPAB->Clear();
  QtyPair->Object().SetActive(offer.MyQuantity != 1);
  QtyPair->SetText('x' + std::to_string(offer.MyQuantity));
  TheImage->Object().SetActive(!offer.Picture.empty());
  if (!offer.Picture.empty()) TheImage->SetPicture(offer.Picture);

  // Fetched for every type but used only by the item cases: loot, food, toy and egg. A new case
  // must not read it unless its offers carry an item.
  const LootItemTemplate* item = offer.MyPotenialLootItem();
  switch (offer.MyRollType) {
    using enum RaraOfferRollType;
    case LootItems:
      return Describe(item->DisplayName, "A handy supply of " + Decorated(*item) + ". Perfect for Crafting");
    case Food:
      return Describe(item->DisplayName, "Tasty!");
    case Toy:
      return Describe(item->DisplayName, "Pets really love toys");
    case Focus: {
      const FocusItem& focus = *offer.MyPotentialFocus();
      return Describe(Helpers::DecorateRarity(focus.GetHeaderText(), focus.RarityAndHenceInferredModCount),
                      "A Focus for your idol");
    }
    case Dust:
      return Describe("<style=Dust>Dust</style>", "Use Dust to craft focuses for your idol");
    case Egg:
      return Describe("Readyhatch<sup>TM</sup> " + item->DisplayName,
                      "One " + Decorated(*item) + ", fully completed and ready to hatch");
    case PetExcelUpgrade: {
      // For a pet called Momo the header becomes "Momo Excel".
      const std::string& name = offer.MyPotentialPetTemplate()->PetName;
      InspectorPAB->ShowExcel(name);
      return Describe(name + " Excel", "Permanently replace " + name + " with " + name +
                                           " Excel, granting an additional Dropper and Visit Effect");
    }
    default:
      return;
  }
}

void SimpleInspectorPair::Describe(std::string header, std::string words) {
  HeaderMesh->SetText(std::move(header));
  WordsMesh->SetText(std::move(words));
}

}  // namespace omnira
