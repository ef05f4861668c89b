#pragma once

#include <array>
#include <memory>
#include <optional>
#include <span>
#include <string>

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

// One thing that the ticket merchant sells. Of the five wares only that of its kind is set. Nothing of it is
// saved.
struct RaraOffer {
  using Cards = std::span<const UpgradeTemplate* const>;

  RaraOfferRollType MyRollType{};
  RarityClass MyRarity = RarityClass::Common;
  RarityClass ShownRarity = RarityClass::Common;  // whose colours it wears
  int MyCost = 0;                                 // tickets
  int MyQuantity = 1;
  const LootItemTemplate* MyPotenialLootItem = nullptr;
  std::shared_ptr<TreasureMap> MyPotentialTreasureMap;
  std::shared_ptr<FocusItem> MyPotentialFocus;
  const UpgradeTemplate* MyPotentialUpgradeCard = nullptr;
  const PetTemplate* MyPotentialPetTemplate = nullptr;
  bool adMode = false;  // free tickets: an ad was ready
  std::string Picture, SecondaryPicture;
  std::string ChatText;

  // For the five slots behind the free tickets.
  static std::array<OfferRequest, 5> PlanVisit();
  // Of another kind where there is nothing of this one; none where there is nothing at all.
  static std::optional<RaraOffer> Roll(OfferRequest request, Cards alreadyShowing);

  // A focus needs a free place.
  bool CanBeTaken() const;
  // Gives it to the player. It takes no tickets.
  void Grant();
};

}  // namespace omnira
