/*
 * Fills a sheet with what an island level allows, and changes it value by value to another
 * level's. Show writes the values at once in the old color. LeapHeaderTo and LeapValuesTo go
 * through Leap, which swells a label, then swaps its text and gives it the new color.
 */
#include "prestige/levels/LevelComparison.h"

#include <algorithm>

#include "columns/records/WreckTemplate.h"
#include "engine/world/Particles.h"
#include "foundation/Biomes.h"
#include "foundation/Decoration.h"
#include "foundation/NumberTexts.h"
#include "foundation/definitions/Database.h"
#include "prestige/records/AdvancementLevelTemplate.h"
#include "shell/juice/Jukebox.h"
#include "shell/juice/SimpleSwell.h"
#include "state/stats/BattlefieldFilter.h"

namespace omnira {
namespace {

constexpr Color OldValue, NewValue = Color::Hex(0xB6F08F);

std::string Title(const AdvancementLevelTemplate& level) {
  return "<style=Island>Island Level " + std::to_string(level.AdvancementLevel);
}

// As the launcher says it in its shop.
std::string Speed(const AdvancementLevelTemplate& level) {
  return std::to_string(BattlefieldFilter::Get()->FlightSpeedAt(level));
}

std::string Percent(int bonus) {
  return "+" + std::to_string(bonus) + "%";
}

}  // namespace

// Level 1 has no biome, level 2 has the one with ID 1, level 3 the one with ID 2, and so on until
// LastBiomeID, where it stays.
std::string LevelComparison::BiomeFor(int islandLevel) {
  if (islandLevel <= 1) return "None";
  return Database::Get()->WreckTemplates.At(std::min(islandLevel - 1, LastBiomeID))->WreckName;
}

void LevelComparison::Show(const AdvancementLevelTemplate& level, int valueBonus) {
  ShowHeader(level);
  Combos->SetText(Helpers::DecorateBiome(BiomeFor(level.AdvancementLevel)));
  // The label named Autoclick shows the bonus on item values.
  Autoclick->SetText(Percent(valueBonus));
  MaxLaunch->SetText(Helpers::StringFormatBigDistance(level.MaxLaunch));
  LaunchSpeed->SetText(Speed(level));
  for (Label* value : {Combos.Get(), Autoclick.Get(), MaxLaunch.Get(), LaunchSpeed.Get()})
    value->SetColor(OldValue);
}

void LevelComparison::ShowHeader(const AdvancementLevelTemplate& level) {
  HeaderText->SetText(Title(level));
}

Routine LevelComparison::LeapHeaderTo(const AdvancementLevelTemplate* level) {
  co_await Leap(HeaderText, Title(*level), 0.9f);
}

// Each leap is awaited and lasts 0.4 seconds, so the four take about 1.6. The level is held by
// pointer and must outlive the routine.
Routine LevelComparison::LeapValuesTo(const AdvancementLevelTemplate* level, int valueBonus) {
  co_await Leap(Combos, Helpers::DecorateBiome(BiomeFor(level->AdvancementLevel)), 1);
  co_await Leap(Autoclick, Percent(valueBonus), 1.1f);
  co_await Leap(MaxLaunch, Helpers::StringFormatBigDistance(level->MaxLaunch), 1.2f);
  co_await Leap(LaunchSpeed, Speed(*level), 1.3f);
}

// Label and text come by value, because the routine still needs them after its first wait. The
// label's parent must have Particles below it.
Routine LevelComparison::Leap(Ref<Label> label, std::string text, float pitch) {
  SimpleSwell{.SwellScale = {1.4f, 2.5f, 1}}.Swellergize(label->Object());
  Jukebox::Get()->PlayWithPitch("qzPowerup", 1, pitch);
  co_await Seconds{0.1};
  label->SetText(text);
  label->SetColor(NewValue);
  label->Object().Parent()->GetBelow<Particles>().Emit(14);
  co_await Seconds{0.3};
}

}  // namespace omnira
