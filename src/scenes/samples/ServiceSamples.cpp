/*
 * Opens the profile, settings, statistics, support and quiz screens. Most need no staging and use
 * JustShow; the quiz has a variant for each of four question types.
 */
#include "scenes/samples/ScreenSamples.h"
#include "service/ProfileViewGui.h"
#include "service/SettingsGui.h"
#include "service/StatGui.h"
#include "service/quiz/QuizUI.h"
#include "service/support/SupportGui.h"

namespace omnira {
namespace {

template <QuizType Type>
void Ask() {
  QuizUI& quiz = *QuizUI::Get();
  quiz.ShowYourselfYouCoward();
  // The rolled question replaces the one on the screen, so this comes after opening. If none can
  // be rolled for this type, the quiz keeps the question it has.
  if (const auto question = QuizQuestion::Roll(Type)) quiz.Question = *question;
}

}  // namespace

std::vector<ScreenSample> ScreenSamples::OfService() {
  return {
      {"ProfileViewGui", "cast-ten", JustShow<ProfileViewGui>},
      {"ProfileViewGui:ascension", "before-ascension", JustShow<ProfileViewGui>},
      {"SettingsGui", "cast-ten", JustShow<SettingsGui>},
      {"StatGui", "before-reset", JustShow<StatGui>},
      {"SupportGui", "cast-ten", JustShow<SupportGui>},
      {"QuizUI", "before-reset", JustShow<QuizUI>},
      {"QuizUI:recipe", "late-game", Ask<QuizType::WhatItemsDoYouNeedToMakeThisCombo>},
      {"QuizUI:combo", "late-game", Ask<QuizType::WhatComboDoTheseItemsMake>},
      {"QuizUI:value", "late-game", Ask<QuizType::WhatIsThisItemValue>},
      {"QuizUI:pet", "late-game", Ask<QuizType::WhoIsThisPet>},
  };
}

}  // namespace omnira
