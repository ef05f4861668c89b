/*
 * Maps rarities and wreck names to fixed colours. The four rarity functions differ only in the
 * table they hand to Of, which checks the range and picks the entry. Wreck colours come from two
 * constants of their own or from the tint in the Biomes table.
 */
#include "foundation/Colors.h"

#include <algorithm>
#include <array>

#include "foundation/Biomes.h"

namespace omnira::Helpers {

namespace {

constexpr Color White{1, 1, 1};
constexpr Color Cyan{0, 1, 1};

using RarityColors = std::array<Color, 5>;  // Common, Uncommon, Rare, Epic, Relic
constexpr RarityColors LabelColors{White, {0, 1, 0}, {0.23f, 0.53f, 1}, {0.95f, 0.47f, 1}, {1, 0.5f, 0}};
constexpr RarityColors ParticleColors{White, {0.3f, 1, 0.3f}, {0, 0.8f, 1}, {0.9f, 0.12f, 1}, {1, 0.5f, 0}};
// Differs from ParticleColors only in the entry for Rare, whose green is 0.4 instead of 0.8.
constexpr RarityColors BetterParticleColors{
    White, {0.3f, 1, 0.3f}, {0, 0.4f, 1}, {0.9f, 0.12f, 1}, {1, 0.5f, 0}};
constexpr RarityColors PreAdditiveColors{
    {{0.5f, 0.5f, 0.5f}, {0, 0.3f, 0}, {0, 0.15f, 0.8f}, {0.25f, 0, 0.25f}, {0.3f, 0.15f, 0}}};

Color Of(RarityClass rarity, const RarityColors& colors) {
  if (rarity < RarityClass::Common || rarity > RarityClass::Relic) return White;
  // Rarities count from 1 for Common, so Rare, the third, reads index 2. The check above keeps the
  // index within the five entries.
  return colors[int(rarity) - 1];
}

constexpr Color CoinColor{0.97f, 0.85f, 0.39f}, FossilColor{0.67f, 0.56f, 0.49f};

}  // namespace

Color GetColorForRarity(RarityClass rarity) {
  return Of(rarity, LabelColors);
}
Color GetParticleColorForRarity(RarityClass rarity) {
  return Of(rarity, ParticleColors);
}
Color GetBetterParticleColorForRarity(RarityClass rarity) {
  return Of(rarity, BetterParticleColors);
}
Color GetPreAdditiveColorForRarity(RarityClass rarity) {
  return Of(rarity, PreAdditiveColors);
}

Color GetSimpleColorForWreck(std::string_view baseWreckWreckName) {
  // Coin and Fossil are no biomes, so they must be answered before the search, which would end in
  // cyan for them.
  if (baseWreckWreckName == "Coin") return CoinColor;
  if (baseWreckWreckName == "Fossil") return FossilColor;
  const auto biome = std::ranges::find(Biomes, baseWreckWreckName, &Biome::Name);
  return biome == std::end(Biomes) ? Cyan : biome->Tint;
}

}  // namespace omnira::Helpers
