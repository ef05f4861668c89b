/*
 * Gives a screen its number among those that can hide something, a spot on it for the hidden
 * thing, and a way to be asked to close.
 */
#include "shell/qzCanvas.h"

#include <algorithm>
#include <string_view>
#include <vector>

#include "engine/scene/SceneObject.h"
#include "shell/ICloseable.h"

namespace omnira {
namespace {

// Those that a player can open on any day. The season's calendar counts them from 1.
constexpr std::string_view HidingScreens[] = {
    "ProfileViewGui",    "CheevoGui",          "PetTeamGui",
    "CardCollectionGui", "TechnologyGui",      "StatGui",
    "SettingsGui",       "GetTicketsGui",      "FavouritePetSelectGui",
    "SimpleShop",        "PetInspectionGui",   "PetInteractableSelectionGui",
    "OutfitterUI",       "EventBattlepassGui", "MessageTickerMessage"};

}  // namespace

// "ProfileViewGui" gives 1, "CheevoGui" 2, and a screen that isn't listed 0. The number is the
// place in the list, so a name put in the middle shifts all after it.
int qzCanvas::HiddenItemIndex() const {
  const auto found = std::ranges::find(HidingScreens, Object().Name);
  return found == std::end(HidingScreens) ? 0 : int(found - HidingScreens) + 1;
}

const Rectangle* qzCanvas::GetPositionForHidden(int requested) const {
  std::vector<const Rectangle*> spots;
  for (const auto& child : Object().Children()) {
    if (child->Name == "SecretPosition") spots.push_back(child->Find<Rectangle>());
  }
  // Any number finds a spot, as it wraps around: of three spots, request 4 takes the second.
  return spots.empty() ? nullptr : spots[std::size_t(requested) % spots.size()];
}

// True means that there was somebody to ask, not that the screen did close.
bool qzCanvas::MaybeEscapeClose() const {
  auto* closeable = Object().Find<ICloseable>();
  if (closeable) closeable->CloseRequest();
  return closeable;
}

}  // namespace omnira
