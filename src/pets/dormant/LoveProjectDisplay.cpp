/*
 * Fills a project's card with name, text, picture and price, and makes its description jump for
 * attention.
 */
#include "pets/dormant/LoveProjectDisplay.h"

#include "engine/tween/Tween.h"
#include "state/stats/BattlefieldFilter.h"

namespace omnira {

void LoveProjectDisplay::SyncTo(const LoveProjectTemplate& upg) {
  MyTemplate = upg;
  TechNameMesh->SetText(upg.CardName);
  TechDescriptionMesh->SetText(upg.CardText);
  // The card's own cost goes through the filter first, so the price shown can differ from
  // CardCost.
  const double cost =
      BattlefieldFilter::Get()->InverseSimpleFilter(FilterRequest::LoveProjectCost, upg.CardCost);
  CostDisplay->SetGoldCost(cost, true, UCDDisplayOptions::Standard, CurrencyType::Love);
  ProjectIcon->SetPicture(upg.CardSprite);
}

void LoveProjectDisplay::BounceDescription() {
  // The jump and the punch run together on the same text.
  SceneObject* text = &TechDescriptionMesh->Object();
  tween::JumpLocalTo(text, text->LocalPosition(), 10, 1, 0.4f);
  tween::PunchScale(text, {0.4f, 0.4f, 0.4f}, 1.5f, 6, 0.5f);
}

}  // namespace omnira
