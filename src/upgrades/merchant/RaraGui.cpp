/*
 * Runs a visit to the merchant from opening to closing. ShowYourselfYouCoward resets the visit,
 * rolls the offers and starts a routine that uncovers the slots one by one. Presses pass through
 * SlotClick to inspection or purchase; a purchase that lacks tickets leads to the ticket machine
 * and can be resumed through ReceiveTicketBoostHint. InspectingSlot, timesRerolled and the slots'
 * roll numbers are the state that ties presses, rerolls and delayed routines to the right offer.
 */
#include "upgrades/merchant/RaraGui.h"

#include <algorithm>
#include <string>
#include <utility>

#include "cast/catch/RaraSpecialPullable.h"
#include "cast/launch/CastButton.h"
#include "columns/wrecks/WreckColumnProvider.h"
#include "engine/scene/Log.h"
#include "events/tickets/ArrivalBoost.h"
#include "events/tickets/GetTicketsGui.h"
#include "focus/idol/FocusInventory.h"
#include "foundation/Collections.h"
#include "shell/ads/AdManager.h"
#include "shell/input/DeveloperKeys.h"
#include "shell/juice/Entrances.h"
#include "shell/juice/Jukebox.h"
#include "shell/juice/Shaker.h"
#include "shell/juice/SimpleSwell.h"
#include "state/player/ThePlayer.h"
#include "state/records/Counters.h"
#include "state/stats/Stat.h"
#include "upgrades/records/DadozudazRules.h"
#include "upgrades/records/UpgradeTemplate.h"

namespace omnira {
namespace {

constexpr int SlotsInRow = 3;
constexpr float CounterScale = 3, CountSeconds = 0.8f;
constexpr const char* Thanks[] = {"Thank you, come again!", "You won't be disappointed",
                                  "Nice doing business with you!", "Thanks a bunch!",
                                  "You're going to love it"};

bool SellsDadozudaz() {
  return Stat(FilterRequest::DadozudazUnlocked) > 0;
}

}  // namespace

void RaraGui::OnCreated() {
  // The index is raised only in the second statement, after the column is taken from it. Slots 0
  // to 2 fill the upper row, and slot 4 becomes column 1 of the lower one.
  for (int index = 0; const Ref<RaraSlot>& slot : RaraSlots) {
    slot->Column = index % SlotsInRow;
    slot->IsUpperSlot = index++ < SlotsInRow;
    slot->PurchaseButton->PurchaseButton->Clicked.Add({this, [this, slot] { SlotClick(*slot); }});
  }
  Inspectura->Paper->Sinks = false;
  Inspectura->Paper->Clicked.Add({this, &RaraGui::EndInspection});
  Merchant->perlinMagnitude = 4;
  Merchant->perlinTime = 6;
  Speech->Speaker = Merchant;
}

void RaraGui::OnStep() {
  if (!DeveloperKeys::Pressed(Key{'l'})) return;
  EndInspection();
  StatefulRollContentType(false);
}

void RaraGui::ShowYourselfYouCoward() {
  BaseUI::ShowYourselfYouCoward();
  // This has to precede the roll: the free ticket offer recognises a first visit by a count of
  // exactly 1.
  ThePlayer::Get()->IncrementSimpleMaximumStat(Counters::LifetimeRaraPulls);
  CurrentTickets->Object().SetLocalScale(CounterScale);
  RefreshTicketCount();
  EndInspection();
  GainHints.clear();
  Speech->RevealText("Welcome, I've found some interesting things traveling in the depths");
  // RerollsLeft subtracts this, so it is reset before UpdateRerollText writes the label.
  timesRerolled = 0;
  CloseButton->SetInteractable(true);
  UpdateRerollText();

  TrackDisplay->Object().SetActive(false);
  NoDadozudaz->SetActive(false);
  Inspectura->DadozudazHint = SellsDadozudaz();
  // The dadozudaz row waits until the slots have appeared. AppearSlots clears this flag, so later
  // rerolls in the same visit don't bring the row again.
  isDadozudazDue_ = true;
  Object().Get<Rectangle>().SetSize({860, SellsDadozudaz() ? 1470.f : 1320.f});

  // AppearSlots passes over active slots, so those of an earlier visit must be hidden before
  // Reveal.
  for (const Ref<RaraSlot>& slot : RaraSlots) {
    slot->Rerolls = 0;
    slot->Hide();
  }
  StatefulRollContentType(false);
  Reveal();
}

void RaraGui::StatefulRollContentType(bool isReroll) {
  if (!isReroll) RaraSlots.front()->RollYouselfTo(RaraOfferRollType::Tickets, RarityClass::Common);
  // All of them are emptied before the first is rolled. Otherwise GetAlreadyShowing would still
  // count old cards in slots not yet reached and keep them out of the new offers.
  for (std::size_t index = 1; index < RaraSlots.size(); ++index) RaraSlots[index]->Unroll();
  // The five requests go to slots 1 to 5, so six slots are needed. GetAlreadyShowing is asked
  // again for each one, so a card put in slot 2 is known when slot 4 is rolled.
  for (std::size_t index = 1; const auto [kind, rarity] : RaraOffer::PlanVisit())
    RaraSlots[index++]->RollYouselfTo(kind, rarity, GetAlreadyShowing());
}

std::vector<const UpgradeTemplate*> RaraGui::GetAlreadyShowing() const {
  std::vector<const UpgradeTemplate*> cards;
  for (const Ref<RaraSlot>& slot : RaraSlots)
    if (slot->Offer && slot->Offer->MyPotentialUpgradeCard())
      cards.push_back(slot->Offer->MyPotentialUpgradeCard());
  return cards;
}

void RaraGui::Reveal() {
  // Two of these routines at once would both walk through the slots and play their sounds over
  // each other.
  reveal_.Stop();
  reveal_ = Start(AppearSlots());
}

// All that is hidden and has something to show.
Routine RaraGui::AppearSlots() {
  co_await Seconds{0.1};
  float pitch = 1;
  for (const Ref<RaraSlot>& slot : RaraSlots) {
    // A slot for which nothing could be rolled stays hidden. On a reroll the ticket slot is
    // usually still visible and is passed over, without a sound or a wait.
    if (!slot->Offer || slot->Object().ActiveSelf()) continue;
    slot->Appear();
    Jukebox::Get()->PlayWithPitch("smoke_whoosh_16-trunc", 1, pitch);
    pitch += 0.06f;
    co_await Seconds{0.15};
  }
  CloseButton->SetInteractable(true);
  // The flag is cleared only here, at the end, so a reroll that interrupts the first reveal still
  // gets the row afterwards.
  if (std::exchange(isDadozudazDue_, false)) MaybeDadozudaz();
}

void RaraGui::MaybeDadozudaz() {
  if (!Inspectura->DadozudazHint) return;
  NoDadozudaz->SetActive(true);  // the row covers it
  NoDadozudaz->GetBelow<Label>().SetText(DadozudazRules::AreAllMaxed() ? "Your Dados can't get any better!"
                                                                       : "No more Dados for sale today.");
  const auto known = DadozudazRules::Known();
  // The text set above then stays in view, as it does when SyncTo hides the display because the
  // last rank is owned.
  if (known.empty()) return;
  TrackDisplay->SyncTo(*GetRandom(known));
  if (TrackDisplay->Object().ActiveSelf()) PopUp(TrackDisplay->Object(), 0.3f);
}

int RaraGui::RerollsLeft() const {
  // The stat is read afresh each time, so a card that raises it from 1 to 2 after one reroll gives
  // another at once.
  return Stat(FilterRequest::RaraRerolls) - timesRerolled;
}

void RaraGui::UpdateRerollText() {
  CloseText->SetText(RerollsLeft() > 0 ? "Reroll (" + std::to_string(RerollsLeft()) + ')' : "Close");
}

void RaraGui::CloseClick() {
  // The same test chooses the button's label, so UpdateRerollText must run whenever either number
  // behind it changes, or the label would promise the wrong thing.
  RerollsLeft() > 0 ? DoRerollIntercept() : HideYourselfYouBraver();
}

// The button rests until the new offers are there, or a double tap would throw them away unseen.
void RaraGui::DoRerollIntercept() {
  CloseButton->SetInteractable(false);
  EndInspection();
  StatefulRollContentType(true);
  // Slot 0 is left out because its offer survives a reroll. The others must be hidden before
  // Reveal, or AppearSlots would skip them.
  for (std::size_t index = 1; index < RaraSlots.size(); ++index) RaraSlots[index]->Hide();
  Reveal();
  ++timesRerolled;
  UpdateRerollText();
}

void RaraGui::HideYourselfYouBraver() {
  // Stops what is still waiting, such as a delayed purchase or the reveal, before it can act on a
  // closed screen.
  StopRoutines();
  EndInspection();
  Inspectura->CloseUp();
  BaseUI::HideYourselfYouBraver();
  // Filled by ProcessSlotPurchase, so the cast button is told to check itself only when a hook was
  // bought in this visit.
  if (!GainHints.empty()) CastButton::Get()->CheckYourself();
  WreckColumnProvider::Get()->SyncUp();
  // The reference is emptied as it is taken, so a second close can't sink the same box twice.
  if (const Ref<RaraSpecialPullable> box = std::exchange(Box, nullptr))
    box->SinkBack();
  else
    Log::Warning("Closing a rara gui with no rara present...?");
}

void RaraGui::SlotClick(RaraSlot& slot) {
  InspectingSlot == &slot ? PurchaseSlot(slot, false) : SlotInspected(slot);
}

void RaraGui::SlotInspected(RaraSlot& slot) {
  if (!slot.IsForSale()) return;
  // Free tickets never become the inspected slot, so every press on them comes back here and none
  // reaches PurchaseSlot.
  if (slot.Offer->MyRollType == RaraOfferRollType::Tickets) return AskForFreeTickets(slot);
  Jukebox::Get()->Play("click_organic_nav_24");
  if (InspectingSlot) InspectingSlot->CancelInspected();
  InspectingSlot = &slot;
  Inspectura->SyncSlot(slot);
  slot.GoInspected(*PostParent);
  Streams->TicketMachineHinter->Object().SetActive(false);  // after free tickets it stands before her words
  Speech->RevealText(slot.Offer->ChatText);
}

void RaraGui::EndInspection() {
  Inspectura->Object().SetActive(false);
  // Emptying the reference in the same step makes repeated calls harmless, and many methods here
  // call this without asking whether anything is inspected.
  if (const Ref<RaraSlot> slot = std::exchange(InspectingSlot, nullptr)) slot->CancelInspected();
}

void RaraGui::PurchaseSlot(RaraSlot& raraSlot, bool supressUpsell) {
  EndInspection();
  // Asked again because ResumePurchase arrives after a delay, without passing through
  // SlotInspected.
  if (!raraSlot.IsForSale()) return;
  // Comes before the ticket check, so a player without room for a focus isn't sent to get tickets
  // for it. Having exactly the cost is enough to buy.
  if (!raraSlot.Offer->CanBeTaken()) return Speech->RevealText(FocusInventory::FullNotice);
  ThePlayer& player = *ThePlayer::Get();
  if (player.data.BankedTickets < raraSlot.Offer->MyCost) {
    if (!supressUpsell) GetTicketsGui::Get()->ShowYourselfYouCoward({.SlotDuRara = &raraSlot});
    return;
  }
  Jukebox::Get()->PlayPurchase();
  player.RemoveTickets(raraSlot.Offer->MyCost);
  RefreshTicketCount();
  ProcessSlotPurchase(raraSlot);
  raraSlot.YouHaveBeenSold();
  UpdateRerollText();  // one of her cards brings rerolls
  player.ForceFlush(false);
  Speech->RevealText(GetRandom(Thanks));
}

void RaraGui::ProcessSlotPurchase(RaraSlot& raraSlot) {
  raraSlot.Offer->Grant();
  // The offer keeps its own shared pointer to the map, so it can still be read after Grant.
  if (const auto& map = raraSlot.Offer->MyPotentialTreasureMap()) GainHints.push_back(map);
}

void RaraGui::ReceiveTicketBoostHint(RaraSlot& sourceContext, float delay) {
  // The roll number is taken now, before the delay, so that ResumePurchase can tell whether the
  // slot was rolled again meanwhile.
  Start(ResumePurchase(&sourceContext, sourceContext.RollNumber(), delay));
}

Routine RaraGui::ResumePurchase(Ref<RaraSlot> slot, int rollNumber, float delay) {
  co_await Seconds{delay};
  Jukebox::Get()->Play("Drum Hit Win");
  RefreshTicketCount();
  // Only the height changes: from 3 it dips to 2.7, swells to 4.5 and returns to 3.
  const Vec3 rest{CounterScale, CounterScale, 1};
  SimpleSwell{.anticipationScale = {CounterScale, 0.9f * CounterScale, 1},
              .SwellScale = {CounterScale, 1.5f * CounterScale, 1},
              .homeScale = rest}
      .Swellergize(CurrentTickets->Object());
  ShakeCamera(0.1f, 0.2f);
  // The upsell is suppressed, or a player who is still short would be sent straight back to the
  // machine.
  if (slot != RaraSlots.front() && slot->RollNumber() == rollNumber) PurchaseSlot(*slot, true);
}

void RaraGui::AskForFreeTickets(RaraSlot& slot) {
  EndInspection();
  if (!slot.OffersAd()) return GetTicketsGui::Get()->ShowYourselfYouCoward({.SlotDuRara = &slot});
  slot.UseUpAd();
  // The callback holds its own copy of the offer, so the amount shown later doesn't depend on what
  // the slot holds by then.
  AdManager::Get()->ShowRewardedAdPlease(
      {this, [this, offer = *slot.Offer] { DoFreeTicketGather(offer); }}, {}, AdPlacements::RadoziTicketsGet,
      {.Reward = OwedGain{.Kind = GainKind::Tickets, .Amount = double(slot.Offer->MyQuantity)}});
}

// They are banked already.
void RaraGui::DoFreeTicketGather(RaraOffer offer) {
  if (!Object().Active()) return;
  // Counting back gives the animation its start: with 25 banked and 15 gained it runs from 10 to
  // 25.
  const int before = ThePlayer::Get()->data.BankedTickets - offer.MyQuantity;
  Jukebox::Get()->Play("ShuffleMod");
  EndInspection();
  Start(DoTicketAntics(before, offer.MyQuantity));
  Speech->RevealText(offer.ChatText);
}

Routine RaraGui::DoTicketAntics(int before, int gain) {
  const bool isFull = ThePlayer::Get()->IsTicketMachineFull();
  // Any gain is counted in the same 0.8 seconds: 16 tickets take 0.05 seconds each. The lower
  // bound of 1 prevents a division by zero.
  const float interval = CountSeconds / float(std::max(gain, 1));
  const auto count = [this, before](int done) {
    ShowTickets(before + done);
    TicketStreams::Clatter();
  };
  const auto swallow = [this, isFull](int done) {
    if (isFull && done % 8 == 0) Streams->SayFull({.Height = 0.35f, .Punch = 1.15f, .FadeDelay = 0.8f});
    TicketStreams::Clatter();
  };
  Start(ArrivalBoost(&CurrentTickets->Object(), {.StartDelay = 0.6f,
                                                 .Pulses = gain,
                                                 .Interval = interval,
                                                 .ScaleBase = CounterScale,
                                                 .ShrinkSpeed = 5.1f,
                                                 .ScaleAmount = 1.2f,
                                                 .OnPulse = count,
                                                 .OnEnd = [this] { RefreshTicketCount(); }}));
  // Twice the pulses at half the interval make the machine's feeding last as long as the counting.
  // The handle is kept so that it can be stopped before the machine is put away.
  RoutineHandle feeding =
      Start(ArrivalBoost(&Streams->TicketMachineHinter->Object(), {.StartDelay = 0.55f,
                                                                   .Pulses = 2 * gain,
                                                                   .Interval = interval / 2,
                                                                   .ScaleBase = 2,
                                                                   .ShrinkSpeed = 5.1f,
                                                                   .ScaleAmount = 1.1f,
                                                                   .Swells = !isFull,
                                                                   .OnPulse = swallow}));
  Streams->BringOutMachine({300, -90});
  co_await Seconds{0.15};
  Streams->Pour(gain);
  co_await Seconds{1.7};
  Streams->StopPouring();
  co_await Seconds{0.1};
  feeding.Stop();
  TicketStreams::PutAway(*Streams->TicketMachineHinter);
}

void RaraGui::RefreshTicketCount() {
  ShowTickets(ThePlayer::Get()->data.BankedTickets);
}

void RaraGui::ShowTickets(int tickets) {
  CurrentTickets->SetGoldValue(tickets, UCDDisplayOptions::Standard, CurrencyType::Ticket);
}

}  // namespace omnira
