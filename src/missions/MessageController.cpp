/*
 * Shows the main button group at the start only if messages are active.
 */
#include "missions/MessageController.h"

#include "state/ThePlayer.h"

namespace omnira {

void MessageController::DoStartInit() {
  MainButtonGroup->SetActive(!ThePlayer::Get()->data.ActiveMessages.empty());
}

}  // namespace omnira
