/*
 * Rolls treats in a small world made for the purpose and checks that just the plain item of each
 * kind is picked.
 */
#include "columns/records/LootItemTemplate.h"
#include "state/PlayerFixture.h"
#include "upgrades/merchant/RaraOffer.h"

namespace omnira {
namespace {

class RaraOfferTest : public PlayerFixture {};

TEST_F(RaraOfferTest, TreatsAreNeverAdvancedNorForbidden) {
  using enum RaraOfferRollType;
  DataSets world = SmallWorld();
  for (const char* tag : {"Food", "Toy"}) {
    world.LootItems.push_back({.Rarity = RarityClass::Common, .DisplayName = tag, .IdentityTags = {tag}});
    // Each of these shares the treat's tag but carries one that rules it out, so a wrong pick
    // shows in its longer name, such as FoodEgg.
    for (const std::string& other : {"Advanced" + std::string(tag), std::string("Egg"),
                                     std::string("Fragment"), std::string("RaraForbidden")})
      world.LootItems.push_back(
          {.Rarity = RarityClass::Common, .DisplayName = tag + other, .IdentityTags = {tag, other}});
  }
  Begin(std::move(world));
  for (const auto& [kind, item] : {std::pair{Food, "Food"}, {Toy, "Toy"}})
    for (int roll = 0; roll < 50; ++roll)
      EXPECT_EQ(RaraOffer::Roll({kind, RarityClass::Common}, {})->MyPotenialLootItem()->DisplayName, item);
}

}  // namespace
}  // namespace omnira
