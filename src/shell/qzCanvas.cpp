#include "shell/qzCanvas.h"

#include <algorithm>
#include <string_view>
#include <vector>

#include "engine/scene/SceneObject.h"
#include "shell/ICloseable.h"

namespace omnira {
namespace {

// The season's calendar counts them from 1.
constexpr std::string_view HidingScreens[] = {
    "ProfileViewGui", "SettingsGui",        "StatGui",      "CheevoGui",          "CardCollectionGui",
    "PetTeamGui",     "PetInspectionGui",   "OutfitterUI",  "SimpleShop",         "TechnologyGui",
    "GetTicketsGui",  "EventBattlepassGui", "EventShopGui", "RoomConstructionUI", "QuizUI"};

}  // namespace

int qzCanvas::HiddenItemIndex() const {
  const auto found = std::ranges::find(HidingScreens, Object().Name);
  return found == std::end(HidingScreens) ? 0 : int(found - HidingScreens) + 1;
}

const Rectangle* qzCanvas::GetPositionForHidden(int requested) const {
  std::vector<const Rectangle*> spots;
  for (const auto& child : Object().Children()) {
    if (child->Name == "SecretPosition") spots.push_back(child->Find<Rectangle>());
  }
  return spots.empty() ? nullptr : spots[std::size_t(requested) % spots.size()];
}

bool qzCanvas::MaybeEscapeClose() const {
  auto* closeable = Object().Find<ICloseable>();
  if (closeable) closeable->CloseRequest();
  return closeable;
}

}  // namespace omnira
