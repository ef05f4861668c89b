/*
 * Plays the timed show that follows a collect. GoWith starts one routine that sets the stage,
 * lifts and shakes the machine, bursts it, counts the tickets up and tells of the new level, while
 * each step polls Spewing for the sound. The collect must already be done, because the new level
 * and the final total are read from the player's data. CloseClick fades the show out and hands
 * over to ResumePurchase with the context kept since GoWith.
 */
#include "events/tickets/TicketMachineAnimator.h"

#include <algorithm>
#include <array>
#include <string>
#include <utility>

#include "engine/tween/Tween.h"
#include "events/tickets/ArrivalBoost.h"
#include "shell/juice/Entrances.h"
#include "shell/juice/Jukebox.h"
#include "shell/juice/Pulse.h"
#include "shell/juice/Shaker.h"
#include "shell/juice/SimpleSwell.h"
#include "shell/screens/qzCanvasManager.h"
#include "state/player/ThePlayer.h"
#include "state/records/Buff.h"
#include "state/stats/Stat.h"
#include "upgrades/collection/CardCollectionGui.h"
#include "upgrades/merchant/RaraGui.h"

namespace omnira {
namespace {

// The waits after the count begins are shares of this and add up to it: 3 seconds before the news
// of the level, 5 within TellOfNewLevel and 2 after it. If one share changes, another must make up
// for it, or the particles stop before or after the count ends.
constexpr float SpewSeconds = 10;
// Nearly all of the way at once.
const Curve OutVeryExpo{{0, 0}, {0.1f, 0.6f}, {0.3f, 0.9f}, {1, 1}};

std::string HeaderOf(int level) {
  return "Ticket Machine Lv. " + std::to_string(level);
}

// The order has to match InfoGroupLines, which TellOfNewLevel fills by index.
std::array<std::string, 3> LinesOf(int level) {
  const BattlefieldFilter& stats = *BattlefieldFilter::Get();
  return {"<size=120%><font=qzborder><color=#77FF77>  " +
              std::to_string(stats.AdvancedFilterFreeTicketBoost(level)) +
              "%</font></color><size=100%>  Machine Fill Rate</size>",
          "<size=120%><font=qzborder><color=#77FF77>  " +
              std::to_string(stats.AdvancedFilterPiggyCapacity(level)) +
              "</font></color><size=100%>  Ticket Capacity</size>",
          " <size=120%><font=qzborder><color=#FFCCFF>  " +
              std::to_string(stats.AdvancedFilterStartTickets(level)) +
              "</font></color><size=100%>  Starting Tickets</size>"};
}

void BeginTicketFever() {
  // The stat counts minutes: 2 gives a buff of 120 seconds, and zero or less registers none.
  const int seconds = Stat(FilterRequest::TicketFeverTime) * 60;
  if (seconds <= 0) return;
  BattlefieldFilter::Get()->RegisterBuff({.IsVisibleBuff = true,
                                          .FriendlyName = "Ticket Fever!",
                                          .BuffSpriteName = "TicketIcon",
                                          .BuffIdentifier = "Ticket Fever",
                                          .ExpiryType = BuffExpiryType::Time,
                                          .ExpiryValue = float(seconds),
                                          .FilterTag = "LootItemTicketGainFlat",
                                          .FilterValue = float(Stat(FilterRequest::TicketFeverValue))});
}

void Announce(Label& label, std::string text) {
  label.SetText(std::move(text));
  SimpleSwell{}.Swellergize(label.Object());
}

}  // namespace

void TicketMachineAnimator::GoWith(int preAmount, int preContents, RaraInvokerContext invokerContext) {
  Object().SetActive(true);
  InvokerContext = std::move(invokerContext);
  BeginTicketFever();  // so that it is in the same save as the tickets
  qzCanvasManager::Get()->ManageCanvas(*this, true);
  // A show that still runs would go on writing to the same widgets, so its routines end before the
  // new one starts.
  StopRoutines();
  Start(ShowTicketCollect(preAmount, preContents));
}

Routine TicketMachineAnimator::ShowTicketCollect(int beforeTicketCount, int spewAmount) {
  const Ref<SceneObject> machine = &TicketMachineImage->Object();
  SetStage();
  co_await Seconds{1};
  // The parent rises while the machine itself shakes, so the two movements don't fight over one
  // position.
  tween::MoveLocalTo(MachineParent.Get(), {0, 400}, 2);
  co_await Seconds{0.1};
  tween::ScaleTo(machine.Get(), 0.8f, 5).With(Ease::OutQuint);
  tween::ShakePosition(machine.Get(), 10, 5, 50).With(OutVeryExpo);
  co_await Seconds{2};
  ShowTickets(beforeTicketCount);
  FadeIn(*TicketsGroup, 0.2f);
  co_await Seconds{2.5};

  Burst();
  co_await Seconds{0.3};
  // Runs beside this routine and isn't awaited, so the count goes on while the level is told.
  CountTickets(beforeTicketCount, spewAmount);
  co_await Seconds{0.3 * SpewSeconds};
  co_await TellOfNewLevel();
  co_await Seconds{0.2 * SpewSeconds};
  // Only the emission ends here; the particles' object stays active until the next SetStage.
  // Clearing Spewing also ends the clatter.
  Spewing = SpewParticles->Emits = false;
  co_await Seconds{0.2};

  Pulse{.Rest = 1.2f, .Peak = 1.4f, .Seconds = 1}.Start(*UCDParent);
  FadeIn(*CloseGroup, 0.2f);
}

void TicketMachineAnimator::SetStage() {
  Jukebox::Get()->Play("Card_Game_Play_Swirl_02");
  for (SceneObject* later : {&InformationGroup->Object(), &CloseButton->Object(), &TicketsGroup->Object(),
                             &SpewParticles->Object(), CelebrationLights.Get()})
    later->SetActive(false);
  // An earlier show leaves the machine raised by 400 and scaled to 0.8, and its close button dead,
  // so all of this is put back before anything is faded in.
  UCDParent->SetLocalScale(1);
  CloseButton->SetInteractable(true);
  MachineParent->SetLocalPosition({});
  TicketMachineImage->Object().SetLocalScale(1);
  FadeIn(*DarkenerImage, 0.2f, 0.85f);
  FadeIn(*TicketMachineImage, 0.2f);
}

void TicketMachineAnimator::Burst() {
  SceneObject* machine = &TicketMachineImage->Object();
  // The shrink takes 5 seconds and began 4.5 seconds ago, so it is still running. It is brought to
  // its end first, so that the punch doesn't compete with it for the scale.
  tween::Complete(machine);
  tween::PunchScale(machine, {1, 1, 1}, 2, 5, 0.5f);
  ShakeCamera(1.5f, 0.8f, JuicePriority::VeryImportant);
  CelebrationLights->SetActive(true);
  SpewParticles->Object().SetActive(true);
  Spewing = SpewParticles->Emits = true;
  Jukebox::Get()->Play("Puzzle_Game_Break_Magic_01");
}

// Spreads one pulse for each ticket over SpewSeconds: 40 tickets come 0.25 seconds apart, and a
// balance of 1200 climbs to 1240. The divisor is at least 1, so an empty machine doesn't divide by
// zero. The end shows the real balance, which also covers tickets that were gained or spent
// meanwhile.
void TicketMachineAnimator::CountTickets(int beforeTicketCount, int spewAmount) {
  Start(ArrivalBoost(&PlayerTicketsDisplay->Object(),
                     {.Pulses = spewAmount,
                      .Interval = SpewSeconds / float(std::max(spewAmount, 1)),
                      .CatchesUp = true,
                      .ScaleBase = 4,
                      .ShrinkSpeed = 10,
                      .ScaleAmount = 1.2f,
                      .OnPulse = [=, this](int done) { ShowTickets(beforeTicketCount + done); },
                      .OnEnd = [this] { ShowTickets(ThePlayer::Get()->data.BankedTickets); }}));
}

Routine TicketMachineAnimator::TellOfNewLevel() {
  // The collect has already raised the level, so the old texts are those of one level less: at
  // level 4 the panel opens with level 3 and then changes line by line.
  const int level = ThePlayer::Get()->data.TicketMachineLevel;
  const auto before = LinesOf(level - 1), now = LinesOf(level);
  InformationGroupHeader->SetText(HeaderOf(level - 1));
  for (std::size_t line = 0; line < before.size(); ++line) InfoGroupLines[line]->SetText(before[line]);
  FadeIn(*InformationGroup, 0.5f);
  co_await Seconds{0.3 * SpewSeconds};

  Announce(*InformationGroupHeader, HeaderOf(level));
  Jukebox::Get()->Play("qzPowerup");
  co_await Seconds{0.05 * SpewSeconds};
  for (std::size_t line = 0; line < now.size(); ++line) {
    Announce(*InfoGroupLines[line], now[line]);
    co_await Seconds{0.05 * SpewSeconds};
    Jukebox::Get()->Play("qzPowerup");
  }
}

void TicketMachineAnimator::ShowTickets(int tickets) {
  PlayerTicketsDisplay->SetGoldValue(tickets, UCDDisplayOptions::Standard, CurrencyType::Ticket);
}

// It clatters higher and higher for five seconds.
void TicketMachineAnimator::DoBoostSoundCheck() {
  // Follows Spewing, which Burst sets and ShowTicketCollect clears, so the sound needs no routine
  // of its own. The pitch is 0.9 plus 0.4 times the tick; a tick of 0.5 gives 1.1.
  if (!Spewing) return clatter_.Rest();
  if (clatter_.Advance())
    Jukebox::Get()->PlayRandomWithPitch("TicketMachineDispense", 0.9f + 0.4f * clatter_.Tick(5));
}

void TicketMachineAnimator::CloseClick() {
  Jukebox::Get()->Play("click_organic_nav_24");
  tween::FadeTo(DarkenerImage.Get(), 0, 0.1f).OnEnd({this, [this] { Object().SetActive(false); }});
  tween::FadeTo(TicketMachineImage.Get(), 0, 0.1f);
  for (CanvasGroup* group : {TicketsGroup.Get(), InformationGroup.Get(), CloseGroup.Get()}) {
    // The close button's fade-in lasts 0.2 seconds, and a quick click would leave it working
    // against the fade-out.
    tween::Kill(group);
    tween::FadeTo(group, 0, 0.1f);
  }
  CelebrationLights->SetActive(false);
  // The object stays active for the 0.1 seconds of the fade, and a second click in that time would
  // resume the purchase twice.
  CloseButton->SetInteractable(false);
  Pulse::Stop(*UCDParent);
  BeginTicketFever();  // anew: none of it is spent on the show
  qzCanvasManager::Get()->UnmanageCanvas(*this);
  ResumePurchase();
}

// The two halves are independent. The slot counts only while RaraGui is shown, which otherwise
// just refreshes its ticket count, but a card is bought whether or not RaraGui is shown. With
// neither in the context, no purchase follows.
void TicketMachineAnimator::ResumePurchase() {
  if (RaraGui::IsShown()) {
    if (InvokerContext.SlotDuRara)
      RaraGui::Get()->ReceiveTicketBoostHint(*InvokerContext.SlotDuRara, 0.5f);
    else
      RaraGui::Get()->RefreshTicketCount();
  }
  if (InvokerContext.CardViewCard)
    CardCollectionGui::Get()->JustBoughtTicketsSoPleaseBuy(*InvokerContext.CardViewCard);
}

}  // namespace omnira
