#pragma once

#include <optional>
#include <string>
#include <string_view>

#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/ui/Widget.h"
#include "foundation/Prelude.h"
#include "shell/widgets/qzReactiveButton.h"

namespace omnira {

struct UpgradeRank;
struct UpgradeTemplate;

// An upgrade card as every screen shows it, 370 x 540 units: scale it to fit. Its button carries the price in
// gold and can be pressed while the player has that much.
class ShopOptionPanel final : public Component {
 public:
  Widget<Image> BackerImage{this, "BackerImage"}, GlowImage{this, "GlowImage"};
  Widget<Label> TechNameMesh{this, "TechNameMesh"}, TechDescriptionMesh{this, "TechDescriptionMesh"};
  Widget<qzReactiveButton> PurchaseButton{this, "PurchaseButton"};
  Widget<Label> CostDisplay{this, "PurchaseButton"};
  Widget<SceneObject> RarityParticles{this, "RarityParticles"};

  const UpgradeTemplate* MyTemplate = nullptr;
  // Off for who asks another price, and writes it into `CostDisplay`.
  bool TestsGold = true;

  CanvasGroup& FadeGroup() const { return Object().Get<CanvasGroup>(); }
  static std::string_view BackSpriteFor(const UpgradeTemplate& card);

  // Face up, with its button.
  void SyncTo(const UpgradeTemplate& upg, bool setText);
  // For who only shows a card.
  void ShowWithoutButton(const UpgradeTemplate& card);
  void SyncToBack();
  // Without the button the description takes its room.
  void SetButtonMode(bool showButton);
  void SyncAffordability(bool force);
  void BounceDescription();

  // The one on offer.
  const UpgradeRank& TargetRank() const;
  bool IsFinalRank() const;
  double GetCost() const;

  void OnStep() override { SyncAffordability(false); }

 private:
  void ShowRarity();

  Widget<SceneObject> Face{this, "Face"};
  Widget<Image> ArtWindow{this, "ArtWindow"}, CardPicture{this, "CardPicture"};
  Widget<Label> RarityText{this, "RarityText"};
  std::optional<bool> shownAffordable_;
};

}  // namespace omnira
