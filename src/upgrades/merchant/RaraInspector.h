#pragma once

#include "engine/ui/Button.h"
#include "engine/ui/Rectangle.h"
#include "focus/maps/MapOptionDisplay.h"
#include "upgrades/cards/ShopOptionPanel.h"
#include "upgrades/merchant/SimpleInspectorPair.h"

namespace omnira {

class RaraSlot;

// The sheet that tells more about one of the merchant's offers and points at its button. It covers other
// offers, so a press on it puts it away.
class RaraInspector final : public Component {
 public:
  Widget<Button> Paper{this, "PaperBG"};
  bool DadozudazHint = false;  // the screen is longer: the sheet is smaller and stands higher

  // It grows into its place if it wasn't there.
  void SyncSlot(const RaraSlot& slot);
  void SyncPanelDetails(const RaraSlot& slot);
  void TweenBackgroundSize(int x, int y, int width, int height);
  void CloseUp() { SimplePairInspector->InspectorPAB->Clear(); }
  void OnCreated() override { MapInspector->DisplayMode = MapOptionDisplayMode::Shop; }

 private:
  void PointAt(const RaraSlot& slot);

  Widget<Rectangle> PaperBG{this, "PaperBG"};
  Widget<SceneObject> TheTriangle{this, "TheTriangle"}, LongTriangle{this, "LongTriangle"};
  Widget<SimpleInspectorPair> SimplePairInspector{this, "SimplePairInspector"};
  Widget<ShopOptionPanel> CardInspector{this, "CardInspector"};
  Widget<MapOptionDisplay> MapInspector{this, "MapInspector"};
};

}  // namespace omnira
