/*
 * Fills one row with a mod's picture, name and text, and colours it by rarity; common mods stay in
 * the default colour and get no particles.
 */
#include "focus/maps/MapModDisplay.h"

#include <algorithm>

#include "focus/records/TreasureMap.h"
#include "foundation/Colors.h"

namespace omnira {
namespace {

Color Brightened(Color color) {
  // Capped at full: 0.5 becomes 0.75, while 0.8 would reach 1.2 and stops at 1.
  const auto brighten = [](float channel) { return std::min(channel * 1.5f, 1.f); };
  return {brighten(color.R), brighten(color.G), brighten(color.B), brighten(color.A)};
}

}  // namespace

void MapModDisplay::SyncToMod(const RolledTreasureMapMod& mod) {
  ModIcon->SetPicture(mod.Template.ModSpriteName);
  ModNameMesh->SetText(mod.Template.ModName);
  ModDescriptionMesh->SetText(mod.GetFriendlyText());

  const RarityClass rarity = mod.Template.Rarity;
  const bool isCommon = rarity == RarityClass::Common;
  const Color color = isCommon ? Color() : Helpers::GetColorForRarity(rarity);
  ModNameMesh->SetColor(Brightened(color));
  ModIconSurrounder->SetColor(color);
  ModDescriptionMesh->SetColor(Brightened(color));

  // Off first, since a pooled row may still carry the particles of its former mod, which a common
  // one must not show.
  RarityParticles->Object().SetActive(false);
  if (isCommon) return;
  RarityParticles->SetColors({Helpers::GetBetterParticleColorForRarity(rarity), Color()});
  RarityParticles->Object().SetActive(true);
}

}  // namespace omnira
