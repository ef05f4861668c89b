/*
 * Checks how a roll from 1 to 100 picks a soda and what drinking it leaves among the active buffs.
 * A soda is looked up by roll, asked for its strength and then drunk with it.
 */
#include "pets/IslandFixture.h"
#include "pets/treehouse/Soda.h"
#include "state/records/Buff.h"

namespace omnira {
namespace {

using SodaTest = IslandFixture;

TEST_F(SodaTest, EachHasItsShareOfTheRolls) {
  struct Share {
    int First, Last;
    std::string_view Name;
  };
  // Testing both ends of each range pins the borders: 14 is still Pull, 15 already Slow. Golden
  // takes 26 of the 100 rolls.
  for (const auto& [first, last, name] : {Share{1, 14, "Pull Soda"},
                                          {15, 29, "Slow Soda"},
                                          {30, 44, "Speed Soda"},
                                          {45, 59, "Power Soda"},
                                          {60, 74, "Plenty Soda"},
                                          {75, 100, "Golden Soda"}})
    for (const int roll : {first, last}) EXPECT_EQ(Soda::For(roll).Name, name) << roll;
}

TEST_F(SodaTest, ItWorksForAFewCastsOrMinutesAndOnlyGoldDoesNotFizz) {
  Open("cast-ten");
  Give("SodaEffectPercent", 50);
  // The bonus is given first, because the strength is worked out when it is asked for.
  for (const int roll : {1, 15, 75}) Soda::For(roll).Drink(Soda::For(roll).Strength());
  struct Effect {
    const char *Name, *Tag;
    float Value;
    BuffExpiryType Expiry;
    float Lasts;
  };
  // The lasting value counts casts or time depending on the expiry type, so 5 and 120 are not the
  // same unit.
  for (const auto& [name, tag, value, expiry, lasts] :
       {Effect{"Pull Soda", "RetractSpeedPercent", 75, BuffExpiryType::Casts, 5},
        {"Slow Soda", "PetGenerationSpeedPercent", -75, BuffExpiryType::Time, 120},
        {"Golden Soda", "CoinAddedToAllBoxesFlat", 1, BuffExpiryType::Casts, 5}}) {
    const Buff& buff = *Data().ActiveBuffs.At(name);
    EXPECT_EQ(buff.FilterTag, tag);
    EXPECT_EQ(buff.FilterValue, value) << name;
    EXPECT_EQ(buff.ExpiryType, expiry) << name;
    EXPECT_EQ(buff.ExpiryValue, lasts) << name;
  }
}

}  // namespace
}  // namespace omnira
