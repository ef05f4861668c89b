#pragma once

#include "engine/routine/Routine.h"
#include "engine/scene/Manager.h"
#include "foundation/Prelude.h"

namespace omnira {

// What a new player learns when a cast has come home, one thing at a time.
class HomecomingLessons final : public Manager<HomecomingLessons> {
 public:
  // The next return home asks whether to remind the player of the golden map.
  bool GoldenReminderFlag = false;

  void CheckReturnHomers();
  // At the start of the game: what the first lessons pointed at when it was left is pointed at again.
  void PointAgain();
  // Nobody needs a reminder of a golden map that is there.
  void JustGeneratedGoldenHook();
  // Goes through the combos that are shown, and pays them at the end.
  void ComboWorkflow();
  // Reminds of achievements while the second milestone is under way. Play never calls this.
  bool CheckCheevReminder();

 private:
  // The checks of a return home, in their order.
  bool EgghogAgain();
  bool CheckComboExplain();
  bool CheckUnheardExplanations();
  bool CheckDropperReminder();
  bool CheckEnchantmentExplain();
  bool CheckCheevExplain();
  bool CheckLightweightCheevRemind();
  bool CheckNotificationPrompt();

  Routine ActualComboWorkflow();
  Routine HopefullyGenerateNotification();
};

}  // namespace omnira
