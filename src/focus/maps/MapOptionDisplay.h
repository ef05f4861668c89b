#pragma once

#include <memory>

#include "engine/ui/Button.h"
#include "engine/ui/Rectangle.h"
#include "focus/maps/MapModDisplay.h"
#include "shell/widgets/StarTrack.h"
#include "shell/widgets/WidgetPool.h"

namespace omnira {

struct TreasureMap;

enum class MapOptionDisplayMode : int { SingularSelector = 0, Shop = 1 };

// The card of a treasure map: its wreck, charges and depth, and a row for each modifier.
class MapOptionDisplay final : public Component {
 public:
  // In a shop the card takes the size for its map by itself.
  MapOptionDisplayMode DisplayMode = MapOptionDisplayMode::SingularSelector;
  std::shared_ptr<TreasureMap> MyMap;
  // Only where there are several cards to choose from.
  OptionalWidget<Button> SelectButton{this, "SelectButton"};

  // These three answer the height to keep free for the card where others stand below it.
  int SyncToMap(std::shared_ptr<TreasureMap> map);
  int DoRaraSizing(int modCount);
  int DoSingularSizing(int modCount);  // never in play
  void ReturnModsToStore() { MapModStore.TakeBackAll(); }

  void SetSize(Vec2 size) { Object().Get<Rectangle>().SetSize(size); }

 private:
  Widget<SceneObject> LiveMapModParent{this, "LiveMapModParent"}, NoMods{this, "NoMods"};
  Widget<Image> RarityBacker{this, "RarityBacker"}, BiomeIcon{this, "BiomeIcon"};
  Widget<Label> MapVariety{this, "MapVariety"}, ChargesHint{this, "ChargesHint"},
      DepthHint{this, "DepthHint"};
  Widget<StarTrack> MapStars{this, "MapStars"};
  WidgetPool<MapModDisplay> MapModStore;
};

}  // namespace omnira
