#include "foundation/definitions/Database.h"
#include "missions/lessons/ThirdTutorialScheduler.h"
#include "missions/mailbox/MessageController.h"
#include "missions/mailbox/MissionGenerator.h"
#include "missions/quests/MilestoneMissionGenerator.h"
#include "missions/records/MotdGrant.h"
#include "scenes/samples/ScreenSamples.h"
#include "state/player/ThePlayer.h"
#include "state/records/Counters.h"
#include "state/saves/SaveGameManager.h"

namespace omnira {
namespace {

using Letter = MissionGenerator::Letter;

MissionGenerator& Writer() {
  return *MissionGenerator::Get();
}

void Read(Letter letter) {
  MessageController::Get()->AddMessage(std::move(letter));
  MessageController::Get()->ShowYourselfYouCoward();
}

template <Letter (MissionGenerator::*Write)()>
void ReadOneOf() {
  Read((Writer().*Write)());
}

template <int Index>
void ReadMilestone() {
  Read(MilestoneMissionGenerator::GetMilestone(Index));
}

void ReadReward() {
  Writer().GenerateRewardMessageForCompletedQuest(*Writer().GenerateZazezu());
  Read(nullptr);
}

void ReadTip() {
  Read(Writer().GenerateZazudevodProtip(
      "Slow Soda is bad! Pets generate reduced <style=GoldRate>Income</style>!"));
}

void ReadGreeting() {
  Writer().GenerateTouristBoardMessages(1);
  Read(nullptr);
}

void ReadCard() {
  ReadGreeting();
  MessageController::Get()->NextMessage();
}

void ReadGrant() {
  const MotdGrant grant{.message = "Thank you for playing!", .GT = 2, .GV = 3};
  Read(std::make_shared<MessageBase>(SaveGameManager::MotdReacharound(grant)));
}

void ReadArrival() {
  Read(Writer().GeneratePetMessageAsNovel(Database::Get()->GetPetByName("Egghog")));
}

void ReadReturn() {
  Read(Writer().GeneratePetMessageReturning(Database::Get()->GetPetByName("Egghog")));
}

void ReadFarewell() {
  Read(Writer().GeneratePetFarewell("Egghog", *ThePlayer::Get()->SafeGetPetStatus("Egghog")));
}

// As if it had never been seen.
template <auto Lesson>
void Teach() {
  ThePlayer::Get()->data.TutorialsViewed.Clear();
  (*ThirdTutorialScheduler::Get().*Lesson)();
}

void TeachNotToGiveUp() {
  ThePlayer::Get()->SetSimpleStat(Counters::RunsAtAL5, 1);
  Teach<&ThirdTutorialScheduler::MaybePreventALFiveBalk>();
}

}  // namespace

std::vector<ScreenSample> ScreenSamples::OfMissions() {
  return {
      {"MessageTickerMessage", "cast-ten", ReadOneOf<&MissionGenerator::GenerateVarazerod>},
      {"MessageTickerMessage:pet", "before-reset", ReadOneOf<&MissionGenerator::GeneratePetMission>},
      {"MessageTickerMessage:parts", "before-reset", ReadOneOf<&MissionGenerator::GenerateVevuri>},
      {"MessageTickerMessage:egg", "before-reset", ReadOneOf<&MissionGenerator::GenerateVevuriFinish>},
      {"MessageTickerMessage:potion", "late-game", ReadOneOf<&MissionGenerator::GenerateZivodezAd>},
      {"MessageTickerMessage:study", "late-game", ReadOneOf<&MissionGenerator::GenerateZuridar>},
      {"MessageTickerMessage:trade", "late-game", ReadOneOf<&MissionGenerator::GenerateZazezu>},
      {"MessageTickerMessage:reward", "before-reset", ReadReward},
      {"MessageTickerMessage:gift", "cast-ten",
       ReadOneOf<&MissionGenerator::GenerateZazudevodUnconditionalGift>},
      {"MessageTickerMessage:tip", "cast-ten", ReadTip},
      {"MessageTickerMessage:hmm", "cast-ten", ReadOneOf<&MissionGenerator::GenerateReravPrestige>},
      {"MessageTickerMessage:offer", "before-reset", ReadOneOf<&MissionGenerator::GenerateReravPrestige>},
      {"MessageTickerMessage:milestone0", "cast-ten", ReadMilestone<0>},
      {"MessageTickerMessage:milestone1", "cast-ten", ReadMilestone<1>},
      {"MessageTickerMessage:milestone2", "cast-ten", ReadMilestone<2>},
      {"MessageTickerMessage:greeting", "cast-ten", ReadGreeting},
      {"MessageTickerMessage:card", "cast-ten", ReadCard},
      {"MessageTickerMessage:grant", "before-reset", ReadGrant},
      {"MessageTickerMessage:arrival", "cast-ten", ReadArrival},
      {"MessageTickerMessage:return", "cast-ten", ReadReturn},
      {"MessageTickerMessage:farewell", "cast-ten", ReadFarewell},
      {"TutorialUI:miss", "cast-ten", Teach<&ThirdTutorialScheduler::MaybeShowDontMiss>},
      {"TutorialUI:enchantments", "cast-ten", Teach<&ThirdTutorialScheduler::CheckReturnHomers>},
      {"TutorialUI:excel", "cast-ten", Teach<&ThirdTutorialScheduler::MaybeShowExcelTutorial>},
      {"TutorialUI:balk", "cast-ten", TeachNotToGiveUp},
      {"TutorialUI:building", "cast-ten", Teach<&ThirdTutorialScheduler::ShowSecondFurnitureTute>},
      {"TutorialUI:tickets", "cast-ten", Teach<&ThirdTutorialScheduler::ShowTicketMachineTutorial>},
  };
}

}  // namespace omnira
