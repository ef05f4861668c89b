/*
 * Makes quiz questions out of the player's own progress and explains the numeric answers.
 * RollQuestion draws a type and hands it to Roll, which lets Ask pick the builder for that type
 * and then rejects results whose answers read alike. Builders return nothing when the player has
 * too little to ask about, and RollQuestion then draws again. The right answer goes into the first
 * slot throughout. For numbers, the stat calculation records its stages in AnswerSquirrel, which
 * supplies the right value and later the lines of GetCalculation.
 */
#include "service/quiz/QuizQuestion.h"

#include <algorithm>
#include <utility>

#include "columns/records/ComboTemplate.h"
#include "columns/records/LootItemTemplate.h"
#include "foundation/Collections.h"
#include "foundation/Decoration.h"
#include "foundation/NumberTexts.h"
#include "foundation/Rolls.h"
#include "foundation/definitions/Database.h"
#include "pets/island/IslandManager.h"
#include "pets/records/PetStatus.h"
#include "pets/records/PetTemplate.h"
#include "service/quiz/BonusNames.h"
#include "state/player/ThePlayer.h"
#include "state/stats/BattlefieldFilter.h"
#include "state/stats/PassiveIncome.h"

namespace omnira {
namespace {

using enum QuizType;
using Question = std::optional<QuizQuestion>;

using Helpers::Styled;

std::string NameOf(const LootItemTemplate& item) {
  return Styled(item.PrimaryTribeTag, item.DisplayName);
}

std::string NameOf(const PetTemplate& pet) {
  return Styled(pet.HomeWreckName, pet.PetName);
}

// The right one, then two different ones of the others.
template <class T>
std::optional<std::array<const T*, 3>> WithTwoOthers(const T* right, std::vector<const T*> others) {
  // Takes the right one out if it is in the list, so callers may pass lists with or without it.
  std::erase(others, right);
  if (others.size() < 2) return std::nullopt;
  const T* first = GetRandom(others);
  // Without this the second draw could return the same entry again.
  std::erase(others, first);
  return std::array{right, first, GetRandom(others)};
}

// Both too high, one on each side, or both too low.
std::pair<double, double> RollWrongFactors() {
  Random& random = Random::Rules();
  // About a third of the rolls go to each case, which makes the right number the smallest, the
  // middle or the largest, so its rank gives no hint. With a right value of 1000, the first case
  // offers something like 9000 and 100000, the second 9000 and 100, the third 100 and 10. The
  // bands neither overlap nor contain 1, so the factors never coincide.
  const int roll = Helpers::PercentRoll();
  if (roll <= 32) return {random.Range(7, 13), random.Range(70, 130)};
  if (roll <= 65) return {random.Range(7, 13), random.Range(0.07, 0.13)};
  return {random.Range(0.07, 0.13), random.Range(0.007, 0.013)};
}

// The right number is where the breakdown ends.
QuizQuestion RollAnswers(QuizQuestion question, const std::string& style, double baseOfWrongOnes) {
  const auto [one, two] = RollWrongFactors();
  // The right number comes from the recorded stages rather than from the base, which serves the
  // wrong ones only. With a base of 0 both wrong numbers are 0 and read alike, and Roll then
  // discards the question.
  const double numbers[] = {question.AnswerSquirrel.GetFinalValue(), one * baseOfWrongOnes,
                            two * baseOfWrongOnes};
  std::ranges::transform(numbers, question.Answers.begin(), [&](double number) {
    return QuizAnswer{Styled(style, Helpers::StringFormatBigNumber(number)), {}};
  });
  return question;
}

QuizQuestion RollAnswers(const QuizQuestion& question, const std::string& style) {
  return RollAnswers(question, style, question.AnswerSquirrel.GetFinalValue());
}

std::vector<std::string> ImagesOf(const ComboTemplate& combo) {
  std::vector<std::string> images;
  for (const LootItemTemplate* item : combo.CompiledContents) images.push_back(item->SpriteName);
  return images;
}

std::string CreateStringAboutCombo(const ComboTemplate& combo) {
  std::string text;
  // Counts down the items still to come to choose the separator. With three, 2 are left after the
  // first, giving " , ", then 1, giving " & ", then 0 and nothing: "A , B & C". Two items give "A
  // & B".
  for (std::size_t left = combo.CompiledContents.size();
       const LootItemTemplate* item : combo.CompiledContents) {
    text += NameOf(*item);
    if (--left > 0) text += left == 1 ? " & " : " , ";
  }
  return text;
}

Question AskAboutCombo(QuizType type) {
  std::vector<const ComboTemplate*> known;
  // Names without a template are passed over; the count plays no part.
  for (const auto& [name, count] : ThePlayer::Get()->data.ComboInventory)
    if (const ComboTemplate* combo = Database::Get()->ComboLookupByName.Get(name)) known.push_back(combo);
  if (known.empty()) return std::nullopt;
  const ComboTemplate* subject = GetRandom(known);
  // One of the same items would be just as right.
  std::erase_if(known, [&](const ComboTemplate* other) {
    // Compares contents regardless of order, so A with B equals B with A. The subject matches
    // itself and leaves the list too; WithTwoOthers still puts it first, as it is passed
    // separately.
    return std::ranges::is_permutation(other->CompiledContents, subject->CompiledContents);
  });
  const auto combos = WithTwoOthers(subject, std::move(known));
  if (!combos) return std::nullopt;

  QuizQuestion question{.Type = type, .Subject = subject->ComboName};
  if (type == WhatComboDoTheseItemsMake) {
    question.Text = "What Combo do these items make?";
    question.Images = ImagesOf(*subject);
    // Relies on each combo having at least one identity tag, whose style colours the name.
    std::ranges::transform(*combos, question.Answers.begin(), [](const ComboTemplate* combo) {
      return QuizAnswer{Styled(combo->ComboIdentityTags.front(), combo->ComboName), {}};
    });
  } else {
    question.Text = "What items do you need to make a <color=white><font=qzBorder>" + subject->ComboName +
                    "</font></color> Combo?";
    std::ranges::transform(*combos, question.Answers.begin(), [](const ComboTemplate* combo) {
      return QuizAnswer{CreateStringAboutCombo(*combo), ImagesOf(*combo)};
    });
  }
  return question;
}

Question AskForItemValue() {
  std::vector<const LootItemTemplate*> items;
  // Only items that still have a template and may be fetched are asked about.
  for (const auto& [name, count] : ThePlayer::Get()->data.Inventory)
    if (const auto* item = Database::Get()->LootItemTemplates.Get(name); item && item->EligibleForFetch)
      items.push_back(item);
  if (items.empty()) return std::nullopt;
  const LootItemTemplate& item = *GetRandom(items);
  QuizQuestion question{.Type = WhatIsThisItemValue,
                        .Subject = item.DisplayName,
                        .Text = "How much is a " + NameOf(item) + " worth?",
                        .Images = {item.SpriteName}};
  // Called for the stages it writes into AnswerSquirrel; the answers take the value from there.
  BattlefieldFilter::Get()->AdvancedFilterSingleValue(item, LootItemSource::FromBox, false, false, -1,
                                                      &question.AnswerSquirrel);
  return RollAnswers(question, "Gold");
}

std::string AskForCurrent(const std::string& style, const std::string& what) {
  return "What is your current <color=white><font=qzBorder>" + Styled(style, what) + "</font></color>?";
}

Question AskForTouchPower() {
  QuizQuestion question{.Type = WhatIsYourTouchPower, .Text = AskForCurrent("TouchPower", "Touch Power")};
  // The squirrel has to be filled before RollAnswers, which reads the final value from it.
  BattlefieldFilter::Get()->AdvancedFilterTouchPower(0, &question.AnswerSquirrel);
  return RollAnswers(question, "TouchPower");
}

Question AskForBuildSpeed() {
  QuizQuestion question{.Type = WhatIsYourBuildSpeed, .Text = AskForCurrent("BuildSpeed", "Build Speed")};
  BattlefieldFilter::Get()->UpdateCachedBuildSpeed(&question.AnswerSquirrel);
  return RollAnswers(question, "BuildSpeed");
}

const PetTemplate* RollVisitor() {
  // Null when no pet is visiting, in which case neither of the two pet questions can be asked.
  const std::vector<std::string> visitors = IslandManager::Get()->VisitorNames();
  return visitors.empty() ? nullptr : &Database::Get()->GetPetByName(GetRandom(visitors));
}

Question AskForIncome() {
  const PetTemplate* pet = RollVisitor();
  if (!pet) return std::nullopt;
  QuizQuestion question{
      .Type = HowMuchDoesThisPetDropInTimeWindow,
      .Subject = pet->PetName,
      .Text = "How much <style=Gold>Gold</style> does " + NameOf(*pet) + " drop in one hour?"};
  const double perSecond =
      PassiveIncome::Get()->GetIncomeRateForSinglePet(pet->PetName, &question.AnswerSquirrel);
  return RollAnswers(question, "Gold", perSecond);
}

QuizAnswer CreateDecoratedAnswerFor(const PetTemplate* pet) {
  const std::string name = NameOf(*pet);
  // The weights add up to 90, so the bare name comes up one time in three. Each answer rolls its
  // own phrase, so the wording does not tell which one is right.
  return {Helpers::QuickRatioChart<std::string>({{30, name},
                                                 {20, "It's " + name + '!'},
                                                 {10, name + ", Of course"},
                                                 {10, "Maybe " + name + '?'},
                                                 {10, "Go, " + name + '!'},
                                                 {10, name + ", I Choose you"}}),
          {}};
}

Question AskWhoThisIs() {
  const PetTemplate* subject = RollVisitor();
  if (!subject) return std::nullopt;
  std::vector<const PetTemplate*> known;
  // The wrong answers come from discovered pets alone. The subject is a visitor and need not be in
  // this list.
  for (const auto& [name, status] : ThePlayer::Get()->data.PetStatuses)
    if (const PetTemplate* pet = Database::Get()->PetLookup.Get(name); pet && status->Discovered)
      known.push_back(pet);
  const auto pets = WithTwoOthers(subject, std::move(known));
  if (!pets) return std::nullopt;
  QuizQuestion question{.Type = WhoIsThisPet, .Subject = subject->PetName, .Text = "Who is this?"};
  std::ranges::transform(*pets, question.Answers.begin(), CreateDecoratedAnswerFor);
  return question;
}

Question Ask(QuizType type) {
  switch (type) {
    case WhatItemsDoYouNeedToMakeThisCombo:
    case WhatComboDoTheseItemsMake:
      return AskAboutCombo(type);
    case WhatIsThisItemValue:
      return AskForItemValue();
    case WhatIsYourTouchPower:
      return AskForTouchPower();
    case WhatIsYourBuildSpeed:
      return AskForBuildSpeed();
    case HowMuchDoesThisPetDropInTimeWindow:
      return AskForIncome();
    case WhoIsThisPet:
      return AskWhoThisIs();
  }
  // For a number outside the enum; the switch names every type.
  return std::nullopt;
}

bool IsPercentage(FilterStageType type) {
  return type == FilterStageType::Additive || type == FilterStageType::SecondaryAdditive;
}

std::string Columns(const std::string& label, const std::string& effect) {
  // The pos tags place text at a share of the line's width, which lines up the columns from row to
  // row: label at 0, effect at 50 and, from ValueColumn, the running value at 75 percent.
  return "<pos=0%>" + label + "<pos=50%>" + effect;
}

std::string ValueColumn(double value) {
  return "<pos=75%>" + Styled("Gold", Helpers::StringFormatBigNumber(value, true));
}

}  // namespace

// Everybody has a touch power to be asked for.
QuizQuestion QuizQuestion::RollQuestion() {
  // Weights, not percentages: they add up to 110, of which the two combo questions hold 70. Types
  // that cannot be asked are drawn all the same and fail in Roll.
  const Helpers::WeightedValues<QuizType> types{{30, WhatComboDoTheseItemsMake},
                                                {40, WhatItemsDoYouNeedToMakeThisCombo},
                                                {10, WhatIsThisItemValue},
                                                {10, HowMuchDoesThisPetDropInTimeWindow},
                                                {5, WhatIsYourBuildSpeed},
                                                {5, WhatIsYourTouchPower},
                                                {10, WhoIsThisPet}};
  while (true)
    if (Question question = Roll(Helpers::QuickRatioChart(types))) return std::move(*question);
}

std::optional<QuizQuestion> QuizQuestion::Roll(QuizType type) {
  Question question = Ask(type);
  if (!question) return std::nullopt;
  const auto& [right, one, two] = question->Answers;
  // Compares the texts as shown rather than the values behind them, because different numbers can
  // be shortened to the same text and the player could not tell them apart.
  if (right.Text == one.Text || right.Text == two.Text || one.Text == two.Text) return std::nullopt;
  return question;
}

// Percentages add up, so only a run of them has a value.
std::vector<CalculationLine> QuizQuestion::GetCalculation() const {
  std::vector<CalculationLine> lines;
  FilterStageType active = FilterStageType::None;
  // edge is the value before the current run of equal stage types, last the value after the latest
  // stage. Both start at 1, so a list that opens with percentages is measured against 1.
  double edge = 1, last = 1;
  for (const FilterNuts& stage : AnswerSquirrel.Nuts) {
    // Take stages that reach 100, then two additive ones reaching 110 and 120, then a multiplier
    // reaching 240. On the multiplier the run of percentages closes: edge is 100 and last 120, so
    // a total of 20 with the value 120 goes in before the multiplier's own line. Additive and
    // SecondaryAdditive are different types, so one following the other also closes a run.
    if (stage.StageType != active) {
      if (IsPercentage(active)) {
        // A run that began at 0 has no meaningful ratio; it shows 0 instead of dividing by zero.
        const double percent = edge == 0 ? 0 : (last / edge - 1) * 100;
        lines.push_back(
            {Columns("Total % Bonuses", Helpers::StringFormatBigNumber(percent)) + ValueColumn(last), last});
      }
      // Must happen before last takes the new stage's value, since the run starts from what came
      // before it.
      edge = last;
      active = stage.StageType;
    }
    last = stage.StageValue;
    // Percentage stages leave out the value column, but their Head still carries the running
    // value.
    lines.push_back({Columns(NameOfBonus(stage.StageLabel), stage.StageEffect) +
                         (IsPercentage(active) ? "" : ValueColumn(last)),
                     last});
  }
  return lines;
}

}  // namespace omnira
