#pragma once

#include <memory>

#include "engine/scene/Manager.h"
#include "engine/ui/ButtonWidget.h"
#include "foundation/NotBuilt.h"
#include "foundation/Prelude.h"

namespace omnira {

struct MessageBase;

// The mailbox.
class MessageController : public Manager<MessageController> {
 public:
  Widget<SceneObject> MainButtonGroup{this, "MainButtonGroup"};
  ButtonWidget MainButton{this, "MainButton", &MessageController::MainButtonClick};

  // Without letters there is no mailbox.
  void DoStartInit();
  // The first letters: from now on there is a mailbox.
  void DoInitialMessageBehaviour() { NotBuilt("MessageController::DoInitialMessageBehaviour"); }
  void MainButtonClick() { NotBuilt("MessageController::MainButtonClick"); }
  void AddMessage(std::shared_ptr<MessageBase> /*message*/) { NotBuilt("MessageController::AddMessage"); }
  // Some box can hardly be opened: a letter offers a potion for it.
  void ProcPokingWayOut() { NotBuilt("MessageController::ProcPokingWayOut"); }
  // The button on the home view.
  void ShowMailbox() { NotBuilt("MessageController::ShowMailbox"); }
  void HideMailbox() { NotBuilt("MessageController::HideMailbox"); }
  // Looks again which letters have got what they ask for.
  void CheckPerformances() { NotBuilt("MessageController::CheckPerformances"); }
  void CheckScheduledMessages() { NotBuilt("MessageController::CheckScheduledMessages"); }
};

}  // namespace omnira
