/*
 * Fills the card from a map and takes one pooled row for each mod, keeping the map in MyMap for
 * others to read. In shop mode the card sizes itself by mod count; otherwise SyncToMap answers 1
 * and the size is left to the caller.
 */
#include "focus/maps/MapOptionDisplay.h"

#include "engine/scene/Log.h"
#include "focus/records/TreasureMap.h"
#include "foundation/Colors.h"
#include "foundation/Decoration.h"
#include "foundation/Texts.h"

namespace omnira {

int MapOptionDisplay::SyncToMap(std::shared_ptr<TreasureMap> map) {
  MyMap = std::move(map);
  MapVariety->SetText("Odd " + Helpers::DecorateBiome(MyMap->MapTypeName) + " Map");
  MapStars->SetStars(2);
  RarityBacker->SetColor(Helpers::GetColorForRarity(MyMap->Rarity));
  BiomeIcon->SetPicture("BiomeIcon_" + MyMap->MapTypeName);
  ChargesHint->SetText(PlainText(MyMap->ChargesRemaining));
  DepthHint->SetText(PlainText(MyMap->TargetDepth) + "m");

  const int modCount = int(MyMap->Mods.size());
  NoMods->SetActive(modCount == 0);
  MapModStore.Open(*LiveMapModParent, modCount);
  // Rows of the map shown before go back first, or they would stay on the card beside the new
  // ones.
  ReturnModsToStore();
  for (const RolledTreasureMapMod& mod : MyMap->Mods) MapModStore.Take().SyncToMod(mod);
  return DisplayMode == MapOptionDisplayMode::Shop ? DoRaraSizing(modCount) : 1;
}

int MapOptionDisplay::DoRaraSizing(int modCount) {
  Log::Info("stansizing");
  SetSize({770, modCount == 4 ? 770.f : modCount == 3 ? 640.f : 500.f});
  return 420;
}

int MapOptionDisplay::DoSingularSizing(int modCount) {
  SetSize({860, modCount == 4 ? 710.f : modCount == 3 ? 560.f : 420.f});
  return modCount == 3 || modCount == 4 ? 420 : 320;
}

}  // namespace omnira
