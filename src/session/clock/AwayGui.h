#pragma once

#include <optional>
#include <vector>

#include "engine/routine/Routine.h"
#include "engine/ui/ButtonWidget.h"
#include "engine/ui/Label.h"
#include "foundation/Prelude.h"
#include "session/clock/AwaySummary.h"
#include "shell/screens/ICloseable.h"
#include "shell/screens/Screen.h"
#include "shell/widgets/SingleLevelProgressBar.h"
#include "state/player/Reminder.h"

namespace omnira {

// Welcomes the player back: the time away passes again in a few seconds, with the pets that came and the gold
// that they made. An ad doubles it.
class AwayGui final : public Screen<AwayGui, Component>, public ICloseable {
 public:
  static constexpr int AwayProcMinutes = 5;  // shorter absences go without

  // Of the clock's last summary. Does nothing while another screen is shown, nor before the first reset.
  void ShowAwayInfo();
  // The same as soon as the player is free. Until then it counts as part of the next time away, and outlives
  // the game.
  void ShowOnceFree();
  // Whether it waited.
  bool ShowWhatWaits();
  // A time away whose gold the player could still have doubled. It counts as part of the next one.
  void OfferAgain(double seconds, double gold);
  double SecondsOfferedAgain = 0, GoldOfferedAgain = 0;
  void CloseRequest() override;
  void OnStep() override;

 private:
  Widget<Label> AwayTimeText{this, "AwayTimeText"}, AwayText{this, "AwayText"};
  Widget<Label> AdClaimText{this, "AdClaimButton"};
  Widget<SingleLevelProgressBar> awaySLPB{this, "AwaySLPB"};
  Widget<SceneObject> PABParent{this, "PABParent"};
  ButtonWidget DismissButton{this, "DismissButton", &AwayGui::DismissClick};
  ButtonWidget JustClaimButton{this, "JustClaimButton", &AwayGui::DismissClick};
  ButtonWidget AdClaimButton{this, "AdClaimButton", &AwayGui::AdClaimAndDismiss};

  void DismissClick();
  void AdClaimAndDismiss();
  void Dismiss();
  void TakeAdReward();
  void MissAdReward();

  Routine Reveal();
  void ShowTexts(double seconds, double gold);
  Vec2 PlaceFor(double seconds) const;
  void AddPab(const PetTemplate& pet, double seconds);

  AwaySummary syncedAwaySummary_;
  Reminder offer_;
  std::optional<Reminder> waiting_;  // that there was no moment for yet
  std::vector<Ref<SceneObject>> livePabs_;
  float elbowRoom_ = 0;  // between two of them
  bool yesAdPleaseFlag_ = false;
};

}  // namespace omnira
