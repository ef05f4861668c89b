/*
 * Checks the quiz from its questions to its prizes. Some tests roll questions directly, many times
 * over because the rolls vary, and check answers and calculations without a screen. Those about
 * prizes show QuizUI, put a known prize in place of its own, wait until the answers can be tapped
 * and follow the prize into the player data. CorrectAnswerThisTimeButton tells the fixture which
 * answer is right in the question shown.
 */
#include <regex>
#include <set>

#include "GameFixture.h"
#include "ScreenChecks.h"
#include "foundation/NumberTexts.h"
#include "foundation/Texts.h"
#include "foundation/definitions/Database.h"
#include "pets/island/IslandManager.h"
#include "pets/records/PetStatus.h"
#include "service/ProfileViewGui.h"
#include "service/quiz/BonusNames.h"
#include "service/quiz/QuizUI.h"
#include "state/records/Buff.h"
#include "state/stats/BattlefieldFilter.h"

namespace omnira {
namespace {

class QuizTest : public GameFixture {
 protected:
  static QuizUI& Quiz() { return *QuizUI::Get(); }
  void WaitForAnswers() { Seconds(4); }
  void AnswerRightly() {
    WaitForAnswers();
    Player.Tap(Quiz().CorrectAnswerThisTimeButton->TheButton->Object());
  }
};

TEST_F(QuizTest, EveryQuestionHasThreeDifferentAnswers) {
  for (const char* state : {"new", "cast-ten", "before-reset", "late-game"}) {
    Open(state);
    std::set<int> asked;
    for (int type = 0; type < 7; ++type) {
      for (int round = 0; round < 1000; ++round) {
        const auto question = QuizQuestion::Roll(QuizType(type));
        // A type may have no question to offer in this state. It is left out of asked, which so
        // ends up holding the types that can come.
        if (!question) continue;
        asked.insert(type);
        const auto& [right, one, two] = question->Answers;
        ASSERT_EQ((std::set{right.Text, one.Text, two.Text}.size()), 3u) << question->Text;
        if (question->AnswerSquirrel.Nuts.empty()) continue;
        ASSERT_TRUE(
            Contains(right.Text, Helpers::StringFormatBigNumber(question->AnswerSquirrel.GetFinalValue())));
      }
    }
    EXPECT_TRUE(asked.contains(int(QuizQuestion::RollQuestion().Type)));
    if (state == std::string("late-game")) EXPECT_EQ(asked.size(), 7u);
  }
}

TEST_F(QuizTest, PercentagesAreSummedUpWhereTheirRunEnds) {
  Open("new");
  using enum FilterStageType;
  QuizQuestion question;
  question.AnswerSquirrel.Nuts = {{"Base", "10", 10, Flat},
                                  {"A", "+20%", 12, Additive},
                                  {"B", "+30%", 15, Additive},
                                  {"C", "x 2", 30, Multiplicative},
                                  {"D", "+10%", 33, SecondaryAdditive}};
  const auto lines = question.GetCalculation();
  // Five steps give six lines. The percentages A and B run together, so after them comes a line
  // with their sum, 20 + 30 = 50, and the value reached, 10 * 1.5 = 15. D stands alone and gets no
  // such line.
  ASSERT_EQ(lines.size(), 6u);
  EXPECT_EQ(lines[2].Text, "<pos=0%>B<pos=50%>+30%");
  EXPECT_TRUE(lines[3].Text.starts_with("<pos=0%>Total % Bonuses<pos=50%>50<pos=75%><style=Gold>15"));
  EXPECT_EQ(lines[5].Head, 33);
}

TEST_F(QuizTest, TheCalculationNamesBonusesAsPlayersDo) {
  Open("late-game");
  for (const auto& [source, name] : {std::pair{"TECH-8012", "Pocket Charm"},
                                     {"RES-860002", "Sofa Physics"},
                                     {"Some Card/0", "Some Card"},
                                     {"SecondActionFocus-S-2", "Action Focus"},
                                     {"Humble Dado-Secondary", "Humble Dado"},
                                     {"PokeyOutfit", "Pokey's Outfit"}})
    EXPECT_EQ(NameOfBonus(source), name);

  std::set<std::string> labels;
  // Each line is cut off from its 50% tag on and then loses the tag in front, so that a line for B
  // with +30% leaves just "B".
  for (int round = 0; round < 200; ++round)
    for (const auto& line : QuizQuestion::Roll(QuizType::WhatIsThisItemValue).value().GetCalculation())
      labels.insert(line.Text.substr(0, line.Text.find("<pos=50%>")).substr(line.Text.find('>') + 1));
  // Finds what still looks like a key: an empty label, a small letter right before a capital, or a
  // dash, slash or underscore before a digit.
  const std::regex key("^$|[a-z][A-Z]|[-/_][0-9]");
  for (const std::string& label : labels) EXPECT_FALSE(std::regex_search(label, key)) << label;
}

TEST_F(QuizTest, ARightAnswerWinsOnceARunEvenIfTheGameIsQuit) {
  Open("late-game");
  ProfileViewGui::Get()->ShowYourselfYouCoward();
  Player.Tap("QuizButton");
  Quiz().Prize = {QuizPrizeType::FoodItems, "Food: Pizza", 2};
  Player.Strike(Key::Escape);
  AnswerRightly();
  // Restarted without collecting. The two pizzas must be there once; a second payment would make
  // 254.
  Reopen();
  EXPECT_EQ(Data().Inventory.At("Food: Pizza"), 252);
  ProfileViewGui::Get()->ShowYourselfYouCoward();
  EXPECT_FALSE(SceneObject::FindByName("QuizButton")->Find<Button>()->Interactable());
}

TEST_F(QuizTest, CollectingPaysWhatWasShownAndAWrongAnswerNothing) {
  Open("cast-ten");
  Quiz().ShowYourselfYouCoward();
  Quiz().Prize = {QuizPrizeType::IncomeBuff, {}, 12};
  AnswerRightly();
  const auto output = [] {
    return BattlefieldFilter::Get()->AdvancedFilterGeneratorOutput(Database::Get()->GetPetByName("Egghog"),
                                                                   1e6);
  };
  // Taken after the right answer but before collecting, so the doubling below comes from the tap
  // on ExitButton.
  const double usual = output();
  Player.Tap("ExitButton");
  EXPECT_DOUBLE_EQ(output(), 2 * usual);
  // The prize's 12 becomes 12 * 60 = 720, with 1 to spare for the time that has passed.
  EXPECT_NEAR(Data().ActiveBuffs.At("QuizIncome")->ExpiryValue, 720, 1);

  Seconds(0.5);
  Quiz().ShowYourselfYouCoward();
  Quiz().Prize = {QuizPrizeType::TrailCollectorBuff, {}, 10};
  WaitForAnswers();
  const auto buttons = Quiz().Object().AllBelow<QuizAnswerButton>();
  // Takes the first button unless that is the right one, then the second.
  Player.Tap(buttons[Quiz().CorrectAnswerThisTimeButton == buttons[0] ? 1 : 0]->TheButton->Object());
  Player.Tap("ExitButton");
  EXPECT_FALSE(Data().ActiveBuffs.Has("TrailCollector"));

  // Paid by hand to show that this prize does give the buff, with 10 * 60 = 600. So it was missing
  // above because of the wrong answer.
  Quiz().Prize.Pay();
  EXPECT_EQ(Data().ActiveBuffs.At("TrailCollector")->ExpiryValue, 600);
  const double gold = Data().BankedGold;
  QuizPrize{QuizPrizeType::FlatGold, {}, 500}.Pay();
  EXPECT_EQ(Data().BankedGold, gold + 500);
}

TEST_F(QuizTest, TheLongestAnswersFit) {
  Open("late-game");
  Quiz().ShowYourselfYouCoward();
  WaitForAnswers();
  std::set<std::string> blemishes;
  for (int round = 0; round < 500; ++round) {
    Quiz().CorrectAnswerThisTimeButton->RevealAnswer(QuizQuestion::RollQuestion().Answers.front());
    Quiz().CorrectAnswerThisTimeButton->Object().FindBelow<Label>()->Settle();
    for (std::string& blemish : FindBlemishes(Quiz().Object())) blemishes.insert(std::move(blemish));
  }
  EXPECT_EQ(blemishes, std::set<std::string>());
}

TEST_F(QuizTest, AsksForPetsThatThePlayerHasMet) {
  Open("late-game");
  std::string stranger;
  // Any pet that the player has none of will do; the last one found is kept.
  for (const auto& [name, status] : Data().PetStatuses)
    if (!IslandManager::Get()->YouGotAnyOfThem(name)) stranger = name;
  ASSERT_NE(stranger, "");
  Data().PetStatuses.At(stranger)->Discovered = false;
  for (int round = 0; round < 500; ++round)
    if (const auto question = QuizQuestion::Roll(QuizType::WhoIsThisPet))
      for (const auto& answer : question->Answers) ASSERT_FALSE(Contains(answer.Text, stranger));
}

}  // namespace
}  // namespace omnira
