/*
 * Each body here hands its own qualified name to NotBuilt and does nothing else, so no lesson is
 * shown, looked up or noted as seen by these methods themselves. The four that return a bool pass
 * on whatever NotBuilt gives back; the rest drop it. The names are written out by hand as string
 * literals, which means that renaming a method leaves its text behind unless both are changed
 * together.
 */
#include "foundation/NotBuilt.h"
#include "missions/lessons/ThirdTutorialScheduler.h"

namespace omnira {

void ThirdTutorialScheduler::CheckReturnHomers() {
  NotBuilt("ThirdTutorialScheduler::CheckReturnHomers");
}

void ThirdTutorialScheduler::JustGeneratedGoldenHook() {
  NotBuilt("ThirdTutorialScheduler::JustGeneratedGoldenHook");
}

void ThirdTutorialScheduler::MaybeShowDontMiss() {
  NotBuilt("ThirdTutorialScheduler::MaybeShowDontMiss");
}

// The answer comes straight from NotBuilt, and by the class's contract the caller takes it as
// whether this lesson took over.
bool ThirdTutorialScheduler::MaybeAdaptiveTutorialCattenball() {
  return NotBuilt("ThirdTutorialScheduler::MaybeAdaptiveTutorialCattenball");
}

void ThirdTutorialScheduler::ShowDropperTute() {
  NotBuilt("ThirdTutorialScheduler::ShowDropperTute");
}

void ThirdTutorialScheduler::ShowLetsTryAgain() {
  NotBuilt("ThirdTutorialScheduler::ShowLetsTryAgain");
}

void ThirdTutorialScheduler::TonightWeDineInHell() {
  NotBuilt("ThirdTutorialScheduler::TonightWeDineInHell");
}

void ThirdTutorialScheduler::MaybeShowLimitBreakExplanation() {
  NotBuilt("ThirdTutorialScheduler::MaybeShowLimitBreakExplanation");
}

void ThirdTutorialScheduler::MaybeShowExcelTutorial() {
  NotBuilt("ThirdTutorialScheduler::MaybeShowExcelTutorial");
}

void ThirdTutorialScheduler::ShowFavouritePetSelectionInfo() {
  NotBuilt("ThirdTutorialScheduler::ShowFavouritePetSelectionInfo");
}

void ThirdTutorialScheduler::MaybeExplainGraduationFail() {
  NotBuilt("ThirdTutorialScheduler::MaybeExplainGraduationFail");
}

void ThirdTutorialScheduler::MaybeShowSecondGraduationFail() {
  NotBuilt("ThirdTutorialScheduler::MaybeShowSecondGraduationFail");
}

bool ThirdTutorialScheduler::MaybePreventALFiveBalk() {
  return NotBuilt("ThirdTutorialScheduler::MaybePreventALFiveBalk");
}

bool ThirdTutorialScheduler::MaybeShowEnchantmentReminder() {
  return NotBuilt("ThirdTutorialScheduler::MaybeShowEnchantmentReminder");
}

// The card is left unnamed because nothing in the body reads it.
void ThirdTutorialScheduler::AfterIslandLevelUpChecks(const UpgradeTemplate&) {
  NotBuilt("ThirdTutorialScheduler::AfterIslandLevelUpChecks");
}

void ThirdTutorialScheduler::MaybeShowTreehouseExplain() {
  NotBuilt("ThirdTutorialScheduler::MaybeShowTreehouseExplain");
}

void ThirdTutorialScheduler::MaybeShowCatalogExplanation() {
  NotBuilt("ThirdTutorialScheduler::MaybeShowCatalogExplanation");
}

void ThirdTutorialScheduler::ShowSecondFurnitureTute() {
  NotBuilt("ThirdTutorialScheduler::ShowSecondFurnitureTute");
}

void ThirdTutorialScheduler::MaybeShowTotemCongratulate() {
  NotBuilt("ThirdTutorialScheduler::MaybeShowTotemCongratulate");
}

// The view is neither read nor kept, so the caller's text need not outlive the call.
void ThirdTutorialScheduler::MaybeShowSoda(std::string_view) {
  NotBuilt("ThirdTutorialScheduler::MaybeShowSoda");
}

void ThirdTutorialScheduler::ShowTicketMachineTutorial() {
  NotBuilt("ThirdTutorialScheduler::ShowTicketMachineTutorial");
}

}  // namespace omnira
