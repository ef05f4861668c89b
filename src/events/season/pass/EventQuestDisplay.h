#pragma once

#include <memory>

#include "engine/ui/ButtonWidget.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Label.h"
#include "foundation/Prelude.h"

namespace omnira {

struct EventQuestDefinition;

// A card on the season's pass: the quest of one slot, with its progress or the button that collects it.
class EventQuestDisplay final : public Component {
 public:
  Widget<Label> MainText{this, "MainText"}, EXptText{this, "EXptText"}, ProgressText{this, "ProgressText"};
  ButtonWidget CollectButton{this, "CollectButton", &EventQuestDisplay::CollectClick};
  std::shared_ptr<EventQuestDefinition> SyncedQuest;

  // Without one the card is hidden.
  void SyncToQuest(std::shared_ptr<EventQuestDefinition> quest);
  void SyncToCheckBackLater();
  void Resync();
  void UpdateCollectAvailability();
  void CollectClick();

  // As the first, second or third card of the hand.
  void QuickAppear(int idx);
  void Appear(int idx);
  // Its quest was collected.
  void Vanish();

 private:
  Widget<CanvasGroup> cg{this, "Card"};
  Widget<SceneObject> ClaimParticles{this, "ClaimParticles"};

  void StopMoving();
};

}  // namespace omnira
