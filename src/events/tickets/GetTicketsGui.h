#pragma once

#include "engine/ui/Label.h"
#include "engine/ui/Slider.h"
#include "shell/screens/Screen.h"
#include "upgrades/merchant/RaraInvokerContext.h"

namespace omnira {

// Where everybody is sent who is short of tickets: the ticket machine, how full it is, and what cracking it
// open would bring.
class GetTicketsGui final : public Screen<GetTicketsGui> {
 public:
  static constexpr int HiddenItemIndex = 14;

  void ShowYourselfYouCoward(RaraInvokerContext context = {});
  void HideYourselfYouBraver() override;

  void SyncStatus() { SyncPiggy(false); }
  void SyncPiggy(bool swellergize);
  // Shows a moment later, and so that it is noticed, that the machine has changed. Play never calls this.
  void ReceiveTicketMachineBoostHint();
  // However little it holds. The button waits until it is full.
  void CollectTicketMachine();

 private:
  Widget<Label> UpgradeTicketMachineText{this, "UpgradeTicketMachineText"};
  Widget<Label> LevelText{this, "LevelText"}, FillText{this, "FillBar"}, HintText{this, "HintText"};
  Widget<Slider> FillBar{this, "FillBar"};
  Widget<SceneObject> FullLights{this, "FullLights"};
  ButtonWidget UpgradeButton{this, "UpgradeButton", &GetTicketsGui::CollectTicketMachine};

  void SyncFilling();

  RaraInvokerContext InvokerContext;
};

}  // namespace omnira
