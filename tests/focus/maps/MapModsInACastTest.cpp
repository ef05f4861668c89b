/*
 * Checks that a map modifier makes a difference by playing one seeded cast with it and one
 * without, and comparing what came of them. Only modifiers with a primary tag are tried, each on a
 * wreck where its effect can show. A modifier passes as soon as one seed gives different outcomes,
 * and plain casts are kept for reuse because modifiers share them.
 */
#include <algorithm>
#include <map>
#include <ranges>
#include <string>
#include <vector>

#include "GameFixture.h"
#include "cast/Caster.h"
#include "columns/wrecks/WreckColumnProvider.h"
#include "engine/scene/Random.h"
#include "engine/scene/Time.h"
#include "focus/maps/TreasureMapGenerator.h"
#include "foundation/Texts.h"
#include "foundation/definitions/Database.h"
#include "state/stats/BattlefieldFilter.h"

namespace omnira {
namespace {

// The same cast is played with the same luck, on the same column, with a modifier and without.
class MapModsInACastTest : public GameFixture {
 protected:
  struct Outcome {
    // NextDraw is the next number of the rules' generator. It gives away a modifier that only
    // changed how many numbers were drawn.
    double Gold, Percents, Seconds, NextDraw;
    bool operator==(const Outcome&) const = default;
  };

  // The modifier's own whitelist decides first. After that the tag does: GemSecondsGainFlat leads
  // to Gem, ComboEffectPercent to Pirate, and anything else to Home.
  static std::string WreckFor(const TreasureMapMod& mod) {
    if (!mod.HookTypeWhitelist.empty()) return mod.HookTypeWhitelist.front();
    for (const char* treasure : {"Coin", "Gem", "Fossil"})
      if (mod.PrimaryTag == std::string(treasure) + "SecondsGainFlat") return treasure;
    return mod.PrimaryTag == "ComboEffectPercent" ? "Pirate" : "Home";
  }

  Outcome Cast(const std::string& wreck, int seed, const TreasureMapMod* mod) {
    Open("before-reset");
    ThePlayer::Get()->DebugForceNoTutorials = true;
    // Enough in the boxes for combos and rare items, and a finger that opens those of every biome.
    BattlefieldFilter::Get()->RegisterPersistentEffect("Full", "BonusGutsFlat", 8);
    if (wreck != "Home")
      BattlefieldFilter::Get()->RegisterPersistentEffect("Strong", "TouchPowerPercent", 1e9f);
    // Seeded before the map is generated, so that both casts get the same column.
    Random::Rules().Seed(seed);
    const auto map =
        TreasureMapGenerator::GenerateTreasureMap(*Database::Get()->GetWreckByName(wreck), 500, 0, true);
    if (mod) {
      const bool isChance = Contains(mod->PrimaryTag, "Chance");
      // A chance is set to 101 so that it is sure to happen, other values to their maximum. Adding
      // the modifier directly draws no random number, so the generator stays in step with the
      // plain cast.
      map->Mods.push_back({*mod, isChance ? 101 : mod->PrimaryTagMax, mod->SecondaryTagMax});
    }
    ThePlayer::Get()->PushHook(map);
    WreckColumnProvider::Get()->SyncUp();
    Random::Looks().Seed(seed);
    const double gold = Data().LifetimeGoldEarned, start = Time::SinceSceneLoad();
    Caster(Loop()).Cast();
    Seconds(4);
    const double percents =
        Data().AccumulatorItemValue + Data().AccumulatorTouchPower + Data().AccumulatorBuildSpeed;
    return {Data().LifetimeGoldEarned - gold, percents, Time::SinceSceneLoad() - start,
            Random::Rules().Unit()};
  }
};

TEST_F(MapModsInACastTest, EachChangesHowTheCastGoes) {
  // Two plain casts must match exactly, or a difference later on would prove nothing.
  ASSERT_EQ(Cast("Home", 1, nullptr), Cast("Home", 1, nullptr));
  std::vector<TreasureMapMod> mods;
  for (const auto& [name, mod] : Database::Get()->TreasureMapModLookup)
    if (!mod->PrimaryTag.empty()) mods.push_back(*mod);

  std::map<std::pair<std::string, int>, Outcome> plain;
  for (const TreasureMapMod& mod : mods) {
    const std::string wreck = WreckFor(mod);
    // Not every catch holds what a modifier is about.
    const auto showsWith = [&](int seed) {
      // The plain cast is played once for each wreck and seed.
      if (!plain.contains({wreck, seed})) plain[{wreck, seed}] = Cast(wreck, seed, nullptr);
      return Cast(wreck, seed, &mod) != plain[{wreck, seed}];
    };
    // Seeds 1 to 12 are tried in turn, stopping at the first that shows a difference.
    EXPECT_TRUE(std::ranges::any_of(std::views::iota(1, 13), showsWith)) << mod.ModName;
  }
}

}  // namespace
}  // namespace omnira
