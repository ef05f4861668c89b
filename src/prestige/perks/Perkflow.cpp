/*
 * Runs the card choice of a master chest in up to two rounds, with round_ deciding what a press
 * means. Opening the screen hides the cards, then a routine deals them one by one and lets them be
 * pressed. A first-round pick is granted at once and leads on to the second round if an ad could
 * pay for it; a second-round pick first asks for the ad. The paths out of both rounds meet in
 * HideYouself, which ends the reminder in secondOffer_ and calls FinishedCallback.
 */
#include "prestige/perks/Perkflow.h"

#include <utility>

#include "columns/loot/Coinsplosion.h"
#include "engine/scene/Log.h"
#include "foundation/DelayedCalls.h"
#include "foundation/Numbers.h"
#include "prestige/perks/PerkDeal.h"
#include "shell/ads/AdManager.h"
#include "shell/input/PlayerActivity.h"
#include "shell/juice/Entrances.h"
#include "shell/juice/Ephemerals.h"
#include "shell/juice/Jukebox.h"
#include "shell/screens/ScreenStack.h"

namespace omnira {

void Perkflow::OnCreated() {
  for (const Ref<PerkflowOption>& option : Options)
    option->SelectButton->Clicked.Add({this, [this, option] { OptionSelected(*option); }});
}

void Perkflow::ShowYourself() {
  Open();
  Start(AppearAndShow());
}

void Perkflow::Open() {
  StopRoutines();
  ScreenStack::Open(*this, "Puzzle_Game_Achievement_01");
  round_ = PerkRound::First;
  for (const Ref<PerkflowOption>& option : Options) option->Object().SetActive(false);
  LetChoose(false);
  CancelSecondButton->Object().SetActive(false);
  FadeIn(*Darkener, 0.3f, 0.8f).Delay(0.15f);
  TopText->SetText("Master Chest Reward!");
  FadeIn(*TopText, 0.4f).Delay(0.3f);
}

Routine Perkflow::AppearAndShow() {
  co_await Seconds{1};
  co_await Deal();
}

void Perkflow::OfferSecondAgain() {
  AdManager::Get()->Prepare(AdPlacements::MasterChest);
  OpenSecondSoon(Reminder({.Kind = GainKind::PerkOffer}));
}

void Perkflow::OpenSecondSoon(Reminder offer) {
  // Asks again every half second until the player is idle and an ad could reward, and opens only
  // then. Open puts round_ back to the first round, so SecondChance, which sets it to the second,
  // has to start after it.
  AfterEvenIfHidden(0.5, [this, offer] {
    if (!PlayerActivity::IsIdle() || !AdManager::Get()->CouldReward(AdPlacements::MasterChest))
      return OpenSecondSoon(offer);
    secondOffer_ = offer;
    Open();
    Start(SecondChance());
  });
}

Routine Perkflow::SecondChance() {
  round_ = PerkRound::Second;
  // After a first pick the same cards are still shrinking for 0.2 seconds; they must be gone
  // before Deal fills them anew.
  co_await Seconds{0.62};
  const Ref<SceneObject> words = &TopText->Object();
  tween::JumpLocalTo(words.Get(), words->LocalPosition(), -120, 1, 0.7f);
  tween::PunchScale(words.Get(), {1.5f, 2.5f, 0}, 1, 10, 0.2f);
  co_await Seconds{0.02};
  TopText->SetText("<size=120%>Choose one more");
  Jukebox::Get()->Play("Puzzle_Game_Achievement_02");
  co_await Seconds{1};
  co_await Deal();

  FadeIn(*CancelGroup, 0.2f);
}

// Each card whooshes a little higher than the one before, through both rounds.
Routine Perkflow::Deal() {
  const std::vector<Perk> perks = DealPerks(round_);
  // With three cards a round the pitches run 0.90, 0.98, 1.06 and then 1.14, 1.22, 1.30, as the
  // second round counts on from 3.
  const std::size_t dealtBefore = round_ == PerkRound::First ? 0 : perks.size();
  for (std::size_t place = 0; place < perks.size(); ++place) {
    PerkflowOption& option = *Options[place];
    option.SyncTo(perks[place], round_);
    option.FadeGroup().SetAlpha(1);
    option.Object().SetActive(true);
    option.Object().SetLocalScale(0);
    tween::ScaleTo(&option.Object(), 1, 0.4f);
    Jukebox::Get()->PlayWithPitch("Frozen Ice Hit Spell Whoosh 1", 1,
                                  0.9f + 0.08f * float(dealtBefore + place));
    co_await Seconds{0.3};
  }
  LetChoose(true);
}

void Perkflow::LetChoose(bool allowed) {
  for (const Ref<PerkflowOption>& option : Options) option->SelectButton->SetInteractable(allowed);
  CancelSecondButton->SetInteractable(allowed);
}

void Perkflow::OptionSelected(PerkflowOption& opt) {
  // LetChoose(false) below makes this test fail for a second press, so one dealing yields one
  // pick.
  if (!opt.SelectButton->Interactable()) return;
  Jukebox::Get()->Play("Puzzle_Game_Magic_Item_Unlock_7");
  LetChoose(false);
  if (round_ == PerkRound::Second) return WatchAdFor(opt);

  // Emptied before the call, so the same callback isn't run twice. It runs just before
  // ProcessReward grants the perk.
  std::exchange(PickedCallback, {})();
  ProcessReward(opt);
  const AdManager& ads = *AdManager::Get();
  if (!ads.IsRewardedAdReady(AdPlacements::MasterChest) || !ads.CouldReward(AdPlacements::MasterChest))
    return HideYouself();
  secondOffer_ = Reminder({.Kind = GainKind::PerkOffer});
  Start(SecondChance());
}

void Perkflow::WatchAdFor(PerkflowOption& opt) {
  tween::FadeTo(TopText.Get(), 0, 0.1f).RealTime();
  CancelSecondButton->Object().SetActive(false);
  for (const Ref<PerkflowOption>& other : Options)
    if (other != &opt) tween::FadeTo(&other->FadeGroup(), 0, 0.1f).RealTime();
  // The perk travels with the request as an OwedGain of kind, amount and type, because
  // ProcessReward grants nothing in the second round.
  AdManager::Get()->ShowRewardedAdPlease(
      {this, [this, chosen = Ref(&opt)] { AdSuccess(*chosen); }}, {this, &Perkflow::AdFailure},
      AdPlacements::MasterChest,
      {.Reward =
           OwedGain{.Kind = GainKind::Perk, .Amount = opt.MyPerk.QuantityHint, .Type = int(opt.MyPerk.Kind)},
       .Offer = secondOffer_});
}

void Perkflow::AdSuccess(PerkflowOption& opt) {
  Log::Info("got ad success callback");
  ProcessReward(opt);
  Start(Helpers::CallThisMethodInSeconds([this] { HideYouself(); }, 1));
}

void Perkflow::AdFailure() {
  Log::Info("got ad failure");
  HideYouself();
}

// The second one was paid with the ad.
void Perkflow::ProcessReward(PerkflowOption& opt) {
  if (round_ == PerkRound::First) opt.MyPerk.Grant();
  BurstFrom(opt);
  SendOff(opt);
  for (const Ref<PerkflowOption>& option : Options)
    tween::ScaleTo(&option->Object(), 0, 0.2f).With(Ease::InBack);
}

void Perkflow::BurstFrom(const PerkflowOption& opt) {
  const Perk& perk = opt.MyPerk;
  if (perk.Kind == PossiblePerk::Gold) Coinsplosion::CreateOnScreen(opt.Object().Position()).Go(100);
  if (perk.Kind != PossiblePerk::Tickets) return;
  Coinsplosion& tickets = Coinsplosion::CreateOnScreen(opt.Object().Position());
  tickets.SwitchToTickets();
  tickets.Go(RoundToInt(perk.QuantityHint));
}

// Above the screen, which may be gone before the card is.
void Perkflow::SendOff(PerkflowOption& opt) {
  // The button is off only while SendOffClaimed runs, so the card flies off without it and still
  // has it at the next dealing.
  opt.SelectButton->Object().SetActive(false);
  SendOffClaimed(opt.Object(), *qzCanvasManager::Get()->EphemeralOverlayParent,
                 {.Punch = 0.3f, .FadeDelay = 0.3f, .Fade = 0.3f, .Rise = 0.6f});
  opt.SelectButton->Object().SetActive(true);
  opt.Object().SetActive(false);
}

void Perkflow::CancelSecond() {
  Jukebox::Get()->Play("click_organic_nav_24");
  HideYouself();
}

void Perkflow::CloseRequest() {
  // The cancel button is inactive in the first round and once a card has gone to the ad, so a
  // close request does nothing then.
  if (CouldPress(*CancelSecondButton)) CancelSecond();
}

void Perkflow::HideYouself() {
  secondOffer_.End();
  LetChoose(false);
  // A fade still running would write its own alpha over the zero.
  tween::Kill(Darkener.Get());
  Darkener->SetAlpha(0);
  ScreenStack::Close(*this);
  std::exchange(FinishedCallback, {})();
}

}  // namespace omnira
