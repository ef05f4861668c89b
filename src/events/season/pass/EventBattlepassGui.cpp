/*
 * Runs the screen of the season's pass, from incoming eXP to the rewards it brings. XPBump takes
 * promised eXP in small steps, CountIn hands each to SeasonPass, and QuickRefreshXP redraws the
 * bars and goes on to UpdateOwnership, which claims what is reached and ticks it. The lasting
 * state is the player's; the screen itself keeps the pending gains, the day of its quests and
 * values for its animations. Closing it pays whatever is still pending.
 */
#include "events/season/pass/EventBattlepassGui.h"

#include <algorithm>
#include <utility>

#include "engine/tween/Tween.h"
#include "events/season/EventControllerForJinglesTwentyOne.h"
#include "events/season/pass/SeasonPass.h"
#include "foundation/Texts.h"
#include "shell/dialogs/GenericCentralNotification.h"
#include "shell/input/DeveloperKeys.h"
#include "shell/juice/Flasher.h"
#include "shell/juice/Jukebox.h"
#include "shell/juice/Shaker.h"
#include "shell/screens/ScreenStack.h"
#include "state/player/ThePlayer.h"

namespace omnira {
namespace {

constexpr int XpPerStep = 15;

EventControllerForJinglesTwentyOne& Season() {
  return *EventControllerForJinglesTwentyOne::Get();
}

void Proclaim(std::string text, float flashSeconds) {
  Jukebox::Get()->Play("Puzzle_Game_Merge_Echo_01");
  Flasher::Get()->RequestFlash({1, 1, 1, 0.7f}, flashSeconds);
  GenericCentralNotification::SelfInstantiateAndGoWithText(std::move(text));
}

Image& FillOf(SingleLevelProgressBar& bar) {
  return bar.TheMLPB().Bar->Object().Get<Image>();
}

}  // namespace

void EventBattlepassGui::ShowYourselfYouCoward() {
  BaseUI::ShowYourselfYouCoward();
  // The season is set up before the tiers and quests are read from it. The rows are drawn before
  // QuickRefreshXP, which may claim some of them and tick them on the spot.
  Season().InitState();
  SyncTiers();
  DealTodaysQuests();
  UpdateEventPassHeader();
  QuickRefreshXP();
}

void EventBattlepassGui::HideYourselfYouBraver() {
  // The list is emptied as it is read, so that the next closing does not pay the same gains again.
  for (const PendingGains::Gain& bump : std::exchange(bumps_, {})) bump.Pay();
  BaseUI::HideYourselfYouBraver();
}

void EventBattlepassGui::OnStep() {
  // Shrinks by 7 a second down to 1. One step of CountIn adds 1.04, which is gone after about 0.15
  // seconds; steps come every 0.1 seconds, so the number swells during a long run.
  expScale_ = std::max(expScale_ - 7 * Time::Delta(), 1.f);
  CurrenteXPText->Object().SetLocalScale(expScale_);
  if (ThePlayer::Get()->data.ActiveEvent.empty()) return LeaveWithSeason();
  // The day can change while the pass is open.
  if (Season().GetDaysIntoEvent() != openQuestDay_) DealTodaysQuests();
  if (DeveloperKeys::Pressed(Key::Delete)) Start(XPBump(200));
}

// It has ended while the player was away.
void EventBattlepassGui::LeaveWithSeason() {
  // Under another screen it waits, and OnStep asks again at the next step.
  if (ScreenStack::IsOnTop(*this)) HideYourselfYouBraver();
}

void EventBattlepassGui::UpdateEventPassHeader() {
  EventPassText->SetText("Riduzo vu Zizoziv Pass:    <color=green>Active</color>");
}

void EventBattlepassGui::SyncTiers() {
  int number = 0;
  for (const EventBattlepassTier& tier : Season().BattlepassTiers) {
    // The row is found by the number before it is raised, the claim is compared after: the first
    // tier has index 0 and number 1. With 3 as the last tier claimed, rows 0 to 2 are ticked.
    BattlepassTierDisplay& row = *TierDisplays.at(std::size_t(number++));
    const bool isClaimed = number <= ThePlayer::Get()->data.LastEventTierClaimed;
    row.IndexHeader->SetText(PlainText(number));
    row.SyncToBattlepassTier(tier, isClaimed, isClaimed);
  }
}

void EventBattlepassGui::QuickRefreshXP() {
  CurrenteXPText->SetText(PlainText(ThePlayer::Get()->data.CurrentEventXP));
  const auto filling = std::size_t(SeasonPass::LapXp() / SeasonPass::XpPerLine);
  const float progress = float(SeasonPass::LapXp() % SeasonPass::XpPerLine) / SeasonPass::XpPerLine;
  for (std::size_t line = 0; line < LineBars.size(); ++line) {
    if (line < filling) ShowBarFull(*LineBars[line]);
    if (line == filling) ShowBarProgress(*LineBars[line], progress);
    if (line > filling) ShowBarEmpty(*LineBars[line]);
  }
  // Lit while the third line is filling, that is, once the middle one is full.
  MiddleRowCompletionBonusLighter->SetColor(filling == 2 ? Color() : Color{0.5f, 0.5f, 0.5f});
  SeasonPass::UpdateJingleBuff();
  UpdateOwnership();
}

void EventBattlepassGui::ShowBarProgress(SingleLevelProgressBar& activeBar, float prog) {
  // Undoes ShowBarEmpty, which hides the fill by its alpha and leaves its progress alone.
  FillOf(activeBar).SetAlpha(1);
  activeBar.ForceSetBarProgress(prog);
}

void EventBattlepassGui::ShowBarEmpty(SingleLevelProgressBar& barToHide) {
  FillOf(barToHide).SetAlpha(0);
}

void EventBattlepassGui::UpdateOwnership() {
  // Indices from first up to but not including end; the loop is skipped if they are equal. The
  // claim is made here, and the loop only shows it.
  const auto [first, end] = SeasonPass::ClaimReachedTiers();
  claimDelay_ = 0;
  for (int index = first; index < end; ++index)
    VisuallyClaimReward(Season().BattlepassTiers[std::size_t(index)], index);
}

void EventBattlepassGui::VisuallyClaimReward(const EventBattlepassTier& toClaim, int index) {
  const auto show = [this](const GenericReward& reward, RewardTile& side) {
    if (reward.RewardString.empty()) return;
    BattlepassTierDisplay::Tick(side);
    QueueClaimNotification(reward);
  };
  const BattlepassTierDisplay& row = *TierDisplays.at(std::size_t(index));
  show(toClaim.Top, *row.TopSide);
  show(toClaim.Bottom, *row.BottomSide);
}

// Also who has closed the pass meanwhile is told what they got.
void EventBattlepassGui::QueueClaimNotification(const GenericReward& reward) {
  // The text is made now and kept by the call, which therefore needs neither the reward nor this
  // screen when it runs.
  AfterEvenIfHidden(claimDelay_, [text = SeasonPass::GetClaimText(reward)] {
    Flasher::Get()->RequestFlash({1, 1, 1, 0.4f}, 0.2f, 0, 0.3f);
    GenericCentralNotification::SelfInstantiateAndGoWithText(text, 1, 2).TheText->Block.Look.Size = 48;
  });
  // Spaces the messages of one round of claims: four rewards are told after 0, 0.8, 1.6 and 2.4
  // seconds.
  claimDelay_ += 0.8f;
}

Routine EventBattlepassGui::XPBump(int bonusXp) {
  // The whole sum is promised before the first wait, and a copy is kept for HideYourselfYouBraver
  // to pay if the pass closes early. Otherwise 200 eXP come in as 13 steps of 15 and one of 5.
  const auto rest = PendingGains::Get()->Promise({.Kind = GainKind::SeasonXp, .Amount = double(bonusXp)});
  bumps_.push_back(rest);
  co_await Seconds{0.3};
  while (!rest.IsPaid()) {
    co_await Seconds{0.1};
    if (const int xp = int(rest.Take(XpPerStep)); xp > 0) CountIn(xp);
  }
}

void EventBattlepassGui::CountIn(int xp) {
  const SeasonPass::Mark passed = SeasonPass::AddXp(xp);
  Jukebox::Get()->PlayBattlepassAscendantPitch();
  // Must come before QuickRefreshXP: it clears the ticks of all rows, and would wipe those that
  // the new lap has just earned.
  if (passed == SeasonPass::Mark::EndOfLap) CelebrateLap();
  if (passed == SeasonPass::Mark::JingleDoubled)
    Proclaim("<style=Jingle>Jingle</style> gain <i>doubled</i>!", 0.6f);

  expScale_ += 1.04f;
  // Steps follow faster than the tint ends, so the old one is stopped and the colour reset before
  // each new one.
  tween::Kill(CurrenteXPText.Get());
  CurrenteXPText->SetColor({});
  tween::ColorTo(CurrenteXPText.Get(), {1, 0.6f, 1}, 0.15f);
  QuickRefreshXP();
}

// Tier by tier, so that none is passed over at the end of a lap.
void EventBattlepassGui::CreditAtOnce(int xp) {
  // If a tier took 100, 250 eXP would be added as 100, 100 and 50, with reached tiers claimed
  // after each.
  for (; xp > 0; xp -= SeasonPass::XP_PER_TIER) {
    if (SeasonPass::AddXp(std::min(xp, SeasonPass::XP_PER_TIER)) == SeasonPass::Mark::EndOfLap)
      CelebrateLap();
    QuickRefreshXP();
  }
  ThePlayer::Get()->Flush();
}

void EventBattlepassGui::CelebrateLap() {
  Proclaim("Season Prestige!", 1.2f);
  ShakeCamera(1, 0.4f);
  for (const auto& row : TierDisplays) row->Resync(false, false);
}

}  // namespace omnira
