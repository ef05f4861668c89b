#pragma once

#include <memory>
#include <vector>

#include "engine/ui/Label.h"
#include "events/tickets/TicketStreams.h"
#include "shell/screens/Screen.h"
#include "upgrades/merchant/DadozudazDisplay.h"
#include "upgrades/merchant/RaraInspector.h"
#include "upgrades/merchant/RaraSlot.h"
#include "upgrades/merchant/SpeechBubble.h"

namespace omnira {

class RaraSpecialPullable;

// One visit of the ticket merchant: free tickets and five offers. A first press inspects an offer, a second
// one buys it. While free rerolls remain, closing rerolls.
class RaraGui final : public Screen<RaraGui> {
 public:
  static constexpr int HiddenItemIndex = 9;

  Widgets<RaraSlot> RaraSlots{this, "Slot"};
  Widget<DadozudazDisplay> TrackDisplay{this, "TrackDisplay"};
  Ref<RaraSpecialPullable> Box;  // that she rose from; it sinks when the visit ends
  Ref<RaraSlot> InspectingSlot;
  int timesRerolled = 0;

  void ShowYourselfYouCoward();
  void CloseClick() override;
  void HideYourselfYouBraver() override;
  void DoRerollIntercept();
  void UpdateRerollText();
  void MaybeDadozudaz();

  // A reroll leaves the free tickets as they are.
  void StatefulRollContentType(bool isReroll);
  std::vector<const UpgradeTemplate*> GetAlreadyShowing() const;
  void SlotClick(RaraSlot& slot);
  void SlotInspected(RaraSlot& slot);
  // Whoever is short of tickets is sent to the machine, unless that is suppressed.
  void PurchaseSlot(RaraSlot& raraSlot, bool supressUpsell);
  void ProcessSlotPurchase(RaraSlot& raraSlot);

  void RefreshTicketCount();
  // Tickets have come for that slot: it is bought if they suffice and it still holds the same offer.
  void ReceiveTicketBoostHint(RaraSlot& sourceContext, float delay);

  void OnCreated() override;
  void OnStep() override;

 private:
  int RerollsLeft() const;
  void Reveal();
  Routine AppearSlots();
  void EndInspection();
  Routine ResumePurchase(Ref<RaraSlot> slot, int rollNumber, float delay);

  void AskForFreeTickets(RaraSlot& slot);
  void DoFreeTicketGather(RaraOffer offer);
  Routine DoTicketAntics(int before, int gain);
  void ShowTickets(int tickets);

  Widget<Label> CloseText{this, "CloseButton"};
  Widget<UniversalCurrencyDisplay> CurrentTickets{this, "CurrentTickets"};
  Widget<SceneObject> PostParent{this, "PostParent"}, NoDadozudaz{this, "NoDadozudaz"};
  Widget<SpeechBubble> Speech{this, "Speech"};
  Widget<PerlinWobble> Merchant{this, "Merchant"};
  Widget<RaraInspector> Inspectura{this, "Inspectura"};
  Widget<TicketStreams> Streams{this, "Streams"};

  std::vector<std::shared_ptr<TreasureMap>> GainHints;  // hooks bought in this visit
  RoutineHandle reveal_;
  bool isDadozudazDue_ = false;
};

}  // namespace omnira
