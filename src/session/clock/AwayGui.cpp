/*
 * Tells returning players what their pets earned while they were away, and may offer the gold a
 * second time for an ad. ShowAwayInfo copies the last summary, chooses the buttons and starts
 * Reveal, which replays the absence checkpoint by checkpoint. A claim only raises a flag; OnStep
 * opens the ad once one is ready, and its callbacks close the screen. ShowOnceFree instead keeps a
 * reminder for later, which ShowWhatWaits turns into a normal showing. Dismiss ends the offer, the
 * replay and the pets together.
 */
#include "session/clock/AwayGui.h"

#include <algorithm>
#include <cmath>
#include <cstdio>
#include <set>
#include <utility>

#include "columns/loot/Coinsplosion.h"
#include "engine/scene/Log.h"
#include "engine/scene/Time.h"
#include "engine/tween/Tween.h"
#include "foundation/NumberTexts.h"
#include "foundation/Texts.h"
#include "pets/island/PetAnimationBuddy.h"
#include "pets/records/PetTemplate.h"
#include "session/clock/TimedEventController.h"
#include "shell/ads/AdManager.h"
#include "shell/screens/ScreenStack.h"
#include "shell/screens/qzCanvasManager.h"
#include "state/player/ThePlayer.h"

namespace omnira {
namespace {

constexpr double BarSeconds = 12 * Helpers::OneHour;  // from one end of the bar to the other
constexpr const char* ClaimWords = "Claim 2x\n<style=Adfree>";
constexpr const char* Placement = AdPlacements::WelcomeBack;

bool IsWelcomed() {
  const ThePlayer& player = *ThePlayer::Get();
  return player.GetOmniras() > 0 || player.data.timesAscended > 0;
}

Reminder ReminderOf(const AwaySummary& summary) {
  // Type carries the time away in whole seconds; the fraction is cut off.
  return Reminder(
      {.Kind = GainKind::AwayOffer, .Amount = summary.TotalGoldGenerated, .Type = int(summary.AwayTime)});
}

}  // namespace

void AwayGui::ShowAwayInfo() {
  if (qzCanvasManager::Get()->IsLive() || !IsWelcomed()) return Log::Info("No Away");

  // A copy, so the replay and the ad's reward keep to the same figures even if a new summary comes
  // in while the screen is open.
  syncedAwaySummary_ = *TimedEventController::Get()->LastAwaySummary;
  const ThePlayer& player = *ThePlayer::Get();
  // Stricter than IsWelcomed: a player with one omnira who never ascended sees the screen but gets
  // only the plain dismiss button. The time away must also be longer than AwayProcMinutes, not
  // just equal to it.
  const bool offersAd = (player.GetOmniras() > 1 || player.data.timesAscended > 0) &&
                        syncedAwaySummary_.AwayTime > AwayProcMinutes * Helpers::OneMinute;
  DismissButton->Object().SetActive(!offersAd);
  JustClaimButton->Object().SetActive(offersAd);
  AdClaimButton->Object().SetActive(offersAd);
  AdClaimButton->SetInteractable(true);
  AdClaimText->SetText(ClaimWords);
  yesAdPleaseFlag_ = false;
  if (offersAd) offer_ = ReminderOf(syncedAwaySummary_);

  ScreenStack::Open(*this, "mod-paper_art_crumple_02");
  Start(Reveal());
}

void AwayGui::ShowOnceFree() {
  if (!IsWelcomed()) return;
  const AwaySummary& summary = *TimedEventController::Get()->LastAwaySummary;
  // At most one reminder waits, so the older one is ended before the new one takes its place. The
  // sums in OfferAgain keep growing instead: 3600 and then 1800 seconds make 5400.
  if (waiting_) waiting_->End();
  waiting_ = ReminderOf(summary);
  OfferAgain(summary.AwayTime, summary.TotalGoldGenerated);
  ThePlayer::Get()->Flush();
}

bool AwayGui::ShowWhatWaits() {
  if (!waiting_) return false;
  // Emptied as it is ended, so a second call finds nothing and returns false.
  std::exchange(waiting_, std::nullopt)->End();
  SecondsOfferedAgain = GoldOfferedAgain = 0;
  ShowAwayInfo();
  return true;
}

void AwayGui::OfferAgain(double seconds, double gold) {
  SecondsOfferedAgain += seconds;
  GoldOfferedAgain += gold;
}

void AwayGui::CloseRequest() {
  // Takes the same way as a press on the button, and only when such a press would be possible.
  if (CouldPress(*DismissButton)) DismissClick();
}

void AwayGui::OnStep() {
  AdManager& ads = *AdManager::Get();
  if (ads.InAdAsync) {
    AdClaimText->SetText("<size=80%>Waiting for Ad to close (" + std::to_string(ads.GetAdTimeHint()) +
                         ")</size>");
  } else if (yesAdPleaseFlag_ && ads.IsRewardedAdReady(Placement)) {
    // Lowered before the ad is asked for, or the next step could ask for another.
    yesAdPleaseFlag_ = false;
    AdClaimText->SetText(ClaimWords);
    ads.ShowRewardedAdPlease(
        {this, &AwayGui::TakeAdReward}, {this, &AwayGui::MissAdReward}, Placement,
        {.Reward = OwedGain{.Kind = GainKind::Gold, .Amount = syncedAwaySummary_.TotalGoldGenerated},
         .Offer = offer_});
  }
}

// An ad that has begun ends the visit itself, with its reward or without.
void AwayGui::DismissClick() {
  if (!AdManager::Get()->InAdAsync) Dismiss();
}

void AwayGui::Dismiss() {
  yesAdPleaseFlag_ = false;
  offer_.End();
  // Reveal adds to livePabs_, so it must be stopped before the pets are taken out.
  StopRoutines();
  ScreenStack::Close(*this);
  // The list is emptied at once, so a new showing starts without pets, while the old ones are
  // destroyed a moment later, even though the screen is hidden by then.
  AfterEvenIfHidden(0.1, [pabs = std::exchange(livePabs_, {})] {
    for (const auto& pab : pabs) pab->Destroy();
  });
}

void AwayGui::AdClaimAndDismiss() {
  // Locked against a second press while OnStep waits for an ad to be ready.
  AdClaimButton->SetInteractable(false);
  AdClaimText->SetText("Loading...\n<style=Adfree>");
  yesAdPleaseFlag_ = true;
}

// The gold was banked once while the time away was replayed, and has just been once more.
void AwayGui::TakeAdReward() {
  // The screen may have been closed before the ad reports back, and then there is nothing left to
  // dismiss.
  if (!Object().Active()) return;
  Coinsplosion::CreateOnScreen(qzCanvasManager::Get()->EphemeralOverlayParent->Position()).Go(10);
  Dismiss();
}

void AwayGui::MissAdReward() {
  if (!Object().Active()) return;
  Log::Info("Hmm. couldnt show ad");
  Dismiss();
}

Routine AwayGui::Reveal() {
  const std::vector<AwayCheckpoint>& checkpoints = syncedAwaySummary_.SummaryCheckpoints;
  std::set<const PetTemplate*> pets;
  for (const AwayCheckpoint& checkpoint : checkpoints)
    pets.insert(checkpoint.PetsArrivedThisCheckpoint.begin(), checkpoint.PetsArrivedThisCheckpoint.end());
  // The row is 580 wide, from -280 to 300. Nine different pets get 580 / 10 = 58 each; three would
  // get 145 and are held to 70.
  elbowRoom_ = std::min(70.0f, 580 / float(pets.size() + 1));
  awaySLPB->Init(0, BarSeconds);
  ShowTexts(0, 0);
  co_await Seconds{0.3};

  // Those who were there all the time come one after the other.
  for (const PetTemplate* pet : checkpoints.front().PetsArrivedThisCheckpoint) {
    AddPab(*pet, 0);
    ShowTexts(0, 0);
    co_await Seconds{0.05};
  }
  const double end = checkpoints.back().CheckpointSeconds;
  // Up to 120 checkpoints, twelve hours pass in 43,200 / 6000 = 7.2 seconds. Beyond that the pace
  // grows with their number: 300 of them give 36,000. The list must have at least one checkpoint.
  const double pace =
      checkpoints.size() <= 120 ? 6000 : 120 * double(checkpoints.size());  // seconds away in one of now
  auto current = checkpoints.begin();
  for (double passed = 0; passed <= end; passed += pace * Time::Delta()) {
    // Moves on by one checkpoint a frame at most, so on slow frames the pets lag behind the clock;
    // the loop after this one brings in those still missing.
    if (current + 1 != checkpoints.end() && current[1].CheckpointSeconds < passed) {
      for (const PetTemplate* pet : (++current)->PetsArrivedThisCheckpoint) AddPab(*pet, passed);
    }
    ShowTexts(passed, current->CurrentGoldGenerated);
    awaySLPB->ForceSetBarProgress(passed);
    co_await NextFrame{};
  }
  while (++current != checkpoints.end())
    for (const PetTemplate* pet : current->PetsArrivedThisCheckpoint) AddPab(*pet, end);
  // The last frame usually stops short of the end, so the exact totals are set here.
  ShowTexts(end, syncedAwaySummary_.TotalGoldGenerated);
  awaySLPB->ForceSetBarProgress(end);
}

void AwayGui::ShowTexts(double seconds, double gold) {
  // Rounded to whole seconds before the division: 5400 gives 90 minutes and shows as 01:30.
  const int minutes = int(std::lround(seconds)) / 60;
  char time[16];  // several times away may add up to more than a day
  std::snprintf(time, sizeof time, "%02d:%02d", minutes / 60, minutes % 60);
  AwayTimeText->SetText(std::string("Pets earned for <font=qzBorder><color=white>") + time);
  AwayText->SetText("While you were away <font=qzBorder><color=white>" + std::to_string(livePabs_.size()) +
                    "</color></font> visiting pet" + PluralS(livePabs_.size()) + " generated\n<style=Gold>" +
                    Helpers::StringFormatBigNumber(gold) + "</style>");
}

// By the time it came, but beside those who are there already. Every second one stands further back.
Vec2 AwayGui::PlaceFor(double seconds) const {
  constexpr float Left = -280, Right = 300, BackRow = 40;
  // Six hours is half of the bar and lands at 10. If the last pet stands at 0 and the elbow room
  // is 58, the new one goes to 58 instead. Nothing passes Right, so late arrivals may share that
  // spot.
  const float byTime = Lerp(Left, Right, float(seconds / BarSeconds));
  const float beside = livePabs_.empty() ? Left : livePabs_.back()->LocalPosition().X + elbowRoom_;
  return {std::min(std::max(byTime, beside), Right), livePabs_.size() % 2 == 0 ? 0 : BackRow};
}

// It jumps out at the player, then joins the others. One that came twice is there already.
void AwayGui::AddPab(const PetTemplate& pet, double seconds) {
  if (std::ranges::any_of(livePabs_, [&](const auto& pab) { return pab->Name == pet.PetName; })) return;
  SceneObject& holder = SceneObject::Create(pet.PetName, PABParent.Get());
  // Worked out before the pet joins livePabs_, since PlaceFor goes by the last pet and the count
  // so far.
  const Vec2 place = PlaceFor(seconds);
  holder.SetLocalPosition(place);
  holder.SetLocalScale(0);
  if (place.Y > 0) holder.SetSiblingIndex(0);
  SceneObject* pab = &PetAnimationBuddy::ConstructBuddy(pet.PetName, false, &holder).Object();
  tween::ScaleTo(&holder, 90, 0.2f).With(Ease::OutCirc);
  // The hop moves the pet inside its holder and comes back by the same 0.5. The holder itself
  // stays put, so PlaceFor can read its position while the jump still plays.
  tween::MoveLocalBy(pab, {0, 0.5f}, 0.2f).With(Ease::OutCirc);
  tween::ScaleTo(&holder, 33.75f, 0.2f).With(Ease::InCirc).Delay(0.2f);
  tween::MoveLocalBy(pab, {0, -0.5f}, 0.2f).With(Ease::InCirc).Delay(0.2f);
  livePabs_.push_back(&holder);
}

}  // namespace omnira
