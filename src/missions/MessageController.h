/*
 * Declares the mailbox's manager. Both calls just pass their own name to NotBuilt, and the message
 * handed to AddMessage is ignored.
 */
#pragma once

#include <memory>

#include "engine/scene/Manager.h"
#include "foundation/NotBuilt.h"
#include "foundation/Prelude.h"

namespace omnira {

struct MessageBase;

// The mailbox.
class MessageController : public Manager<MessageController> {
 public:
  void DoStartInit() { NotBuilt("MessageController::DoStartInit"); }
  void AddMessage(std::shared_ptr<MessageBase> /*message*/) { NotBuilt("MessageController::AddMessage"); }
};

}  // namespace omnira
