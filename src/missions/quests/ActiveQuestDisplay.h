#pragma once

#include <memory>
#include <string>

#include "engine/scene/Manager.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Label.h"
#include "engine/ui/Widget.h"
#include "foundation/Prelude.h"

namespace omnira {

struct MessageBase;

// The sign on the home view that says how far the accepted quest has come. It looks once a second, and sends
// the letter with the reward when the quest is done.
class ActiveQuestDisplay final : public Manager<ActiveQuestDisplay> {
 public:
  Widget<Label> QuestText{this, "QuestText"};

  void ReceiveNewQuest(std::shared_ptr<MessageBase> acceptedQuest);
  void ForceSync();
  void PendingCompletionCollected();
  void SetQuestText(std::string text);

  void OnFirstRun() override;

 private:
  Routine KeepWatch();
  void Complete();

  Widget<CanvasGroup> Sign{this, "Sign"};
  float usualLetterSize_ = 0;
};

}  // namespace omnira
