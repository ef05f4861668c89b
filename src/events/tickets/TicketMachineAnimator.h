#pragma once

#include "engine/ui/ButtonWidget.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/world/Particles.h"
#include "shell/juice/RisingTicks.h"
#include "shell/screens/Screen.h"
#include "upgrades/merchant/RaraInvokerContext.h"
#include "upgrades/shop/UniversalCurrencyDisplay.h"

namespace omnira {

// The show after the ticket machine was collected: it rises, bursts, pours out its tickets and tells what its
// new level brings. It can't be left early. Closing it takes up the purchase that the tickets were needed
// for.
class TicketMachineAnimator final : public Screen<TicketMachineAnimator, Component> {
 public:
  // What was banked before the collect, and what was collected.
  void GoWith(int preAmount, int preContents, RaraInvokerContext invokerContext);
  void CloseClick();
  void OnStep() override { DoBoostSoundCheck(); }

 private:
  Widget<Image> DarkenerImage{this, "DarkenerImage"}, TicketMachineImage{this, "TicketMachineImage"};
  Widget<SceneObject> MachineParent{this, "MachineParent"}, UCDParent{this, "UCDParent"};
  Widget<SceneObject> CelebrationLights{this, "CelebrationLights"};
  Widget<Particles> SpewParticles{this, "SpewParticles"};
  Widget<UniversalCurrencyDisplay> PlayerTicketsDisplay{this, "PlayerTicketsDisplay"};
  Widget<CanvasGroup> TicketsGroup{this, "PlayerTicketsDisplay"}, InformationGroup{this, "InformationGroup"};
  Widget<Label> InformationGroupHeader{this, "InformationGroupHeader"};
  Widgets<Label> InfoGroupLines{this, "InfoGroupLine"};
  ButtonWidget CloseButton{this, "CloseButton", &TicketMachineAnimator::CloseClick};
  Widget<CanvasGroup> CloseGroup{this, "CloseButton"};

  Routine ShowTicketCollect(int beforeTicketCount, int spewAmount);
  void SetStage();
  void Burst();
  void CountTickets(int beforeTicketCount, int spewAmount);
  Routine TellOfNewLevel();
  void ShowTickets(int tickets);
  void DoBoostSoundCheck();
  void ResumePurchase();

  RaraInvokerContext InvokerContext;
  bool Spewing = false;
  RisingTicks clatter_;
};

}  // namespace omnira
