#pragma once

#include <array>
#include <memory>
#include <optional>
#include <span>
#include <string>
#include <variant>

#include "foundation/RarityClass.h"

namespace omnira {

struct FocusItem;
struct LootItemTemplate;
struct PetTemplate;
struct TreasureMap;
struct UpgradeTemplate;

enum class RaraOfferRollType : int {
  Tickets = 0,
  Egg = 1,
  LootItems = 2,
  Hook = 3,
  Potion = 4,
  Cosmetic = 5,
  Food = 6,
  Toy = 7,
  Focus = 8,
  Dust = 9,
  UpgradeCard = 10,
  PetExcelUpgrade = 11
};

// What a slot is to be rolled to.
struct OfferRequest {
  RaraOfferRollType Kind;
  RarityClass Rarity;
};

// One thing that the ticket merchant sells. Nothing of it is saved.
struct RaraOffer {
  using Cards = std::span<const UpgradeTemplate* const>;
  // Tickets and dust are mere amounts.
  using Goods = std::variant<std::monostate, const LootItemTemplate*, std::shared_ptr<TreasureMap>,
                             std::shared_ptr<FocusItem>, const UpgradeTemplate*, const PetTemplate*>;

  RaraOfferRollType MyRollType{};
  RarityClass MyRarity = RarityClass::Common;
  RarityClass ShownRarity = RarityClass::Common;  // whose colours it wears
  int MyCost = 0;                                 // tickets
  int MyQuantity = 1;
  Goods Ware;
  bool adMode = false;  // free tickets: an ad was ready
  std::string Picture, SecondaryPicture;
  std::string ChatText;

  // The ware if it is of that sort, else none.
  const LootItemTemplate* MyPotenialLootItem() const { return WareAs<const LootItemTemplate*>(); }
  std::shared_ptr<TreasureMap> MyPotentialTreasureMap() const {
    return WareAs<std::shared_ptr<TreasureMap>>();
  }
  std::shared_ptr<FocusItem> MyPotentialFocus() const { return WareAs<std::shared_ptr<FocusItem>>(); }
  const UpgradeTemplate* MyPotentialUpgradeCard() const { return WareAs<const UpgradeTemplate*>(); }
  const PetTemplate* MyPotentialPetTemplate() const { return WareAs<const PetTemplate*>(); }

  // For the five slots behind the free tickets.
  static std::array<OfferRequest, 5> PlanVisit();
  // Of another kind where there is nothing of this one; none where there is nothing at all.
  static std::optional<RaraOffer> Roll(OfferRequest request, Cards alreadyShowing);

  // A focus needs a free place.
  bool CanBeTaken() const;
  // Gives it to the player. It takes no tickets.
  void Grant();

 private:
  template <class Sort>
  Sort WareAs() const {
    const Sort* ware = std::get_if<Sort>(&Ware);
    return ware ? *ware : Sort{};
  }
};

}  // namespace omnira
