#pragma once

#include "engine/ui/ButtonWidget.h"
#include "foundation/Prelude.h"
#include "prestige/perks/PerkflowOption.h"
#include "shell/screens/ICloseable.h"
#include "shell/screens/Screen.h"
#include "state/player/Reminder.h"

namespace omnira {

// A master chest opens: the player picks one of three perks, and for an ad one of three richer ones.
class Perkflow final : public Screen<Perkflow, Component>, public ICloseable {
 public:
  Widgets<PerkflowOption> Options{this, "Option"};
  // Each is called once: when the first perk is granted, and when it closes.
  Callback<> PickedCallback, FinishedCallback;

  void ShowYourself();
  // To who left the game before the second round was over.
  void OfferSecondAgain();
  void HideYouself();
  // Only counts while the cards wait for it.
  void OptionSelected(PerkflowOption& opt);
  void CancelSecond();
  void CloseRequest() override;

  void OnCreated() override;

 private:
  Widget<Image> Darkener{this, "Darkener"};
  Widget<Label> TopText{this, "TopText"};
  Widget<CanvasGroup> CancelGroup{this, "CancelSecondButton"};
  ButtonWidget CancelSecondButton{this, "CancelSecondButton", &Perkflow::CancelSecond};

  void Open();
  void OpenSecondSoon(Reminder offer);
  Routine AppearAndShow();
  Routine SecondChance();
  Routine Deal();
  void LetChoose(bool allowed);
  void WatchAdFor(PerkflowOption& opt);
  void AdSuccess(PerkflowOption& opt);
  void AdFailure();
  void ProcessReward(PerkflowOption& opt);
  static void BurstFrom(const PerkflowOption& opt);
  void SendOff(PerkflowOption& opt);

  PerkRound round_ = PerkRound::First;
  Reminder secondOffer_;
};

}  // namespace omnira
