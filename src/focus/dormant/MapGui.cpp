/*
 * Opens the map at the last completed node, scrolls it one row further, and marks the node that a
 * click reports back.
 */
#include "focus/dormant/MapGui.h"

#include "session/input/InputManager.h"
#include "state/player/ThePlayer.h"

namespace omnira {

void MapGui::Open() {
  ShowYourselfYouCoward();
  StopRoutines();
  Start(OpenWithEffects());
}

void MapGui::NodeSelected(std::shared_ptr<MapNode> node) {
  NodeSelector->SetActive(true);
  // The node must already have a view, since `at` throws for a missing key.
  NodeSelector->SetPosition(TheMap->LiveVisualisations.at(node.get())->Object().Position());
  CurrentlySelectedNode = std::move(node);
  InputManager::Get()->TheCastButton->SetInteractable(true);
}

Routine MapGui::OpenWithEffects() {
  TheMap->DoInitialInitIfRequired();
  // Without a completed node the window starts at row -1 and scrolls to row 1.
  const auto last = ThePlayer::Get()->LastCompletedNode.lock();
  if (last) TheMap->TeeTee(*last);
  TheMap->SetYWindowPosition(last ? last->YPos : -1);
  co_await Seconds{1};
  TheMap->ScrollWindowTo(last ? last->YPos + 1 : 1);
}

}  // namespace omnira
