/*
 * Holds one perk and the widgets that show it; Perkflow refills the same cards for each round
 * through SyncTo.
 */
#pragma once

#include "engine/ui/Button.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/ui/Widget.h"
#include "foundation/Prelude.h"
#include "prestige/perks/Perk.h"

namespace omnira {

// A card of the master chest.
class PerkflowOption final : public Component {
 public:
  Widget<Button> SelectButton{this, "SelectButton"};
  Perk MyPerk;

  void SyncTo(Perk perk, PerkRound round);
  CanvasGroup& FadeGroup() const { return Object().Get<CanvasGroup>(); }

 private:
  // SelectImage, SelectText and SelectButton are all found under one name, so SyncTo restyles the
  // very button that is pressed.
  Widget<Image> Icon{this, "Icon"}, SelectImage{this, "SelectButton"};
  Widget<Label> DescriptionText{this, "DescriptionText"}, SelectText{this, "SelectButton"};
};

}  // namespace omnira
