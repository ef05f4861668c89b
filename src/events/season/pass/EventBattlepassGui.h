#pragma once

#include <memory>
#include <vector>

#include "events/season/pass/BattlepassTierDisplay.h"
#include "events/season/pass/EventQuestDisplay.h"
#include "foundation/RarityClass.h"
#include "shell/screens/Screen.h"
#include "shell/widgets/SingleLevelProgressBar.h"
#include "state/player/PendingGains.h"

namespace omnira {

// The season's pass: three lines of tiers, and below them the three quests whose eXP fill the lines. A tier
// pays the moment that it is reached.
class EventBattlepassGui final : public Screen<EventBattlepassGui> {
 public:
  static constexpr int HiddenItemIndex = 13;

  Widgets<BattlepassTierDisplay> TierDisplays{this, "Tier"};
  Widgets<SingleLevelProgressBar> LineBars{this, "LineBar"};
  Widgets<EventQuestDisplay> EventQuestDisplays{this, "Quest"};  // common, uncommon, rare
  Widget<Label> EventPassText{this, "EventPassText"}, CurrenteXPText{this, "CurrenteXPText"};
  Widget<Image> MiddleRowCompletionBonusLighter{this, "MiddleRowCompletionBonusLighter"};

  void ShowYourselfYouCoward();
  void HideYourselfYouBraver() override;
  void UpdateEventPassHeader();

  // Counts the eXP in little by little. They are the player's already: nothing that cuts it short loses any.
  Routine XPBump(int bonusXp);
  void CreditAtOnce(int xp);
  void QuickRefreshXP();
  // Claims the tiers that are reached.
  void UpdateOwnership();

  int GetQuestDay() const { return openQuestDay_; }  // never in play
  void MaybeForceDailyQuestsToTopOfStack();
  void SyncToQuestStatus();
  // Fills the slots that are empty.
  void RefreshQuests();
  static std::shared_ptr<EventQuestDefinition> GetReplacementQuest(int currentQuestDay, RarityClass rc);
  void NotifyQuestCollect(EventQuestDisplay& eqd);

  void OnStep() override;

 private:
  void LeaveWithSeason();
  void SyncTiers();
  static void ShowBarProgress(SingleLevelProgressBar& activeBar, float prog);
  static void ShowBarEmpty(SingleLevelProgressBar& barToHide);
  static void ShowBarFull(SingleLevelProgressBar& barToShow) { ShowBarProgress(barToShow, 1); }

  void CountIn(int xp);
  void CelebrateLap();
  void VisuallyClaimReward(const EventBattlepassTier& toClaim, int index);
  void QueueClaimNotification(const GenericReward& reward);

  void DealTodaysQuests();
  void ShowXpToast(const EventQuestDisplay& card, int xp);

  std::vector<PendingGains::Gain> bumps_;
  int openQuestDay_ = 0;
  float expScale_ = 1;
  float claimDelay_ = 0;  // seconds until the next claim may be told
};

}  // namespace omnira
