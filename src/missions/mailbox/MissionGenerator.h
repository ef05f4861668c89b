#pragma once

#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/scene/Manager.h"
#include "engine/store/OrderedMap.h"
#include "foundation/Prelude.h"
#include "missions/quests/PerformanceGoal.h"
#include "missions/records/MessageBase.h"

namespace omnira {

class SeededRandom;
struct AugmentedWreckTemplate;
struct MotdGrant;
struct PetStatus;
struct PetTemplate;

enum class ReravReccomendationLevel : int { No = 0, Maybe = 1, Yes = 2, VeryYes = 3 };

// Writes the letters that come to the mailbox, and knows the goals that quests may set. Whoever gets a letter
// from it posts it; where nothing fits what a letter is about, there is none.
class MissionGenerator final : public Manager<MissionGenerator> {
 public:
  using Letter = std::shared_ptr<MessageBase>;

  OrderedMap<PerformanceMissionObservationTarget, PerformanceGoal> PerformanceGoalHelperLookup;
  void GenerateRegistry() { GeneratePerformanceRegistry(); }
  void GeneratePerformanceRegistry();
  // Throws for the few kinds that no quest sets.
  const PerformanceGoal& GoalOf(PerformanceMissionObservationTarget kind) const;

  // Whatever letter the mailbox has room for now, by chance.
  Letter GenerateMessage();
  bool IsItOKToGenerateThisMessage(MessageIdentity kind) const;
  // Whether a letter of that kind sets a task.
  static bool IsPersistentMission(MessageIdentity kind);

  // Requests for a delivery. After three of Vevuri's comes the egg that was built from them.
  Letter GeneratePetMission();
  Letter GenerateVevuri();
  Letter GenerateVevuriFinish();
  Letter GenerateVarazerod();
  // Nobody asks for a delivery but these.
  static Letter GenerateFetchMission() { return nullptr; }
  // Quests.
  Letter GenerateZuridar();
  Letter GenerateZazezu();
  std::vector<Letter> GenerateFirstTutorialMessages();
  // A potion for an ad.
  Letter GenerateZivodezAd();
  Letter GenerateZivodezAdForcedPotion(const PotionTemplate& forcedPotion);
  Letter GenerateZazudevodUnconditionalGift();
  Letter GenerateZazudevodProtip(std::string_view tipText);
  // The offer of an Omnira reset, or Rerav's second thoughts. Either puts off his next letter.
  Letter GenerateReravPrestige();
  ReravReccomendationLevel GetReravReccomendationLevel() const;
  // Visitors.
  Letter GeneratePetMessageReturning(const PetTemplate& rolledPet);
  Letter GeneratePetMessageAsNovel(const PetTemplate& rolledPet);
  Letter GeneratePetFarewell(std::string_view petName, const PetStatus& status);

  // The quests of a season, which never come to the mailbox. All their chance is the generator's.
  Letter GenerateLoginQuest() const;
  Letter GenerateFakeEventQuest(SeededRandom& seededRandom, RarityClass questQuality) const;
  Letter GenerateFakeEventQuestWithObjective(SeededRandom& seededRandom, RarityClass questQuality,
                                             PerformanceMissionObservationTarget obsRoll) const;
  // The wreck, item or combo that a goal of that kind is about, if it is about one.
  static std::string GetGenericHintForObs(PerformanceMissionObservationTarget obsRoll,
                                          SeededRandom& seededRandom);

  // These post their letters themselves.
  void GenerateRewardMessageForCompletedQuest(const MessageBase& quest);
  void GenerateMotd(const MotdGrant& motd);
  void GenerateTouristBoardMessages(int which);

  // About what so many items are worth; more for a beginner.
  double RollGoldRewardForFetchQuest(int amount) const;
  double RollGoldRewardForPerformanceQuest(int multi) const { return RollGoldRewardForFetchQuest(multi); }
  static int RollFetchRequestCount(const LootItemTemplate& item);
  // Any item of the wreck, if it has none that fits; none if it has no boxes.
  const LootItemTemplate* RollItemForWreckAndRarity(const AugmentedWreckTemplate& wreck,
                                                    RarityClass targetRarity, bool fetchOnly) const;
  static std::string CreateNiceFormatForBlurbAndDirective(std::string_view blurb, std::string directive);
};

}  // namespace omnira
