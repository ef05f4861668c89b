/*
 * Stages the letter and tutorial samples, each through a function without arguments that sets up
 * one situation and opens it. The letter samples go through Read, which puts a letter in the
 * mailbox and then opens the message screen. Most lessons go through Teach, which empties the
 * record of viewed tutorials and then runs one method of the scheduler. These functions work on
 * the live singletons and the player's own data, so what one of them changes is still there when
 * the next one runs. OfMissions ties each function to its name and ready state.
 */
#include "foundation/definitions/Database.h"
#include "missions/dormant/VisitorLetters.h"
#include "missions/lessons/HomecomingLessons.h"
#include "missions/lessons/ThirdTutorialScheduler.h"
#include "missions/mailbox/GiftLetters.h"
#include "missions/mailbox/MessageController.h"
#include "missions/mailbox/MissionGenerator.h"
#include "missions/mailbox/ReravLetters.h"
#include "missions/mailbox/TaskLetters.h"
#include "missions/quests/MilestoneMissionGenerator.h"
#include "missions/records/MessageBase.h"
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

// The letter goes into the mailbox before the screen opens, so it is there when the screen first
// shows. The letter may be null: ReadReward and ReadGreeting pass none after calling a generator
// whose result they don't use.
void Read(Letter letter) {
  MessageController::Get()->AddMessage(std::move(letter));
  MessageController::Get()->ShowYourselfYouCoward();
}

// The writer is a template argument because `Open` is a plain function pointer and can't carry a
// captured value. It fits writers that take no arguments and return a Letter; letters that need
// arguments get a function of their own.
template <Letter (*Write)()>
void ReadOneOf() {
  Read(Write());
}

// The index is fixed at compile time for the same reason as the writer above.
template <int Index>
void ReadMilestone() {
  Read(MilestoneMissionGenerator::GetMilestone(Index));
}

// The trade letter stands in as the completed quest. It is dereferenced at once, so the sample
// needs a ready state in which GenerateZazezu returns one.
void ReadReward() {
  Writer().GenerateRewardMessageForCompletedQuest(*TaskLetters::GenerateZazezu());
  Read(nullptr);
}

void ReadTip() {
  Read(GiftLetters::GenerateZazudevodProtip(
      "Slow Soda is bad! Pets generate reduced <style=GoldRate>Income</style>!"));
}

void ReadGreeting() {
  GiftLetters::GenerateTouristBoardMessages(1);
  Read(nullptr);
}

// Goes one message on from the greeting, so ReadGreeting has to have filled the mailbox and opened
// the screen first.
void ReadCard() {
  ReadGreeting();
  MessageController::Get()->NextMessage();
}

// The mailbox holds shared letters, so the message made from the grant is wrapped in a new
// MessageBase.
void ReadGrant() {
  const MotdGrant grant{.message = "Thank you for playing!", .GT = 2, .GV = 3};
  Read(std::make_shared<MessageBase>(SaveGameManager::MotdReacharound(grant)));
}

void ReadArrival() {
  Read(VisitorLetters::GeneratePetMessageAsNovel(Database::Get()->GetPetByName("Egghog")));
}

void ReadReturn() {
  Read(VisitorLetters::GeneratePetMessageReturning(Database::Get()->GetPetByName("Egghog")));
}

// The status is dereferenced, so the player must already have a record of this pet.
void ReadFarewell() {
  Read(VisitorLetters::GeneratePetFarewell("Egghog", *ThePlayer::Get()->SafeGetPetStatus("Egghog")));
}

// As if it had never been seen.
template <auto Lesson>
void Teach() {
  // Empties the whole record and not just this lesson's entry. In the next line the star binds
  // tighter than `.*`, so the method is called on the scheduler itself.
  ThePlayer::Get()->data.TutorialsViewed.Clear();
  (*ThirdTutorialScheduler::Get().*Lesson)();
}

// Doesn't use Teach, because Teach calls methods of ThirdTutorialScheduler and this check belongs
// to HomecomingLessons.
void TeachAtHome() {
  ThePlayer::Get()->data.TutorialsViewed.Clear();
  HomecomingLessons::Get()->CheckReturnHomers();
}

// The counter is set before the lesson is tried, because the method is called just once and has to
// find it in place.
void TeachNotToGiveUp() {
  ThePlayer::Get()->SetSimpleStat(Counters::RunsAtAL5, 1);
  Teach<&ThirdTutorialScheduler::MaybePreventALFiveBalk>();
}

}  // namespace

// The same function may stand under two names: "hmm" and "offer" share one writer and differ in
// the ready state alone.
std::vector<ScreenSample> ScreenSamples::OfMissions() {
  return {
      {"MessageTickerMessage", "cast-ten", ReadOneOf<TaskLetters::GenerateVarazerod>},
      {"MessageTickerMessage:pet", "before-reset", ReadOneOf<TaskLetters::GeneratePetMission>},
      {"MessageTickerMessage:parts", "before-reset", ReadOneOf<TaskLetters::GenerateVevuri>},
      {"MessageTickerMessage:egg", "before-reset", ReadOneOf<TaskLetters::GenerateVevuriFinish>},
      {"MessageTickerMessage:potion", "late-game", ReadOneOf<GiftLetters::GenerateZivodezAd>},
      {"MessageTickerMessage:study", "late-game", ReadOneOf<TaskLetters::GenerateZuridar>},
      {"MessageTickerMessage:trade", "late-game", ReadOneOf<TaskLetters::GenerateZazezu>},
      {"MessageTickerMessage:reward", "before-reset", ReadReward},
      {"MessageTickerMessage:gift", "cast-ten", ReadOneOf<GiftLetters::GenerateZazudevodUnconditionalGift>},
      {"MessageTickerMessage:tip", "cast-ten", ReadTip},
      {"MessageTickerMessage:hmm", "cast-ten", ReadOneOf<ReravLetters::GenerateReravPrestige>},
      {"MessageTickerMessage:offer", "before-reset", ReadOneOf<ReravLetters::GenerateReravPrestige>},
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
      {"TutorialUI:enchantments", "cast-ten", TeachAtHome},
      {"TutorialUI:excel", "cast-ten", Teach<&ThirdTutorialScheduler::MaybeShowExcelTutorial>},
      {"TutorialUI:balk", "cast-ten", TeachNotToGiveUp},
      {"TutorialUI:building", "cast-ten", Teach<&ThirdTutorialScheduler::ShowSecondFurnitureTute>},
      {"TutorialUI:tickets", "cast-ten", Teach<&ThirdTutorialScheduler::ShowTicketMachineTutorial>},
  };
}

}  // namespace omnira
