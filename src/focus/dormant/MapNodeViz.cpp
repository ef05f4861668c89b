/*
 * Checks the observed node each step, repaints it when its visibility has changed, and passes
 * clicks on to MapGui.
 */
#include "focus/dormant/MapNodeViz.h"

#include <stdexcept>
#include <utility>

#include "columns/records/AugmentedWreckTemplate.h"
#include "columns/records/WreckTemplate.h"
#include "focus/dormant/MapGui.h"
#include "foundation/Texts.h"

namespace omnira {
namespace {

using enum NodeVisibilityClass;

Color ColorOf(NodeVisibilityClass visibility) {
  constexpr std::pair<NodeVisibilityClass, unsigned> Colors[] = {
      {Hidden, 0x14202B}, {NeighbourHinted, 0xE8412F}, {Smoked, 0x4FE0E8}, {FullRevealed, 0x52C84A}};
  for (const auto& [each, color] : Colors)
    if (each == visibility) return Color::Hex(color);
  // A new node's visibility is 0, which has no colour here, so WorldMap raises it before making
  // the view.
  throw std::out_of_range("no node is as visible as " + PlainText(int(visibility)));
}

}  // namespace

void MapNodeViz::OnStep() {
  if (!Observing) return;
  const NodeVisibilityClass visibility = Observing->VisibilityClass;
  // The stored value starts as Invalid, so even a Hidden node is painted once.
  if (std::exchange(previousVisibilityClass_, visibility) == visibility || visibility == Invalid) return;
  BGSprite->SetColor(ColorOf(visibility));
  if (visibility != Hidden) IconSprite->SetPicture(Observing->NodeID->BaseWreck->MapSpriteName);
}

void MapNodeViz::Click() {
  MapGui::Get()->NodeSelected(Observing);
}

}  // namespace omnira
