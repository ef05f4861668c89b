#pragma once

#include <optional>
#include <string>
#include <vector>

#include "columns/records/LootItemTemplate.h"
#include "foundation/CurrencyType.h"
#include "foundation/definitions/PotionTemplate.h"
#include "missions/records/MessageIdentity.h"
#include "missions/records/PerformanceMissionObservationTarget.h"

namespace omnira {

enum class MessageViewedState : int { FreshUnviewed = 0, Viewed = 1, Completed = 2, Final = 3 };
enum class DefinerType : int {
  NoAction = 0,
  PerformanceGoal = 1,
  Delivery = 2,
  ItemRewardOnly = 3,
  CurrencyRewardOnly = 4,
  Card = 5
};
enum class MessageRewardType : int {
  None = 0,
  Currency = 1,
  Item = 2,
  Potion = 3,
  CustomText = 4,
  Card = 5,
  Tickets = 6,
  TicketLevel = 7,
  CheckTheDefiners = 9
};

// One line of a letter: something to deliver or to achieve, or something shown as granted.
struct MessageDefiner {
  omnira::DefinerType DefinerType{};
  std::optional<LootItemTemplate> ItemHint;
  int StartQuantityHint = 0;  // where the counter stood when the goal began
  std::string StringHint;
  int QuantityHint = 0;  // the number to deliver, or the value that the counter must reach
  double MessageRewardDoubleHint = 0;
  std::string SpriteNameHint;
  std::string CustomStatisticToCompare;  // read in place of the goal's own counter
  PerformanceMissionObservationTarget ObservationCategory{};
  std::string ObservationHint;  // the wreck, item or combo that the goal is about

  template <class Self, class Visit>
  static void Fields(Self& self, Visit&& visit) {
    visit("DefinerType", self.DefinerType);
    visit("ItemHint", self.ItemHint);
    visit("StartQuantityHint", self.StartQuantityHint);
    visit("StringHint", self.StringHint);
    visit("QuantityHint", self.QuantityHint);
    visit("MessageRewardDoubleHint", self.MessageRewardDoubleHint);
    visit("SpriteNameHint", self.SpriteNameHint);
    visit("CustomStatisticToCompare", self.CustomStatisticToCompare);
    visit("ObservationCategory", self.ObservationCategory);
    visit("ObservationHint", self.ObservationHint);
  }
};

struct MessageRewardDefinition {
  bool ShowRewardText = true;
  CurrencyType MessageRewardCurrencyHint = CurrencyType::Gold;
  MessageRewardType RewardType{};
  double MessageRewardDoubleHint = 0;
  std::optional<LootItemTemplate> MessageRewardItemHint;
  int QuantityHint = 1;
  std::optional<PotionTemplate> MessageRewardPotionHint;
  std::string MessageRewardStringHint;

  template <class Self, class Visit>
  static void Fields(Self& self, Visit&& visit) {
    visit("ShowRewardText", self.ShowRewardText);
    visit("MessageRewardCurrencyHint", self.MessageRewardCurrencyHint);
    visit("RewardType", self.RewardType);
    visit("MessageRewardDoubleHint", self.MessageRewardDoubleHint);
    visit("MessageRewardItemHint", self.MessageRewardItemHint);
    visit("QuantityHint", self.QuantityHint);
    visit("MessageRewardPotionHint", self.MessageRewardPotionHint);
    visit("MessageRewardStringHint", self.MessageRewardStringHint);
  }
};

// A letter of the mailbox, or the quest that it became.
struct MessageBase {
  MessageIdentity identity{};
  MessageViewedState ViewedState{};
  std::string TutorialHelperID;
  std::string BasicStringHint;
  std::string MainMessageHeader;
  std::string UpperText;
  std::string CentralText;
  std::string LowerMessageText;
  std::string DefinerTopText;
  std::string PetHint;
  std::string AuthorHint;  // sprite of the portrait
  std::string ActionButtonText;
  std::string CustomAcceptAction;
  std::string CustomClaimAction;
  bool Declinable = false;
  double DeclineValue = 0;  // gold for declining
  bool IsQuest = false;
  bool IsQuestCompletion = false;
  std::optional<MessageRewardDefinition> RewardDefinion;
  std::vector<MessageDefiner> definers;
  std::string CentralImageName;
  bool HasCompletedPerformanceGoal = false;

  // Whether the letter waits for something and so outlives being read.
  bool IsPersistent() const;
  // One of the three quests that lead to the first Omnira reset, or the letter that pays for it.
  bool IsMilestone() const;
  // Whether every goal is reached and everything to deliver is at hand. The letter remembers the answer.
  bool CheckPerformanceValidity();
  static bool EvaluatePerformanceGoal(const MessageDefiner& definer);
  // The goal of the first line asks for as much as before, counted from now on.
  void ResetPerformance();
  // The same, with so much of it done already.
  void ResetPerformanceWithInitialBoost(int boost);

  template <class Self, class Visit>
  static void Fields(Self& self, Visit&& visit) {
    visit("identity", self.identity);
    visit("ViewedState", self.ViewedState);
    visit("TutorialHelperID", self.TutorialHelperID);
    visit("BasicStringHint", self.BasicStringHint);
    visit("MainMessageHeader", self.MainMessageHeader);
    visit("UpperText", self.UpperText);
    visit("CentralText", self.CentralText);
    visit("LowerMessageText", self.LowerMessageText);
    visit("DefinerTopText", self.DefinerTopText);
    visit("PetHint", self.PetHint);
    visit("AuthorHint", self.AuthorHint);
    visit("ActionButtonText", self.ActionButtonText);
    visit("CustomAcceptAction", self.CustomAcceptAction);
    visit("CustomClaimAction", self.CustomClaimAction);
    visit("Declinable", self.Declinable);
    visit("DeclineValue", self.DeclineValue);
    visit("IsQuest", self.IsQuest);
    visit("IsQuestCompletion", self.IsQuestCompletion);
    visit("RewardDefinion", self.RewardDefinion);
    visit("definers", self.definers);
    visit("CentralImageName", self.CentralImageName);
    visit("HasCompletedPerformanceGoal", self.HasCompletedPerformanceGoal);
  }
};

}  // namespace omnira
