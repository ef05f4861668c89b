#include "missions/mailbox/MessageController.h"

#include "state/player/ThePlayer.h"

namespace omnira {

void MessageController::DoStartInit() {
  MainButtonGroup->SetActive(!ThePlayer::Get()->data.ActiveMessages.empty());
}

}  // namespace omnira
