#include "foundation/Colors.h"

#include <algorithm>
#include <array>
#include <utility>

namespace omnira::Helpers {

namespace {

constexpr Color White{1, 1, 1};
constexpr Color Cyan{0, 1, 1};

using RarityColors = std::array<Color, 5>;  // Common, Uncommon, Rare, Epic, Relic
constexpr RarityColors LabelColors{White, {0, 1, 0}, {0.23f, 0.53f, 1}, {0.95f, 0.47f, 1}, {1, 0.5f, 0}};
constexpr RarityColors ParticleColors{White, {0.3f, 1, 0.3f}, {0, 0.8f, 1}, {0.9f, 0.12f, 1}, {1, 0.5f, 0}};
constexpr RarityColors BetterParticleColors{
    White, {0.3f, 1, 0.3f}, {0, 0.4f, 1}, {0.9f, 0.12f, 1}, {1, 0.5f, 0}};
constexpr RarityColors PreAdditiveColors{
    {{0.5f, 0.5f, 0.5f}, {0, 0.3f, 0}, {0, 0.15f, 0.8f}, {0.25f, 0, 0.25f}, {0.3f, 0.15f, 0}}};

Color Of(RarityClass rarity, const RarityColors& colors) {
  if (rarity < RarityClass::Common || rarity > RarityClass::Relic) return White;
  return colors[int(rarity) - 1];
}

constexpr std::pair<std::string_view, Color> BiomeColors[] = {
    {"Home", {1, 0.64f, 0.25f}},          {"Pirate", {0.72f, 0.72f, 0.72f}},
    {"Ice", {0.46f, 0.89f, 1}},           {"Museum", {0.75f, 0.58f, 0.31f}},
    {"Candy", {1, 0.35f, 0.47f}},         {"Magic", {0.45f, 0.26f, 0.87f}},
    {"Dungeon", {0.29f, 0.45f, 0.36f}},   {"Forest", {0.49f, 0.85f, 0.22f}},
    {"Space", {0.27f, 0.3f, 0.48f}},      {"Library", {0.63f, 0.21f, 0.47f}},
    {"Superhero", {0.16f, 0.42f, 0.88f}}, {"Frontier", {0.9f, 0.51f, 0.15f}},
    {"Steampunk", {0.65f, 0.57f, 0.22f}}, {"Health", {0.99f, 0.11f, 0.13f}},
    {"Medieval", {0.86f, 0.89f, 0.45f}},  {"Submarine", {0.15f, 0.6f, 0.47f}},
    {"Desert", {0.96f, 0.99f, 0.43f}},    {"Tomb", {0.21f, 0.88f, 0.64f}},
    {"Modern", {0.48f, 0.65f, 0.57f}},    {"Kitchen", {0.6f, 0.2f, 0.76f}},
    {"Game", {0.1f, 0.7f, 0.2f}},         {"Garden", {1, 0.8f, 0.2f}},
    {"Mining", {0.7f, 0.35f, 0.2f}},      {"Activity", {0.2f, 0.3f, 0.7f}},
    {"Coin", {0.97f, 0.85f, 0.39f}},      {"Fossil", {0.67f, 0.56f, 0.49f}},
};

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
  const auto biome =
      std::ranges::find(BiomeColors, baseWreckWreckName, &std::pair<std::string_view, Color>::first);
  return biome == std::end(BiomeColors) ? Cyan : biome->second;
}

}  // namespace omnira::Helpers
